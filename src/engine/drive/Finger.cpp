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
void AddNodes(std::vector<const Node*>& nodes) {
    for (const Widget* widget : Canvas::Main().GetNode()->template GetAllInChildren<Widget>()) {
        if (widget->GetNode()->template Get<RectTransform>()) nodes.push_back(widget->GetNode());
    }
}
}  // namespace

void Drive::PlayRandomly(int presses, std::uint64_t seed) {
    std::mt19937_64 chance(seed);
    const auto draw = [&](int count) { return static_cast<int>(chance() % static_cast<std::uint64_t>(count)); };
    const auto run = [&](int frames) {
        for (; frames > 0 && !Application::Quitting(); --frames) callbacks_.frame();
    };
    const auto anywhere = [&] {
        const auto& camera = Canvas::Camera();
        return Vec2{static_cast<float>(draw(camera.Width())), static_cast<float>(draw(camera.Height()))};
    };
    // Chooses the least pressed of some widgets that are not covered. Otherwise, among fifty cells that each open a
    // card, the finger would hardly ever press the single button that leads on.
    std::map<std::string, int> pressed;  // by path without digits, so that all cells of a list count as one
    const auto widget = [&] {
        std::vector<const Node*> nodes;
        AddNodes<Button>(nodes);
        AddNodes<Toggle>(nodes);
        std::pair<const std::string, int>* least = nullptr;
        Vec2 place;
        int looks = kCandidatesPerPress;
        for (std::size_t tries = nodes.size(); tries > 0 && looks > 0; --tries) {
            const Node* const node = nodes[static_cast<std::size_t>(draw(static_cast<int>(nodes.size())))];
            const Graphic* const hit = Touches::Hit(MiddleOf(node));
            if (!hit || !hit->GetNode()->IsChildOf(node)) continue;
            --looks;
            std::string path = node->Path();
            std::erase_if(path, [](char c) { return c >= '0' && c <= '9'; });
            auto& times = *pressed.try_emplace(std::move(path)).first;
            if (least && least->second <= times.second) continue;
            least = &times;
            place = MiddleOf(node);
        }
        if (!least) return anywhere();
        ++least->second;
        return place;
    };

    std::string state;
    int since = 0;                       // presses that changed nothing
    double seconds = 0;                  // how long those presses took
    std::map<std::string, int> most[2];  // by screen: most nodes in the third quarter of all presses, and in the last
    for (int press = 0; press < presses && !Application::Quitting(); ++press) {
        const int what = draw(100);
        const int wait = draw(4) == 0 ? draw(120) : draw(10);
        if (what < 90) {
            const Vec2 from = what < 72 ? widget() : anywhere();
            const Vec2 way = what < 82 ? Vec2{} : anywhere() - from;
            const int frames = 1 + draw(way.x != 0 ? 20 : 3);
            Touches::Press(0, from);
            for (int frame = 1; frame <= frames; ++frame) {
                run(1);
                if (way.x != 0) Touches::Move(0, from + way * (static_cast<float>(frame) / static_cast<float>(frames)));
            }
            Touches::Release(0, from + way);
        } else if (what < 92) {
            Application::SetPaused(true);
            Clock::Advance(draw(600));
            Application::SetPaused(false);
        } else if (!callbacks_.randomSteps.empty()) {
            Do(callbacks_.randomSteps[static_cast<std::size_t>(draw(static_cast<int>(callbacks_.randomSteps.size())))]);
        }
        run(1 + wait);

        seconds += (2 + wait) * callbacks_.frameSeconds;
        ++since;
        if (std::string now = callbacks_.state(); now != state) {
            state = std::move(now);
            since = 0;
            seconds = 0;
        } else if (since > kMaxPressesWithoutChange && seconds > 60) {
            throw std::runtime_error("nothing changes any more after " + std::to_string(press) + " presses: " + state);
        }
        if (press >= presses / 2) {
            auto& nodes = most[press >= presses / 4 * 3];
            for (const auto& [screen, count] : callbacks_.countNodes()) nodes[screen] = std::max(nodes[screen], count);
        }
    }
    for (const auto& [screen, before] : most[0]) {
        if (presses < kMinPressesForNodeCheck || most[1][screen] <= before + kMaxNodeGrowth) continue;
        throw std::runtime_error("the nodes of " + screen + " grow: " + std::to_string(before) + ", then " +
                                 std::to_string(most[1][screen]));
    }
}
