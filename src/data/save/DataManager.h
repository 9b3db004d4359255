// Owner of the save records while the program runs. Everybody reads and changes them in place.
#pragma once

#include <memory>

#include "core/OrderedMap.h"
#include "core/Singleton.h"

struct GameData;
struct RoleMiniData;
struct RoleData;

class DataManager : public Singleton<DataManager> {
public:
    std::shared_ptr<GameData> gameData;                          // null before LoadData
    std::shared_ptr<RoleMiniData> roleMiniData;                  // of the current role; null before one is entered
    std::shared_ptr<RoleData> roleData;                          // the same
    OrderedMap<int, std::shared_ptr<RoleMiniData>> roleMinDict;  // every role of the account
    int expTimes = 4;                                            // experience allotments still open in this step

    // The account and all summaries. Finishes saves that were broken off and puts copies in place of damaged files.
    void LoadData();

    // Reads the role's full record anew. False when that cannot be had: the role before stays current.
    bool ChangeRole(int roleId);
    // A new role becomes the current one. Nothing is written.
    void AddRoleData(std::shared_ptr<RoleMiniData> roleMiniData, std::shared_ptr<RoleData> roleData);
    // Also deletes the role's files. The account's list of roles is the caller's.
    bool DeleteRoleData(int roleId);
    bool DeleteGameData();

private:
    friend class Singleton<DataManager>;
    DataManager() = default;
};

// Made once, in DataManager.cpp.
extern template class Singleton<DataManager>;
