// Each call saves one of the three kinds of save records.
//     SaveData(FastLink::GameData());
// On the main thread of a game that draws frames, a save waits for the end of the frame: several changes in one frame
// are written once, and another thread waits for the disk. After that frame the save survives if the program is killed.
// On other threads, in programs without frames, and while the game is paused or quits, the file is complete and on disk
// when the call returns.
//
// With a SaveTransaction, several records are saved together or not at all:
//     SaveTransaction transaction;        // from here on, SaveData on this thread only notes its record
//     ...                                 // any number of SaveData and DeleteRoleData calls
//     bool saved = transaction.Commit();  // true: on disk, even on the main thread, and in the copies; for purchases
#pragma once

struct GameData;
struct RoleMiniData;
struct RoleData;

// Returns false if the file could not be written. The old file is then intact, the player has been notified, and the
// record is written later, when the disk has room. True may also mean that the save still waits for the end of the
// frame or for a SaveTransaction, or that a developer has switched saving off.
bool SaveData(const GameData& record);
bool SaveData(const RoleMiniData& record);
bool SaveData(const RoleData& record);
// Deletes both files of a role (Role.h), or neither. The game calls DataManager::DeleteRoleData instead.
bool DeleteRoleFiles(int roleId);

// Must be called in every frame, before it is drawn.
void WriteSavesOfThisFrame();
// Writes all changes that are still waiting, for example because the disk was full. Entering a role does this, too.
// Returns false if it is known that some could not be written.
bool WritePendingSaves();

class SaveTransaction {
public:
    SaveTransaction();
    // The outermost transaction discards what was noted but not committed.
    ~SaveTransaction();
    SaveTransaction(const SaveTransaction&) = delete;
    SaveTransaction& operator=(const SaveTransaction&) = delete;

    // Writes the noted records, as they are now. Returns false if nothing was written; the caller must then notify the
    // player. Inside another SaveTransaction it only returns true, and the outer one writes. Records that DataManager
    // does not own must exist until then.
    bool Commit() { return Commit(false); }
    // For changes that must not be lost. Like a single SaveData it may wait for the end of the frame; if the disk is
    // full, the changes stay in memory and are written later.
    bool CommitOrRetryLater() { return Commit(true); }
    // Like CommitOrRetryLater, but notifies the player if it fails. Further failures are silent until a save succeeds.
    void CommitOrNotifyPlayer();

private:
    bool Commit(bool retryLater);
};
