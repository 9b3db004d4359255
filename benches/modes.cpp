// The map of a conquest course: opening it, and the car driving over it. Then what opening the pages of the league's
// contests many times leaves in memory.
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

// Measures whole seconds, as the car moves once a second: alternately with the car driving and with it parked.
bool DrivingBesideParking() {
    const auto second = [](bool isParked) {
        constexpr int kSecond = 60;
        const auto data = Samples::Make(kMap);
        if (isParked) EndTheJourney();
        Screens().ShowPanel(kMap, data);
        for (int frame = 0; frame < kSecond; ++frame) Scene::RunFrame(1.0 / kSecond);  // its opening animation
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
