// Writes the files of a save folder so that no crash, power cut or full disk can destroy a finished save.
//
// Next to NAME.dat there may be NAME.dat.new (being written), .old (its copy: the save before) and .bad (damaged, kept
// for inspection). One file is saved like this: write and flush .new, rename .dat to .old and .new to .dat, flush the
// folder. Several files at the same time: write all .new files; write the file `commit`, which lists them and makes the
// save final; then rename and delete. A frame waits for this only when it grants purchases or gifts by mail. Otherwise
// it writes its changes to the file `waiting`, and another thread does the rest.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace SaveFiles {
// Finishes interrupted saves. Must be called before anything is read.
void FinishInterruptedSaves(const std::string& folder);

// `name` is like "GameData.dat". Returns false if it fails; the old file is then intact.
bool Write(const std::string& folder, const std::string& name, const std::string& bytes);

struct Change {
    std::string name;
    std::optional<std::string> bytes;  // none: deletes the file with its .old, .new and .bad
};
// Writes all changes or none.
bool WriteAll(const std::string& folder, const std::vector<Change>& changes);

// Both keep changes in memory until WritePendingChanges or a later save has written or replaced them. Code that reads
// such a file must call FindPendingChange first. AddChangesForJournal: the next WriteJournal must write them.
// AddChangesToRetry: an attempt to write them has failed.
void AddChangesForJournal(const std::string& folder, const std::vector<Change>& changes);
void AddChangesToRetry(const std::string& folder, const std::vector<Change>& changes);
std::shared_ptr<const Change> FindPendingChange(const std::string& folder,
                                                const std::string& name);  // null if there is none
// Call it once per frame. Does nothing and returns false if AddChangesForJournal was not called since the last call.
// Otherwise writes all pending changes to the file `waiting`, but doesn't wait until the device has stored them.
// From then on they survive if the program is killed.
bool WriteJournal(const std::string& folder);
// Writes all pending changes or none. Returns false if that fails; they then stay pending.
bool WritePendingChanges(const std::string& folder);

// Marks a file as unreadable: when it is replaced, it becomes .bad instead of .old.
void MarkDamaged(const std::string& folder, const std::string& name);
}  // namespace SaveFiles
