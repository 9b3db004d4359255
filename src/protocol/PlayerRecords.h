// A league player's records, as both client and server store them, and the functions that apply changes to them.
#pragma once

#include <functional>

#include "data/conf/ConfEnumTypes.h"
#include "protocol/MessageCatalogue.h"

// One value for each row of the lists in MessageCatalogue.h, such as PlayerRecord::battlepass.
enum class PlayerRecord {
#define ROW(Field, ...) Field,
    PLAYER_RECORDS(ROW) PLAYER_LISTS(ROW)
#undef ROW
};

namespace PlayerRecords {
// Called after each record and each list that a change contains, even if its values are the same as before.
using ChangeCallback = std::function<void(PlayerRecord)>;

// Each field that the change contains replaces the old value, also with 0. All other fields keep theirs.
void Update(proto::UpdateData& records, const proto::UpdateData& change, const ChangeCallback& onChange = nullptr);
// Records are matched by their key; unknown ones join the end of their list.
void Update(proto::UpdateListData& lists, const proto::UpdateListData& change,
            const ChangeCallback& onChange = nullptr);
void Delete(proto::UpdateListData& lists, const proto::DeleteListData& keys, const ChangeCallback& onChange = nullptr);
// Applies a whole change: first its UpdateData, then its UpdateListData, then its DeleteListData.
void ApplyDataChange(proto::UpdateData& records, proto::UpdateListData& lists, const proto::NotifyDataChange& change,
                     const ChangeCallback& onChange = nullptr);

// ── what the player owns; if a list has several records of one kind, the first counts ──
std::int64_t GetResource(const proto::UpdateData& records, ConfPvpResourceEnum resource);
int GetGoodsCount(const proto::UpdateListData& lists, int gid);
int GetClubStar(const proto::UpdateListData& lists, int cid);  // returns 1 for a club that the player does not own
bool HasClub(const proto::UpdateListData& lists, int cid);
int GetBallCount(const proto::UpdateListData& lists, int bid);
int GetCup(const proto::UpdateListData& lists, int matchId);  // cups won at this level of head-to-head matches
bool IsCupRewardGet(const proto::UpdateListData& lists, int matchId);
}  // namespace PlayerRecords
