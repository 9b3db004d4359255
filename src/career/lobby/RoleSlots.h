// The account's slots for golfers, as SelectRoleUI lists them.
#pragma once

#include <string>
#include <vector>

struct RoleMiniData;

// A golfer, a free slot (no golfer), or the slot that a video unlocks (`isCreateSlot`).
struct VOSelectRoleItemData {
    VOSelectRoleItemData(bool isCreateSlot, const RoleMiniData* roleMiniData);

    bool isCreateSlot = true;
    int age = 0;
    std::string icon = "0";
    std::string roleName;
    int roleId = -1;
};

namespace UIDataManager {
// Golfers first, then free slots, then the slot to unlock, unless all are unlocked.
std::vector<VOSelectRoleItemData> GetSelectRoleOSAList();
}  // namespace UIDataManager
