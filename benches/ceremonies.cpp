// The ceremonies: a frame of each at its busiest moment, opening them again, and what a hundred rounds through all of
// them leave behind in memory.
#include "Frames.h"
#include "OpenScreens.h"
#include "ui/common/ScreenPreviews.h"

namespace {
struct Ceremony {
    const char* screen;
    float busiestSeconds;  // seconds from the start to the busiest moment
};
// The text after a colon selects a variant of the preview data and isn't part of the screen's
// name.
constexpr Ceremony kCeremonies[] = {{"DraftResultShowUI", 14.2f},
                                    {"TorvaneMVPUI", 13},
                                    {"HOFUI:me", 5.2f},
                                    {"ProSeasonMvpUI", 9.2f},
                                    {"RetireUI:highlights", 46}};

// "HOFUI:me" becomes "HOFUI". A name without a colon comes back whole, because npos as a length
// means the rest of the string.
std::string ScreenName(const std::string& preview) { return preview.substr(0, preview.find(':')); }
void RunFrames(double seconds) {
    // Time passes in steps of 0.05 seconds, so 13 seconds take about 260 frames, and the end may
    // be overshot by less than one step.
    for (; seconds > 0; seconds -= 0.05) Scene::RunFrame(0.05);
}

std::vector<double> MeasureBusiestFrames(const Ceremony& ceremony) {
    // Fresh properties start the ceremony from its beginning in each round.
    Screens().ShowPanel(ScreenName(ceremony.screen), ScreenPreviews::MakeProperties(ceremony.screen));
    RunFrames(ceremony.busiestSeconds);
    std::vector<double> frames;
    for (int frame = 0; frame < 100; ++frame) frames.push_back(Frames::MeasureFrame());
    return frames;
}
}  // namespace

int main() {
    StartEmptyGame(Frames::InstallPainter);

    bool good = true;
    std::vector<Screen> screens;
    for (const Ceremony& ceremony : kCeremonies) {
        good &= Frames::CompareWithScrolledLeaderboard(("a frame of " + ScreenName(ceremony.screen)).c_str(),
                                                       [&] { return MeasureBusiestFrames(ceremony); }, 6);
        // The properties are made once, here, and every later opening shares the same object, so
        // making them isn't part of the reopening time.
        screens.push_back(
            {ScreenName(ceremony.screen), [data = ScreenPreviews::MakeProperties(ceremony.screen)] { return data; }});
    }
    // The measurements above leave their ceremonies open, and these would otherwise add to the
    // work of the next ones.
    Screens().CloseAll();
    good &= CheckScreenReopeningTime(screens, 9);
    good &= CheckForLeaks(
        [&](int) {
            for (const Screen& ceremony : screens) {
                Screens().ShowPanel(ceremony.name, ceremony.data());
                // A ceremony closes by itself, and the loop waits for that, so one that stayed
                // open would keep it running forever. At least one frame runs before the first
                // check.
                do Scene::RunFrame(0.2);
                while (Screens().IsPanelShow(ceremony.name));
            }
        },
        10, 100);
    return good ? 0 : 1;
}
