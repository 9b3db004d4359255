// Actions that run later on the main thread; an empty one does nothing.
#pragma once

#include "engine/scene/Steps.h"

struct FibraUtil {
    static void RunNextFrame(std::function<void()> action) {
        if (action) Later::NextFrame(std::move(action));
    }
    // Seconds of scaled game time.
    static void RunAfterSec(std::function<void()> action, float sec) {
        if (action) Later::After(sec, std::move(action));
    }
};
