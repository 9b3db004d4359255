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
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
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
void Report(const MatchSchedule& event) {
    const TourStandings standings(event, event.endDate, true);
    const TourRankItemData* const mine = standings.PlayerRow();
    if (!mine) return;
    ReportLogManager::LogPersonTour(Course(event).Id, mine->Rank, mine->albatrossCount, mine->hioCount,
                                    GameLogic::Item().GetGoodCount(ConfGoodsEnum::TOUR_TICKETS));
}
}  // namespace

std::string TourLevelText(const MatchSchedule& event) {
    const auto* rule = ConfTable<ConfIndividualTourRule>().GetByID(event.individualTourRuleId);
    return rule ? "Lv. " + std::to_string(rule->Level) : "";
}

void ShowTourHelp() {
    UIUtil::PlayClick();
    UIUtil::ShowHelpTip(UIUtil::Local("cs_tour_help_title"), UIUtil::Local("cs_tour_help_content"));
}

// ── a row ──

void TourRankItem::SetData(int index, TourRankItemData& data) {
    jump_.Kill();
    RectTransform::Of(GetNode())->SetScale({1, 1, 1});
    row->SetData(index, data);
    hIOImage->SetActive(data.hasHIO);
    isMine_ = data.IsMine;
    playoff_ = data.playoffBattleData;
}

void TourRankItem::OnEnable() {
    listening_.Add(ActionManager::Tour::OnBattleStrokePlayHolesUIClose, this, &TourRankItem::Jump);
    listening_.Add(dataNodeButton->onClick, [this] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<NormalChampionPlayOffUI>(
            std::make_shared<NormalChampionPlayOffUIProperties>(*playoff_));
    });
}

void TourRankItem::Jump() {
    jump_.Kill();
    if (!isMine_) return;
    GetNode()->SetAsLastSibling();
    RectTransform* const rect = RectTransform::Of(GetNode());
    jump_ = Tweens::NewSequence(this);
    jump_.Append(Motion::Scale(rect, 1.3f, 0.01f)).Append(Motion::Scale(rect, 1, 0.6f).SetEase(Ease::OutBack));
}

// ── the page ──

void TourDetailUI::OnPropertiesSet() {
    const MatchSchedule& event = *Properties().matchSchedule;
    using enum TourState;
    state_ = GetTourState(event, TimeUtils::ServerDate());
    tourCoursePanel->SetData(event);
    levelText->text = TourLevelText(event);

    const bool hasBoard = state_ == Playing || state_ == NeedGet || state_ == End;
    tourRankPanel->SetActive(hasBoard);
    rewardButton->GetNode()->SetActive(hasBoard);
    tourRewardPanel->GetNode()->SetActive(!hasBoard);
    registerButton->GetNode()->SetActive(state_ == NeedReg);
    getButton->GetNode()->SetActive(state_ == NeedGet);
    rankPopPanel->SetActive(state_ == NeedGet);
    waitingText->SetActive(state_ == Wait);
    fightingText->SetActive(state_ == Playing);
    endText->SetActive(state_ == End);
    if (hasBoard) return;
    const ConfIndividualTourRule& rule = IndividualTours::Rule(event);
    ticketCostText->text = std::to_string(rule.TicketCount);
    tourRewardPanel->SetData(rule, event.startDate);
}

void TourDetailUI::ShowLeaderboard() {
    if (!tourRankPanel->ActiveSelf()) return;
    const TourStandings standings(*Properties().matchSchedule, TimeUtils::ServerDate());
    holesSeen_ = standings.RevealedHoleCount();
    rankPopNumText->text = standings.MyPlaceText();
    tourRankOSA->MakeReady();
    tourRankOSA->SetData(standings.rows);
    OSAAnim::MoveToPlayersRow(tourRankOSA.Get());
}

void TourDetailUI::ShowNewState() {
    OnPropertiesSet();
    ShowLeaderboard();
    if (auto* entrance = GetNode()->Get<WindowFX>()) entrance->PlayButtonAnim(nullptr, true);
}

void TourDetailUI::RefreshForCurrentTime() {
    const MatchSchedule& event = *Properties().matchSchedule;
    const Date now = TimeUtils::ServerDate();
    if (GetTourState(event, now) != state_) return ShowNewState();
    if (state_ != TourState::Playing) return;
    const TourStandings standings(event, now);
    if (standings.RevealedHoleCount() == holesSeen_) return;
    holesSeen_ = standings.RevealedHoleCount();
    const float position = tourRankOSA->Position();  // the list stays where the player has scrolled to
    tourRankOSA->SetData(standings.rows);
    tourRankOSA->PlayReverseAnim().Kill(true);  // skips the entrance animation of the rows
    tourRankOSA->SetPosition(position);
}

void TourDetailUI::AddListeners() {
    On(closeButton, [] {
        UIUtil::PlayClickAndHide<TourDetailUI>();
        ActionManager::Tour::OnRefreshList.Raise();
    });
    On(helpButton, ShowTourHelp);
    On(registerButton, [this] { CallWhenCareerIsIdle(&TourDetailUI::Register); });
    On(getButton, [this] { CallWhenCareerIsIdle(&TourDetailUI::Claim); });
    On(rewardButton, [this] {
        UIUtil::PlayClick();
        const MatchSchedule& event = *Properties().matchSchedule;
        UIController::Instance().ShowPanel<TourRewardUI>(
            std::make_shared<TourRewardUIProperties>(IndividualTours::Rule(event), event.startDate));
    });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshForCurrentTime(); });
}

void TourDetailUI::CallWhenCareerIsIdle(void (TourDetailUI::*work)(bool isListed)) {
    UIUtil::PlayClick();
    GameLogic::IndividualTour().GetSchedules([self = Ref(this), work](const auto& events) {
        if (!self) return;
        const auto& [event, index] = std::tie(self->Properties().matchSchedule, self->Properties().index);
        const bool isInside = index >= 0 && index < static_cast<int>(events.size());
        (self.Get()->*work)(isInside && events[static_cast<std::size_t>(index)] == event);
    });
}

void TourDetailUI::Register(bool isListed) {
    const auto event = Properties().matchSchedule;
    if (!isListed || event->endDate < TimeUtils::ServerDate()) {
        UIUtil::ShowTip(UIUtil::Local("cs_tour_detail_end"));
        ActionManager::Tour::OnRefreshList.Raise();
        return UIController::Instance().HidePanel<TourDetailUI>();
    }
    const ConfIndividualTourRule& rule = IndividualTours::Rule(*event);
    bool isEntered = false;
    if (HasPlayer(*event)) {
        UIUtil::ShowTip(UIUtil::Local("cs_tour_detail_reg"));
    } else if (!GameLogic::Item().CheckGoodEnough(rule.TicketId, rule.TicketCount)) {
        UIController::Instance().ShowPanel<TourNoTicketUI>(std::make_shared<TourNoTicketUIProperties>(rule));
        return;
    } else {
        isEntered = GameLogic::IndividualTour().StartSchedule(Properties().index) != nullptr;
    }
    ActionManager::Tour::OnRefreshList.Raise();
    ShowNewState();
    if (!isEntered) return;
    UIController::Instance().ShowPanel<BattleStrokePlayHolesUI>(
        std::make_shared<VOBattleStrokePlayHolesData>(VOBattleData(event->battleDatas.front()), nullptr, true));
    Report(*event);
}

void TourDetailUI::Claim(bool isListed) {
    auto prizes = std::make_shared<TourFightObtainItemsUIProperties>();
    if (!isListed || !GameLogic::IndividualTour().ClaimScheduleReward(Properties().index, prizes->itemDataListRank,
                                                                      prizes->itemDataListState)) {
        return;
    }
    UIController::Instance().OpenWindow<TourFightObtainItemsUI>(prizes);
    ShowNewState();
    ActionManager::Common::RefreshRedDot.Raise();
}
