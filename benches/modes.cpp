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
    constexpr int kSecond = 60;
    std::vector<double> drives, parks;
    for (int round = 0; round < 31; ++round) {
        for (auto* const frames : {&drives, &parks}) {
            const auto data = Samples::Make(kMap);
            if (frames == &parks) EndTheJourney();
            Screens().ShowPanel(kMap, data);
            for (int frame = 0; frame < kSecond; ++frame) Scene::RunFrame(1.0 / kSecond);  // its entrance
            double seconds = 0;
            for (int frame = 0; frame < kSecond; ++frame) seconds += Frames::Seconds();
            if (round > 0) frames->push_back(seconds / kSecond);  // the first one unpacks the pictures
            Screens().HidePanel(kMap);
            Scene::RunFrame(1);
        }
    }
    return Judge("a frame of the map while the car drives", Median(drives) * 1e6, "us", "... with the car parked",
                 Median(parks) * 1e6, 1.1);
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
