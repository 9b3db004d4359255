// The finger on the green of the challenge. It looks for the line into the hole, and misses it as its skill allows.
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
