// Shows the player a notice about saves. Any thread may call it. `textKey` is the key of its text and must be a
// literal, because the main thread reads it later.
#pragma once

#include "core/AppCallbacks.h"
#include "engine/base/MainThreadQueue.h"

inline void ShowSaveNotice(const char* textKey) {
    MainThreadQueue::Post([textKey] { TheAppCallbacks().ShowNotice(textKey); });
}
