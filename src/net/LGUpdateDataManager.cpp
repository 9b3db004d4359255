/*
 * Merges what the server sends into two cached messages, one for single records and one for lists,
 * and raises a refresh event for what PlayerRecords reports through RaiseRefreshEvent. The setters
 * for icon and country bypass PlayerRecords and therefore raise the role's event themselves.
 */
#include "net/LGUpdateDataManager.h"

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfPvpEnums.h"
#include "net/LeagueSnapshots.h"

namespace {
// The cases are generated from the tables of records, so a table row that names an event unknown
// to ActionManager::UpdateData doesn't compile.
void RaiseRefreshEvent(PlayerRecord record) {
    switch (record) {
#define ROW(Field, Event) \
    case PlayerRecord::Field: ActionManager::UpdateData::Event.Raise(); break;
        PLAYER_RECORDS(ROW)
#undef ROW
#define ROW(Field, Key, Event) \
    case PlayerRecord::Field: ActionManager::UpdateData::Event.Raise(); break;
        PLAYER_LISTS(ROW)
#undef ROW
    }
    // The callback receives only which record it is, so the values are read back from the
    // manager's cache.
    const proto::UpdateData& data = LGUpdateDataManager::Instance().UpdateData();
    if (record == PlayerRecord::user) LeagueSnapshots::LogLeagueUserInfo(data.user());
    if (record == PlayerRecord::role) LeagueSnapshots::LogLeagueRoleInfo(data.role());
}
}  // namespace

void LGUpdateDataManager::ClearAllCacheData() {
    updateData_.Clear();
    updateListData_.Clear();
}

void LGUpdateDataManager::OnNotifyDataChange(proto::RetCode, const proto::NotifyDataChange& notifyDataChange) {
    PlayerRecords::ApplyDataChange(updateData_, updateListData_, notifyDataChange, &RaiseRefreshEvent);
}

void LGUpdateDataManager::DoRefreshUpdateData(const proto::UpdateData& newData) {
    PlayerRecords::Update(updateData_, newData, &RaiseRefreshEvent);
}

void LGUpdateDataManager::DoRefreshUpdateListData(const proto::UpdateListData& newData) {
    PlayerRecords::Update(updateListData_, newData, &RaiseRefreshEvent);
}

void LGUpdateDataManager::SetIcon(const std::string& icon) {
    updateData_.mutable_role()->set_icon(icon);
    ActionManager::UpdateData::RefreshRole.Raise();
}
void LGUpdateDataManager::SetCountry(ConfCountryEnum country) {
    updateData_.mutable_role()->set_country(static_cast<int>(country));
    ActionManager::UpdateData::RefreshRole.Raise();
}

// A value without a name is only reported; the lookup still runs and decides the result.
std::int64_t LGUpdateDataManager::GetResouceCount(ConfPvpResourceEnum confPvpResourceEnum) const {
    if (EnumName(confPvpResourceEnum).empty()) {
        GolfDebug::LogWarning("LGUpdateDataManager , GetResouceCount , default , confPvpResourceEnum = ",
                              confPvpResourceEnum);
    }
    return PlayerRecords::GetResource(updateData_, confPvpResourceEnum);
}

bool LGUpdateDataManager::HasBattleGuide() const {
    const proto::Role& role = updateData_.role();
    // With `guidebattle` 0, a player with 0 wins and 0 losses gets true, and one with a single
    // loss gets false. A role that hasn't arrived yet consists of zeros and also gives true.
    return role.guidebattle() <= 0 && role.win() + role.lose() < 1;
}

template class Singleton<LGUpdateDataManager>;
