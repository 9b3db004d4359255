// The career slots of the account, as role selection lists them.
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
// Golfers first, then free slots, then the one to unlock while there are any left.
std::vector<VOSelectRoleItemData> GetSelectRoleOSAList();
}  // namespace UIDataManager
