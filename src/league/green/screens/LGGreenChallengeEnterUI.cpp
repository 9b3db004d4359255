/*
 * Lets the player prepare for the green and enter it, next to this week's leaderboard. GreenWeek
 * decides when to ask the server and calls back into RefreshState and the list; item, club and
 * user events redraw the equipment and resources. The start button asks LG::Match() for a round,
 * and a coroutine then opens the green behind a screenshot of this screen. Two flags, for entering
 * and returning, block the button during the transitions. If the player leaves midway,
 * RemoveListeners cleans up and the started round is opened from outside this screen.
 */
#include "league/green/screens/LGGreenChallengeEnterUI.h"

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Motion.h"
#include "league/GameScreens.h"
#include "league/LG.h"
#include "league/green/screens/LGGreenChallengeUI.h"
#include "league/screens/LGBuyGoodsUIProperties.h"
#include "league/screens/LGClubUpgradeWindowProperties.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/UnfinishedHole.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/PopUpData.h"

class BattleBgAnimUI;
class BattleBgOppositeAnimUI;
class LGBuyGoodsUI;
class LGClubUpgradeWindow;

namespace {
constexpr const char* kScreen = "LGGreenChallengeEnterUI";
constexpr int kPaidBallId = static_cast<int>(ConfPvpBallEnum::SpinMaster);
constexpr int kTicketId = static_cast<int>(ConfPvpGoodsEnum::MATCH_GREEN_TICKETS);
constexpr int kGuideId = static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE);
constexpr Color kDarkText{18 / 255.f, 49 / 255.f, 43 / 255.f, 1}, kPaleText{204 / 255.f, 249 / 255.f, 228 / 255.f, 1};
constexpr Color kTooFewColor{1, 0, 0, 1};

// The item is created with a count of 0 and then given the number the player owns now.
LGItemData OwnedItem(ConfPvpItemTypeEnum type, int id) {
    LGItemData item(type, id, 0);
    item.count = item.GetNowCount();
    return item;
}
bool HasEntryTicket() { return OwnedItem(ConfPvpItemTypeEnum::GOODS, kTicketId).count > 0; }

// Opens a started round after the player has left this screen. The round may be running even if there was no reply to
// its start, because replies can be lost.
void OpenStartedRound() {
    LGMatchManager& match = LG::Match();
    // Also ends the cycle with the refresh below: once there is no round to resume, or no
    // connection, nothing more is requested.
    if (!match.CanResumeGreenMatch() || !match.IsGreenConnected()) return;
    if (match.matchGreenGameInfoData && !match.IsGreenEnded()) return GameScreens::OpenGreenChallenge();
    // The round's data is missing or belongs to a finished round, so it is fetched first. The
    // callback ignores the outcome because this function checks the state again.
    match.RefreshGreenMatch([](auto&&...) { OpenStartedRound(); });
}
}  // namespace

void LGGreenChallengeEnterUI::OnPropertiesSet() {
    // Both callbacks must be set before week_.Open(), which calls them at once.
    week_.Changed = [this] { RefreshState(); };
    week_.ShowRows = [this](auto rows, bool focusSelf) { rankOSA->ShowRows(std::move(rows), focusSelf); };
    RefreshPreparation();
    RefreshResources();
    week_.Open();
    LG::Match().ClaimAvailableGreenRewards();
}

void LGGreenChallengeEnterUI::AddListeners() {
    On(startButton, [this] { OnStartButton(); });
    On(buyButton, [this] { OnBuyGuide(); });
    On(putterButton, [this] { OnPutter(); });
    // The free ball is selected in every refresh, so a click changes nothing and just redraws the
    // cells.
    On(freeBallItem->SelectButton(), [this] {
        PlayClickAndLog(kScreen, "OnFreeBall");
        RefreshBalls();
    });
    On(paidBallItem->SelectButton(), [] {
        PlayClickAndLog(kScreen, "OnPaidBall");
        UIUtil::ShowTip(UIUtil::Local("cs_lg_not_open_tip"));
    });
    On(ActionManager::LGMatch::OnNotifyMatchGreenInfo,
       [this](const proto::NotifyMatchGreenInfo&) { week_.OnInfoChanged(LG::Match().matchGreenInfoData); });
    On(ActionManager::UpdateData::RefreshRoleMatchGreen, [this] { week_.ReloadRanks(); });
    // Goods include tickets and guides, so both the preparation and the entry cost depend on them.
    On(ActionManager::UpdateData::RefreshGoods, [this] {
        RefreshPreparation();
        RefreshResources();
    });
    On(ActionManager::UpdateData::RefreshUser, [this] { RefreshResources(); });
    On(ActionManager::UpdateData::RefreshBall, [this] { RefreshBalls(); });
    On(ActionManager::UpdateData::RefreshClub, [this] { RefreshPreparation(); });
    // Tick calls Changed, which runs RefreshState; this is what moves the countdown every second.
    On(ActionManager::Update::OnSecondUpdate, [this] { week_.Tick(); });
}

void LGGreenChallengeEnterUI::RemoveListeners() {
    // Closed first: a start reply that comes later sees a closed week and goes to OpenStartedRound
    // instead of this screen.
    week_.Close();
    entryCostShake_.Kill(true);
    // Once stopped, the coroutine can't reach EndEntryTransition, so the flags and the transition
    // windows are dealt with below.
    StopCoroutine(entryCoroutine_);
    // The player may have started a round just before leaving: the green is still opening, or the reply has not come
    // yet.
    if (enteringBattle_ || !LG::Match().matchGreenGameInfoData || LG::Match().IsGreenEnded())
        FibraUtil::RunNextFrame(OpenStartedRound);
    // enteringBattle_ is cleared here and not earlier, because the check above still needs it.
    if (std::exchange(enteringBattle_, false)) UIUtil::CloseWindowsIfOpen<BattleBgAnimUI>();
    if (std::exchange(returningFromBattle_, false)) UIUtil::CloseWindowsIfOpen<BattleBgOppositeAnimUI>();
}

// ── the player's equipment ──

void LGGreenChallengeEnterUI::RefreshPreparation() {
    RefreshBalls();
    // Null if there is no putter. The button is then disabled, a dash replaces the stars, and
    // OnStartButton refuses to start.
    putter_ = OwnedPutter();
    putterButton->interactable = putter_ != nullptr;
    putterIcon->SetActive(putter_ != nullptr);
    putterStarText->text =
        putter_ ? std::to_string(PlayerRecords::GetClubStar(LG::Data().UpdateListData(), putter_->Id)) : "-";
    const LGItemData guide = OwnedItem(ConfPvpItemTypeEnum::GOODS, kGuideId);
    pathRewardItem->SetData(guide, 0, false);
    guideNameText->text = guide.itemName;
    guideDescriptionText->text = guide.itemDesc;
}

void LGGreenChallengeEnterUI::RefreshBalls() {
    freeBallItem->Refresh(ConfPvpConst::NORMAL_BALL_ID, true, true);
    paidBallItem->Refresh(kPaidBallId, false, false);
}

void LGGreenChallengeEnterUI::RefreshResources() {
    ticketResourceItem->SetData(OwnedItem(ConfPvpItemTypeEnum::GOODS, kTicketId), 0, false);
    diamondResourceItem->SetData(
        OwnedItem(ConfPvpItemTypeEnum::RESOURCE, static_cast<int>(ConfPvpResourceEnum::DIAMOND)), 0, false);
    // The cost is an item with a count of -1, the one ticket that a round takes.
    entryCostItem->SetData(LGItemData(ConfPvpItemTypeEnum::GOODS, kTicketId, -1), 0, false);
    entryCostItem->countText->color = HasEntryTicket() ? kPaleText : kTooFewColor;
    // With a ticket in hand, a shake that is still running has lost its reason.
    if (HasEntryTicket()) entryCostShake_.Kill(true);
}

// ── the week ──

void LGGreenChallengeEnterUI::RefreshState() {
    const bool isLive = week_.IsLive(), hasLeaderboard = isLive && week_.HasLoadedRanks();
    const auto& info = week_.CurrentInfo();
    startDarkImage->SetActive(!isLive);
    // Such a round can be continued without a ticket, so the cost is hidden and the button's text
    // tells of the waiting round, even when the week is not live.
    const bool hasUnfinishedRound = LG::Match().CanResumeGreenMatch();  // a round that is paid for
    const auto& game = LG::Match().matchGreenGameInfoData;
    // The game's data may not be loaded yet although a round can be resumed; the end time is then
    // passed as 0.
    startText->text = hasUnfinishedRound ? UnfinishedHoleText("cs_lg_round_waits", game ? game->hitendtime() : 0)
                                         : UIUtil::Local(isLive ? "cs_green_enter_start" : "cs_green_enter_waiting");
    entryCostItem->GetNode()->Parent()->SetActive(!hasUnfinishedRound);
    startText->color = isLive ? kDarkText : kPaleText;
    const bool isSettling = info && info->status() == GreenWeek::Info::SETTLE;
    countdownLabelText->text = UIUtil::Local(isLive       ? "cs_green_enter_end_countdown"
                                             : isSettling ? "cs_green_enter_settling"
                                                          : "cs_green_enter_start_countdown");
    countdownText->text = info ? Utility::FormatLeftTimeByMilliseconds(week_.RemainingMilliseconds()) : "--:--";
    waitingPanel->SetActive(!hasLeaderboard);
    rankOSA->GetNode()->SetActive(hasLeaderboard);
    // If a refresh fails after ranks were loaded, the old leaderboard stays visible and the error
    // text appears with it.
    statusText->GetNode()->Parent()->SetActive(!hasLeaderboard || week_.HasRankRequestFailed());
    statusText->text = UIUtil::Local(week_.StatusTextKey());
}

// ── entering the green ──

bool LGGreenChallengeEnterUI::IsEntryBusy() const {
    // Besides the two transitions, an open green and unanswered start or stroke requests block the
    // button, so a double click can't start twice.
    const auto& match = LG::Match();
    return enteringBattle_ || returningFromBattle_ ||
           UIController::Instance().IsPanelShow(GreenChallengeLauncher::Screen) || match.GreenRequestPending() ||
           match.GreenStrikePending();
}

void LGGreenChallengeEnterUI::OnStartButton() {
    if (IsEntryBusy()) return;
    PlayClickAndLog(kScreen, "OnStart");
    const bool isResuming = LG::Match().CanResumeGreenMatch(), hasTicket = HasEntryTicket();
    // The shake is independent of the tip: without a ticket in a week that is not live, the cost
    // shakes but the tip is about the week.
    if (!isResuming && !hasTicket) ShakeEntryCost();
    // The first obstacle gives the tip: the week, then the putter, then the ticket. A resumed
    // round skips the week and the ticket but still needs a putter.
    const char* const tip = !isResuming && !week_.IsLive() ? "cs_match_preview"
                            : !putter_                     ? "cs_green_challenge_no_putter"
                            : !isResuming && !hasTicket    ? "cs_green_challenge_no_ticket"
                                                           : nullptr;
    if (tip) return UIUtil::ShowTip(UIUtil::Local(tip));
    // The reply may come after this screen was destroyed, hence the Ref. If the screen is gone or
    // closed, the round is opened without it; if another user has logged in, the reply is ignored.
    LG::Match().StartGreenMatch([self = Ref<LGGreenChallengeEnterUI>(this)](proto::RetCode code, const auto& game) {
        if (!self || !self->week_.IsOpen()) return OpenStartedRound();
        if (!self->week_.IsCurrentUser()) return;
        self->RefreshState();
        if (code != proto::SUCCESS || !game) return UIUtil::ShowTip(UIUtil::Local("cs_green_enter_network_error"));
        self->EnterBattle();
    });
    RefreshState();
}

void LGGreenChallengeEnterUI::ShakeEntryCost() {
    // Ends a running shake first, so that repeated clicks don't let two shakes move the cost at
    // once.
    entryCostShake_.Kill(true);
    RectTransform* const cost = RectTransform::Of(entryCostItem->icon->GetNode()->Parent());
    entryCostShake_ = Motion::ShakeAnchoredPosition(cost, 0.4f, {14, 0}, 12, 0).SetUnscaledTime(true);
}

void LGGreenChallengeEnterUI::EnterBattle() {
    if (enteringBattle_ || !LG::Match().matchGreenGameInfoData) return;
    // Set before the coroutine starts, so the button is already blocked while the screenshot is
    // taken.
    enteringBattle_ = true;
    RefreshState();
    // The round's id is passed along so that the coroutine can tell whether the round is still the
    // same after its wait.
    entryCoroutine_ = StartCoroutine(CaptureAndEnterBattle(LG::Match().matchGreenGameInfoData->vsid()));
}

Coroutine LGGreenChallengeEnterUI::CaptureAndEnterBattle(std::int64_t vsId) {
    // The picture must be taken before the green opens, while this screen is still what is seen.
    co_await Wait::For(StartCoroutine(UIController::Instance().SetScreenShootToMainAminSafe()));
    // Takes the texture out of the controller, so it can't be used again for a later transition.
    const TexturePtr screenshot = std::exchange(UIController::Instance().ScreenshotToMain, nullptr);
    const auto& game = LG::Match().matchGreenGameInfoData;
    // While the coroutine waited, the player may have left, the user may have changed or the round
    // may have been replaced. Then the green is not opened, and the flag is cleared to free the
    // button.
    if (!week_.IsOpen() || !week_.IsCurrentUser() || !game || game->vsid() != vsId) {
        EndEntryTransition();
        co_return;
    }
    GreenChallengeLauncher::Open();
    auto* const green = UIController::Instance().GetPanel<LGGreenChallengeUI>();
    // Without a screenshot the green is already open and stays so; just the animation is skipped.
    if (!green || !screenshot) {
        EndEntryTransition();
        co_return;
    }
    // Tells the green that the animation still covers it. Each path from here has to reach
    // EndEntryTransition, which takes this back, or leave through RemoveListeners.
    green->SetOpeningEntryTransitionPending(true);
    // The layout must be up to date before the button is measured, or the animation could start
    // from an old position.
    Layout::RunNow(GetNode());
    RectTransform* const screenRect = RectTransform::Of(GetNode());
    const RectTransform* const button = RectTransform::Of(startButton->GetNode());
    const Box buttonBox = button->LocalBox();
    // The middle of the button in the coordinates of this screen. A box with x = -100 and a width
    // of 200 has its middle at 0, whatever the pivot.
    const Vec3 middle = Utility::ConvertLocalPosition(
        button, {buttonBox.x + buttonBox.width / 2, buttonBox.y + buttonBox.height / 2, 0}, screenRect);
    UIController::Instance().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(
        screenRect, middle, screenshot, green, [self = Ref<LGGreenChallengeEnterUI>(this)] {
            // The window is closed even if this screen has been destroyed by then; the rest needs
            // the screen.
            UIController::Instance().CloseWindow<BattleBgAnimUI>();
            if (self) self->EndEntryTransition();
        }));
}

void LGGreenChallengeEnterUI::EndEntryTransition() {
    // The green may have failed to open or been closed again, so it is told only while it is
    // shown.
    if (auto* const green = UIController::Instance().IsPanelShow(GreenChallengeLauncher::Screen)
                                ? UIController::Instance().GetPanel<LGGreenChallengeUI>()
                                : nullptr) {
        green->SetOpeningEntryTransitionPending(false);
    }
    enteringBattle_ = false;
    RefreshState();
}

// ── returning from the green ──

bool LGGreenChallengeEnterUI::CanUseBattleAnimTarget() const {
    // The return animation needs a visible start button that belongs to the current user;
    // BattleAnimTarget relies on this being checked first.
    return week_.IsOpen() && IsVisible() && week_.IsCurrentUser();
}
ShrinkTarget LGGreenChallengeEnterUI::BattleAnimTarget() const {
    // The green shrinks into the start button, the place from which the entry animation grew.
    return {.fitPanel = RectTransform::Of(GetNode()), .target = RectTransform::Of(startButton->GetNode())};
}
void LGGreenChallengeEnterUI::SetReturningFromBattle(bool returning) {
    // Blocks the start button while the return animation runs; the caller has to pass false at its
    // end.
    returningFromBattle_ = returning;
    RefreshState();
}
void LGGreenChallengeEnterUI::RefreshAfterBattle() {
    if (!week_.IsOpen() || !week_.IsCurrentUser()) return;
    RefreshPreparation();
    // The round may have changed the player's rank, so the server is asked now and not at the next
    // regular refresh.
    week_.RefreshAfterRound();
}

// ── other screens ──

void LGGreenChallengeEnterUI::OnBuyGuide() {
    PlayClickAndLog(kScreen, "OnBuyGuide");
    // A purchase comes back through the RefreshGoods listener, which updates the number of guides.
    UIController::Instance().ShowPanel<LGBuyGoodsUI>(std::make_shared<LGBuyGoodsUIProperties>(kGuideId));
}
void LGGreenChallengeEnterUI::OnPutter() {
    PlayClickAndLog(kScreen, "OnPutter");
    if (putter_)
        UIController::Instance().ShowPanel<LGClubUpgradeWindow>(
            std::make_shared<LGClubUpgradeWindowProperties>(putter_));
}
