// The ceremonies: a frame of each at its busiest moment, opening them again, and what a hundred rounds through all of
// them leave behind in memory.
#include "Frames.h"
#include "OpenScreens.h"
#include "ui/common/ScreenPreviews.h"

namespace {
struct Show {
    const char* screen;
    float fullest;  // seconds from the start to the busiest moment
};
constexpr Show kCeremonies[] = {{"DraftResultShowUI", 14.2f},
                                {"TorvaneMVPUI", 13},
                                {"HOFUI:me", 5.2f},
                                {"ProSeasonMvpUI", 9.2f},
                                {"RetireUI:highlights", 46}};

std::string Class(const std::string& sample) { return sample.substr(0, sample.find(':')); }
void Run(double seconds) {
    for (; seconds > 0; seconds -= 0.05) Scene::RunFrame(0.05);
}

std::vector<double> MeasureBusiestFrames(const Show& show) {
    Screens().ShowPanel(Class(show.screen), ScreenPreviews::Make(show.screen));
    Run(show.fullest);
    std::vector<double> frames;
    for (int frame = 0; frame < 100; ++frame) frames.push_back(Frames::Seconds());
    return frames;
}
}  // namespace

int main() {
    StartEmptyGame(Frames::Begin);

    bool good = true;
    std::vector<Screen> screens;
    for (const Show& show : kCeremonies) {
        good &= Frames::CompareWithScrolledBoard(("a frame of " + Class(show.screen)).c_str(),
                                                 [&] { return MeasureBusiestFrames(show); }, 6);
        screens.push_back({Class(show.screen), [data = ScreenPreviews::Make(show.screen)] { return data; }});
    }
    Screens().CloseAll();
    good &= CheckScreenReopeningTime(screens, 9);
    good &= CheckForLeaks(
        [&](int) {
            for (const Screen& show : screens) {
                Screens().ShowPanel(show.name, show.data());
                do Scene::RunFrame(0.2);
                while (Screens().IsPanelShow(show.name));
            }
        },
        10, 100);
    return good ? 0 : 1;
}
