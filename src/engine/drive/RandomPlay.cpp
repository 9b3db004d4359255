// The step `finger`: a restless player who presses anywhere at any moment. The same seed gives the same presses.
#include <algorithm>
#include <map>
#include <random>
#include <stdexcept>

#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Toggle.h"
#include "engine/canvas/Touch.h"
#include "engine/drive/Drive.h"

namespace {
constexpr int kMaxPressesWithoutChange = 400;   // after more of them, the step fails if they took over a minute
constexpr int kMinPressesForNodeCheck = 20000;  // with fewer presses, leaked nodes would not stand out
constexpr int kMaxNodeGrowth = 500;             // this growth is allowed: a list may be fuller than ever before
constexpr int kCandidatesPerPress = 20;         // uncovered widgets to choose from for each press

template <class Widget>
void AddWidgetNodes(std::vector<const Node*>& nodes) {
    for (const Widget* widget : Canvas::Main().GetNode()->template GetAllInChildren<Widget>()) {
        if (widget->GetNode()->template Get<RectTransform>()) nodes.push_back(widget->GetNode());
    }
}
}  // namespace

void Drive::PressRandomWidgets(int presses, std::uint64_t seed) {
    std::mt19937_64 random(seed);
    const auto randomBelow = [&](int count) { return static_cast<int>(random() % static_cast<std::uint64_t>(count)); };
    const auto runFrames = [&](int frames) {
        for (; frames > 0 && !Application::IsQuitting(); --frames) callbacks_.runFrame();
    };
    const auto randomPoint = [&] {
        const auto& camera = Canvas::Camera();
        return Vec2{static_cast<float>(randomBelow(camera.Width())), static_cast<float>(randomBelow(camera.Height()))};
    };
    // Chooses the least pressed of some widgets that are not covered. Otherwise, among fifty cells that each open a
    // card, the finger would hardly ever press the single button that leads on.
    std::map<std::string, int> pressed;  // by path without digits, so that all cells of a list count as one
    const auto randomWidget = [&] {
        std::vector<const Node*> nodes;
        AddWidgetNodes<Button>(nodes);
        AddWidgetNodes<Toggle>(nodes);
        std::pair<const std::string, int>* leastPressed = nullptr;
        Vec2 position;
        int remainingCandidates = kCandidatesPerPress;
        for (std::size_t tries = nodes.size(); tries > 0 && remainingCandidates > 0; --tries) {
            const Node* const node = nodes[static_cast<std::size_t>(randomBelow(static_cast<int>(nodes.size())))];
            const Graphic* const hit = Touches::HitTest(MiddleOf(node));
            if (!hit || !hit->GetNode()->IsChildOf(node)) continue;
            --remainingCandidates;
            std::string path = node->Path();
            std::erase_if(path, [](char c) { return c >= '0' && c <= '9'; });
            auto& pressCount = *pressed.try_emplace(std::move(path)).first;
            if (leastPressed && leastPressed->second <= pressCount.second) continue;
            leastPressed = &pressCount;
            position = MiddleOf(node);
        }
        if (!leastPressed) return randomPoint();
        ++leastPressed->second;
        return position;
    };

    std::string state;
    int unchangedPresses = 0;     // presses that changed nothing
    double unchangedSeconds = 0;  // how long those presses took
    std::map<std::string, int>
        maxNodes[2];  // by screen: most nodes in the third quarter of all presses, and in the last
    for (int press = 0; press < presses && !Application::IsQuitting(); ++press) {
        const int action = randomBelow(100);
        const int waitFrames = randomBelow(4) == 0 ? randomBelow(120) : randomBelow(10);
        if (action < 90) {
            const Vec2 from = action < 72 ? randomWidget() : randomPoint();
            const Vec2 movement = action < 82 ? Vec2{} : randomPoint() - from;
            const int frames = 1 + randomBelow(movement.x != 0 ? 20 : 3);
            Touches::Press(0, from);
            for (int frame = 1; frame <= frames; ++frame) {
                runFrames(1);
                if (movement.x != 0)
                    Touches::Move(0, from + movement * (static_cast<float>(frame) / static_cast<float>(frames)));
            }
            Touches::Release(0, from + movement);
        } else if (action < 92) {
            Application::SetPaused(true);
            Clock::Advance(randomBelow(600));
            Application::SetPaused(false);
        } else if (!callbacks_.randomSteps.empty()) {
            Do(callbacks_.randomSteps[static_cast<std::size_t>(
                randomBelow(static_cast<int>(callbacks_.randomSteps.size())))]);
        }
        runFrames(1 + waitFrames);

        unchangedSeconds += (2 + waitFrames) * callbacks_.frameSeconds;
        ++unchangedPresses;
        if (std::string now = callbacks_.playerState(); now != state) {
            state = std::move(now);
            unchangedPresses = 0;
            unchangedSeconds = 0;
        } else if (unchangedPresses > kMaxPressesWithoutChange && unchangedSeconds > 60) {
            throw std::runtime_error("nothing changes any more after " + std::to_string(press) + " presses: " + state);
        }
        if (press >= presses / 2) {
            auto& nodes = maxNodes[press >= presses / 4 * 3];
            for (const auto& [screen, count] : callbacks_.countNodes()) nodes[screen] = std::max(nodes[screen], count);
        }
    }
    for (const auto& [screen, before] : maxNodes[0]) {
        if (presses < kMinPressesForNodeCheck || maxNodes[1][screen] <= before + kMaxNodeGrowth) continue;
        throw std::runtime_error("the nodes of " + screen + " grow: " + std::to_string(before) + ", then " +
                                 std::to_string(maxNodes[1][screen]));
    }
}
