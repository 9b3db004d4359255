/*
 * Collects the effects of one request on players and games so that they can be saved, sent or
 * taken back together. The first change to a player or game stores a copy from before it, which
 * Undo writes back. Changes to a player's records wait in pendingChange until ApplyChanges puts
 * them in, while games are changed in place. Save, PlayersWithChangedCups and SendMessages do not
 * look at pending changes, so ApplyChanges must have run before them.
 */
#include "server/Transaction.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <map>
#include <ranges>
#include <stdexcept>
#include <tuple>

#include "core/Numbers.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/economy/Duels.h"
#include "server/Goals.h"
#include "server/Progress.h"

namespace {
// The sum, limited to the range from 0 to the field's maximum.
template <class Number>
Number ClampedSum(Number current, int count) {
    // Adding as long double keeps the sum from wrapping before it is limited. Taking 8 from 5
    // gives 0 without an error, so a caller who needs the full price must check it first.
    const auto sum = static_cast<long double>(current) + count;
    return static_cast<Number>(std::clamp<long double>(sum, 0, std::numeric_limits<Number>::max()));
}

template <class Record>
std::int64_t NextId(const google::protobuf::RepeatedPtrField<Record>& list) {
    std::int64_t lastId = 0;
    for (const Record& record : list) lastId = std::max(lastId, record.id());
    return lastId + 1;
}

// Copies the player's record of this kind into `pendingChange`, or begins a new record there.
template <class Record, class Change>
Record& CopyOrCreateRecord(const google::protobuf::RepeatedPtrField<Record>& records, Change* change, int kind,
                           std::int32_t (Record::*getKind)() const, void (Record::*setKind)(std::int32_t)) {
    const auto found = std::ranges::find_if(records, [&](const Record& record) { return (record.*getKind)() == kind; });
    Record& entry = *change;
    if (found != records.end()) {
        entry = *found;
    } else {
        // The new id is one above the greatest in the records, which do not include pending
        // changes. Two new records without ApplyChanges between them would get the same id.
        entry.set_id(NextId(records));
        (entry.*setKind)(kind);
    }
    return entry;
}

void AssignPlayer(Connection& connection, const std::shared_ptr<Player>& player) {
    connection.player = player;
    // A closed connection must not become the player's, or messages would be sent to it.
    if (player && connection.IsOpen()) player->connection = &connection;
}
}  // namespace

std::vector<Item> ParseItems(const std::string& rewards) {
    std::vector<Item> items;
    for (const auto& [type, id, count] : Utility::SplitToItems(rewards, "|", ":"))
        items.emplace_back(static_cast<ConfPvpItemTypeEnum>(type), id, count);
    return items;
}

std::string FormatItems(const std::vector<Item>& items) {
    std::string rewards;
    for (const auto& [type, id, count] : items)
        rewards += fmt::format("{}{}:{}:{}", rewards.empty() ? "" : "|", static_cast<int>(type), id, count);
    return rewards;
}

// Sums in 64 bits and limits only the result to int. The map sorts by type and id, so the input's
// order is lost: 2:7:1, 1:1:500 and 1:1:250 become 1:1:750 and 2:7:1.
std::vector<Item> MergeItems(const std::vector<Item>& items) {
    std::map<std::pair<ConfPvpItemTypeEnum, int>, std::int64_t> counts;
    for (const auto& [type, id, count] : items) counts[{type, id}] += count;
    std::vector<Item> merged;
    for (const auto& [kind, count] : counts) merged.emplace_back(kind.first, kind.second, ClampToInt(count));
    return merged;
}

Transaction::ChangedPlayer& Transaction::TrackChanges(const std::shared_ptr<Player>& player) {
    const auto found = std::ranges::find(changedPlayers_, player, [](const auto& changed) { return changed->player; });
    if (found != changedPlayers_.end()) return **found;
    // The copy must be made before anything in the player changes. Each entry has its own
    // allocation, so references to it stay valid when the vector grows.
    return *changedPlayers_.emplace_back(new ChangedPlayer{player, *player, {}, {}});
}

stored::Game& Transaction::Change(const std::shared_ptr<Game>& game) {
    // Only the first call stores a copy; a later one would keep a half-changed state as the one to
    // return to.
    if (std::ranges::find(changedGames_, game, &ChangedGame::game) == changedGames_.end())
        changedGames_.push_back({game, game->state});
    return game->state;
}

void Transaction::ApplyChanges() {
    for (const auto& changed : changedPlayers_) {
        PlayerRecords::ApplyDataChange(changed->player->records, changed->player->lists, changed->pendingChange);
        changed->allChanges.MergeFrom(changed->pendingChange);
        // Without this, the next call would apply the same changes again and add their list
        // entries to allChanges a second time.
        changed->pendingChange.Clear();
    }
}

// Items before a failing one may already be in the records, so after an exception the transaction
// must be undone. The list shows the requested counts, even where a sum was limited.
void Transaction::Grant(const std::shared_ptr<Player>& player, const std::vector<Item>& items,
                        GrantedItems* grantedItems) {
    for (const Item& item : items) {
        Add(player, item);
        if (!grantedItems) continue;
        auto& entry = *grantedItems->Add();
        entry.set_type(static_cast<int>(item.type));
        entry.set_id(item.id);
        entry.set_count(item.count);
    }
}

void Transaction::Add(const std::shared_ptr<Player>& player, const Item& item) {
    const auto [type, id, count] = item;
    CountItemForAchievements(*this, player, item);
    if (item.count < 0) Tickets::RecordUsedTickets(*this, player, item);
    ChangedPlayer& changed = TrackChanges(player);
    ApplyChanges();  // the same item may occur twice in a list
    const auto& records = player->records;
    const auto& lists = player->lists;
    auto& recordChanges = *changed.pendingChange.mutable_updatedata();
    auto& listChanges = *changed.pendingChange.mutable_updatelistdata();
    switch (type) {
        case ConfPvpItemTypeEnum::RESOURCE:
            switch (static_cast<ConfPvpResourceEnum>(id)) {
                case ConfPvpResourceEnum::GOLD:
                    return recordChanges.mutable_user()->set_gold(ClampedSum(records.user().gold(), count));
                case ConfPvpResourceEnum::DIAMOND:
                    return recordChanges.mutable_user()->set_diamond(ClampedSum(records.user().diamond(), count));
                case ConfPvpResourceEnum::CUP: {
                    auto& role = *recordChanges.mutable_role();
                    role.set_cup(ClampedSum(records.role().cup(), count));
                    const int level = Duels::LevelForCups(role.cup()).Level;
                    // The level follows the cups only upwards: a player who loses cups keeps it.
                    if (level > records.role().level()) role.set_level(level);
                    return;
                }
                case ConfPvpResourceEnum::EXP:
                    return recordChanges.mutable_role()->set_exp(ClampedSum(records.role().exp(), count));
                case ConfPvpResourceEnum::BS_POINT:
                    return recordChanges.mutable_battlepass()->set_point(
                        ClampedSum(records.battlepass().point(), count));
            }
            break;
        case ConfPvpItemTypeEnum::GOODS: {
            auto& goods = CopyOrCreateRecord(lists.goods(), listChanges.add_goods(), id, &proto::Goods::gid,
                                             &proto::Goods::set_gid);
            return goods.set_count(ClampedSum(goods.count(), count));
        }
        case ConfPvpItemTypeEnum::BALL: {
            auto& ball =
                CopyOrCreateRecord(lists.ball(), listChanges.add_ball(), id, &proto::Ball::bid, &proto::Ball::set_bid);
            return ball.set_count(ClampedSum(ball.count(), count));
        }
        case ConfPvpItemTypeEnum::SHAFT: {
            auto& club =
                CopyOrCreateRecord(lists.club(), listChanges.add_club(), id, &proto::Club::cid, &proto::Club::set_cid);
            // The count is not used for clubs: a new one begins with one star, and one already
            // held keeps its stars.
            if (!club.has_star()) club.set_star(1);
            return;
        }
    }
    throw std::invalid_argument(fmt::format("Nobody can hold {}:{}:{}", static_cast<int>(type), id, count));
}

void Transaction::LogIn(std::shared_ptr<Player> player) {
    previousPlayer_ = std::exchange(sender_, std::move(player));
    // Comes before the test below, so that a player who logs in again over the same connection is
    // not taken for another client and logged out.
    if (previousPlayer_) previousPlayer_->connection = nullptr;
    if (sender_->connection) {
        loggedOutConnection_ = sender_->connection->shared_from_this();
        loggedOutConnection_->player = nullptr;
    }
    AssignPlayer(*connection_, sender_);
    hasLoggedIn_ = true;
}

std::vector<std::shared_ptr<Player>> Transaction::PlayersWithChangedCups() const {
    std::vector<std::shared_ptr<Player>> players;
    for (const auto& changed : changedPlayers_) {
        // Compares with the cups from before the transaction, so 30 won and 30 lost again do not
        // count as a change.
        if (changed->player->records.role().cup() != changed->before.records.role().cup())
            players.push_back(changed->player);
    }
    return players;
}

void Transaction::Save(Store& store) {
    for (const auto& changed : changedPlayers_) store.Save(changed->player->ToAccount());
    for (const auto& [game, before] : changedGames_) {
        const std::string state = game->state.SerializeAsString();
        // If the state has been cleared, its id is 0 and the one from before still names the game:
        // 12 and 0 give 12.
        if (state != before.SerializeAsString()) store.SaveGame(std::max(game->state.id(), before.id()), state);
    }
    for (const auto& save : saveCallbacks_) save(store);
}

void Transaction::Undo() {
    for (const auto& changed : changedPlayers_ | std::views::reverse) {
        Player& player = *changed->player;
        // The connection may have changed since the copy was made, and writing the copy back must
        // not revive an old one. So the live values go into the copy first.
        std::tie(changed->before.connection, changed->before.disconnectedAt) =
            std::pair(player.connection, player.disconnectedAt);
        player = changed->before;
    }
    changedPlayers_.clear();
    for (const auto& [game, before] : changedGames_) game->state = before;
    changedGames_.clear();
    saveCallbacks_.clear();
    pushes_.clear();
    // Runs when players and games have their old state again. The list is emptied first, so a
    // second Undo does not call anything twice.
    for (const auto& restore : std::exchange(restores_, {})) restore();
    if (!std::exchange(hasLoggedIn_, false)) return;
    // Cuts the player from this connection first; otherwise they would stay tied to it if no other
    // client was logged out or that one has closed since.
    sender_->connection = nullptr;
    AssignPlayer(*connection_, previousPlayer_);
    if (loggedOutConnection_) AssignPlayer(*loggedOutConnection_, sender_);
}

void Transaction::UndoAndReplyWithError() {
    Undo();
    // Undo leaves the reply alone, so its message id still tells which request to answer. If no
    // reply was set, none is made up.
    if (reply_) reply_ = {reply_->msgId, ServerErrorCodeFor(reply_->msgId), {}};
}

void Transaction::SendMessages(const std::function<void(Connection&, const SocketData&)>& send) const {
    for (const auto& changed : changedPlayers_) {
        Connection* const connection = changed->player->connection;
        if (!connection || (hasLoggedIn_ && changed->player == sender_) || changed->allChanges.ByteSizeLong() == 0)
            continue;
        send(*connection, {proto::ID_NOTIFY_DATA_CHANGE, 0, changed->allChanges.SerializeAsString()});
    }
    if (reply_) send(*connection_, *reply_);
    // A push goes to the connection for which it was queued, even if the player has another one by
    // now.
    for (const auto& [connection, frame] : pushes_) send(*connection, frame);
}
