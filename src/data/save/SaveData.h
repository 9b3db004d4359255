// Writing the three save records. Each call returns with its file complete and on the disk.
//     SaveData(FastLink::GameData());
//
// Several records that belong together reach the disk all or not at all:
//     SaveHold hold;               // from here on, SaveData on this thread only notes its record
//     ...                          // any number of SaveData and DeleteRoleData calls
//     bool saved = hold.Commit();
#pragma once

struct GameData;
struct RoleMiniData;
struct RoleData;

// False when the file could not be written: the old one is whole, the record in memory stays as it is, and the player
// was told. Whoever must know (a purchase before it is confirmed) looks at the result.
bool SaveData(const GameData& record);
bool SaveData(const RoleMiniData& record);
bool SaveData(const RoleData& record);
// Both files of a role, or neither. DataManager::DeleteRoleData is what the game calls.
bool DeleteRoleFiles(int roleId);

class SaveHold {
public:
    SaveHold();
    // Without a Commit no file changes.
    ~SaveHold();
    SaveHold(const SaveHold&) = delete;
    SaveHold& operator=(const SaveHold&) = delete;

    // Writes what the noted records hold now. False: nothing was written, and the caller tells the player. Inside
    // another hold it is true at once: that one decides. Noted records that DataManager does not own must live until
    // then.
    bool Commit();
    // The same; a failure is told to the player, like that of a single SaveData, once until a save succeeds again.
    void CommitOrTell();
};
