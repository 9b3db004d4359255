/*
 * Maps records to .dat files in the save folder, and loads them with fallbacks. Loading asks
 * SaveFiles for a change that is not written yet, then reads the file, then its .old copy. Saving
 * encodes the record and hands the bytes to SaveFiles, and deleting a record takes the same way,
 * so a later load sees both before the disk does.
 */
#include "data/save/RecordUtil.h"

#include "core/AppCallbacks.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/MessagePack.h"
#include "data/save/Role.h"
#include "data/save/SaveFiles.h"
#include "data/save/SaveFormat.h"
#include "engine/base/Files.h"

bool RecordUtil::LocalSaveEnable = true;

std::string RecordUtil::MakeDirPath(const std::string& dir) {
    const std::string root = Files::DataFolder() + "/GameSave";
    return dir.empty() ? root : root + "/" + dir;
}

std::string RecordUtil::MakeFileDirPath(const std::string& dir, const std::string& fileName) {
    return MakeDirPath(dir) + "/" + fileName + ".dat";
}

namespace {
// Throws if a record is damaged although it could be decoded.
template <class Record>
void ThrowIfDamaged(const Record&) {}
// The decoded number is not used; only an exception matters, which ReadRecord turns into a null
// record. Other record types take the empty template above.
void ThrowIfDamaged(const GameData& account) {
    if (!account.diamondEncode.empty()) DecodeUtil::DecodeToInt(account.diamondEncode);
}

// Returns null if the file cannot be read, and logs the reason.
template <class Record>
std::shared_ptr<Record> ReadRecord(const std::string& path, const std::string& name, FileState& state,
                                   std::size_t& length, bool shouldCheck = true) {
    std::string bytes;
    state = Files::TheDisk().Read(path, bytes);
    length = bytes.size();
    // Not logged, because a missing file is normal, for example before the first save. The caller
    // tells it from damage by the state.
    if (state == FileState::Missing) return nullptr;
    if (state == FileState::Failed) {
        GolfDebug::LogError("RecordUtil , LoadData , ", name, ": cannot be opened");
        return nullptr;
    }
    try {
        auto record = std::make_shared<Record>();
        Decode(bytes, *record);
        if (shouldCheck) ThrowIfDamaged(*record);
        return record;
    } catch (const std::exception& error) {
        GolfDebug::LogError("RecordUtil , LoadData , ", name, ": ", error.what());
        return nullptr;
    }
}
}  // namespace

template <class Record>
RecordUtil::LoadResult<Record> RecordUtil::LoadData(const std::string& dir, const std::string& file) {
    const std::string path = MakeFileDirPath(dir, file), name = file + ".dat";
    if (const auto pendingChange = SaveFiles::FindPendingChange(MakeDirPath(dir), name)) {
        // A deletion that is still waiting counts as done, even if the file is still on the disk.
        if (!pendingChange->bytes) return {};
        auto record = std::make_shared<Record>();
        Decode(*pendingChange->bytes, *record);
        return {Source::File, record};
    }
    FileState state;
    std::size_t length = 0;
    LoadResult<Record> loaded{Source::File, ReadRecord<Record>(path, name, state, length)};
    // Must come before the copy is read, which overwrites the state. A missing file counts as no
    // record, even if an .old copy exists.
    if (state == FileState::Missing) return {};
    if (!loaded.record) {
        // A file that exists but cannot be opened is treated as damaged, too.
        SaveFiles::MarkDamaged(MakeDirPath(dir), name);
        loaded = {Source::Copy, ReadRecord<Record>(path + ".old", name + ".old", state, length)};
        if constexpr (std::is_same_v<Record, GameData>) {  // better to lose only the diamonds than everything
            // Tried without the check of the diamonds: first the file, which is newer, then the
            // copy. The source stays Copy in both cases.
            if (!loaded.record) loaded.record = ReadRecord<Record>(path, name, state, length, false);
            if (!loaded.record) loaded.record = ReadRecord<Record>(path + ".old", name + ".old", state, length, false);
        }
        if (!loaded.record) return {Source::Unreadable, nullptr};
    }
    // The length is that of the last file read, which is the one that supplied the record.
    TheAppCallbacks().LogSaveData(file, static_cast<std::int64_t>(length));
    return loaded;
}

template <class Record>
bool RecordUtil::SaveData(const std::string& dir, const std::string& file, const Record& data) {
    // Reports success while saving is switched off, so callers do not take it for a failed save.
    return !LocalSaveEnable || SaveFiles::Write(MakeDirPath(dir), file + ".dat", Encode(data));
}

// The templates are defined in this file only, so each record type needs its lines here; without
// them the program does not link.
template RecordUtil::LoadResult<GameData> RecordUtil::LoadData(const std::string&, const std::string&);
template RecordUtil::LoadResult<RoleMiniData> RecordUtil::LoadData(const std::string&, const std::string&);
template RecordUtil::LoadResult<RoleData> RecordUtil::LoadData(const std::string&, const std::string&);
template bool RecordUtil::SaveData(const std::string&, const std::string&, const GameData&);
template bool RecordUtil::SaveData(const std::string&, const std::string&, const RoleMiniData&);
template bool RecordUtil::SaveData(const std::string&, const std::string&, const RoleData&);

bool RecordUtil::DeleteFile(const std::string& dir, const std::string& fileName) {
    // An entry without bytes stands for a deletion.
    return SaveFiles::WriteAll(MakeDirPath(dir), {{fileName + ".dat", std::nullopt}});
}

bool RecordUtil::CreateDirectory(const std::string& dirName) { return Files::TheDisk().MakeFolder(dirName); }

// Takes a full path, not a name in the save folder. An existing file keeps its content.
bool RecordUtil::CreateFile(const std::string& fileName) {
    Disk& disk = Files::TheDisk();
    return disk.Exists(fileName) || disk.Write(fileName, "", true);
}

// Here the name is relative to the save folder, and an empty name means the whole folder.
bool RecordUtil::DeleteDir(const std::string& dirName) { return Files::TheDisk().DeleteFolder(MakeDirPath(dirName)); }
