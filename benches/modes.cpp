// The map of a conquest course: what the car's way costs, and what opening it costs beside its bare template.
#include <numeric>

#include "Frames.h"
#include "OpenScreens.h"
#include "league/LG.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "ui/common/Extensions.h"

namespace {
constexpr const char* kMap = "LGConquestCourseMatchMapHoleUI";
constexpr std::size_t kHoles = 18;

// Drawn frames in turn of the car on its way and of the car at its hole. Once a second more happens than else.
bool DrivingBesideParking() {
    std::vector<double> drives, parks;
    for (int round = 0; round < 10; ++round) {
        for (auto& [frames, sample] : {std::pair(&drives, "LGConquestCourseMatchMapHoleUI"),
                                       std::pair(&parks, "LGConquestCourseMatchMapHoleUI:parked")}) {
            Screens().ShowPanel(kMap, Samples::Make(sample));
            for (int frame = 0; frame < 60; ++frame) Scene::RunFrame(1 / 60.0);  // its entrance
            for (int frame = 0; frame < 120; ++frame) frames->push_back(Frames::Seconds());
            Screens().HidePanel(kMap);
            Scene::RunFrame(1);
        }
    }
    const auto mean = [](const std::vector<double>& all) {
        return std::accumulate(all.begin(), all.end(), 0.0) / static_cast<double>(all.size());
    };
    return Judge("a frame of the map while the car drives", mean(drives) * 1e6, "us", "... with the car parked",
                 mean(parks) * 1e6, 1.1);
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
    const bool isQuick = OpeningTheMap();
    return DrivingBesideParking() && isQuick ? 0 : 1;
}
