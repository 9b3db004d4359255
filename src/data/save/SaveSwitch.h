// Whether a developer has switched saving off. SaveData then writes nothing and returns true.
#pragma once

#include "core/DevelopManager.h"

inline bool IsSavingDisabled() {
    const DevelopManager& switches = DevelopManager::Instance();
    return switches.clickDebugNext.CheckBool() || switches.dontSaveGameData.CheckBool();
}
