// The files of a save folder, written so that no stop, power cut or full disk costs a finished save.
//
// Beside NAME.dat there may be NAME.dat.new (being written), .old (the save before) and .bad (damaged, kept for
// inspection). One save: write and flush .new; rename .dat to .old and .new to .dat; flush the folder. Several at once:
// all .new files first, then the file `commit` with a line for each, which decides it; then the renames and deletions.
// A frame waits for none of this: it leaves what it saves in `waiting`, and another thread does the rest.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace SaveFiles {
// Finishes what was broken off. To be called before anything is read.
void FinishBrokenOff(const std::string& folder);

// `name` is "GameData.dat". False leaves the old file whole; the next call tries again.
bool Write(const std::string& folder, const std::string& name, const std::string& bytes);

struct Change {
    std::string name;
    std::optional<std::string> bytes;  // none: the file goes, with its .old, .new and .bad
};
// All changes or none.
bool WriteAll(const std::string& folder, const std::vector<Change>& changes);

// For changes that wait in memory: until WriteKept, or until a later save of the same files succeeds. Who reads such a
// file meanwhile asks Kept first. `fresh`: they belong to this frame; the others found no room on the disk.
void Keep(const std::string& folder, const std::vector<Change>& changes, bool fresh = false);
std::shared_ptr<const Change> Kept(const std::string& folder, const std::string& name);  // null for none
// At the end of a frame: puts what waits into one file, `waiting`, without waiting for the device. From here on a
// killed program has it at its next start. False when nothing is fresh.
bool NoteKept(const std::string& folder);
bool WriteKept(const std::string& folder);  // false while something still waits

// The file cannot be read: when it is replaced it becomes .bad and never .old.
void SetDamaged(const std::string& folder, const std::string& name);
}  // namespace SaveFiles
