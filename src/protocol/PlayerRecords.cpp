#include "protocol/PlayerRecords.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace {
using google::protobuf::RepeatedField;
using google::protobuf::RepeatedPtrField;

// Returns the first record whose field has this value, or null.
template <class Record, class Value>
const Record* Find(const RepeatedPtrField<Record>& list, Value (Record::*field)() const, int value) {
    const auto found = std::ranges::find_if(list, [&](const Record& record) { return (record.*field)() == value; });
    return found == list.end() ? nullptr : &*found;
}

template <class Record, class Key>
void UpdateList(RepeatedPtrField<Record>& list, const RepeatedPtrField<Record>& change, const Key& key) {
    std::unordered_map<std::int64_t, int> last;
    for (int i = 0; i < list.size(); ++i) last[key(list[i])] = i;
    if (static_cast<int>(last.size()) < list.size()) {  // if several records have the same key, the last one stays
        int place = 0;
        list.erase(std::remove_if(list.begin(), list.end(),
                                  [&](const Record& record) { return last[key(record)] != place++; }),
                   list.end());
    }
    std::unordered_map<std::int64_t, Record*> known;
    for (Record& record : list) known[key(record)] = &record;
    for (const Record& record : change) {
        Record*& old = known[key(record)];
        if (!old) old = list.Add();
        old->MergeFrom(record);
    }
}

template <class Record, class Key>
void DeleteFromList(RepeatedPtrField<Record>& list, const RepeatedField<std::int64_t>& keys, const Key& key) {
    const std::unordered_set<std::int64_t> gone(keys.begin(), keys.end());
    list.erase(
        std::remove_if(list.begin(), list.end(), [&](const Record& record) { return gone.contains(key(record)); }),
        list.end());
}
}  // namespace

void PlayerRecords::Update(proto::UpdateData& records, const proto::UpdateData& change, const Changed& changed) {
#define ROW(Field, Event)                                     \
    if (change.has_##Field()) {                               \
        records.mutable_##Field()->MergeFrom(change.Field()); \
        if (changed) changed(PlayerRecord::Field);            \
    }
    PLAYER_RECORDS(ROW)
#undef ROW
}

void PlayerRecords::Update(proto::UpdateListData& lists, const proto::UpdateListData& change, const Changed& changed) {
#define ROW(Field, Key, Event)                                                                                 \
    if (!change.Field().empty()) {                                                                             \
        UpdateList(*lists.mutable_##Field(), change.Field(), [](const auto& record) { return record.Key(); }); \
        if (changed) changed(PlayerRecord::Field);                                                             \
    }
    PLAYER_LISTS(ROW)
#undef ROW
}

void PlayerRecords::Delete(proto::UpdateListData& lists, const proto::DeleteListData& keys, const Changed& changed) {
#define ROW(Field, Key, Event)                                                                                   \
    if (!keys.Field().empty()) {                                                                                 \
        DeleteFromList(*lists.mutable_##Field(), keys.Field(), [](const auto& record) { return record.Key(); }); \
        if (changed) changed(PlayerRecord::Field);                                                               \
    }
    PLAYER_LISTS(ROW)
#undef ROW
}

void PlayerRecords::Apply(proto::UpdateData& records, proto::UpdateListData& lists,
                          const proto::NotifyDataChange& change, const Changed& changed) {
    Update(records, change.updatedata(), changed);
    Update(lists, change.updatelistdata(), changed);
    Delete(lists, change.deletelistdata(), changed);
}

std::int64_t PlayerRecords::GetResource(const proto::UpdateData& records, ConfPvpResourceEnum resource) {
    switch (resource) {
        case ConfPvpResourceEnum::GOLD: return records.user().gold();
        case ConfPvpResourceEnum::DIAMOND: return records.user().diamond();
        case ConfPvpResourceEnum::CUP: return records.role().cup();
        case ConfPvpResourceEnum::EXP: return records.role().exp();
        case ConfPvpResourceEnum::BS_POINT: return records.battlepass().point();
    }
    return 0;
}

int PlayerRecords::GetGoodsCount(const proto::UpdateListData& lists, int gid) {
    const auto* const goods = Find(lists.goods(), &proto::Goods::gid, gid);
    return goods ? goods->count() : 0;
}

int PlayerRecords::GetClubStar(const proto::UpdateListData& lists, int cid) {
    const auto* const club = Find(lists.club(), &proto::Club::cid, cid);
    return club ? club->star() : 1;
}

bool PlayerRecords::HasClub(const proto::UpdateListData& lists, int cid) {
    return Find(lists.club(), &proto::Club::cid, cid) != nullptr;
}

int PlayerRecords::GetBallCount(const proto::UpdateListData& lists, int bid) {
    const auto* const ball = Find(lists.ball(), &proto::Ball::bid, bid);
    return ball ? ball->count() : 0;
}

int PlayerRecords::GetCup(const proto::UpdateListData& lists, int matchId) {
    const auto* const level = Find(lists.rolematch1v1(), &proto::RoleMatch1v1::matchid, matchId);
    return level ? level->cup() : 0;
}

bool PlayerRecords::IsCupRewardGet(const proto::UpdateListData& lists, int matchId) {
    const auto* const level = Find(lists.rolematch1v1(), &proto::RoleMatch1v1::matchid, matchId);
    return level && level->reward() > 0;
}
