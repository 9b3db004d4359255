#include "career/tours/screens/TourUI.h"

#include "career/sim/IndividualTours.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "career/tours/screens/TourDetailUI.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

class TourBuyTicketUI;

namespace {
constexpr int kEasterFestival = 1;  // festival number; its ids in ConfIndividualFestivalRewardGroup are 1001 to 1999

}  // namespace

// ── a card ──

void TourItem::SetData(std::shared_ptr<MatchSchedule> event, int index) {
    event_ = std::move(event);
    index_ = index;
    courseCard->SetData(*event_);
    levelText->text = TourLevelText(*event_);
    bounsNumText->text = std::string();
    RunAndLogMissingData("TourItem , event", event_->scheduleId, [&] {
        bounsNumText->text = Utility::ChangeThousandsSeparator(Cfg(*event_).Purse);
        // The picture of an area is that of its first course.
        const auto& courses = ConfTable<ConfCourse>().GetList();
        const auto area = std::ranges::find(courses, Course(*event_).Type, &ConfCourse::Type);
        areaImage->sprite = IconUtil::GetCourseIcon(area->MapPic);
    });
    RefreshTime();
}

void TourItem::OnEnable() {
    listening_.Add(ActionManager::Update::OnSecondUpdate, [this] {
        RefreshTime();
        const bool isOver = event_ && event_->endDate <= TimeUtils::ServerDate();
        // The tour has ended without the player's golfer. A new list will show the next tour in its place.
        if (isOver && regButton->GetNode()->ActiveSelf()) ActionManager::Tour::OnRefreshList.Raise();
    });
    for (Button* const button :
         {tourItemButton.Get(), waitButton.Get(), regButton.Get(), watchButton.Get(), getButton.Get()}) {
        listening_.Add(button->onClick, this, &TourItem::Open);
    }
}

void TourItem::RefreshTime() {
    if (!event_) return;
    const Date now = TimeUtils::ServerDate();
    const TourState state = GetTourState(*event_, now);
    const bool isOver = state == TourState::NeedGet || state == TourState::End;
    waitButton->GetNode()->SetActive(state == TourState::Wait);
    regButton->GetNode()->SetActive(state == TourState::NeedReg);
    watchButton->GetNode()->SetActive(state == TourState::Playing);
    getButton->GetNode()->SetActive(isOver);
    matchEndText->SetActive(isOver);

    const std::int64_t left = ((state == TourState::Wait ? event_->startDate : event_->endDate) - now).Seconds();
    const bool isTimed = !isOver && left > 0;
    opensText->SetActive(isTimed && state == TourState::Wait);
    closesText->SetActive(isTimed && state != TourState::Wait);
    timeText->GetNode()->SetActive(isTimed);
    timeText->text = TimeUtils::GetTimeString(std::max<std::int64_t>(left, 0));
}

void TourItem::Open() {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("TourItem", "OnTourItemButtonClick");
    UIController::Instance().ShowPanel<TourDetailUI>(std::make_shared<TourDetailUIProperties>(event_, index_));
}

// ── the list ──

void TourUI::OnPropertiesSet() {
    RefreshTickets();
    RefreshRedDot();
    const auto* festival = IndividualTours::Festival(TimeUtils::ServerDate());
    const bool isEaster = festival && festival->Id / 1000 == kEasterFestival;
    normalTopTitle->SetActive(!isEaster);
    easterTopTitle->SetActive(isEaster);
    GameLogic::IndividualTour().GetSchedules([self = Ref(this)](const auto& events) {
        if (self) self->ShowTours(events);
    });
}

void TourUI::ShowTours(const GameLogic::IIndividualTourManager::Schedules& events) {
    Extensions::FillChildren<TourItem>(tourItemList, events.size(), [&](TourItem& item, int i) {
        const auto& event = events[static_cast<std::size_t>(i)];
        item.SetData(event, i);
        // Hides a tour that ended without the player's golfer. It is still listed only if no new one could replace it.
        item.GetNode()->SetActive(event->endDate >= TimeUtils::ServerDate() || HasPlayer(*event));
    });
}

void TourUI::RefreshTickets() {
    ticketNumText->text =
        Utility::ChangeThousandsSeparator(GameLogic::Item().GetGoodCount(ConfGoodsEnum::TOUR_TICKETS));
}

void TourUI::RefreshRedDot() { freeTicketRedDot->SetActive(FastLink::GameData().dailyData.IsTourTicketFree()); }

void TourUI::AddListeners() {
    On(returnBtn, [] {
        UIUtil::PlayClickAndHide<TourUI>();
        ActionManager::Common::RefreshRedDot.Raise();
    });
    On(helpButton, ShowTourHelp);
    for (Button* const button : {ticketPanel.Get(), buyTicketButton.Get()}) {
        On(button, [] {
            UIUtil::PlayClick();
            UIController::Instance().ShowPanel<TourBuyTicketUI>();
        });
    }
    On(ActionManager::Common::GoodsChanged, [this] { RefreshTickets(); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
    On(ActionManager::Tour::OnRefreshList, [this] { OnPropertiesSet(); });
}
