// Plays the green challenge for FingerGolfer. It finds the putt that goes in, and misses it as its skill demands.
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
