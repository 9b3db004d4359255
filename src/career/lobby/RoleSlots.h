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
// Golfers come first, then free slots, then the slot that a video unlocks, if any is left.
std::vector<VOSelectRoleItemData> GetSelectRoleOSAList();
}  // namespace UIDataManager
