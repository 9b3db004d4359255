/*
 * Takes each save along one of three paths. While a SaveTransaction is open on the thread, the
 * record is only noted, and the outermost commit encodes and writes the list. On the main thread
 * of a program with frames, the bytes are queued, and WriteSavesOfThisFrame puts them in a journal
 * and has the files written in the background. Otherwise the file is written at once, and a failed
 * write is queued for a retry.
 */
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
#include "data/save/SaveNotices.h"
#include "data/save/SaveSwitch.h"
#include "engine/base/Application.h"
#include "engine/base/DiskQueue.h"

namespace {
// The changes that this thread's open SaveTransaction has noted: each file once, in the order in which they were last
// saved.
struct UncommittedChange {
    std::string name;
    std::function<std::string()> encode;  // empty: the file is deleted
};
thread_local std::vector<UncommittedChange> uncommittedChanges;
thread_local int openTransactionCount = 0;

void NotifyIfSaveFailed(bool saved) {
    static std::atomic<bool> playerNotified = false;
    // The exchange stores the new state and returns the old one in one step: a first failure shows
    // the notice, a second one finds true and stays silent, and a success sets false again.
    if (!playerNotified.exchange(!saved) && !saved) ShowSaveNotice("cs_save_write_failed");
}

// True from the first WriteSavesOfThisFrame on. In programs without frames, a save is on disk when its call returns.
std::atomic<bool> hasFrameLoop = false;
bool ShouldWaitForFrame() {
    // During a pause or while quitting there may be no further frame to write the save, so it must
    // not wait.
    return hasFrameLoop && MainThreadQueue::IsMainThread() && !Application::IsPaused() && !Application::IsQuitting();
}

void WritePendingInBackground() {
    DiskQueue::Do(
        [folder = RecordUtil::MakeDirPath("")] { NotifyIfSaveFailed(SaveFiles::WritePendingChanges(folder)); });
}

void AddToTransaction(UncommittedChange change) {
    // Moves a file that is saved again to the end: A, B, A becomes B, A. A deletion replaces an
    // earlier save in the same way.
    std::erase_if(uncommittedChanges, [&](const UncommittedChange& noted) { return noted.name == change.name; });
    uncommittedChanges.push_back(std::move(change));
}

std::shared_ptr<const GameData> SharedRecordFor(const GameData&) { return DataManager::Instance().gameData; }
std::shared_ptr<const RoleData> SharedRecordFor(const RoleData&) { return DataManager::Instance().roleData; }
std::shared_ptr<const RoleMiniData> SharedRecordFor(const RoleMiniData& record) {
    return DataManager::Instance().roleMinDict.Get(record.roleId);
}

template <class Record>
bool SaveRecord(const Record& record, const std::string& fileName) {
    if (IsSavingDisabled()) return true;
    if (openTransactionCount > 0) {
        // Keeps the record alive until the commit, in case DataManager releases it before.
        auto sharedRecord = SharedRecordFor(record);
        // DataManager may hold another object for this record; keeping that one alive would not
        // keep this reference valid.
        if (sharedRecord.get() != &record) sharedRecord = nullptr;
        AddToTransaction({fileName + ".dat", [&record, sharedRecord] { return Encode(record); }});
        return true;
    }
    if (ShouldWaitForFrame()) {
        // Encoded now, unlike in a transaction: a change made later in the frame needs its own
        // SaveData call.
        if (RecordUtil::LocalSaveEnable)
            SaveFiles::AddChangesForJournal(RecordUtil::MakeDirPath(""), {{fileName + ".dat", Encode(record)}});
        return true;
    }
    const bool saved = RecordUtil::SaveData("", fileName, record);
    if (!saved) {
        GolfDebug::LogError("SaveData , ", fileName, " cannot be written");
        SaveFiles::AddChangesToRetry(RecordUtil::MakeDirPath(""), {{fileName + ".dat", Encode(record)}});
    }
    NotifyIfSaveFailed(saved);
    return saved;
}
}  // namespace

bool SaveData(const GameData& record) { return SaveRecord(record, "GameData"); }
bool SaveData(const RoleMiniData& record) { return SaveRecord(record, "UserMinData" + std::to_string(record.roleId)); }
bool SaveData(const RoleData& record) { return SaveRecord(record, "UserData" + std::to_string(record.roleId)); }

bool DeleteRoleFiles(int roleId) {
    const std::string id = std::to_string(roleId) + ".dat";
    if (openTransactionCount == 0) {
        return SaveFiles::WriteAll(RecordUtil::MakeDirPath(""),
                                   {{"UserData" + id, std::nullopt}, {"UserMinData" + id, std::nullopt}});
    }
    AddToTransaction({"UserData" + id, nullptr});
    AddToTransaction({"UserMinData" + id, nullptr});
    return true;
}

SaveTransaction::SaveTransaction() { ++openTransactionCount; }

SaveTransaction::~SaveTransaction() {
    if (--openTransactionCount == 0) uncommittedChanges.clear();
}

bool SaveTransaction::Commit(bool retryLater) {
    if (openTransactionCount > 1) return true;
    // Encoded once, so that the write, the retry and the copies get the same bytes.
    std::vector<SaveFiles::Change> changes;
    for (const auto& [name, encode] : uncommittedChanges) {
        if (!encode) {
            changes.push_back({name, std::nullopt});
        } else if (RecordUtil::LocalSaveEnable) {
            changes.push_back({name, encode()});
        }
    }
    const std::string folder = RecordUtil::MakeDirPath("");
    if (retryLater && ShouldWaitForFrame()) {
        SaveFiles::AddChangesForJournal(folder, changes);
    } else if (!SaveFiles::WriteAll(folder, changes)) {
        GolfDebug::LogError("SaveTransaction , Commit , nothing could be written");
        if (retryLater) SaveFiles::AddChangesToRetry(folder, changes);
        // The noted changes are kept on failure, so Commit can be called again until the
        // transaction is destroyed.
        return false;
    }
    // Writes the changes a second time, so that the copies have them, too: otherwise they would be lost if a file got
    // damaged.
    if (!retryLater) SaveFiles::WriteAll(folder, changes);
    uncommittedChanges.clear();
    return true;
}

void SaveTransaction::CommitOrNotifyPlayer() {
    // An inner commit returns true without writing; passed on, that would reset the notice flag as
    // if a save had succeeded.
    if (openTransactionCount == 1 && !uncommittedChanges.empty()) NotifyIfSaveFailed(CommitOrRetryLater());
}

void WriteSavesOfThisFrame() {
    hasFrameLoop = true;
    if (SaveFiles::WriteJournal(RecordUtil::MakeDirPath(""))) WritePendingInBackground();
}

bool WritePendingSaves() {
    // Here true only means that no failure is known yet; the background task reports one itself.
    if (ShouldWaitForFrame()) return WritePendingInBackground(), true;
    const bool saved = SaveFiles::WritePendingChanges(RecordUtil::MakeDirPath(""));
    // A failure is left to the caller; a success lets the next failure show its notice again.
    if (saved) NotifyIfSaveFailed(true);
    return saved;
}
