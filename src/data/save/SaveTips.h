// What the save room tells the player, from whatever thread.
#pragma once

#include "core/Ports.h"
#include "engine/base/WorkQueue.h"

inline void TellPlayer(const char* key) {
    WorkQueue::Post([key] { ThePorts().ShowNotice(key); });
}
