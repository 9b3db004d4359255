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

// False when the file could not be written: the old one is whole, the player was told, and what the record holds now
// waits for room on the disk. Whoever must know looks at the result.
bool SaveData(const GameData& record);
bool SaveData(const RoleMiniData& record);
bool SaveData(const RoleData& record);
// Both files of a role, or neither. DataManager::DeleteRoleData is what the game calls.
bool DeleteRoleFiles(int roleId);

// Tries again what could not be written. So do the next save of the same record and entering a golfer.
void SaveWhatWaits();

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
    bool Commit() { return Commit(false); }
    // For what must not be lost: what could not be written waits for room on the disk, like that of a single SaveData.
    bool CommitOrKeep() { return Commit(true); }
    // The same, and the player is told of a failure, once until a save succeeds again.
    void CommitOrTell();

private:
    bool Commit(bool keep);
};
