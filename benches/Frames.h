// Measures single drawn frames in headless runs. All other frames of such a run are not drawn.
#pragma once

#include <numeric>

#include "BenchmarkPainter.h"
#include "OpenScreens.h"
#include "Ratio.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "engine/canvas/List.h"
#include "engine/scene/Scene.h"

namespace Frames {
inline std::shared_ptr<BenchmarkPainter> painter;

// Call this after Platform::StartHeadless, which installs a painter of its own.
inline void Begin() {
    painter = std::make_shared<BenchmarkPainter>();
    painter->isWindowVisible = false;
    CanvasPorts::Set(std::shared_ptr<Painter>(painter));
}
inline double Seconds(double passing = 1 / 60.0) {
    painter->isWindowVisible = true;
    const double start = CpuSeconds();
    Scene::RunFrame(passing);
    painter->isWindowVisible = false;
    return CpuSeconds() - start;
}

// The seconds that each of `count` frames in a row takes.
inline std::vector<double> MeasureFrames(int count, double passing = 1 / 60.0) {
    std::vector<double> frames;
    for (int frame = 0; frame < count; ++frame) frames.push_back(Seconds(passing));
    return frames;
}
inline double MeanSeconds(int count) {
    const auto frames = MeasureFrames(count);
    return std::accumulate(frames.begin(), frames.end(), 0.0) / count;
}

// The times of frames in which a board is scrolled quickly, down and up again.
inline std::vector<double> Scrolled(List& board) {
    constexpr float kRow = 74, kScrollPerFrame = kRow / 3;
    const float height = RectTransform::Of(board.GetNode())->Height();
    const float range = std::max(36.0f, static_cast<float>(board.Count() + 2) * kRow - height);
    std::vector<double> frames;
    float place = 0, way = kScrollPerFrame;
    for (int frame = 0; frame < 200; ++frame) {
        if (place + way < 0 || place + way > range) way = -way;
        board.SetPosition(1 - (place += way) / range);
        frames.push_back(Seconds());
    }
    return frames;
}

// `open(count)` shows a board with that many golfers and returns it.
template <class Open>
bool CheckScrollingWith100Golfers(const Open& open) {
    return JudgeMedianRound("a scrolled frame of 100 golfers", "... of 10", 1.3, 9,
                            [&] { return Times{Median(Scrolled(open(100))), Median(Scrolled(open(10)))}; });
}

// Returns the times of frames in which a leaderboard scrolls under a darkening overlay, to compare other screens with.
inline std::vector<double> MeasureScrolledBoard() {
    Screens().CloseAll();
    Screens().ShowPanel("BattlePlayersDataUI", ScreenPreviews::Make("BattlePlayersDataUI"));
    for (int frame = 0; frame < 100; ++frame) Scene::RunFrame(0.05);
    auto& board = *Screens().GetPanel<BattlePlayersDataUI>();
    Node* const veil = Templates::MakeFromText("<Node><Image style='veil'/></Node>", board.GetNode());
    std::vector<double> frames;
    for (int frame = 0; frame < 100; ++frame) {
        board.roundPlayerDataItemOSA->SetPosition(1 - static_cast<float>(frame) / 100);
        frames.push_back(Seconds());
    }
    veil->Destroy();
    return frames;
}

// `show` opens a screen and returns the times of its frames.
template <class Show>
bool CompareWithScrolledBoard(const char* name, const Show& show, double wanted) {
    return JudgeMedianRound(name, "a board scrolled under a veil", wanted, 5, [&] {
        Screens().CloseAll();
        return Times{Median(show()), Median(MeasureScrolledBoard())};
    });
}
}  // namespace Frames
