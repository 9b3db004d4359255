// Whether developers have switched saving off: then SaveData writes nothing and says that all is well.
#pragma once

#include "core/DevelopManager.h"

inline bool SavingIsOff() {
    const DevelopManager& switches = DevelopManager::Instance();
    return switches.clickDebugNext.CheckBool() || switches.dontSaveGameData.CheckBool();
}
