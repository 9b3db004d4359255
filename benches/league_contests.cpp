// Measures the map of a conquest course, when it is opened and while the car drives over it. Also checks that the pages
// of the league's contests don't leak memory.
#include "Frames.h"
#include "OpenScreens.h"
#include "league/LG.h"

namespace {
constexpr const char* kMap = "LGConquestCourseMatchMapHoleUI";

void ParkCar() {
    proto::UpdateListData lists;
    *lists.add_conquestcourse() = LG::Data().UpdateListData().conquestcourse(0);
    lists.mutable_conquestcourse(0)->set_turboendtime(1);
    LG::Data().DoRefreshUpdateListData(lists);
}

// Compares frames in which the car drives with frames in which it is parked. The car moves only once a second, so each
// measurement covers a whole second of frames.
bool CheckFrameTimeOfDrivingCar() {
    const auto second = [](bool isParked) {
        constexpr int kSecond = 60;
        const auto data = ScreenPreviews::MakeProperties(kMap);
        if (isParked) ParkCar();
        Screens().ShowPanel(kMap, data);
        for (int frame = 0; frame < kSecond; ++frame) Scene::RunFrame(1.0 / kSecond);  // for the opening animation
        const double seconds = Frames::MeanSeconds(kSecond);
        Screens().HidePanel(kMap);
        Scene::RunFrame(1);
        return seconds;
    };
    return CheckMedianRatio("a frame of the map while the car drives", "... with the car parked", 1.1, 31,
                            [&] { return Times{second(false), second(true)}; });
}
}  // namespace

int main() {
    StartEmptyGame(Frames::InstallPainter);
    bool good = CheckScreenReopeningTime(ScreensWithPreviewData({kMap}), 3);
    good &= CheckFrameTimeOfDrivingCar();
    good &= CheckScreensForLeaks(
        ScreensWithPreviewData({"LGConquestCourseMatchMapHoleUI", "LGConquestCourseMatchMapListUI", "LGWeeklyMatchUI",
                                "LGWeeklyMatchRankUI", "LGBirdieMatchUI", "LGMainUI"}));
    return good ? 0 : 1;
}
