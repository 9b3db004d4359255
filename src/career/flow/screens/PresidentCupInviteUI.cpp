/*
 * Presents the invitation as a sealed letter that the player opens and then accepts. Setting the
 * properties stops any running show and restores the closed state, so the same panel can be used
 * again. Opening starts a clip and a sequence side by side; the accept button becomes active last,
 * and its click hides the panel before CheckNextPop is called.
 */
#include "career/flow/screens/PresidentCupInviteUI.h"

#include <algorithm>

#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

namespace {
// The day on which the cup's season begins, as day/month.
std::string CupStartDateText() {
    const auto& eventContents = ConfTable<ConfEventContent>().GetList();
    // Both conditions are needed, because the row must be a season start and also belong to the
    // cup. Its Id then leads to the timeline entry that holds the day and month.
    const auto seasonStart = std::ranges::find_if(eventContents, [](const ConfEventContent& row) {
        return row.EventId == ConfEventEnum::SeasonStart && row.MatchId == ConfMatchEnum::P_CUP;
    });
    // The iterator must be checked before its Id is used below. A missing row or a missing day
    // gives "--" in the letter, not an error.
    if (seasonStart == eventContents.end()) return "--";
    const auto& days = ConfTable<ConfTimeline>().GetList();
    const auto day = std::ranges::find(days, seasonStart->Id, &ConfTimeline::EventContentId);
    return day == days.end() ? "--" : Utility::SafeFormat("{0}/{1}", day->Day, day->Month);
}
}  // namespace

void PresidentCupInviteUI::OnPropertiesSet() {
    const ConfCountryEnum country = FastLink::RoleMiniData().country;
    // Comes before the reset, so that callbacks of an unfinished opening can't show the text or
    // the button on the closed letter.
    showSeq_.Kill();
    letter->Play("PresidentCupInviteUI/closed", true);
    openLetterBtn->interactable = true;
    hidePanel->SetActive(false);
    acceptBtn->GetNode()->SetActive(false);
    nationalityImage->sprite = IconUtil::GetCountryIcon(country);
    contentText->text = Utility::SafeFormat(UIUtil::Local("cs_pcup_invite"), CupStartDateText(),
                                            i18nEnumTool::GetPcupTeamName(country));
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
    // The opening runs once for each time the properties are set; a further click can't restart it
    // midway.
    openLetterBtn->interactable = false;
    letter->Play("PresidentCupInviteUI/animation");
    using enum AnimatedProperty;
    // The letter opens, then the text fades in, and then the button.
    constexpr float kOpenSeconds = 1.6f, kFadeSeconds = 0.6f;
    // The clip runs outside this sequence, so kOpenSeconds has to match the moment at which the
    // sheet is open. Change the clip's length and this value together.
    PlayAnimationSteps(
        showSeq_, this,
        {{RectTransform::Of(hidePanel), Alpha, 0, 1, kOpenSeconds, kFadeSeconds},
         {RectTransform::Of(acceptBtn->GetNode()), Alpha, 0, 1, kOpenSeconds + kFadeSeconds, kFadeSeconds}});
    // The fades alone don't show the nodes, which are inactive until now. The text is activated at
    // 1.6 seconds and the button at 2.2, each as its own fade starts.
    showSeq_.InsertCallback(kOpenSeconds, [this] { hidePanel->SetActive(true); });
    showSeq_.InsertCallback(kOpenSeconds + kFadeSeconds, [this] { acceptBtn->GetNode()->SetActive(true); });
}
