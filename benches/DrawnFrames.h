// Starts the game without a window and draws, and times, frames as in one; all others pass unseen.
#pragma once

#include "OpenScreens.h"
#include "Ratio.h"
#include "ShownPainter.h"
#include "engine/canvas/List.h"
#include "engine/scene/Scene.h"

// Times single frames by setting the painter's `seen` for just one Scene::RunFrame at a time. The
// constructor starts the game and installs that painter, Scrolled moves a list before each timed
// frame, and SmoothWithAHundred compares the median frame of a long list with that of a short one.
class DrawnFrames {
public:
    DrawnFrames() {
        // StartEmptyGame calls this after Platform::StartHeadless, which installs a painter of its
        // own, and before App::Initialize.
        StartEmptyGame([this] {
            painter_ = std::make_shared<ShownPainter>();
            painter_->seen = false;
            CanvasPorts::Set(std::shared_ptr<Painter>(painter_));
        });
    }
    double Seconds() const {
        painter_->seen = true;
        const double start = Passed();
        Scene::RunFrame(1 / 60.0);
        const double seconds = Passed() - start;
        painter_->seen = false;
        return seconds;
    }
    // Under a quick thumb, to and fro.
    std::vector<double> Scrolled(List& list) const {
        constexpr float kRow = 74, kWay = kRow / 3;
        const float range =
            std::max(36.0f, static_cast<float>(list.Count() + 2) * kRow - RectTransform::Of(list.GetNode())->Height());
        std::vector<double> frames;
        float place = 0, way = kWay;
        for (int frame = 0; frame < 200; ++frame) {
            // Turns before leaving the range. With 10 golfers and a height of 600 the range is 12
            // * 74 - 600 = 288, so the 12th step, to 296, goes back instead.
            if (place + way < 0 || place + way > range) way = -way;
            list.SetPosition(1 - (place += way) / range);
            frames.push_back(Seconds());
        }
        return frames;
    }
    // `open` shows a list with so many golfers.
    template <class Open>
    bool SmoothWithAHundred(const Open& open) const {
        std::vector<double> large, small;
        // Long and short lists alternate, so a slow phase of the machine affects both.
        for (int round = 0; round < 3; ++round) {
            for (auto& [frames, golfers] : {std::pair(&large, 100), std::pair(&small, 10)}) {
                const auto more = Scrolled(open(golfers));
                frames->insert(frames->end(), more.begin(), more.end());
            }
        }
        return Judge("a scrolled frame of 100 golfers", Median(large) * 1e6, "us", "... of 10", Median(small) * 1e6,
                     1.3);
    }

private:
    std::shared_ptr<ShownPainter> painter_;
};
