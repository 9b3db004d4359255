// Shows the player a notice about saves. Any thread may call it. `key` is the key of its text and must be a literal,
// because the main thread reads it later.
#pragma once

#include "core/AppCallbacks.h"
#include "engine/base/WorkQueue.h"

inline void NotifyPlayer(const char* key) {
    WorkQueue::Post([key] { TheAppCallbacks().ShowNotice(key); });
}
