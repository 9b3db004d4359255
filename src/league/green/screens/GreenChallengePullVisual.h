// Draws a pull: a pale copy of the ball under the finger, and a bar with ten cells of power behind the real ball.
#pragma once

#include "league/green/screens/GreenBall.h"

class GreenChallengePullVisual {
public:
    static constexpr float MaximumPullDistance = 5;  // metres
    static constexpr int SegmentCount = 10;

    // `center`: the ball's middle, `ground`: where it touches the green, `forward`: the direction of the putt.
    struct Pose {
        Vec3 center, ground, normal, forward;
        GreenBall::Orientation rotation;
    };
    void Show(const Pose& pose, float distance, float power, bool willReset);
    void Hide();

    bool Visible() const { return visible_; }
    int LitCells() const { return litCells_; }
    bool WillReset() const { return willReset_; }  // true: too short, so a release would not play the putt
    Vec3 GhostBall() const { return ghostPosition_; }

    void PaintPowerBar(PerspectivePen& pen) const;
    void PaintGhostBall(PerspectivePen& pen) const;

private:
    Pose pose_;
    Vec3 ghostPosition_;
    float length_ = 0, width_ = 0;  // size of the power bar
    int litCells_ = 0;
    bool visible_ = false, willReset_ = false;
};
