// The map of a conquest course: what the car's way costs, and what opening it costs beside its bare template.
#include "Frames.h"
#include "OpenScreens.h"
#include "league/LG.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "ui/common/Extensions.h"

namespace {
constexpr const char* kMap = "LGConquestCourseMatchMapHoleUI";
constexpr std::size_t kHoles = 18;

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

bool OpeningTheMap() {
    const auto data = Samples::Make(kMap);
    return Compare(
        "opening the map with its 18 holes",
        [&] {
            Screens().ShowPanel(kMap, data);
            Scene::RunFrame(1 / 60.0);
            Screens().HidePanel(kMap);
            Scene::RunFrame(1 / 60.0);
        },
        "laying out its bare template with them",
        [&] {
            Node* const page = Templates::Make(kMap, Canvas::Main().Content()->GetNode());
            auto& map = *page->Need<LGConquestCourseMatchMapHoleUI>();
            Extensions::FillChildren<LGConquestCourseMatchMapHoleItem>(map.holeRoot, kHoles, [](auto&, int) {});
            Scene::RunFrame(1 / 60.0);
            page->Destroy();
            Scene::RunFrame(1 / 60.0);
        },
        3);
}
}  // namespace

int main() {
    StartEmptyGame(Frames::Begin);
    bool good = OpeningTheMap();
    good &= DrivingBesideParking();
    good &=
        ThreeHundredRounds(SampleScreens({"LGConquestCourseMatchMapHoleUI", "LGConquestCourseMatchMapListUI",
                                          "LGWeeklyMatchUI", "LGWeeklyMatchRankUI", "LGBirdieMatchUI", "LGMainUI"}));
    return good ? 0 : 1;
}
