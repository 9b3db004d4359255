// Raises ActionManager::Update: OnUpdate in every frame, OnSecondUpdate about once per second of game time.
#pragma once

#include "core/VantorSingleton.h"

class UpdateManager : public VantorSingleton<UpdateManager> {
public:
    void OnFrame() override;

private:
    float ticks = 0;  // seconds since the last OnSecondUpdate
};
