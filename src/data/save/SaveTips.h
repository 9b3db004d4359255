// Shows the player a notice about saves. Any thread may call it.
#pragma once

#include "core/AppCallbacks.h"
#include "engine/base/WorkQueue.h"

inline void NotifyPlayer(const char* key) {
    WorkQueue::Post([key] { TheAppCallbacks().ShowNotice(key); });
}
