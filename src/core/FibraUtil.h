// Runs actions later, on the main thread. An empty action does nothing.
#pragma once

#include "engine/scene/Coroutine.h"

struct FibraUtil {
    static void RunNextFrame(std::function<void()> action) {
        if (action) Later::NextFrame(std::move(action));
    }
    // `sec` counts seconds of game time, which pass faster or slower with the game's speed.
    static void RunAfterSec(std::function<void()> action, float sec) {
        if (action) Later::After(sec, std::move(action));
    }
};
