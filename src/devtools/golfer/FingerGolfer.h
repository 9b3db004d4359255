// A finger that plays golf, for drive files: on whatever hole is shown, a golfer of that skill pulls the screen's own
// ball, waits for the gauge and misses as AutoGolfer does.
//     tell "golf 50"        from now on; "golf off" ends it
// On the green of the challenge GreenFinger does the same.
#pragma once

#include "engine/base/Types.h"
#include "engine/scene/Component.h"
#include "league/ball/Stroke.h"

class FingerGolfer final : public Component {
public:
    // False for what is no order to it.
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
    Vec2 finger_;  // from a full pull, up and to the right
};
