/*
 * Keeps makers of screen properties by name and runs one on request, and can supply a golfer for
 * screens that need one.
 */
#include "ui/common/Samples.h"

#include <map>

#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"

namespace {
// Created at the first call, so makers can be added even while other static objects are being set
// up.
std::map<std::string, std::function<ScreenPropertiesPtr()>>& Makers() {
    static std::map<std::string, std::function<ScreenPropertiesPtr()>> makers;
    return makers;
}
}  // namespace

void Samples::Add(const std::string& name, std::function<ScreenPropertiesPtr()> maker) {
    Makers()[name] = std::move(maker);
}

ScreenPropertiesPtr Samples::Make(const std::string& name) {
    const auto found = Makers().find(name);
    return found == Makers().end() ? nullptr : found->second();
}

void Samples::MakeGolfer() {
    DataManager& data = DataManager::Instance();
    // A golfer who is already loaded is left untouched.
    if (data.roleData) return;
    if (!data.gameData) data.gameData = std::make_shared<GameData>();
    data.gameData->SetDiamond(120);
    auto summary = std::make_shared<RoleMiniData>();
    summary->roleId = 1;
    summary->name = "Theo Marsh";
    summary->age = 20;
    auto full = std::make_shared<RoleData>();
    full->money = 48200;
    data.AddRoleData(summary, full);
}
