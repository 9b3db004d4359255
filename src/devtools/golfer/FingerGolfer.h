// Plays golf in drive files, with a finger on the controls of the screen. On any hole that is open it pulls the ball,
// waits for the gauge unless it putts, and misses like an AutoGolfer of the same skill.
//     tell "golf 50"        plays from now on with a skill of 50; "golf off" ends it
// In the green challenge GreenFinger does the same.
#pragma once

#include "engine/base/Types.h"
#include "engine/scene/Component.h"
#include "league/ball/Stroke.h"

class FingerGolfer final : public Component {
public:
    // Returns false when the order is not one of these.
    static bool Tell(const std::string& order);

private:
    Steps Play();
    Steps PlayShot(SentSwing wanted, float angle);
    Steps PlayPutt(SentSwing wanted, float angle);
    Steps Pull(float pull, float angle, float seconds);
    SentSwing Think();
    void LetGo();

    int skill_ = 50;
    int strokes_ = 0;
    Vec2 finger_;  // its place on bigBallPanel; (0, 0) is a full pull
};
