/*
 * Lists the saved golfers, then the open slots without a golfer, and at most one slot still to be
 * unlocked. The item's constructor tells these apart by its flag and by whether it gets a golfer.
 */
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
    constexpr int kLastSlotIndex = ConfConst::MAX_ROLE_SLOT;  // counted from 0
    std::vector<VOSelectRoleItemData> slots;
    for (const auto& [id, role] : DataManager::Instance().roleMinDict) slots.emplace_back(false, role.get());
    int slotIndex = static_cast<int>(slots.size());
    // `unlocked` is compared with an index counted from 0. With one golfer and unlocked = 2,
    // indices 1 and 2 become free slots, and index 3 is offered for unlocking if it is within the
    // limit.
    for (; slotIndex <= kLastSlotIndex && slotIndex <= FastLink::GameData().unlocked; ++slotIndex)
        slots.emplace_back(false, nullptr);
    if (slotIndex <= kLastSlotIndex) slots.emplace_back(true, nullptr);
    return slots;
}
