/*
 * Commits the held records on destruction, unless more exceptions are in flight than at
 * construction.
 */
#include "facade/Together.h"

#include <exception>

#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"

Together::Together() : exceptions_(std::uncaught_exceptions()) {}

Together::~Together() {
    if (std::uncaught_exceptions() == exceptions_) hold_.CommitOrTell();
}

void SaveAllRecords() {
    const DataManager& data = DataManager::Instance();
    // Each record is optional: a null one is skipped, and its file gets no write from here.
    if (data.roleData) SaveData(*data.roleData);
    if (data.gameData) SaveData(*data.gameData);
    if (data.roleMiniData) SaveData(*data.roleMiniData);
}
