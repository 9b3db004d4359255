// The map of a conquest course: what opening it costs, and the car's way.
#include "Frames.h"
#include "OpenScreens.h"
#include "league/LG.h"

namespace {
constexpr const char* kMap = "LGConquestCourseMatchMapHoleUI";

void EndTheJourney() {
    proto::UpdateListData lists;
    *lists.add_conquestcourse() = LG::Data().UpdateListData().conquestcourse(0);
    lists.mutable_conquestcourse(0)->set_turboendtime(1);
    LG::Data().DoRefreshUpdateListData(lists);
}

// A second at a time, in which the car makes one step, in turn of the car on its way and of the car at its hole.
bool DrivingBesideParking() {
    const auto second = [](bool isParked) {
        constexpr int kSecond = 60;
        const auto data = Samples::Make(kMap);
        if (isParked) EndTheJourney();
        Screens().ShowPanel(kMap, data);
        for (int frame = 0; frame < kSecond; ++frame) Scene::RunFrame(1.0 / kSecond);  // its entrance
        const double seconds = Frames::Mean(kSecond);
        Screens().HidePanel(kMap);
        Scene::RunFrame(1);
        return seconds;
    };
    return JudgeRounds("a frame of the map while the car drives", "... with the car parked", 1.1, 31,
                       [&] { return Times{second(false), second(true)}; });
}
}  // namespace

int main() {
    StartEmptyGame(Frames::Begin);
    bool good = OpeningAgain(SampleScreens({kMap}), 3);
    good &= DrivingBesideParking();
    good &=
        ThreeHundredRounds(SampleScreens({"LGConquestCourseMatchMapHoleUI", "LGConquestCourseMatchMapListUI",
                                          "LGWeeklyMatchUI", "LGWeeklyMatchRankUI", "LGBirdieMatchUI", "LGMainUI"}));
    return good ? 0 : 1;
}
