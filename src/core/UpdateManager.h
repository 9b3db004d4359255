// Raises the two ticks of the event hub: every frame, and about once a second of game time.
#pragma once

#include "core/VantorSingleton.h"

class UpdateManager : public VantorSingleton<UpdateManager> {
public:
    void OnFrame() override;

private:
    float ticks = 0;  // seconds since the last tick of a second
};
