// The league's shot screen, at rest and while something moves, and the screen that shows an opponent who was found.
#include <cstring>

#include "Frames.h"
#include "OpenScreens.h"
#include "core/GolfDebug.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Touch.h"
#include "league/play/screens/LGFightUI.h"

namespace {
constexpr double kFrameSeconds = 1.0 / 60;

void RunFrames(double seconds) {
    for (double passed = 0; passed < seconds; passed += kFrameSeconds) Scene::RunFrame(kFrameSeconds);
}
void OpenPreview(const char* preview, double seconds = 2) {
    Screens().HidePanel<LGFightUI>();
    RunFrames(0.5);
    Screens().ShowPanel<LGFightUI>(ScreenPreviews::MakeProperties(preview));
    RunFrames(seconds);
}

// Draws frames for `seconds` and returns how long each took, including the call of `before` that precedes it.
template <class Before>
std::vector<double> MeasureDrawnFrames(double seconds, const Before& before) {
    std::vector<double> frames;
    for (double passed = 0; passed < seconds; passed += kFrameSeconds) {
        const double start = CpuSeconds();
        before(passed / seconds);
        const double callSeconds = CpuSeconds() - start;
        frames.push_back(callSeconds + Frames::MeasureFrame());
    }
    return frames;
}
std::vector<double> MeasureDrawnFrames(double seconds) {
    return MeasureDrawnFrames(seconds, [](double) {});
}

// Returns the position in the window that is `offset` units away from where a full pull of the ball ends.
Vec2 WindowPosition(Vec2 offset) {
    const Vec3 origin = Scene::Find<LGFightUI>()->shotControls->bigBallPanel->WorldPosition();
    return Canvas::Camera().WorldToWindow({origin.x + offset.x, origin.y + offset.y});
}

bool CheckFrameTimeWhilePulling(const char* name, const char* preview) {
    return CheckMedianRatio(name, "the same screen at rest", 1.5, 9, [preview] {
        OpenPreview(preview);
        const double restSeconds = Median(MeasureDrawnFrames(1));
        Touches::Press(0, WindowPosition({0, 160}));
        const auto pulled = MeasureDrawnFrames(1, [](double progress) {
            const auto distance = static_cast<float>(progress);
            Touches::Move(0, WindowPosition({-20 * distance, 150 - 140 * distance}));
        });
        Touches::Cancel();
        return Times{Median(pulled), restSeconds};
    });
}

// Measures the swing and the flight, then the first three seconds of the landing.
bool CheckFrameTimeDuringStroke() {
    return CheckMedianRatio("a frame of flight, landing and path line", "the same screen at rest", 1.3, 9, [] {
        OpenPreview("LGFightUI");
        const double restSeconds = Median(MeasureDrawnFrames(1));
        Scene::Find<LGFightUI>()->shotShow->PlayShootAnim([] {});
        auto stroke = MeasureDrawnFrames(1.1);
        OpenPreview("LGFightUI:on_FAIRWAY", 1.25);
        std::ranges::copy(MeasureDrawnFrames(3), std::back_inserter(stroke));
        return Times{Median(stroke), restSeconds};
    });
}

bool CheckFrameTimeAtRest(const char* name, const char* preview, double maxRatio) {
    return Frames::CompareWithScrolledLeaderboard(
        name,
        [&] {
            Screens().ShowPanel(std::string(preview, std::strchr(preview, ':')),
                                ScreenPreviews::MakeProperties(preview));
            RunFrames(2);
            MeasureDrawnFrames(0.5);  // loads the screen's pictures
            return MeasureDrawnFrames(1);
        },
        maxRatio);
}

// Wherever the ball comes to rest, the land ahead is painted anew, in the frame in which the map begins to move.
bool CheckFrameTimeWithNewLie() {
    return Frames::CompareWithScrolledLeaderboard(
        "a frame with a new lie",
        [] {
            OpenPreview("LGFightUI");
            LGFightUI& screen = *Scene::Find<LGFightUI>();
            const MapInfo& map = *screen.state.mapInfo;
            std::vector<double> frames;
            for (int metersAside = 1; metersAside <= 20; ++metersAside) {
                const Vector2Double ball{map.teePos.x + metersAside, map.teePos.y};
                screen.ballGround->landAhead->Show(screen.state.hole.mapId, ball, map.holePos);
                frames.push_back(Frames::MeasureFrame());
            }
            return frames;
        },
        12);
}
}  // namespace

int main() {
    GolfDebug::Enable = false;
    Clock::Simulate();
    StartEmptyGame(Frames::InstallPainter);
    bool good = CheckFrameTimeAtRest("a frame of the putting view", "LGFightUI:green", 7);
    good &= CheckFrameTimeAtRest("a frame of an opponent who was found", "LGFindMatchUI:found", 13);
    good &= CheckFrameTimeWhilePulling("a frame while the ball is pulled", "LGFightUI");
    good &= CheckFrameTimeWhilePulling("a frame while a putt is pulled", "LGFightUI:green");
    good &= CheckFrameTimeDuringStroke();
    good &= CheckFrameTimeWithNewLie();
    good &= CheckScreenReopeningTime(ScreensWithPreviewData({"LGFightUI"}), 3);
    return good ? 0 : 1;
}
