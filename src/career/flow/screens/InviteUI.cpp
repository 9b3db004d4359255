/*
 * Drives three invitation cards and one animated letter. The cards share InviteCard, which fills
 * the common texts and closes through Leave; the derived cards call the base first and then add
 * their own pictures and buttons. The letter stands apart: OnPropertiesSet puts it in its closed
 * state, a click on it plays the opening, and only then does the accept button appear. Cards and
 * letter alike end with CheckNextPop after hiding themselves.
 */
#include "career/flow/screens/InviteUI.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Theme.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/Show.h"

namespace {
const ConfMatch* MatchOf(const VOGInviteGameData& invitation) {
    return ConfTable<ConfMatch>().GetByID(static_cast<int>(invitation.MatchId));
}

// The day on which the cup's season begins, day first.
std::string CupDay() {
    // Two lookups in a row: the event content with SeasonStart for P_CUP gives an Id, and the
    // timeline entry with that EventContentId gives the date. Day 5 of month 3 yields "5/3". If
    // either lookup finds nothing, the text is "--".
    const auto& contents = ConfTable<ConfEventContent>().GetList();
    const auto start = std::ranges::find_if(contents, [](const ConfEventContent& row) {
        return row.EventId == static_cast<int>(ConfEventEnum::SeasonStart) &&
               row.MatchId == static_cast<int>(ConfMatchEnum::P_CUP);
    });
    if (start == contents.end()) return "--";
    const auto& days = ConfTable<ConfTimeline>().GetList();
    const auto day = std::ranges::find(days, start->Id, &ConfTimeline::EventContentId);
    return day == days.end() ? "--" : Utility::SafeFormat("{0}/{1}", day->Day, day->Month);
}
}  // namespace

// ── cards ──

void InviteCard::OnPropertiesSet() {
    const VOGInviteGameData& invitation = Properties();
    const ConfMatch* match = MatchOf(invitation);
    title->text = match ? ToUpper(match->Name) : "---";
    dateText->text = invitation.MatchDate;
    bounsText->text = Utility::SafeFormat("{0:N0}", invitation.Bouns);
    pointsText->text = Utility::SafeFormat("{0:N0}", invitation.Points);
    avaiableText->text = UIUtil::Local(invitation.CanReg ? "cs_meet_require" : "cs_not_meet_require");
}

void InviteCard::AddListeners() {
    On(cancelBtn, [this] { Leave(); });
    On(helpBtn, [this] { OnClickDescBtn(); });
}

// The one way out for both cancelBtn and registerBtn. It submits nothing: CanReg merely selects
// the tip and decides whether the main page is refreshed.
void InviteCard::Leave() {
    const bool canReg = Properties().CanReg;
    UIUtil::PlayClick();
    UIController::Instance().HidePanel(ScreenId);
    UIUtil::ShowTip(UIUtil::Local(canReg ? "cs_reg_success" : "cs_not_meet_require"));
    if (canReg) ActionManager::Common::RefreshMainUI.Raise();
    CheckNextPop();
}

void InviteCard::OnClickDescBtn() {
    // The click sounds even when no row is found; in that case the only other effect is an entry
    // in the log.
    UIUtil::PlayClick();
    const ConfMatch* match = MatchOf(Properties());
    if (match) return UIUtil::ShowHelpTip(match->Name, match->EligibilityNotes);
    GolfDebug::LogError(ScreenId,
                        " , OnClickDescBtn , confMatch == null , Properties.MatchId = ", Properties().MatchId);
}

void GInviteGameUI::OnPropertiesSet() {
    // The base fills the shared texts first; the title colour and the button visibility are then
    // set on top of that.
    InviteCard::OnPropertiesSet();
    const VOGInviteGameData& invitation = Properties();
    const ConfMatch* match = MatchOf(invitation);
    // A missing row counts as not being a slam, so such a card takes the normal layout with "--"
    // as the course name.
    const bool isSlam = match && match->MatchType == static_cast<int>(ConfMatchTypeEnum::SLAM);
    title->color = ThemeColor(isSlam ? "ink" : "paper");  // on gold, and on dark
    courseNameText->text = match ? match->MapName : "--";
    // The two loops use opposite conditions, so exactly one set of parts is visible. Both sets are
    // written each time, which also undoes the layout of an earlier invitation.
    for (Node* part : {slamTitleBg.Get(), slamMap.Get(), championLogo->GetNode()}) part->SetActive(isSlam);
    for (Node* part : {noramlTitleBg.Get(), normalTrophyPanel.Get()}) part->SetActive(!isSlam);
    (isSlam ? championLogo : normalTrophy)->sprite = IconUtil::GetGrandSlamChampionLogo(invitation.MatchId);
    // Set for a slam alone; on other cards the image keeps whatever sprite it had.
    if (isSlam) courseImage->sprite = IconUtil::GetGrandSlamMap(invitation.MatchId);
    // With CanReg true, registerBtn is the only one of the three buttons shown; otherwise help and
    // cancel take its place.
    registerBtn->GetNode()->SetActive(invitation.CanReg);
    for (Button* button : {helpBtn.Get(), cancelBtn.Get()}) button->GetNode()->SetActive(!invitation.CanReg);
}

void GInviteGameUI::AddListeners() {
    InviteCard::AddListeners();
    On(registerBtn, [this] { Leave(); });
}

void PresidentCupNoEnterInviteUI::OnPropertiesSet() {
    InviteCard::OnPropertiesSet();
    nationImage->sprite = IconUtil::GetCountryIcon(static_cast<int>(FastLink::RoleMiniData().country));
}

// ── the letter ──

void PresidentCupInviteUI::OnPropertiesSet() {
    const ConfCountryEnum country = FastLink::RoleMiniData().country;
    // A sequence left from an earlier opening must stop before the reset, or its callbacks could
    // activate the text and the button on a letter that is closed again.
    showSeq_.Kill();
    letter->Play("PresidentCupInviteUI/closed", true);
    openLetterBtn->interactable = true;
    hidePanel->SetActive(false);
    acceptBtn->GetNode()->SetActive(false);
    nationalityImage->sprite = IconUtil::GetCountryIcon(static_cast<int>(country));
    contentText->text =
        Utility::SafeFormat(UIUtil::Local("cs_pcup_invite"), CupDay(), i18nEnumTool::GetPcupTeamName(country));
}

void PresidentCupInviteUI::AddListeners() {
    On(openLetterBtn, [this] { OnClickOpenLetterBtn(); });
    On(acceptBtn, [this] {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<PresidentCupInviteUI>();
        UIUtil::ShowTip(UIUtil::Local("cs_accept_national_cup"));
        CheckNextPop();
    });
}

void PresidentCupInviteUI::OnClickOpenLetterBtn() {
    UIUtil::PlayClick();
    // Blocks a second click, which would start the clip and the sequence anew. OnPropertiesSet
    // enables the button again.
    openLetterBtn->interactable = false;
    letter->Play("PresidentCupInviteUI/animation");
    using enum ShowProperty;
    constexpr float kOpen = 1.6f, kFade = 0.6f;  // the clip, then the text, then the button
    PlayShow(showSeq_, this,
             {{RectTransform::Of(hidePanel), Alpha, 0, 1, kOpen, kFade},
              {RectTransform::Of(acceptBtn->GetNode()), Alpha, 0, 1, kOpen + kFade, kFade}});
    // Both nodes were deactivated in OnPropertiesSet, so each must be activated at the moment its
    // fade begins: the text at 1.6 seconds, the button at 1.6 + 0.6 = 2.2. The whole show ends at
    // 2.8.
    showSeq_.InsertCall(kOpen, [this] { hidePanel->SetActive(true); });
    showSeq_.InsertCall(kOpen + kFade, [this] { acceptBtn->GetNode()->SetActive(true); });
}
