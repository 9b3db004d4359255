/*
 * Runs the page of one individual tour, from sign-up through the leaderboard to the prizes. The
 * state follows from the tournament and the server time; OnPropertiesSet stores it and shows the
 * matching panels. A check every second rebuilds the page when the state changes and updates the
 * leaderboard when more holes are revealed. Signing up and claiming first go through
 * CallWhenCareerIsIdle, which finds out whether the tournament is still at its place in the list.
 */
#include "career/tours/screens/TourDetailUI.h"

#include <numeric>

#include "career/flow/ChampionData.h"
#include "career/flow/VOScheduleData.h"
#include "career/sim/IndividualTours.h"
#include "career/sim/Schedules.h"
#include "career/tours/screens/TourFightObtainItemsUI.h"
#include "career/tours/screens/TourNoTicketUI.h"
#include "career/tours/screens/TourRewardUI.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "facade/Belongings.h"
#include "facade/SideCompetitions.h"
#include "services/ReportLogManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/Transitions.h"

class BattleStrokePlayHolesUI;
class NormalChampionPlayOffUI;

namespace {
// Reports the final result of the player's golfer to analytics. It is known already, although the player will see it
// later.
void LogFinalResult(const MatchSchedule& tournament) {
    // Passing the end date as the current time gives the standings with everything revealed.
    const TourStandings standings(tournament, tournament.endDate, true);
    const TourRankItemData* const playersRow = standings.PlayerRow();
    if (!playersRow) return;
    ReportLogManager::LogPersonTour(Course(tournament).Id, playersRow->Rank, playersRow->albatrossCount,
                                    playersRow->hioCount, GameLogic::Item().GetGoodCount(ConfGoodsEnum::TOUR_TICKETS));
}
}  // namespace

std::string TourLevelText(const MatchSchedule& tournament) {
    const auto* rule = ConfTable<ConfIndividualTourRule>().GetByID(tournament.individualTourRuleId);
    // Returns an empty text if the rule is no longer in the table.
    return rule ? "Lv. " + std::to_string(rule->Level) : "";
}

void ShowTourHelp() {
    UIUtil::PlayClick();
    UIUtil::ShowHelpTip(UIUtil::Local("cs_tour_help_title"), UIUtil::Local("cs_tour_help_content"));
}

// ── a row ──

void TourRankItem::SetData(int index, TourRankItemData& data) {
    // The row may get new data in the middle of a jump, so the animation is stopped and the scale
    // reset. Otherwise another golfer's row could stay enlarged.
    jumpSeq_.Kill();
    RectTransform::Of(GetNode())->SetScale({1, 1, 1});
    row->SetData(index, data);
    hIOImage->SetActive(data.hasHIO);
    isMine_ = data.IsMine;
    playoff_ = data.playoffBattleData;
}

void TourRankItem::OnEnable() {
    listeners_.Add(ActionManager::Tour::OnBattleStrokePlayHolesUIClose, this, &TourRankItem::PlayJumpAnim);
    listeners_.Add(dataNodeButton->onClick, [this] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<NormalChampionPlayOffUI>(
            std::make_shared<NormalChampionPlayOffUIProperties>(*playoff_));
    });
}

void TourRankItem::PlayJumpAnim() {
    // Stops a jump still under way, so that two sequences never scale the row at once.
    jumpSeq_.Kill();
    if (!isMine_) return;
    // Draws the row above its neighbours, which it overlaps while enlarged to 1.3.
    GetNode()->SetAsLastSibling();
    RectTransform* const rect = RectTransform::Of(GetNode());
    jumpSeq_ = Tweens::NewSequence(this);
    jumpSeq_.Append(Motion::Scale(rect, 1.3f, 0.01f)).Append(Motion::Scale(rect, 1, 0.6f).SetEase(Ease::OutBack));
}

// ── the page ──

void TourDetailUI::OnPropertiesSet() {
    const MatchSchedule& tournament = *Properties().matchSchedule;
    using enum TourState;
    // Kept so that RefreshForCurrentTime can notice when time has moved the tournament into
    // another state.
    state_ = GetTourState(tournament, TimeUtils::ServerDate());
    tourCoursePanel->SetData(tournament);
    levelText->text = TourLevelText(tournament);

    // The page shows either the leaderboard or the reward panel, never both. The reward button
    // opens the rewards while the leaderboard has taken the panel's place.
    const bool hasLeaderboard = state_ == Playing || state_ == CanClaimPrize || state_ == End;
    tourRankPanel->SetActive(hasLeaderboard);
    rewardButton->GetNode()->SetActive(hasLeaderboard);
    tourRewardPanel->GetNode()->SetActive(!hasLeaderboard);
    registerButton->GetNode()->SetActive(state_ == CanSignUp);
    getButton->GetNode()->SetActive(state_ == CanClaimPrize);
    rankPopPanel->SetActive(state_ == CanClaimPrize);
    waitingText->SetActive(state_ == NotStarted);
    fightingText->SetActive(state_ == Playing);
    endText->SetActive(state_ == End);
    // The ticket price and the reward panel are hidden in these states, so they need no data.
    if (hasLeaderboard) return;
    const ConfIndividualTourRule& rule = IndividualTours::Rule(tournament);
    ticketCostText->text = std::to_string(rule.TicketCount);
    tourRewardPanel->SetData(rule, tournament.startDate);
}

void TourDetailUI::ShowLeaderboard() {
    if (!tourRankPanel->IsActiveSelf()) return;
    const TourStandings standings(*Properties().matchSchedule, TimeUtils::ServerDate());
    // Remembered so that the check every second can tell whether another hole has been revealed.
    shownHoleCount_ = standings.RevealedHoleCount();
    rankPopNumText->text = standings.PlayerRankText();
    tourRankOSA->InitIfNeeded();
    tourRankOSA->SetData(standings.rows);
    OSAAnim::MoveToPlayerRow(tourRankOSA.Get());
}

void TourDetailUI::ShowChangedTourState() {
    // Has to come first, because it switches on the panel whose state ShowLeaderboard tests.
    OnPropertiesSet();
    ShowLeaderboard();
    if (auto* entrance = GetNode()->Get<WindowFX>()) entrance->PlayButtonAnim(nullptr, true);
}

// Runs every second, so it does as little as possible. With 7 holes shown and 7 revealed it
// returns without touching the list; at 8 it replaces the rows.
void TourDetailUI::RefreshForCurrentTime() {
    const MatchSchedule& tournament = *Properties().matchSchedule;
    const Date now = TimeUtils::ServerDate();
    // Compared before the Playing test, so that the start and the end of play are noticed too.
    if (GetTourState(tournament, now) != state_) return ShowChangedTourState();
    if (state_ != TourState::Playing) return;
    const TourStandings standings(tournament, now);
    if (standings.RevealedHoleCount() == shownHoleCount_) return;
    shownHoleCount_ = standings.RevealedHoleCount();
    const float position = tourRankOSA->NormalizedPosition();  // the list stays where the player has scrolled to
    tourRankOSA->SetData(standings.rows);
    tourRankOSA->PlayReverseAnim().Kill(true);  // skips the entrance animation of the rows
    tourRankOSA->SetNormalizedPosition(position);
}

void TourDetailUI::AddListeners() {
    On(closeButton, [] {
        UIUtil::PlayClickAndHidePanel<TourDetailUI>();
        // The list of tours may be out of date after actions on this page.
        ActionManager::Tour::OnRefreshList.Raise();
    });
    On(helpButton, ShowTourHelp);
    On(registerButton, [this] { CallWhenCareerIsIdle(&TourDetailUI::TryEnterTour); });
    On(getButton, [this] { CallWhenCareerIsIdle(&TourDetailUI::TryClaimPrizes); });
    On(rewardButton, [this] {
        UIUtil::PlayClick();
        const MatchSchedule& tournament = *Properties().matchSchedule;
        UIController::Instance().ShowPanel<TourRewardUI>(
            std::make_shared<TourRewardUIProperties>(IndividualTours::Rule(tournament), tournament.startDate));
    });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshForCurrentTime(); });
}

// Fetches the current tournaments before it runs the action, and tells it whether the page's index
// still leads to the same tournament. If the list has changed and index 2 now holds another one,
// the action gets false. The Ref covers the case that the page is gone when the answer comes.
void TourDetailUI::CallWhenCareerIsIdle(void (TourDetailUI::*action)(bool isTourStillOffered)) {
    UIUtil::PlayClick();
    GameLogic::IndividualTour().GetSchedules([self = Ref(this), action](const auto& tournaments) {
        if (!self) return;
        const auto& [tournament, index] = std::tie(self->Properties().matchSchedule, self->Properties().index);
        // Checked before the cast, since a negative index would become a huge one.
        const bool isValidIndex = index >= 0 && index < static_cast<int>(tournaments.size());
        (self.Get()->*action)(isValidIndex && tournaments[static_cast<std::size_t>(index)] == tournament);
    });
}

void TourDetailUI::TryEnterTour(bool isTourStillOffered) {
    const auto tournament = Properties().matchSchedule;
    // Covers a page left open too long: the tournament has left the list or its end has passed.
    // The page then closes.
    if (!isTourStillOffered || tournament->endDate < TimeUtils::ServerDate()) {
        UIUtil::ShowTip(UIUtil::Local("cs_tour_detail_end"));
        ActionManager::Tour::OnRefreshList.Raise();
        return UIController::Instance().HidePanel<TourDetailUI>();
    }
    const ConfIndividualTourRule& rule = IndividualTours::Rule(*tournament);
    bool hasEntered = false;
    if (HasPlayer(*tournament)) {
        UIUtil::ShowTip(UIUtil::Local("cs_tour_detail_reg"));
    } else if (!GameLogic::Item().CheckGoodEnough(rule.TicketId, rule.TicketCount)) {
        // Leaves the page as it is, so the player can try again after getting tickets.
        UIController::Instance().ShowPanel<TourNoTicketUI>(std::make_shared<TourNoTicketUIProperties>(rule));
        return;
    } else {
        // A null result means that the entry failed. The page is still refreshed, but no round is
        // shown.
        hasEntered = GameLogic::IndividualTour().StartSchedule(Properties().index) != nullptr;
    }
    ActionManager::Tour::OnRefreshList.Raise();
    // Updates the page before the round opens on top of it, so the leaderboard is there when the
    // player returns.
    ShowChangedTourState();
    if (!hasEntered) return;
    // Needs the tournament's first battle, so it is reached only after StartSchedule has
    // succeeded.
    UIController::Instance().ShowPanel<BattleStrokePlayHolesUI>(
        std::make_shared<VOBattleStrokePlayHolesData>(VOBattleData(tournament->battleDatas.front()), nullptr, true));
    LogFinalResult(*tournament);
}

void TourDetailUI::TryClaimPrizes(bool isTourStillOffered) {
    auto prizes = std::make_shared<TourFightObtainItemsUIProperties>();
    // The order of the tests matters: with an outdated index, the claim could hit another
    // tournament. ClaimScheduleReward fills the two prize lists that the window then shows.
    if (!isTourStillOffered || !GameLogic::IndividualTour().ClaimScheduleReward(
                                   Properties().index, prizes->itemDataListRank, prizes->itemDataListState)) {
        return;
    }
    UIController::Instance().OpenWindow<TourFightObtainItemsUI>(prizes);
    // Claiming changes the tournament's state, so the claim button has to go.
    ShowChangedTourState();
    ActionManager::Common::RefreshRedDot.Raise();
}
