/*
 * Merges changes into a player's stored records and reads single values from them. ApplyDataChange
 * passes the three parts of a change to the Update and Delete functions, whose bodies are
 * generated from the rows of PLAYER_RECORDS and PLAYER_LISTS, so a new row needs no code here. The
 * list versions leave the work to UpdateList and DeleteFromList, which get the key field as a
 * lambda. The getters search the lists from the front and give a default when nothing matches.
 */
#include "protocol/PlayerRecords.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "data/conf/ConfPvpEnums.h"

namespace {
using google::protobuf::RepeatedField;
using google::protobuf::RepeatedPtrField;

// Returns the first record whose field has this value, or null.
template <class Record, class Value>
const Record* FindRecord(const RepeatedPtrField<Record>& list, Value (Record::*field)() const, int value) {
    const auto found = std::ranges::find_if(list, [&](const Record& record) { return (record.*field)() == value; });
    // The pointer refers into the list, so it must not be kept across an update or a deletion.
    return found == list.end() ? nullptr : &*found;
}

template <class Record, class Key>
void UpdateList(RepeatedPtrField<Record>& list, const RepeatedPtrField<Record>& change, const Key& key) {
    std::unordered_map<std::int64_t, int> lastIndexes;
    // Later records overwrite the index of earlier ones: keys 7, 8, 7 give 7 -> 2 and 8 -> 1. Two
    // keys for three records reveal the duplicate, and the record at index 0 is removed below.
    for (int i = 0; i < list.size(); ++i) lastIndexes[key(list[i])] = i;
    if (static_cast<int>(lastIndexes.size()) <
        list.size()) {  // if several records have the same key, the last one stays
        // Counts positions in the original list, since remove_if moves records forward as it goes.
        // It lives outside the lambda so that copies of the predicate share it.
        int index = 0;
        list.erase(std::remove_if(list.begin(), list.end(),
                                  [&](const Record& record) { return lastIndexes[key(record)] != index++; }),
                   list.end());
    }
    // Built only after the duplicates are gone, because erasing would leave pointers to the wrong
    // records. Adding records later is no problem: RepeatedPtrField keeps each one at its own
    // address when it grows.
    std::unordered_map<std::int64_t, Record*> recordsByKey;
    for (Record& record : list) recordsByKey[key(record)] = &record;
    for (const Record& record : change) {
        // A reference to the map's entry, which is null for a new key. Storing the added record
        // there makes a second change with the same key merge into it instead of adding another.
        // The new record gets its key from the merge, too.
        Record*& target = recordsByKey[key(record)];
        if (!target) target = list.Add();
        target->MergeFrom(record);
    }
}

template <class Record, class Key>
void DeleteFromList(RepeatedPtrField<Record>& list, const RepeatedField<std::int64_t>& keys, const Key& key) {
    // Keys without a matching record have no effect.
    const std::unordered_set<std::int64_t> deletedKeys(keys.begin(), keys.end());
    list.erase(std::remove_if(list.begin(), list.end(),
                              [&](const Record& record) { return deletedKeys.contains(key(record)); }),
               list.end());
}
}  // namespace

void PlayerRecords::Update(proto::UpdateData& records, const proto::UpdateData& change,
                           const ChangeCallback& onChange) {
// The callback runs after the merge, so it already sees the new values of its record, but not yet
// those of later rows.
#define ROW(Field, Event)                                     \
    if (change.has_##Field()) {                               \
        records.mutable_##Field()->MergeFrom(change.Field()); \
        if (onChange) onChange(PlayerRecord::Field);          \
    }
    PLAYER_RECORDS(ROW)
#undef ROW
}

void PlayerRecords::Update(proto::UpdateListData& lists, const proto::UpdateListData& change,
                           const ChangeCallback& onChange) {
// A repeated field can't tell absent from empty, so an empty list means no change and never clears
// the stored one. The callback runs once for each changed list, however many records it has.
#define ROW(Field, Key, Event)                                                                                 \
    if (!change.Field().empty()) {                                                                             \
        UpdateList(*lists.mutable_##Field(), change.Field(), [](const auto& record) { return record.Key(); }); \
        if (onChange) onChange(PlayerRecord::Field);                                                           \
    }
    PLAYER_LISTS(ROW)
#undef ROW
}

void PlayerRecords::Delete(proto::UpdateListData& lists, const proto::DeleteListData& keys,
                           const ChangeCallback& onChange) {
// Here the callback also runs when none of the keys was found.
#define ROW(Field, Key, Event)                                                                                   \
    if (!keys.Field().empty()) {                                                                                 \
        DeleteFromList(*lists.mutable_##Field(), keys.Field(), [](const auto& record) { return record.Key(); }); \
        if (onChange) onChange(PlayerRecord::Field);                                                             \
    }
    PLAYER_LISTS(ROW)
#undef ROW
}

void PlayerRecords::ApplyDataChange(proto::UpdateData& records, proto::UpdateListData& lists,
                                    const proto::NotifyDataChange& change, const ChangeCallback& onChange) {
    // A record that is both updated and deleted in one change ends up deleted. A part that the
    // change lacks reads as an empty message, so its call does nothing.
    Update(records, change.updatedata(), onChange);
    Update(lists, change.updatelistdata(), onChange);
    Delete(lists, change.deletelistdata(), onChange);
}

std::int64_t PlayerRecords::GetResource(const proto::UpdateData& records, ConfPvpResourceEnum resource) {
    // A part that was never set reads as its default message, so its resources count as 0.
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
    // Goods are merged by id but looked up by gid, so UpdateList doesn't prevent two records with
    // the same gid. Clubs, balls and match levels work alike with cid, bid and matchid.
    const auto* const goods = FindRecord(lists.goods(), &proto::Goods::gid, gid);
    return goods ? goods->count() : 0;
}

int PlayerRecords::GetClubStar(const proto::UpdateListData& lists, int cid) {
    const auto* const club = FindRecord(lists.club(), &proto::Club::cid, cid);
    // A result of 1 doesn't prove ownership; HasClub tells the two cases apart.
    return club ? club->star() : 1;
}

bool PlayerRecords::HasClub(const proto::UpdateListData& lists, int cid) {
    return FindRecord(lists.club(), &proto::Club::cid, cid) != nullptr;
}

int PlayerRecords::GetBallCount(const proto::UpdateListData& lists, int bid) {
    const auto* const ball = FindRecord(lists.ball(), &proto::Ball::bid, bid);
    return ball ? ball->count() : 0;
}

int PlayerRecords::GetCup(const proto::UpdateListData& lists, int matchId) {
    const auto* const level = FindRecord(lists.rolematch1v1(), &proto::RoleMatch1v1::matchid, matchId);
    return level ? level->cup() : 0;
}

bool PlayerRecords::IsCupRewardGet(const proto::UpdateListData& lists, int matchId) {
    const auto* const level = FindRecord(lists.rolematch1v1(), &proto::RoleMatch1v1::matchid, matchId);
    // Without a record for the level, the reward counts as not collected.
    return level && level->reward() > 0;
}
