// Writing the three save records.
//     SaveData(FastLink::GameData());
// On the main thread of a game that draws frames, a save waits for the end of its frame: what changes in one is written
// once, and the device has time while the next ones are drawn. A program that is killed then loses nothing. Everywhere
// else, and while the game is paused or ends, the call returns with its file complete and on the disk.
//
// Several records that belong together reach the disk all or not at all:
//     SaveHold hold;               // from here on, SaveData on this thread only notes its record
//     ...                          // any number of SaveData and DeleteRoleData calls
//     bool saved = hold.Commit();  // on the disk, whatever the thread, and in the copies: for what somebody paid for
#pragma once

struct GameData;
struct RoleMiniData;
struct RoleData;

// False when the file is known not to be written: the old one is whole, the player was told, and what the record holds
// now waits for room on the disk. Whoever must know looks at the result.
bool SaveData(const GameData& record);
bool SaveData(const RoleMiniData& record);
bool SaveData(const RoleData& record);
// Both files of a role, or neither. DataManager::DeleteRoleData is what the game calls.
bool DeleteRoleFiles(int roleId);

// Before each frame is drawn.
void SaveFrame();
// Tries again what could not be written. So do the next save of the same record and entering a golfer. False when it is
// known that something still waits.
bool SaveWhatWaits();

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
    // For what must not be lost: like a single SaveData it may wait for the end of the frame, and for room on the disk.
    bool CommitOrKeep() { return Commit(true); }
    // The same, and the player is told of a failure, once until a save succeeds again.
    void CommitOrTell();

private:
    bool Commit(bool keep);
};
