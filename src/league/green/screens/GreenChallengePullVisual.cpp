/*
 * Show works out where the ghost ball and the power bar belong and stores it; the two paint
 * methods only draw from these values, and draw nothing while hidden.
 */
#include "league/green/screens/GreenChallengePullVisual.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr Color kLit{0.898f, 0.702f, 0.263f, 1}, kTooShort{0.96f, 0.94f, 0.89f, 0.75f},
    kUnlit{0.07f, 0.3f, 0.2f, 0.42f};
}

void GreenChallengePullVisual::Show(const Pose& pose, float distance, float power, bool willReset) {
    power = std::clamp(power, 0.f, 1.f);
    if (power < 0.001f) return Hide();
    pose_ = pose;
    pose_.forward = Normalized(pose.forward);
    // With a distance of 4, half power puts the ghost 2 behind the ball.
    ghostPosition_ = pose.center - pose_.forward * (power * distance);
    // A distance of 1 gives a width of 0.3; from 1.4 on it stays at 0.42.
    width_ = std::clamp(0.3f * distance, 0.28f, 0.42f);
    length_ = std::max(0.1f, distance - 0.2f);
    willReset_ = willReset;
    // Only full cells light up: 0.37 lights three, and 0.05 none, though the ghost is already
    // visible. The small addition keeps a product such as 2.99999 from losing a cell to rounding.
    litCells_ = static_cast<int>(std::floor(power * SegmentCount + 0.0001f));
    visible_ = true;
}

void GreenChallengePullVisual::Hide() {
    visible_ = willReset_ = false;
    litCells_ = 0;
}

void GreenChallengePullVisual::PaintPowerBar(PerspectivePen& pen) const {
    if (!visible_) return;
    const Vec3 start = pose_.ground - pose_.forward * 0.1f + pose_.normal * 0.025f;
    const Vec3 halfWidth = Cross(pose_.normal, pose_.forward) * (width_ / 2);
    for (int cell = 0; cell < SegmentCount; ++cell) {
        // Each cell fills the middle 76% of its share of the bar, which leaves gaps between cells.
        const float from = (static_cast<float>(cell) + 0.12f) * length_ / SegmentCount;
        const float to = (static_cast<float>(cell) + 0.88f) * length_ / SegmentCount;
        pen.DrawLine(start - pose_.forward * from, start - pose_.forward * to, halfWidth,
                     cell >= litCells_ ? kUnlit
                     : willReset_      ? kTooShort
                                       : kLit);
    }
}

void GreenChallengePullVisual::PaintGhostBall(PerspectivePen& pen) const {
    if (!visible_) return;
    constexpr float kRadius = GreenBall::DisplayBallRadius;
    pen.DrawDisc(ghostPosition_, pen.camera.Right() * (kRadius * 1.5f), pen.camera.up * (kRadius * 1.5f),
                 {1, 1, 1, 0.25f}, 28);
    GreenBall::PaintAt(pen, ghostPosition_, kRadius, pose_.rotation, 0.85f);
}
