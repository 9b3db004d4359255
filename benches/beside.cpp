// Tours and the celebrity cup, beside the bare work that they stand for.
#include "OpenScreens.h"
#include "PlayedGame.h"
#include "career/facade/BesideCareer.h"
#include "career/facade/Together.h"
#include "career/flow/TourData.h"
#include "career/tours/screens/TourDetailUI.h"
#include "core/TimeUtils.h"

namespace {
// One that is open now, not entered yet; and its place in the list.
std::pair<std::shared_ptr<MatchSchedule>, int> OpenTour() {
    std::pair<std::shared_ptr<MatchSchedule>, int> open;
    GameLogic::IndividualTour().GetSchedules([&](const auto& events) {
        for (int i = 0; i < static_cast<int>(events.size()); ++i) {
            const auto& event = events[static_cast<std::size_t>(i)];
            event->battleDatas.clear();
            event->playoffBattleData = std::make_shared<BattleData>();
            if (GetTourState(*event, Date(TimeUtils::ServerNow())) == TourState::NeedReg) open = {event, i};
        }
    });
    return open;
}

void Enter() {
    GameLogic::Item().AddGood(300001, 1, false);
    GameLogic::IndividualTour().StartSchedule(OpenTour().second);
}

std::shared_ptr<TourDetailUIProperties> EnteredTour() {
    const auto [event, index] = OpenTour();
    GameLogic::Item().AddGood(300001, 1, false);
    GameLogic::IndividualTour().StartSchedule(index);
    return std::make_shared<TourDetailUIProperties>(event, index);
}
}  // namespace

int main() {
    PlayedGame game;
    const auto entered = EnteredTour();
    bool good = OpeningAgain({
        {"TourUI", [] { return nullptr; }},
        {"TourDetailUI", [&] { return entered; }},
    });
    good &= Compare(
        "entering a tour", Enter, "writing the same records once",
        [] {
            const Together together;
            SaveAllRecords();
        },
        1.5, &Passed);
    return good ? 0 : 1;
}
