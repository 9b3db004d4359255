// Plays the green challenge for FingerGolfer. It finds the best putt, and misses it like a golfer of its skill.
#pragma once

#include "engine/scene/Component.h"

class GreenFinger final : public Component {
public:
    void Begin(int skill);

private:
    Steps Play();
    Steps Putt();

    int skill_ = 50;
};
