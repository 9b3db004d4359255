#include "data/save/SaveData.h"

#include <atomic>
#include <functional>
#include <memory>
#include <vector>

#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/RecordUtil.h"
#include "data/save/Role.h"
#include "data/save/SaveFiles.h"
#include "data/save/SaveFormat.h"
#include "data/save/SaveSwitch.h"
#include "data/save/SaveTips.h"
#include "engine/base/Application.h"
#include "engine/base/DiskQueue.h"

namespace {
// The changes that this thread's open SaveTransaction has noted: each file once, in the order in which they were last
// saved.
struct Note {
    std::string name;
    std::function<std::string()> encode;  // empty: the file is deleted
};
thread_local std::vector<Note> notes;
thread_local int openHolds = 0;

void NotifyIfSaveFailed(bool saved) {
    static std::atomic<bool> told = false;
    if (!told.exchange(!saved) && !saved) NotifyPlayer("cs_save_write_failed");
}

// True from the first FlushFrameSaves on. In programs without frames, a save is on disk when its call returns.
std::atomic<bool> hasFrames = false;
bool ShouldWaitForFrame() {
    return hasFrames && WorkQueue::IsMainThread() && !Application::Paused() && !Application::Quitting();
}

void WriteInBackground() {
    DiskQueue::Do(
        [folder = RecordUtil::MakeDirPath("")] { NotifyIfSaveFailed(SaveFiles::WritePendingChanges(folder)); });
}

void AddPendingChange(Note note) {
    std::erase_if(notes, [&](const Note& old) { return old.name == note.name; });
    notes.push_back(std::move(note));
}

std::shared_ptr<const GameData> Owned(const GameData&) { return DataManager::Instance().gameData; }
std::shared_ptr<const RoleData> Owned(const RoleData&) { return DataManager::Instance().roleData; }
std::shared_ptr<const RoleMiniData> Owned(const RoleMiniData& record) {
    return DataManager::Instance().roleMinDict.Get(record.roleId);
}

template <class Record>
bool Save(const Record& record, const std::string& file) {
    if (IsSavingDisabled()) return true;
    if (openHolds > 0) {
        // Keeps the record alive until the commit, in case DataManager releases it before.
        auto owned = Owned(record);
        if (owned.get() != &record) owned = nullptr;
        AddPendingChange({file + ".dat", [&record, owned] { return Encode(record); }});
        return true;
    }
    if (ShouldWaitForFrame()) {
        if (RecordUtil::LocalSaveEnable)
            SaveFiles::AddPendingChanges(RecordUtil::MakeDirPath(""), {{file + ".dat", Encode(record)}}, true);
        return true;
    }
    const bool saved = RecordUtil::SaveData("", file, record);
    if (!saved) {
        GolfDebug::LogError("SaveData , ", file, " cannot be written");
        SaveFiles::AddPendingChanges(RecordUtil::MakeDirPath(""), {{file + ".dat", Encode(record)}});
    }
    NotifyIfSaveFailed(saved);
    return saved;
}
}  // namespace

bool SaveData(const GameData& record) { return Save(record, "GameData"); }
bool SaveData(const RoleMiniData& record) { return Save(record, "UserMinData" + std::to_string(record.roleId)); }
bool SaveData(const RoleData& record) { return Save(record, "UserData" + std::to_string(record.roleId)); }

bool DeleteRoleFiles(int roleId) {
    const std::string id = std::to_string(roleId) + ".dat";
    if (openHolds == 0) {
        return SaveFiles::WriteAll(RecordUtil::MakeDirPath(""),
                                   {{"UserData" + id, std::nullopt}, {"UserMinData" + id, std::nullopt}});
    }
    AddPendingChange({"UserData" + id, nullptr});
    AddPendingChange({"UserMinData" + id, nullptr});
    return true;
}

SaveTransaction::SaveTransaction() { ++openHolds; }

SaveTransaction::~SaveTransaction() {
    if (--openHolds == 0) notes.clear();
}

bool SaveTransaction::Commit(bool keep) {
    if (openHolds > 1) return true;
    std::vector<SaveFiles::Change> changes;
    for (const auto& [name, encode] : notes) {
        if (!encode) {
            changes.push_back({name, std::nullopt});
        } else if (RecordUtil::LocalSaveEnable) {
            changes.push_back({name, encode()});
        }
    }
    const std::string folder = RecordUtil::MakeDirPath("");
    if (keep && ShouldWaitForFrame()) {
        SaveFiles::AddPendingChanges(folder, changes, true);
    } else if (!SaveFiles::WriteAll(folder, changes)) {
        GolfDebug::LogError("SaveHold , Commit , nothing could be written");
        if (keep) SaveFiles::AddPendingChanges(folder, changes);
        return false;
    }
    // Writes the changes a second time, so that the copies have them, too: otherwise they would be lost if a file got
    // damaged.
    if (!keep) SaveFiles::WriteAll(folder, changes);
    notes.clear();
    return true;
}

void SaveTransaction::CommitOrNotify() {
    if (openHolds == 1 && !notes.empty()) NotifyIfSaveFailed(CommitOrRetryLater());
}

void FlushFrameSaves() {
    hasFrames = true;
    if (SaveFiles::WriteJournal(RecordUtil::MakeDirPath(""))) WriteInBackground();
}

bool WritePendingSaves() {
    if (ShouldWaitForFrame()) return WriteInBackground(), true;
    const bool saved = SaveFiles::WritePendingChanges(RecordUtil::MakeDirPath(""));
    if (saved) NotifyIfSaveFailed(true);
    return saved;
}
