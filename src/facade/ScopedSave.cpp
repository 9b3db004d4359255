/*
 * Counts the exceptions in flight at construction and destruction to decide whether the saves
 * collected in between are committed.
 */
#include "facade/ScopedSave.h"

#include <exception>

#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"

ScopedSave::ScopedSave() : exceptionsAtStart_(std::uncaught_exceptions()) {}

ScopedSave::~ScopedSave() {
    // An object created while another exception unwinds starts at 1 and still commits if the count
    // is 1 here.
    if (std::uncaught_exceptions() == exceptionsAtStart_) transaction_.CommitOrNotifyPlayer();
}

void SaveGolferAndAccount() {
    const DataManager& data = DataManager::Instance();
    if (data.roleData) SaveData(*data.roleData);
    if (data.gameData) SaveData(*data.gameData);
    if (data.roleMiniData) SaveData(*data.roleMiniData);
}
