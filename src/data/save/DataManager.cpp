#include "data/save/DataManager.h"

#include <algorithm>
#include <charconv>
#include <map>

#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/MissingData.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/RecordUtil.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "data/save/SaveFiles.h"
#include "data/save/SaveNotices.h"
#include "engine/base/Files.h"

using RecordUtil::Source;

namespace {
std::string RoleFileName(int roleId) { return "UserData" + std::to_string(roleId); }
std::string SummaryFileName(int roleId) { return "UserMinData" + std::to_string(roleId); }

// Returns the ids of all roles that have a save file, and how many files each has.
std::map<int, int> CountRoleFiles() {
    std::map<int, int> fileCounts;
    const std::string folder = RecordUtil::MakeDirPath("");
    for (const std::string& file : Files::TheDisk().List(folder)) {
        const auto pendingChange = SaveFiles::FindPendingChange(folder, file);
        if (pendingChange && !pendingChange->bytes) continue;  // this file is still to be deleted
        for (const std::string_view prefix : {"UserData", "UserMinData"}) {
            int id = 0;
            const char* const end = file.data() + file.size();
            if (!file.starts_with(prefix)) continue;
            const auto [idEnd, error] = std::from_chars(file.data() + prefix.size(), end, id);
            if (error == std::errc() && id > 0 && std::string_view(idEnd, end) == ".dat") ++fileCounts[id];
        }
    }
    return fileCounts;
}

// Creates a summary for a role whose summary file is missing or unreadable.
std::shared_ptr<RoleMiniData> NewSummary(int roleId) {
    auto summary = std::make_shared<RoleMiniData>();
    summary->roleId = roleId;
    summary->name = Utility::SafeFormat(TextKey("cs_save_lost_name").Text(), roleId);
    summary->style = ConfPlayStyleEnum::BALANCED;
    summary->country = ConfCountryEnum::US;
    summary->clubId = 300001;
    const auto& portraits = ConfTable<ConfRoles>().GetList();
    if (!portraits.empty()) summary->icon = portraits.front().Icon;
    return summary;
}

int FullYears(Date from, Date to) {
    const int years = to.Year() - from.Year();
    return from.AddYears(years) > to ? years - 1 : years;
}

// Updates the summary from the full record. If one of them was read from its copy, they may be from different saves.
void UpdateSummary(const std::shared_ptr<RoleMiniData>& summary, const std::shared_ptr<RoleData>& role) {
    summary->roleId = role->roleId;
    summary->age = 18 + FullYears(role->birthDate, role->today);
    // If only the summary or the full record says that the golfer has retired, that one is newer. The full record says
    // so by a message in the feed. It never expires, because no day passes in the career after the retirement.
    const auto& feed = role->messageList;
    summary->isRetire |= std::ranges::find(feed, MessageType::PLAYER_RETIRE, &MessageBase::MsgType) != feed.end();
    summary->honorGetIds.clear();
    for (const auto& [honor, times] : role->honorData.dataDic)
        summary->honorGetIds.insert(summary->honorGetIds.end(), std::max(times, 0), honor);
    const auto hasHonor = [&](ConfHonorEnum honor) { return role->honorData.dataDic.Get(static_cast<int>(honor)) > 0; };
    summary->matchId = hasHonor(ConfHonorEnum::MATCH_S_PLAYER)   ? ConfMatchEnum::Tier_S
                       : hasHonor(ConfHonorEnum::MATCH_A_PLAYER) ? ConfMatchEnum::Tier_A
                       : hasHonor(ConfHonorEnum::MATCH_B_PLAYER) ? ConfMatchEnum::Tier_B
                                                                 : ConfMatchEnum::CGL;
    TheAppCallbacks().UpdateAbilitySummary(*summary, *role);
}

// Old versions counted each professional win twice in the log, but only once in the honours. If the log has exactly
// twice as many wins, they are halved.
void HalveDoubledWins(RoleData& role) {
    std::vector<int*> loggedWins;
    int totalWins = 0;
    for (auto& [matchId, years] : role.careerData.matchLogs) {
        if (matchId == ConfMatchEnum::CGL) continue;
        for (auto& [year, season] : years) {
            int* const wins = season.matchData.Find(MatchDataId::CHAMPION_COUNT);
            if (!wins) continue;
            if (*wins % 2 != 0) return;
            totalWins += *wins;
            loggedWins.push_back(wins);
        }
    }
    if (totalWins != 2 * role.honorData.dataDic.Get(static_cast<int>(ConfHonorEnum::PROFESSIONAL_CHAMPION))) return;
    for (int* const wins : loggedWins) *wins /= 2;
}

// Loads a full record, if need be from its copy. The role's id is taken from the file name: with a wrong id in the
// record, one role would be saved over another.
RecordUtil::LoadResult<RoleData> LoadFullRecord(int roleId) {
    auto loaded = RecordUtil::LoadData<RoleData>("", RoleFileName(roleId));
    if (loaded.record) {
        loaded.record->roleId = roleId;
        HalveDoubledWins(*loaded.record);
    }
    if (loaded.source == Source::Copy) RecordUtil::SaveData("", RoleFileName(roleId), *loaded.record);
    return loaded;
}

// Returns null when the role has neither of its files.
std::shared_ptr<RoleMiniData> LoadSummary(int roleId, bool& copyUsed) {
    auto [source, summary] = RecordUtil::LoadData<RoleMiniData>("", SummaryFileName(roleId));
    if (source != Source::File) {
        const auto fullRecord = LoadFullRecord(roleId);
        if (source == Source::None && fullRecord.source == Source::None) return nullptr;
        copyUsed = copyUsed || source == Source::Copy || fullRecord.source == Source::Copy;
        if (!summary) summary = NewSummary(roleId);
        if (fullRecord.record) UpdateSummary(summary, fullRecord.record);
        // If nothing can be read, the role is still listed, but its files are not changed.
        if (fullRecord.record || source == Source::Copy) RecordUtil::SaveData("", SummaryFileName(roleId), *summary);
    }
    summary->roleId = roleId;
    return summary;
}
}  // namespace

void DataManager::LoadData() {
    const bool accountFileExisted = Files::TheDisk().Exists(RecordUtil::MakeFileDirPath("", "GameData"));
    SaveFiles::FinishInterruptedSaves(RecordUtil::MakeDirPath(""));
    auto [source, account] = RecordUtil::LoadData<GameData>("", "GameData");
    const bool isAccountIntact = accountFileExisted && source == Source::File;
    gameData = account ? account : std::make_shared<GameData>();
    for (const auto& [id, fileCount] : CountRoleFiles()) {
        // Adds roles that have files but are not in the account's list: the account may be new, read from its copy or
        // have a flipped bit. But if the account's file is intact, a role that has only one file was deleted.
        auto& roleIds = gameData->roleIds;
        if ((!isAccountIntact || fileCount == 2) && std::ranges::find(roleIds, id) == roleIds.end())
            roleIds.push_back(id);
        // Otherwise a new role could be saved over an existing one.
        gameData->recordIndex = std::max(gameData->recordIndex, id);
    }

    bool copyUsed = source == Source::Copy;
    OrderedMap<int, std::shared_ptr<RoleMiniData>> summaries;
    for (const int id : gameData->roleIds) {
        if (auto summary = LoadSummary(id, copyUsed)) summaries[id] = summary;
    }
    roleMinDict = std::move(summaries);

    const int firstRole = roleMinDict.empty() ? 0 : roleMinDict.At(0).key;
    if (!roleMinDict.contains(gameData->lastPlayed)) gameData->lastPlayed = firstRole;
    if (!account && firstRole != 0) {
        gameData->unlocked = static_cast<int>(roleMinDict.size()) - 1;  // every role keeps its slot
        for (const auto& [id, summary] : roleMinDict) gameData->rebirthCount += summary->isRetire;
    }
    if (!isAccountIntact) SaveData(*gameData);

    if (copyUsed) ShowSaveNotice("cs_save_copy_used");
    if (source == Source::Unreadable || (source == Source::None && firstRole != 0)) {
        ShowSaveNotice("cs_save_account_rebuilt");
    }
}

bool DataManager::ChangeRole(int roleId) {
    WritePendingSaves();
    const auto summary = roleMinDict.Get(roleId);
    const auto [source, role] = summary ? LoadFullRecord(roleId) : RecordUtil::LoadResult<RoleData>();
    if (!role) {
        GolfDebug::LogError("DataManager , ChangeRole , no record of role ", roleId);
        ShowSaveNotice("cs_save_role_unreadable");
        return false;
    }
    roleMiniData = summary;
    roleData = role;
    if (source == Source::Copy) {
        UpdateSummary(summary, role);
        SaveData(*summary);
        ShowSaveNotice("cs_save_copy_used");
    }
    return true;
}

void DataManager::AddRoleData(std::shared_ptr<RoleMiniData> summary, std::shared_ptr<RoleData> role) {
    roleMinDict[summary->roleId] = summary;
    roleMiniData = std::move(summary);
    roleData = std::move(role);
}

bool DataManager::DeleteRoleData(int roleId) {
    if (!roleMinDict.contains(roleId) || !DeleteRoleFiles(roleId)) return false;
    roleMinDict.Remove(roleId);
    // Otherwise the next save of the current role would create the files again.
    if (roleMiniData && roleMiniData->roleId == roleId) {
        roleMiniData = nullptr;
        roleData = nullptr;
    }
    return true;
}

bool DataManager::DeleteGameData() {
    gameData = std::make_shared<GameData>();
    return RecordUtil::DeleteFile("", "GameData");
}

GameData& FastLink::GameData() {
    const auto& data = DataManager::Instance().gameData;
    if (!data) throw MissingDataError("FastLink GameData is null");
    return *data;
}

RoleMiniData& FastLink::RoleMiniData() {
    const auto& data = DataManager::Instance().roleMiniData;
    if (!data) throw MissingDataError("FastLink RoleMiniData is null");
    return *data;
}

RoleData& FastLink::RoleData() {
    const auto& data = DataManager::Instance().roleData;
    if (!data) throw MissingDataError("FastLink RoleData is null");
    return *data;
}

int FastLink::RoleId() {
    if (const auto& data = DataManager::Instance().roleMiniData) return data->roleId;
    GolfDebug::LogWarning("FastLink RoleMiniData is null");
    return 0;
}

Date FastLink::Today() {
    if (const auto& data = DataManager::Instance().roleData) return data->today;
    GolfDebug::LogWarning("FastLink RoleData is null");
    return Date();
}

template class Singleton<DataManager>;
