#include "data/save/SaveFiles.h"

#include <algorithm>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <sstream>
#include <utility>

#include "core/GolfDebug.h"
#include "engine/base/Files.h"

namespace {
const std::string kDat = ".dat", kNew = ".new", kOld = ".old", kBad = ".bad", kCommit = "commit", kWaiting = "waiting";

// The changes that are still to be written, by file name.
using Changes = std::map<std::string, std::shared_ptr<const SaveFiles::Change>>;
struct Later {
    Changes changes;
    bool fresh = false;  // changes since the last WriteJournal
    bool noted = false;  // the file `waiting`
};

// The main thread, the career thread and the disk thread all save. Code that needs both locks must take `disk` first.
// `disk` is held for as long as the device takes, so frames only take `memory`.
struct State {
    std::mutex disk;  // guards all files except `waiting`
    std::set<std::string> damaged;
    std::mutex memory;
    std::map<std::string, Later> later;
};
State& TheState() {
    static State& state = *new State;
    return state;
}

// Finishes an interrupted rename: if the file is missing but has a .old, the .new is renamed to it, or the .old if
// there is no .new. In all other cases a .new may be incomplete and is deleted. Must be done before anything else is
// written there, because one of them may be the only good copy.
bool CompleteRename(Disk& disk, const std::string& path) {
    const bool isNew = disk.Exists(path + kNew);
    if (disk.Exists(path) || !disk.Exists(path + kOld)) return !isNew || disk.Delete(path + kNew);
    return disk.Rename(path + (isNew ? kNew : kOld), path);
}

// Replaces the file by its .new. If that fails, the old file stays.
bool ReplaceByNewFile(Disk& disk, const std::string& path) {
    const bool damaged = TheState().damaged.contains(path);
    const std::string aside = path + (damaged ? kBad : kOld);
    const bool replaces = disk.Exists(path);
    if (replaces && !disk.Rename(path, aside)) return false;
    if (!disk.Rename(path + kNew, path)) {
        if (replaces) disk.Rename(aside, path);
        return false;
    }
    TheState().damaged.erase(path);
    return true;
}

bool DeleteWithCopies(Disk& disk, const std::string& path) {
    TheState().damaged.erase(path);
    bool gone = disk.Delete(path);
    for (const std::string& ending : {kNew, kOld, kBad}) gone = disk.Delete(path + ending) && gone;
    return gone;
}

bool IsSaveName(const std::string& name) {
    return name.ends_with(kDat) && name.find('/') == name.npos && name.size() > kDat.size();
}

// Does what the file `commit` lists, even if that was interrupted before: a missing .new has already been renamed.
bool FinishCommit(Disk& disk, const std::string& folder) {
    std::string text;
    const FileState state = disk.Read(folder + kCommit, text);
    if (state != FileState::Read) return state == FileState::Missing;
    std::istringstream lines(text);
    bool good = true;
    for (std::string verb, name; lines >> verb >> name;) {
        if (!IsSaveName(name)) continue;
        const std::string path = folder + name;
        if (verb == "delete") good = DeleteWithCopies(disk, path) && good;
        if (verb == "write" && disk.Exists(path + kNew)) good = ReplaceByNewFile(disk, path) && good;
    }
    // No sync is needed before this. A power cut undoes the latest changes of a folder first, and `commit` is deleted
    // last. So if it is gone after a power cut, everything that it lists was done.
    return good && disk.Delete(folder + kCommit);
}

// Finishes interrupted saves first. Returns true if `path` may be written.
bool Prepare(Disk& disk, const std::string& folder, const std::string& path) {
    if (disk.Exists(folder + kCommit) && !FinishCommit(disk, folder)) return false;
    return disk.Exists(path) || CompleteRename(disk, path);
}

bool WriteOne(Disk& disk, const std::string& folder, const std::string& path, const std::string& bytes) {
    if (!Prepare(disk, folder, path)) return false;
    if (!disk.Write(path + kNew, bytes, true) || !ReplaceByNewFile(disk, path)) {
        disk.Delete(path + kNew);
        return false;
    }
    return disk.FlushFolder(folder);
}

// Does the first half of saving several files. Once the file `commit` is on disk, the save is final and will be
// finished.
bool WriteCommitFile(Disk& disk, const std::string& folder, const std::vector<SaveFiles::Change>& changes) {
    std::string lines;
    for (const auto& [name, bytes] : changes) {
        if (bytes && !disk.Write(folder + name + kNew, *bytes, true)) return false;
        lines += (bytes ? "write " : "delete ") + name + "\n";
    }
    return disk.Write(folder + kCommit + kNew, lines, true) && disk.Rename(folder + kCommit + kNew, folder + kCommit) &&
           disk.FlushFolder(folder);
}

bool WriteChanges(Disk& disk, const std::string& folder, const std::vector<SaveFiles::Change>& changes) {
    const std::string place = folder + "/";
    if (!disk.MakeFolder(folder)) return false;
    if (changes.size() == 1 && changes[0].bytes)
        return WriteOne(disk, place, place + changes[0].name, *changes[0].bytes);
    for (const SaveFiles::Change& change : changes) {
        if (!Prepare(disk, place, place + change.name)) return false;
    }
    if (!WriteCommitFile(disk, place, changes)) {
        disk.Delete(place + kCommit);
        disk.Delete(place + kCommit + kNew);
        for (const SaveFiles::Change& change : changes) disk.Delete(place + change.name + kNew);
        return false;
    }
    // If a rename fails now, the next save or start of the game finishes it.
    if (!FinishCommit(disk, place)) GolfDebug::LogWarning("SaveFiles , WriteAll , the renames wait for the next save");
    return true;
}

// ── changes that wait in memory ──

// The content of the file `waiting`. The first line is a hash that shows whether the file is complete; std::hash is
// enough, because only the same program reads it.
std::string Pack(const Changes& changes) {
    std::string text;
    for (const auto& [name, change] : changes) {
        text += name + " " + (change->bytes ? std::to_string(change->bytes->size()) + "\n" + *change->bytes : "gone\n");
    }
    return std::to_string(std::hash<std::string_view>()(text)) + "\n" + text;
}

std::vector<SaveFiles::Change> Unpack(std::string_view text) {
    const auto line = [&text] {
        const std::string found(text.substr(0, text.find('\n')));
        text.remove_prefix(std::min(found.size() + 1, text.size()));
        return found;
    };
    std::vector<SaveFiles::Change> changes;
    const std::string sum = line();
    if (sum != std::to_string(std::hash<std::string_view>()(text))) return changes;
    while (!text.empty()) {
        std::istringstream words(line());
        SaveFiles::Change change;
        std::size_t size = 0;
        if (words >> change.name >> size) {
            change.bytes = text.substr(0, size);
            text.remove_prefix(size);
        }
        changes.push_back(std::move(change));
    }
    return changes;
}

Changes PendingChanges(const std::string& folder) {
    const std::lock_guard lock(TheState().memory);
    const auto later = TheState().later.find(folder);
    return later == TheState().later.end() ? Changes() : later->second.changes;
}

// True if changes that a frame has saved are still only in memory or in the file `waiting`.
bool HasPendingFrameSaves(const std::string& folder) {
    const std::lock_guard lock(TheState().memory);
    const auto later = TheState().later.find(folder);
    return later != TheState().later.end() && (later->second.fresh || later->second.noted);
}

// Removes the changes that were written, but not newer ones that have been added meanwhile.
void Forget(Disk& disk, const std::string& folder, const Changes& written) {
    const std::lock_guard lock(TheState().memory);
    const auto found = TheState().later.find(folder);
    if (found == TheState().later.end()) return;
    Later& later = found->second;
    std::erase_if(later.changes, [&](const auto& entry) {
        const auto change = written.find(entry.first);
        return change != written.end() && change->second == entry.second;
    });
    if (!later.changes.empty()) return;
    if (later.noted) disk.Delete(folder + "/" + kWaiting);
    TheState().later.erase(found);
}

bool WriteAllPending(Disk& disk, const std::string& folder) {
    const Changes changes = PendingChanges(folder);
    std::vector<SaveFiles::Change> all;
    for (const auto& [name, change] : changes) all.push_back(*change);
    if (!all.empty() && !WriteChanges(disk, folder, all)) {
        const std::lock_guard lock(TheState().memory);
        // Otherwise the next start would write these changes over any newer save that has succeeded meanwhile.
        if (std::exchange(TheState().later[folder].noted, false)) disk.Delete(folder + "/" + kWaiting);
        return false;
    }
    Forget(disk, folder, changes);
    return true;
}
}  // namespace

void SaveFiles::FinishInterruptedSaves(const std::string& folder) {
    const std::lock_guard lock(TheState().disk);
    Disk& disk = Files::TheDisk();
    std::erase_if(TheState().damaged, [&](const std::string& path) { return path.starts_with(folder + "/"); });
    if (!FinishCommit(disk, folder + "/"))
        GolfDebug::LogError("SaveFiles , FinishBrokenOff , commit cannot be finished");
    disk.Delete(folder + "/" + kCommit + kNew);
    std::set<std::string> unfinished;
    for (const std::string& file : disk.List(folder)) {
        const std::string name = file.substr(0, file.size() - std::min(file.size(), kNew.size()));
        if ((file.ends_with(kNew) || file.ends_with(kOld)) && IsSaveName(name)) unfinished.insert(name);
    }
    for (const std::string& name : unfinished) CompleteRename(disk, folder + "/" + name);
    if (!unfinished.empty()) disk.FlushFolder(folder);

    const std::string waiting = folder + "/" + kWaiting;
    std::string text;
    if (disk.Read(waiting, text) != FileState::Read) return;
    const std::vector<Change> changes = Unpack(text);
    if (changes.empty() || WriteChanges(disk, folder, changes)) {
        disk.Delete(waiting);
    } else {
        AddPendingChanges(folder, changes);
        const std::lock_guard memory(TheState().memory);
        TheState().later[folder].noted = true;
    }
}

bool SaveFiles::Write(const std::string& folder, const std::string& name, const std::string& bytes) {
    return WriteAll(folder, {{name, bytes}});
}

bool SaveFiles::WriteAll(const std::string& folder, const std::vector<Change>& changes) {
    if (changes.empty()) return true;
    const std::lock_guard lock(TheState().disk);
    Disk& disk = Files::TheDisk();
    if (HasPendingFrameSaves(folder)) WriteAllPending(disk, folder);
    Changes older = PendingChanges(folder);
    if (!WriteChanges(disk, folder, changes)) return false;
    std::erase_if(older, [&](const auto& entry) {
        return std::ranges::find(changes, entry.first, &Change::name) == changes.end();
    });
    Forget(disk, folder, older);
    return true;
}

void SaveFiles::AddPendingChanges(const std::string& folder, const std::vector<Change>& changes, bool fromThisFrame) {
    const std::lock_guard lock(TheState().memory);
    Later& later = TheState().later[folder];
    for (const Change& change : changes) later.changes[change.name] = std::make_shared<const Change>(change);
    later.fresh |= fromThisFrame;
}

std::shared_ptr<const SaveFiles::Change> SaveFiles::FindPendingChange(const std::string& folder,
                                                                      const std::string& name) {
    const Changes changes = PendingChanges(folder);
    const auto change = changes.find(name);
    return change == changes.end() ? nullptr : change->second;
}

bool SaveFiles::WriteJournal(const std::string& folder) {
    const std::lock_guard lock(TheState().memory);
    const auto found = TheState().later.find(folder);
    if (found == TheState().later.end() || !std::exchange(found->second.fresh, false)) return false;
    Disk& disk = Files::TheDisk();
    const std::string file = folder + "/" + kWaiting;
    found->second.noted |= disk.MakeFolder(folder) && disk.Write(file + kNew, Pack(found->second.changes), false) &&
                           disk.Rename(file + kNew, file);
    return true;
}

bool SaveFiles::WritePendingChanges(const std::string& folder) {
    const std::lock_guard lock(TheState().disk);
    return WriteAllPending(Files::TheDisk(), folder);
}

void SaveFiles::SetDamaged(const std::string& folder, const std::string& name) {
    const std::lock_guard lock(TheState().disk);
    TheState().damaged.insert(folder + "/" + name);
}
