/*
 * Runs the home page as a set of states that RefreshUI derives anew each time. It plays the rounds
 * that are due, reads the result into a CrossStarHome and shows the selection, the countdown or
 * the button to play on. A tap on a celebrity raises OnSelectCrossStarItem, which the items and
 * the screen both listen to, so the highlighted item is also the one that an invitation uses.
 * OnSecondUpdate drives the countdown, which goes back to RefreshUI when it runs out.
 */
#include "career/pairs/screens/CrossStarUI.h"

#include "career/pairs/screens/CrossStarInviteResultUI.h"
#include "career/sim/Entrants.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeople.h"
#include "engine/canvas/Motion.h"
#include "services/ReportLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/Transitions.h"

class CrossStarConditionUI;
class CrossStarGiftUI;
class CrossStarRecordUI;
class CrossStarRewardUI;
class CrossStarSpiderUI;

using GameLogic::Celebrity;

namespace {
// Passed to On by its instantiated name, so it has to work without arguments and only suits panels
// that open without properties.
template <class Panel>
void PlayClickAndShow() {
    UIUtil::PlayClick();
    UIController::Instance().ShowPanel<Panel>();
}
}  // namespace

void CrossStarItem::SetData(const PlayerData& player) {
    // The id is kept even if no celebrity belongs to it. The card is then hidden and the error
    // names the id.
    playerId_ = player.playerId;
    const ConfCelebrityNpc* celebrity = CelebrityNpcCfg(player);
    card->GetNode()->SetActive(celebrity);
    superBgImage->SetActive(celebrity && celebrity->IsSuper == 1);
    if (!celebrity) {
        return GolfDebug::LogError("CrossStarItem , SetData , celebrityNpcCfg == null , playerId = ", playerId_);
    }
    card->SetData(*celebrity);
}

void CrossStarItem::OnEnable() {
    listeners_.Add(crossStarItemButton->onClick, this, &CrossStarItem::OnClick);
    // Every enabled item hears each selection and compares it with itself, so choosing one also
    // turns off the highlight of the one before.
    listeners_.Add(ActionManager::CrossStar::OnSelectCrossStarItem,
                   [this](CrossStarItem* item) { selectImage->SetActive(item == this); });
}

void CrossStarItem::OnDisable() {
    listeners_.Clear();
    seq_.Kill();
    // A killed sequence stops where it is, for example at a scale of 0.85, so the full size is put
    // back for the next time the item is shown.
    RectTransform::Of(GetNode())->SetScale({1, 1, 1});
}

void CrossStarItem::OnClick() {
    UIUtil::PlayClick();
    ActionManager::CrossStar::OnSelectCrossStarItem.Raise(this);
    // Ends the bounce of an earlier tap, so that two sequences don't change the same scale at
    // once.
    seq_.Kill();
    RectTransform* const rect = RectTransform::Of(GetNode());
    seq_ = Tweens::NewSequence(this);
    seq_.Append(Motion::Scale(rect, 0.8f, 0.1f)).Append(Motion::Scale(rect, 1, 0.1f));
}

// ── the screen ──

void CrossStarUI::OnPropertiesSet() {
    GetNode()->GetOrThrow<WindowFX>()->isNeedJumpDarkFade = Properties().isNeedJumpDarkFade;
    matchNameText->text = ResultHeader(Date(), ConfMatchEnum::Celebrity, 1).MatchName;
    // RefreshUI comes before RefreshTime because it switches timePanel, and RefreshTime does
    // nothing while that panel is off.
    RefreshUI();
    RefreshTime();
}

void CrossStarUI::AddListeners() {
    On(returnBtn, [] {
        UIUtil::PlayClickAndHidePanel<CrossStarUI>();
        ActionManager::Common::RefreshRedDot.Raise();
    });
    On(helpButton, PlayClickAndShow<CrossStarRewardUI>);
    On(inviteButton, [this] { OnClickInviteButton(); });
    On(rewardButton, PlayClickAndShow<CrossStarRewardUI>);
    On(recordButton, PlayClickAndShow<CrossStarRecordUI>);
    On(giftPanel, PlayClickAndShow<CrossStarGiftUI>);
    // Leaves this page for the bracket and passes true, whereas spiderButton opens the bracket
    // with default properties and keeps this page.
    On(nextButton, [] {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<CrossStarUI>();
        UIController::Instance().ShowPanel<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>(true));
    });
    On(spiderButton, [] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>());
    });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshTime(); });
    On(ActionManager::CrossStar::OnSelectCrossStarItem, [this](CrossStarItem* item) { selectCrossStarItem_ = item; });
    On(ActionManager::CrossStar::AfterGetShaftGift, [this] { RefreshGiftInfo(); });
}

void CrossStarUI::RefreshUI() {
    // Due rounds are played before the state is read, so that the page shows where the cup stands
    // after them.
    Celebrity().PlayDueRounds();
    const CrossStarHome home;
    // Two flags give four cases. Neither set: choose a partner. Only waiting: countdown without
    // the bracket. Both: countdown and spiderButton. Only a teammate: nextButton.
    const bool isSelecting = !home.IsWaiting && !home.HasTeammate;
    selectionPanel->SetActive(isSelecting);
    inviteButton->GetNode()->SetActive(isSelecting);
    countdownPanel->SetActive(!isSelecting);
    timePanel->SetActive(home.IsWaiting);
    spiderButton->GetNode()->SetActive(home.IsWaiting && home.HasTeammate);
    nextButton->GetNode()->SetActive(!home.IsWaiting && home.HasTeammate);
    titleText->text = home.Title;
    tipText->text = home.Tip;
    if (isSelecting) ShowCelebrities();
    RefreshGiftInfo();
}

void CrossStarUI::ShowCelebrities() {
    if (const auto round = Celebrity().GetNowSchedule()) courseCard->SetData(*round);
    const std::vector<PlayerData> players = Celebrity().GetPlayerDataList();
    // Another count is only logged; the layout is still filled with as many items as there are
    // players.
    if (players.size() != 31) {
        GolfDebug::LogWarning("CrossStarUI , SetCrossStar , playerDataList.Count = ", players.size());
    }
    Extensions::FillChildren<CrossStarItem>(layout, players.size(), [&](CrossStarItem& item, int i) {
        item.SetData(players[static_cast<std::size_t>(i)]);
    });
    scrollView->SetVerticalNormalizedPosition(1);
    // An earlier choice is kept. The check for an empty list also protects the access to the first
    // child below.
    if (selectCrossStarItem_ || players.empty()) return;
    // The first celebrity is preselected through the same event as a tap, so highlight and stored
    // item both follow. The Ref is tested because the item may be gone by the next frame.
    Later::NextFrame([first = Ref<CrossStarItem>(layout->Children().front()->Get<CrossStarItem>())] {
        if (first) ActionManager::CrossStar::OnSelectCrossStarItem.Raise(first.Get());
    });
}

void CrossStarUI::RefreshTime() {
    if (!timePanel->IsActiveSelf()) return;
    const auto remainingSeconds = static_cast<std::int64_t>(Celebrity().GetLeftTime());
    // When the wait is over, RefreshUI plays what has become due and picks the new state. It
    // doesn't call back here, so the two can't loop.
    if (remainingSeconds <= 0) return RefreshUI();
    // Each unit is cut down to what the larger one leaves: 93784 seconds give 1 day, 2 hours, 3
    // minutes and 4 seconds. There are four parts, so tileNumText must not have more than four
    // entries.
    const std::int64_t parts[] = {remainingSeconds / 86400, remainingSeconds / 3600 % 24, remainingSeconds / 60 % 60,
                                  remainingSeconds % 60};
    for (int i = 0; i < tileNumText.Count(); ++i) {
        const auto part = static_cast<int>(parts[i]);
        tileNumText[i]->text = i == 0 ? std::to_string(part) : Utility::Zerofill(part);
    }
}

void CrossStarUI::RefreshGiftInfo() {
    progressBarFgImage->fill = Celebrity().GetShaftGiftFillAmount();
    // The shaking is cleared first and locked again only while a gift can be fetched, so it stops
    // after the gift is taken.
    giftLoopAnim->ClearLockShake();
    if (Celebrity().IsCanGetShaftGift()) giftLoopAnim->LockShake();
}

void CrossStarUI::OnClickInviteButton() {
    UIUtil::PlayClick();
    // Logged before the unlock check, so taps while inviting is still locked are recorded too.
    ReportLogManager::LogCrossStarCondition(Celebrity().IsInviteUnlockByShaft(), Celebrity().IsInviteUnlockByAbility());
    if (!Celebrity().IsInviteUnlock())
        return static_cast<void>(UIController::Instance().ShowPanel<CrossStarConditionUI>());
    if (!selectCrossStarItem_) return;
    auto result = std::make_shared<CrossStarInviteResultUIProperties>();
    const auto invited = Celebrity().GetPlayerData(selectCrossStarItem_->PlayerId());
    // Zero stands for failure, also when the player isn't found. The return below therefore comes
    // before invited is dereferenced.
    const int teammateId = invited ? Celebrity().SelectTeammate(invited->playerId) : 0;
    if (teammateId == 0) {
        return GolfDebug::LogError("CrossStarUI , OnClickInviteButton , teammateId = ", teammateId);
    }
    result->selectTeammateData = *invited;
    // SelectTeammate may return someone other than the invited player. If 12 is invited and 15
    // comes back, the result panel still shows 12, but as a refusal.
    result->isInviteSuccess = teammateId == invited->playerId;
    UIController::Instance().ShowPanel<CrossStarInviteResultUI>(result);
}
