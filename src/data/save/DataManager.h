// Owns the save records while the program runs. All code reads and changes them in place. A role is one of the player's
// golfers (Role.h).
#pragma once

#include <memory>

#include "core/GameConst.h"
#include "core/OrderedMap.h"
#include "core/Singleton.h"

struct GameData;
struct RoleMiniData;
struct RoleData;

class DataManager : public Singleton<DataManager> {
public:
    std::shared_ptr<GameData> gameData;                          // null before LoadData
    std::shared_ptr<RoleMiniData> roleMiniData;                  // of the current role; null if there is none
    std::shared_ptr<RoleData> roleData;                          // of the current role; null if there is none
    OrderedMap<int, std::shared_ptr<RoleMiniData>> roleMinDict;  // every role of the account
    int expTimes = GameConst::EXP_TIMES;  // shares of new experience that the player has not allotted yet

    // Loads the account and all summaries, and restores damaged ones as far as possible. Finishes interrupted saves
    // first.
    void LoadData();

    // Loads a role's full record and makes it current. If that fails, returns false and keeps the previous role.
    bool ChangeRole(int roleId);
    // Adds a new role and makes it current. Saves nothing.
    void AddRoleData(std::shared_ptr<RoleMiniData> summary, std::shared_ptr<RoleData> role);
    // Deletes the role and its files. The caller must remove it from GameData::roleIds.
    bool DeleteRoleData(int roleId);
    // Replaces the account by a new one and deletes its file. The roles and their files stay.
    bool DeleteGameData();

private:
    friend class Singleton<DataManager>;
    DataManager() = default;
};

// Instantiated once, in DataManager.cpp.
extern template class Singleton<DataManager>;
