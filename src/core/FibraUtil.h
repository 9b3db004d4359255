// Runs actions later, on the main thread. An empty action does nothing.
#pragma once

#include "engine/scene/Steps.h"

struct FibraUtil {
    static void RunNextFrame(std::function<void()> action) {
        if (action) Later::NextFrame(std::move(action));
    }
    // `sec` is in seconds of scaled game time.
    static void RunAfterSec(std::function<void()> action, float sec) {
        if (action) Later::After(sec, std::move(action));
    }
};
