// The league's shot screen, at rest and while something moves, and the screen that shows an opponent who was found.
#include <cstring>

#include "Frames.h"
#include "OpenScreens.h"
#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Touch.h"
#include "league/play/screens/LGFightUI.h"

namespace {
constexpr double kFrame = 1.0 / 60;

void Run(double seconds) {
    for (double passed = 0; passed < seconds; passed += kFrame) Scene::RunFrame(kFrame);
}
void Open(const char* sample, double seconds = 2) {
    Screens().HidePanel<LGFightUI>();
    Run(0.5);
    Screens().ShowPanel<LGFightUI>(ScreenPreviews::Make(sample));
    Run(seconds);
}

// Draws frames for `seconds` and returns how long each took, including the call of `before` that precedes it.
template <class Before>
std::vector<double> Drawn(double seconds, const Before& before) {
    std::vector<double> frames;
    for (double passed = 0; passed < seconds; passed += kFrame) {
        const double start = CpuSeconds();
        before(passed / seconds);
        const double worked = CpuSeconds() - start;
        frames.push_back(worked + Frames::Seconds());
    }
    return frames;
}
std::vector<double> Drawn(double seconds) {
    return Drawn(seconds, [](double) {});
}

// Returns the position in the window that is `place` units away from where a full pull of the ball ends.
Vec2 At(Vec2 place) {
    const Vec3 origin = Scene::Find<LGFightUI>()->shotControls->bigBallPanel->Position();
    return Canvas::Camera().WorldToWindow({origin.x + place.x, origin.y + place.y});
}

bool CheckFrameTimeWhilePutting() {
    return JudgeMedianRound("a frame while a putt is pulled", "the same screen at rest", 1.5, 9, [] {
        Open("LGFightUI:green");
        const double rest = Median(Drawn(1));
        Touches::Press(0, At({0, 160}));
        const auto pulled = Drawn(1, [](double part) {
            const auto way = static_cast<float>(part);
            Touches::Move(0, At({-20 * way, 150 - 140 * way}));
        });
        Touches::Cancel();
        return Times{Median(pulled), rest};
    });
}

// Measures everything from the release of a stroke to the end of the path line.
bool CheckFrameTimeDuringStroke() {
    return JudgeMedianRound("a frame of flight, landing and path line", "the same screen at rest", 1.3, 9, [] {
        Open("LGFightUI");
        const double rest = Median(Drawn(1));
        Scene::Find<LGFightUI>()->shotShow->PlayShootAnim([] {});
        auto stroke = Drawn(1.1);
        Open("LGFightUI:on_FAIRWAY", 1.25);
        std::ranges::copy(Drawn(3), std::back_inserter(stroke));
        return Times{Median(stroke), rest};
    });
}

bool CheckFrameTimeAtRest(const char* name, const char* sample, double wanted) {
    return Frames::CompareWithScrolledBoard(
        name,
        [&] {
            Screens().ShowPanel(std::string(sample, std::strchr(sample, ':')), ScreenPreviews::Make(sample));
            Run(2);
            Drawn(0.5);  // loads the screen's pictures
            return Drawn(1);
        },
        wanted);
}
}  // namespace

int main() {
    GolfDebug::Enable = false;
    Clock::Simulate();
    StartEmptyGame(Frames::Begin);
    bool good = CheckFrameTimeAtRest("a frame of the putting view", "LGFightUI:green", 7);
    good &= CheckFrameTimeAtRest("a frame of an opponent who was found", "LGFindMatchUI:found", 13);
    good &= CheckFrameTimeWhilePutting();
    good &= CheckFrameTimeDuringStroke();
    good &= CheckScreenReopeningTime(ScreensWithPreviewData({"LGFightUI"}), 3);
    return good ? 0 : 1;
}
