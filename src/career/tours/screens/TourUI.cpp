/*
 * Shows the tours as a list of cards and opens a tour's page from its card. TourUI asks the tour
 * manager for the schedules and gives each one to a TourItem, which then updates its own buttons
 * and countdown once a second. OnRefreshList links the two: a card raises it when its tour has run
 * out without being entered, and the list answers by asking for the schedules again. The ticket
 * count and the red dot listen to signals of their own, so they can change without a reload.
 */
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
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "facade/Belongings.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

// The name alone is enough here, as the page is only used as a template argument.
class TourBuyTicketUI;

namespace {
constexpr int kEasterFestival = 1;  // festival number; its ids in ConfIndividualFestivalRewardGroup are 1001 to 1999

}  // namespace

// ── a card ──

void TourItem::SetData(std::shared_ptr<MatchSchedule> tournament, int index) {
    tournament_ = std::move(tournament);
    index_ = index;
    courseCard->SetData(*tournament_);
    levelText->text = TourLevelText(*tournament_);
    // Cleared first, so that no earlier tour's purse stays on the card if a lookup below fails.
    bounsNumText->text = std::string();
    RunAndLogMissingData("TourItem , event", tournament_->scheduleId, [&] {
        bounsNumText->text = Utility::ChangeThousandsSeparator(Cfg(*tournament_).Purse);
        // The picture of an area is that of its first course.
        const auto& courses = ConfTable<ConfCourse>().GetList();
        const auto area = std::ranges::find(courses, Course(*tournament_).Type, &ConfCourse::Type);
        areaImage->sprite = IconUtil::GetCourseIcon(area->MapPic);
    });
    // Stands outside the guarded block, so that missing prize or course data doesn't keep the
    // buttons and the countdown from being set.
    RefreshTime();
}

void TourItem::OnEnable() {
    listeners_.Add(ActionManager::Update::OnSecondUpdate, [this] {
        // Has to run before the check below, which reads from the visibility of the register
        // button whether the tour can still be entered.
        RefreshTime();
        const bool isOver = tournament_ && tournament_->endDate <= TimeUtils::ServerDate();
        // The tour has ended without the player's golfer. A new list will show the next tour in its place.
        if (isOver && regButton->GetNode()->IsActiveSelf()) ActionManager::Tour::OnRefreshList.Raise();
    });
    // All of these open the same page. The state of the tour only decides which button the card
    // shows, not what a press does.
    for (Button* const button :
         {tourItemButton.Get(), waitButton.Get(), regButton.Get(), watchButton.Get(), getButton.Get()}) {
        listeners_.Add(button->onClick, this, &TourItem::Open);
    }
}

void TourItem::RefreshTime() {
    if (!tournament_) return;
    const Date now = TimeUtils::ServerDate();
    const TourState state = GetTourState(*tournament_, now);
    const bool isOver = state == TourState::CanClaimPrize || state == TourState::End;
    waitButton->GetNode()->SetActive(state == TourState::NotStarted);
    regButton->GetNode()->SetActive(state == TourState::CanSignUp);
    watchButton->GetNode()->SetActive(state == TourState::Playing);
    getButton->GetNode()->SetActive(isOver);
    matchEndText->SetActive(isOver);

    // Counts down to the start while the tour isn't open yet, and to its end from then on. A tour
    // that starts in 90 seconds gives 90, and a moment already past gives zero or less.
    const std::int64_t remainingSeconds =
        ((state == TourState::NotStarted ? tournament_->startDate : tournament_->endDate) - now).WholeSeconds();
    // When the time has run out but the state isn't over yet, the timer and its captions are
    // hidden. The clamp to 0 below keeps a negative time out of the text even then.
    const bool isTimed = !isOver && remainingSeconds > 0;
    opensText->SetActive(isTimed && state == TourState::NotStarted);
    closesText->SetActive(isTimed && state != TourState::NotStarted);
    timeText->GetNode()->SetActive(isTimed);
    timeText->text = TimeUtils::GetTimeString(std::max<std::int64_t>(remainingSeconds, 0));
}

void TourItem::Open() {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("TourItem", "OnTourItemButtonClick");
    // Passes on the same tour object and not a copy, so the page and the card see each other's
    // changes to it.
    UIController::Instance().ShowPanel<TourDetailUI>(std::make_shared<TourDetailUIProperties>(tournament_, index_));
}

// ── the list ──

void TourUI::OnPropertiesSet() {
    RefreshTickets();
    RefreshRedDot();
    const auto* festival = IndividualTours::FestivalAt(TimeUtils::ServerDate());
    // Without a festival the pointer is null and the normal title is shown. The division drops the
    // last three digits: 1001 and 1999 both give 1, while 2001 gives 2.
    const bool isEaster = festival && festival->Id / 1000 == kEasterFestival;
    normalTopTitle->SetActive(!isEaster);
    easterTopTitle->SetActive(isEaster);
    // The schedules may arrive when the page is already gone, so the callback holds a Ref and
    // checks it instead of using `this` directly.
    GameLogic::IndividualTour().GetSchedules([self = Ref(this)](const auto& events) {
        if (self) self->ShowTours(events);
    });
}

void TourUI::ShowTours(const GameLogic::IIndividualTourManager::Schedules& tournaments) {
    Extensions::FillChildren<TourItem>(tourItemList, tournaments.size(), [&](TourItem& item, int i) {
        const auto& tournament = tournaments[static_cast<std::size_t>(i)];
        item.SetData(tournament, i);
        // Hides a tour that ended without the player's golfer. It is still listed only if no new one could replace it.
        item.GetNode()->SetActive(tournament->endDate >= TimeUtils::ServerDate() || HasPlayer(*tournament));
    });
}

void TourUI::RefreshTickets() {
    ticketNumText->text =
        Utility::ChangeThousandsSeparator(GameLogic::Item().GetGoodCount(ConfGoodsEnum::TOUR_TICKETS));
}

void TourUI::RefreshRedDot() { freeTicketRedDot->SetActive(FastLink::GameData().dailyData.IsTourTicketFree()); }

void TourUI::AddListeners() {
    On(returnBtn, [] {
        UIUtil::PlayClickAndHidePanel<TourUI>();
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
    // Runs the whole setup again, so the tickets, the red dot and the title are refreshed along
    // with the tours.
    On(ActionManager::Tour::OnRefreshList, [this] { OnPropertiesSet(); });
}
