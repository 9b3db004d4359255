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
inline void InstallPainter() {
    painter = std::make_shared<BenchmarkPainter>();
    painter->isWindowVisible = false;
    CanvasBackend::Set(std::shared_ptr<Painter>(painter));
}
inline double MeasureFrame(double gameSeconds = 1 / 60.0) {
    painter->isWindowVisible = true;
    const double start = CpuSeconds();
    Scene::RunFrame(gameSeconds);
    painter->isWindowVisible = false;
    return CpuSeconds() - start;
}

// The seconds that each of `count` frames in a row takes.
inline std::vector<double> MeasureFrames(int count, double gameSeconds = 1 / 60.0) {
    std::vector<double> frames;
    for (int frame = 0; frame < count; ++frame) frames.push_back(MeasureFrame(gameSeconds));
    return frames;
}
inline double MeanSeconds(int count) {
    const auto frames = MeasureFrames(count);
    return std::accumulate(frames.begin(), frames.end(), 0.0) / count;
}

// The times of 200 frames in which a list is scrolled quickly, turning back at the ends of the list.
inline std::vector<double> MeasureScrolling(List& list) {
    constexpr float kRow = 74, kScrollPerFrame = kRow / 3;
    const float height = RectTransform::Of(list.GetNode())->Height();
    const float range = std::max(36.0f, static_cast<float>(list.Count() + 2) * kRow - height);
    std::vector<double> frames;
    float position = 0, step = kScrollPerFrame;
    for (int frame = 0; frame < 200; ++frame) {
        if (position + step < 0 || position + step > range) step = -step;
        list.SetNormalizedPosition(1 - (position += step) / range);
        frames.push_back(MeasureFrame());
    }
    return frames;
}

// `open(count)` shows a list of that many golfers and returns it.
template <class Open>
bool CheckScrollingWith100Golfers(const Open& open) {
    return CheckMedianRatio("a scrolled frame of 100 golfers", "... of 10", 1.3, 9, [&] {
        return Times{Median(MeasureScrolling(open(100))), Median(MeasureScrolling(open(10)))};
    });
}

// Returns the times of frames in which a leaderboard scrolls under a darkening overlay, to compare other screens with.
inline std::vector<double> MeasureScrolledLeaderboard() {
    Screens().CloseAll();
    Screens().ShowPanel("BattlePlayersDataUI", ScreenPreviews::MakeProperties("BattlePlayersDataUI"));
    for (int frame = 0; frame < 100; ++frame) Scene::RunFrame(0.05);
    auto& leaderboard = *Screens().GetPanel<BattlePlayersDataUI>();
    Node* const veil = Templates::MakeFromText("<Node><Image style='veil'/></Node>", leaderboard.GetNode());
    std::vector<double> frames;
    for (int frame = 0; frame < 100; ++frame) {
        leaderboard.roundPlayerDataItemOSA->SetNormalizedPosition(1 - static_cast<float>(frame) / 100);
        frames.push_back(MeasureFrame());
    }
    veil->Destroy();
    return frames;
}

// `show` opens a screen and returns the times of its frames.
template <class Show>
bool CompareWithScrolledLeaderboard(const char* name, const Show& show, double maxRatio) {
    return CheckMedianRatio(name, "a board scrolled under a veil", maxRatio, 5, [&] {
        Screens().CloseAll();
        return Times{Median(show()), Median(MeasureScrolledLeaderboard())};
    });
}
}  // namespace Frames
