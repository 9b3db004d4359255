#include "career/lobby/RoleSlots.h"

#include "core/GolfDebug.h"
#include "data/conf/ConfConst.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

VOSelectRoleItemData::VOSelectRoleItemData(bool isCreateSlot, const RoleMiniData* roleMiniData)
    : isCreateSlot(isCreateSlot) {
    if (!roleMiniData) return;
    if (isCreateSlot) GolfDebug::LogError("解锁槽位不应该有角色信息");
    this->isCreateSlot = false;
    age = roleMiniData->age;
    icon = roleMiniData->icon;
    roleName = roleMiniData->name;
    roleId = roleMiniData->roleId;
}

std::vector<VOSelectRoleItemData> UIDataManager::GetSelectRoleOSAList() {
    constexpr int kLastSlot = ConfConst::MAX_ROLE_SLOT;  // counted from 0
    std::vector<VOSelectRoleItemData> slots;
    for (const auto& [id, role] : DataManager::Instance().roleMinDict) slots.emplace_back(false, role.get());
    int slot = static_cast<int>(slots.size());
    for (; slot <= kLastSlot && slot <= FastLink::GameData().unlocked; ++slot) slots.emplace_back(false, nullptr);
    if (slot <= kLastSlot) slots.emplace_back(true, nullptr);
    return slots;
}
