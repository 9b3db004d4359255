// Plays golf in drive files (scripts in tests/drive), with a simulated finger on the screen's controls. On any open
// hole it pulls the ball, waits for the gauge unless it putts, and misses like an AutoGolfer of the same skill.
//     tell "golf 50"        plays from now on with a skill of 50; "golf off" ends it
// In the green challenge SimulatedTouchPutter does the same.
#pragma once

#include "engine/base/Types.h"
#include "engine/scene/Component.h"
#include "league/ball/Stroke.h"

class SimulatedTouchGolfer final : public Component {
public:
    // Runs one of the commands above. Returns false when the text is neither of them.
    static bool RunCommand(const std::string& command);

private:
    Coroutine Play();
    Coroutine PlayShot(SentSwing planned, float angle);
    Coroutine PlayPutt(SentSwing planned, float angle);
    Coroutine PullBallTo(float pull, float angle, float seconds);
    SentSwing PlanStroke();
    void ReleaseTouch();

    int skill_ = 50;
    int strokes_ = 0;
    Vec2 finger_;  // position on bigBallPanel; (0, 0) is a full pull
};
