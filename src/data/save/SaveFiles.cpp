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
const std::string kDatSuffix = ".dat", kNewSuffix = ".new", kOldSuffix = ".old", kBadSuffix = ".bad",
                  kCommitFile = "commit", kJournalFile = "waiting";

// The changes that are still to be written, by file name.
using Changes = std::map<std::string, std::shared_ptr<const SaveFiles::Change>>;
struct PendingSaves {
    Changes changes;
    bool hasFrameChanges = false;  // true: a frame has saved something since the last WriteJournal
    bool journalExists = false;    // the journal is the file `waiting`
};

// The main thread, the career thread and the disk thread all save. Code that needs both locks must take `diskMutex`
// first. `diskMutex` is held for as long as the device takes, so frames only take `memoryMutex`.
struct State {
    std::mutex diskMutex;  // guards all files except the journal
    std::set<std::string> damagedPaths;
    std::mutex memoryMutex;
    std::map<std::string, PendingSaves> pendingByFolder;
};
State& TheState() {
    static State& state = *new State;
    return state;
}

// Finishes an interrupted rename: if the file is missing but has a .old, the .new is renamed to it, or the .old if
// there is no .new. In all other cases a .new may be incomplete and is deleted. Must be done before anything else is
// written there, because one of them may be the only good copy.
bool CompleteRename(Disk& disk, const std::string& path) {
    const bool hasNewFile = disk.Exists(path + kNewSuffix);
    if (disk.Exists(path) || !disk.Exists(path + kOldSuffix)) return !hasNewFile || disk.Delete(path + kNewSuffix);
    return disk.Rename(path + (hasNewFile ? kNewSuffix : kOldSuffix), path);
}

// Replaces the file by its .new. If that fails, the old file stays.
bool ReplaceByNewFile(Disk& disk, const std::string& path) {
    const bool isDamaged = TheState().damagedPaths.contains(path);
    const std::string backupPath = path + (isDamaged ? kBadSuffix : kOldSuffix);
    const bool fileExists = disk.Exists(path);
    if (fileExists && !disk.Rename(path, backupPath)) return false;
    if (!disk.Rename(path + kNewSuffix, path)) {
        if (fileExists) disk.Rename(backupPath, path);
        return false;
    }
    TheState().damagedPaths.erase(path);
    return true;
}

bool DeleteWithCopies(Disk& disk, const std::string& path) {
    TheState().damagedPaths.erase(path);
    bool allDeleted = disk.Delete(path);
    for (const std::string& ending : {kNewSuffix, kOldSuffix, kBadSuffix})
        allDeleted = disk.Delete(path + ending) && allDeleted;
    return allDeleted;
}

bool IsSaveName(const std::string& name) {
    return name.ends_with(kDatSuffix) && name.find('/') == name.npos && name.size() > kDatSuffix.size();
}

// Does what the file `commit` lists, even if that was interrupted before: a missing .new has already been renamed.
bool FinishCommit(Disk& disk, const std::string& folder) {
    std::string text;
    const FileState state = disk.Read(folder + kCommitFile, text);
    if (state != FileState::Read) return state == FileState::Missing;
    std::istringstream lines(text);
    bool allFinished = true;
    for (std::string verb, name; lines >> verb >> name;) {
        if (!IsSaveName(name)) continue;
        const std::string path = folder + name;
        if (verb == "delete") allFinished = DeleteWithCopies(disk, path) && allFinished;
        if (verb == "write" && disk.Exists(path + kNewSuffix))
            allFinished = ReplaceByNewFile(disk, path) && allFinished;
    }
    // No sync is needed before this. A power cut undoes the latest changes of a folder first, and `commit` is deleted
    // last. So if it is gone after a power cut, everything that it lists was done.
    return allFinished && disk.Delete(folder + kCommitFile);
}

// Finishes interrupted saves first. Returns true if `path` may be written.
bool PrepareWrite(Disk& disk, const std::string& folder, const std::string& path) {
    if (disk.Exists(folder + kCommitFile) && !FinishCommit(disk, folder)) return false;
    return disk.Exists(path) || CompleteRename(disk, path);
}

bool WriteSingleFile(Disk& disk, const std::string& folder, const std::string& path, const std::string& bytes) {
    if (!PrepareWrite(disk, folder, path)) return false;
    if (!disk.Write(path + kNewSuffix, bytes, true) || !ReplaceByNewFile(disk, path)) {
        disk.Delete(path + kNewSuffix);
        return false;
    }
    return disk.FlushFolder(folder);
}

// Does the first half of saving several files. Once the file `commit` is on disk, the save is final and will be
// finished.
bool WriteCommitFile(Disk& disk, const std::string& folder, const std::vector<SaveFiles::Change>& changes) {
    std::string lines;
    for (const auto& [name, bytes] : changes) {
        if (bytes && !disk.Write(folder + name + kNewSuffix, *bytes, true)) return false;
        lines += (bytes ? "write " : "delete ") + name + "\n";
    }
    return disk.Write(folder + kCommitFile + kNewSuffix, lines, true) &&
           disk.Rename(folder + kCommitFile + kNewSuffix, folder + kCommitFile) && disk.FlushFolder(folder);
}

bool WriteChanges(Disk& disk, const std::string& folder, const std::vector<SaveFiles::Change>& changes) {
    const std::string pathPrefix = folder + "/";
    if (!disk.MakeFolder(folder)) return false;
    if (changes.size() == 1 && changes[0].bytes)
        return WriteSingleFile(disk, pathPrefix, pathPrefix + changes[0].name, *changes[0].bytes);
    for (const SaveFiles::Change& change : changes) {
        if (!PrepareWrite(disk, pathPrefix, pathPrefix + change.name)) return false;
    }
    if (!WriteCommitFile(disk, pathPrefix, changes)) {
        disk.Delete(pathPrefix + kCommitFile);
        disk.Delete(pathPrefix + kCommitFile + kNewSuffix);
        for (const SaveFiles::Change& change : changes) disk.Delete(pathPrefix + change.name + kNewSuffix);
        return false;
    }
    // If a rename fails now, the next save or start of the game finishes it.
    if (!FinishCommit(disk, pathPrefix))
        GolfDebug::LogWarning("SaveFiles , WriteAll , the renames wait for the next save");
    return true;
}

// ── changes that wait in memory ──

// The content of the journal. The first line is a hash that shows whether the file is complete; std::hash is
// enough, because only the same program reads it.
std::string SerializeChanges(const Changes& changes) {
    std::string text;
    for (const auto& [name, change] : changes) {
        text += name + " " + (change->bytes ? std::to_string(change->bytes->size()) + "\n" + *change->bytes : "gone\n");
    }
    return std::to_string(std::hash<std::string_view>()(text)) + "\n" + text;
}

std::vector<SaveFiles::Change> ParseChanges(std::string_view text) {
    const auto takeLine = [&text] {
        const std::string line(text.substr(0, text.find('\n')));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        return line;
    };
    std::vector<SaveFiles::Change> changes;
    const std::string hash = takeLine();
    if (hash != std::to_string(std::hash<std::string_view>()(text))) return changes;
    while (!text.empty()) {
        std::istringstream words(takeLine());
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
    const std::lock_guard lock(TheState().memoryMutex);
    const auto pending = TheState().pendingByFolder.find(folder);
    return pending == TheState().pendingByFolder.end() ? Changes() : pending->second.changes;
}

// True if changes that a frame has saved are still only in memory or in the journal.
bool HasPendingFrameSaves(const std::string& folder) {
    const std::lock_guard lock(TheState().memoryMutex);
    const auto pending = TheState().pendingByFolder.find(folder);
    return pending != TheState().pendingByFolder.end() &&
           (pending->second.hasFrameChanges || pending->second.journalExists);
}

void AddPendingChanges(const std::string& folder, const std::vector<SaveFiles::Change>& changes, bool areFromFrame) {
    const std::lock_guard lock(TheState().memoryMutex);
    PendingSaves& pending = TheState().pendingByFolder[folder];
    for (const auto& change : changes) pending.changes[change.name] = std::make_shared<const SaveFiles::Change>(change);
    pending.hasFrameChanges |= areFromFrame;
}

// Removes the changes that were written, but not newer ones that have been added meanwhile.
void RemoveWrittenChanges(Disk& disk, const std::string& folder, const Changes& written) {
    const std::lock_guard lock(TheState().memoryMutex);
    const auto found = TheState().pendingByFolder.find(folder);
    if (found == TheState().pendingByFolder.end()) return;
    PendingSaves& pending = found->second;
    std::erase_if(pending.changes, [&](const auto& entry) {
        const auto change = written.find(entry.first);
        return change != written.end() && change->second == entry.second;
    });
    if (!pending.changes.empty()) return;
    if (pending.journalExists) disk.Delete(folder + "/" + kJournalFile);
    TheState().pendingByFolder.erase(found);
}

bool WriteAllPending(Disk& disk, const std::string& folder) {
    const Changes changes = PendingChanges(folder);
    std::vector<SaveFiles::Change> all;
    for (const auto& [name, change] : changes) all.push_back(*change);
    if (!all.empty() && !WriteChanges(disk, folder, all)) {
        const std::lock_guard lock(TheState().memoryMutex);
        // Otherwise the next start would write these changes over any newer save that has succeeded meanwhile.
        if (std::exchange(TheState().pendingByFolder[folder].journalExists, false))
            disk.Delete(folder + "/" + kJournalFile);
        return false;
    }
    RemoveWrittenChanges(disk, folder, changes);
    return true;
}
}  // namespace

void SaveFiles::FinishInterruptedSaves(const std::string& folder) {
    const std::lock_guard lock(TheState().diskMutex);
    Disk& disk = Files::TheDisk();
    std::erase_if(TheState().damagedPaths, [&](const std::string& path) { return path.starts_with(folder + "/"); });
    if (!FinishCommit(disk, folder + "/"))
        GolfDebug::LogError("SaveFiles , FinishInterruptedSaves , commit cannot be finished");
    disk.Delete(folder + "/" + kCommitFile + kNewSuffix);
    std::set<std::string> unfinishedNames;
    for (const std::string& file : disk.List(folder)) {
        const std::string name = file.substr(0, file.size() - std::min(file.size(), kNewSuffix.size()));
        if ((file.ends_with(kNewSuffix) || file.ends_with(kOldSuffix)) && IsSaveName(name))
            unfinishedNames.insert(name);
    }
    for (const std::string& name : unfinishedNames) CompleteRename(disk, folder + "/" + name);
    if (!unfinishedNames.empty()) disk.FlushFolder(folder);

    const std::string journalPath = folder + "/" + kJournalFile;
    std::string text;
    if (disk.Read(journalPath, text) != FileState::Read) return;
    const std::vector<Change> changes = ParseChanges(text);
    if (changes.empty() || WriteChanges(disk, folder, changes)) {
        disk.Delete(journalPath);
    } else {
        AddChangesToRetry(folder, changes);
        const std::lock_guard memoryLock(TheState().memoryMutex);
        TheState().pendingByFolder[folder].journalExists = true;
    }
}

bool SaveFiles::Write(const std::string& folder, const std::string& name, const std::string& bytes) {
    return WriteAll(folder, {{name, bytes}});
}

bool SaveFiles::WriteAll(const std::string& folder, const std::vector<Change>& changes) {
    if (changes.empty()) return true;
    const std::lock_guard lock(TheState().diskMutex);
    Disk& disk = Files::TheDisk();
    if (HasPendingFrameSaves(folder)) WriteAllPending(disk, folder);
    Changes replacedChanges = PendingChanges(folder);
    if (!WriteChanges(disk, folder, changes)) return false;
    std::erase_if(replacedChanges, [&](const auto& entry) {
        return std::ranges::find(changes, entry.first, &Change::name) == changes.end();
    });
    RemoveWrittenChanges(disk, folder, replacedChanges);
    return true;
}

void SaveFiles::AddChangesForJournal(const std::string& folder, const std::vector<Change>& changes) {
    AddPendingChanges(folder, changes, true);
}

void SaveFiles::AddChangesToRetry(const std::string& folder, const std::vector<Change>& changes) {
    AddPendingChanges(folder, changes, false);
}

std::shared_ptr<const SaveFiles::Change> SaveFiles::FindPendingChange(const std::string& folder,
                                                                      const std::string& name) {
    const Changes changes = PendingChanges(folder);
    const auto change = changes.find(name);
    return change == changes.end() ? nullptr : change->second;
}

bool SaveFiles::WriteJournal(const std::string& folder) {
    const std::lock_guard lock(TheState().memoryMutex);
    const auto found = TheState().pendingByFolder.find(folder);
    if (found == TheState().pendingByFolder.end() || !std::exchange(found->second.hasFrameChanges, false)) return false;
    Disk& disk = Files::TheDisk();
    const std::string journalPath = folder + "/" + kJournalFile;
    if (disk.MakeFolder(folder) &&
        disk.Write(journalPath + kNewSuffix, SerializeChanges(found->second.changes), false) &&
        disk.Rename(journalPath + kNewSuffix, journalPath)) {
        found->second.journalExists = true;
    } else {
        disk.Delete(journalPath + kNewSuffix);  // on a full disk it would take the room that smaller files still have
    }
    return true;
}

bool SaveFiles::WritePendingChanges(const std::string& folder) {
    const std::lock_guard lock(TheState().diskMutex);
    return WriteAllPending(Files::TheDisk(), folder);
}

void SaveFiles::MarkDamaged(const std::string& folder, const std::string& name) {
    const std::lock_guard lock(TheState().diskMutex);
    TheState().damagedPaths.insert(folder + "/" + name);
}
