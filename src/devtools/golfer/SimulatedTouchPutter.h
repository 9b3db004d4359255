// Plays the green challenge for SimulatedTouchGolfer. It computes the best putt and adds an error that fits its skill.
#pragma once

#include "engine/scene/Component.h"

class SimulatedTouchPutter final : public Component {
public:
    void PlayWithSkill(int skill);

private:
    Coroutine Play();
    Coroutine Putt();

    int skill_ = 50;
};
