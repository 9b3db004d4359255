// Shows the player a notice about saves. Any thread may call it.
#pragma once

#include "core/Ports.h"
#include "engine/base/WorkQueue.h"

inline void TellPlayer(const char* key) {
    WorkQueue::Post([key] { ThePorts().ShowNotice(key); });
}
