#include "data/save/SaveFiles.h"

#include <map>
#include <mutex>
#include <set>
#include <sstream>

#include "core/GolfDebug.h"
#include "engine/base/Files.h"

namespace {
const std::string kDat = ".dat", kNew = ".new", kOld = ".old", kBad = ".bad", kCommit = "commit";

// The career's worker saves too.
std::mutex& TheMutex() {
    static std::mutex& mutex = *new std::mutex;
    return mutex;
}

std::set<std::string>& DamagedFiles() {
    static std::set<std::string>& files = *new std::set<std::string>;
    return files;
}

// Bytes that wait for room on the disk: by folder, then by name, so that all of a folder go together.
std::map<std::string, std::map<std::string, std::string>>& KeptFiles() {
    static auto& files = *new std::map<std::string, std::map<std::string, std::string>>;
    return files;
}
void Forget(const std::string& folder, const std::string& name) {
    const auto found = KeptFiles().find(folder);
    if (found != KeptFiles().end() && found->second.erase(name) > 0 && found->second.empty()) KeptFiles().erase(found);
}

// A file that is missing without a finished rename is completed before anything is written in its place: .old or .new
// may be the one good copy.
bool CompleteRename(Disk& disk, const std::string& path) {
    const bool isNew = disk.Exists(path + kNew);
    if (disk.Exists(path) || !disk.Exists(path + kOld)) return !isNew || disk.Delete(path + kNew);
    return disk.Rename(path + (isNew ? kNew : kOld), path);
}

// Puts .new in the place of the file. What was there before stays when that fails.
bool PutInPlace(Disk& disk, const std::string& path) {
    const bool damaged = DamagedFiles().contains(path);
    const std::string aside = path + (damaged ? kBad : kOld);
    const bool replaces = disk.Exists(path);
    if (replaces && !disk.Rename(path, aside)) return false;
    if (!disk.Rename(path + kNew, path)) {
        if (replaces) disk.Rename(aside, path);
        return false;
    }
    DamagedFiles().erase(path);
    return true;
}

bool DeleteWithCopies(Disk& disk, const std::string& path) {
    DamagedFiles().erase(path);
    bool gone = disk.Delete(path);
    for (const std::string& ending : {kNew, kOld, kBad}) gone = disk.Delete(path + ending) && gone;
    return gone;
}

bool IsSaveName(const std::string& name) {
    return name.ends_with(kDat) && name.find('/') == name.npos && name.size() > kDat.size();
}

// Carries out a decided commit, from the start or from wherever it was broken off: a missing .new is in its place
// already.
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
        if (verb == "write" && disk.Exists(path + kNew)) good = PutInPlace(disk, path) && good;
    }
    return good && disk.SyncFolder(folder) && disk.Delete(folder + kCommit);
}

// True when `path` may be written.
bool Prepare(Disk& disk, const std::string& folder, const std::string& path) {
    if (disk.Exists(folder + kCommit) && !FinishCommit(disk, folder)) return false;
    return disk.Exists(path) || CompleteRename(disk, path);
}

bool WriteOne(Disk& disk, const std::string& folder, const std::string& path, const std::string& bytes) {
    if (!Prepare(disk, folder, path)) return false;
    if (!disk.Write(path + kNew, bytes, true) || !PutInPlace(disk, path)) {
        disk.Delete(path + kNew);
        return false;
    }
    return disk.SyncFolder(folder);
}

// Up to the moment that decides: the file `commit` is on the disk.
bool Decide(Disk& disk, const std::string& folder, const std::vector<SaveFiles::Change>& changes) {
    std::string lines;
    for (const auto& [name, bytes] : changes) {
        if (bytes && !disk.Write(folder + name + kNew, *bytes, true)) return false;
        lines += (bytes ? "write " : "delete ") + name + "\n";
    }
    return disk.Write(folder + kCommit + kNew, lines, true) && disk.Rename(folder + kCommit + kNew, folder + kCommit) &&
           disk.SyncFolder(folder);
}

bool WriteChanges(Disk& disk, const std::string& folder, const std::vector<SaveFiles::Change>& changes) {
    const std::string place = folder + "/";
    if (!disk.MakeFolder(folder)) return false;
    if (changes.size() == 1 && changes[0].bytes)
        return WriteOne(disk, place, place + changes[0].name, *changes[0].bytes);
    for (const SaveFiles::Change& change : changes) {
        if (!Prepare(disk, place, place + change.name)) return false;
    }
    if (!Decide(disk, place, changes)) {
        disk.Delete(place + kCommit);
        disk.Delete(place + kCommit + kNew);
        for (const SaveFiles::Change& change : changes) disk.Delete(place + change.name + kNew);
        return false;
    }
    // Should a rename fail now, the next save or start finishes it.
    if (!FinishCommit(disk, place)) GolfDebug::LogWarning("SaveFiles , WriteAll , the renames wait for the next save");
    return true;
}
}  // namespace

void SaveFiles::FinishBrokenOff(const std::string& folder) {
    const std::lock_guard lock(TheMutex());
    Disk& disk = Files::TheDisk();
    std::erase_if(DamagedFiles(), [&](const std::string& path) { return path.starts_with(folder + "/"); });
    if (!FinishCommit(disk, folder + "/"))
        GolfDebug::LogError("SaveFiles , FinishBrokenOff , commit cannot be finished");
    disk.Delete(folder + "/" + kCommit + kNew);
    std::set<std::string> unfinished;
    for (const std::string& file : disk.List(folder)) {
        const std::string name = file.substr(0, file.size() - std::min(file.size(), kNew.size()));
        if ((file.ends_with(kNew) || file.ends_with(kOld)) && IsSaveName(name)) unfinished.insert(name);
    }
    for (const std::string& name : unfinished) CompleteRename(disk, folder + "/" + name);
    if (!unfinished.empty()) disk.SyncFolder(folder);
}

bool SaveFiles::Write(const std::string& folder, const std::string& name, const std::string& bytes) {
    return WriteAll(folder, {{name, bytes}});
}

bool SaveFiles::WriteAll(const std::string& folder, const std::vector<Change>& changes) {
    if (changes.empty()) return true;
    const std::lock_guard lock(TheMutex());
    if (!WriteChanges(Files::TheDisk(), folder, changes)) return false;
    for (const Change& change : changes) Forget(folder, change.name);
    return true;
}

void SaveFiles::Keep(const std::string& folder, const std::vector<Change>& changes) {
    const std::lock_guard lock(TheMutex());
    for (const auto& [name, bytes] : changes) {
        if (bytes) KeptFiles()[folder][name] = *bytes;
    }
}

std::optional<std::string> SaveFiles::Kept(const std::string& folder, const std::string& name) {
    const std::lock_guard lock(TheMutex());
    const auto files = KeptFiles().find(folder);
    if (files == KeptFiles().end()) return std::nullopt;
    const auto file = files->second.find(name);
    return file == files->second.end() ? std::nullopt : std::optional(file->second);
}

bool SaveFiles::WriteKept(const std::string& folder) {
    const std::lock_guard lock(TheMutex());
    const auto files = KeptFiles().find(folder);
    if (files == KeptFiles().end()) return true;
    std::vector<Change> changes;
    for (const auto& [name, bytes] : files->second) changes.push_back({name, bytes});
    if (!WriteChanges(Files::TheDisk(), folder, changes)) return false;
    KeptFiles().erase(files);
    return true;
}

void SaveFiles::SetDamaged(const std::string& folder, const std::string& name) {
    const std::lock_guard lock(TheMutex());
    DamagedFiles().insert(folder + "/" + name);
}
