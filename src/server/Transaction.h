// A Transaction is one request, one timer or one command with all its effects. It happens completely or not at all: its
// changes are on the disk before any client receives them, and a handler that refuses or throws changes nothing.
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "data/conf/ConfPvpEnums.h"
#include "server/Connections.h"
#include "server/Game.h"

// The result code for an error in the server itself. A purchase needs a special one: after any other error code the
// client drops the paid order.
constexpr proto::RetCode ServerErrorCodeFor(int msgId) {
    return msgId == proto::ID_CHECK_GIFT ? proto::CHECK_GIFT_TIME_OUT : proto::SERVER_FAIL;
}

// An amount of one thing that a player gets; a negative count takes it away.
struct Item {
    ConfPvpItemTypeEnum type;
    int id, count;

    Item(ConfPvpItemTypeEnum type, int id, int count) : type(type), id(id), count(count) {}
    Item(ConfPvpResourceEnum resource, int count)
        : Item(ConfPvpItemTypeEnum::RESOURCE, static_cast<int>(resource), count) {}
};
std::vector<Item> ParseItems(const std::string& rewards);  // TYPE:ID:COUNT, as in the tables: "1:1:500|2:300002:1"
std::string FormatItems(const std::vector<Item>& items);
std::vector<Item> MergeItems(const std::vector<Item>& items);  // adds up the counts of equal items

class Transaction {
public:
    Transaction() = default;
    explicit Transaction(Connection& connection)
        : connection_(connection.shared_from_this()), sender_(connection.player) {}

    // The sender of the request; null before the login, and for timers and commands.
    const std::shared_ptr<Player>& Sender() const { return sender_; }

    // Changes a player's records; fields that are not set keep their value. Clients get the change before the reply.
    proto::NotifyDataChange& Change() { return Change(sender_); }
    proto::NotifyDataChange& Change(const std::shared_ptr<Player>& player) {
        return TrackChanges(player).pendingChange;
    }
    // Gives items to a player and lists them in `grantedItems`. Throws std::invalid_argument for an unknown type or
    // resource; other ids are not checked.
    using GrantedItems = google::protobuf::RepeatedPtrField<proto::GameItemData>;
    void Grant(const std::shared_ptr<Player>& player, const std::vector<Item>& items,
               GrantedItems* grantedItems = nullptr);
    void Grant(const std::vector<Item>& items, GrantedItems* grantedItems = nullptr) {
        Grant(sender_, items, grantedItems);
    }
    void Grant(const std::string& rewards, GrantedItems* grantedItems = nullptr) {
        Grant(sender_, ParseItems(rewards), grantedItems);
    }
    // Returns a record to change in a list: the one for which `matches` returns true, or a new one that only has an id.
    // The reference must not be used after the next call of Edit, Grant or ApplyChanges.
    //     transaction.Edit(player, &UpdateListData::mutable_quest, [](const auto& one) { return one.qid() == 7; })
    template <class Record, class Predicate>
    Record& Edit(const std::shared_ptr<Player>& player,
                 google::protobuf::RepeatedPtrField<Record>* (proto::UpdateListData::*list)(), Predicate matches) {
        ApplyChanges();  // the same record may have been changed before in this transaction
        Record& record = *(Change(player).mutable_updatelistdata()->*list)()->Add();
        std::int64_t lastId = 0;
        for (const Record& existing : *(player->lists.*list)()) {
            if (matches(existing)) return record = existing;
            lastId = std::max(lastId, existing.id());
        }
        record.set_id(lastId + 1);
        return record;
    }
    // Returns the state of a game for changing it in this transaction.
    stored::Game& Change(const std::shared_ptr<Game>& game);

    // Saves something else together with the changes of this transaction.
    void RunOnSave(std::function<void(Store&)> save) { saveCallbacks_.push_back(std::move(save)); }
    // If this transaction is undone, `restore` is called. It restores what is only in memory.
    void RunOnUndo(std::function<void()> restore) { restores_.push_back(std::move(restore)); }

    // Sends a message that the player did not request, after the reply. Does nothing while the player is offline.
    template <class Notify>
    void Push(const std::shared_ptr<Player>& player, const Notify& message) {
        if (player->connection) Send(*player->connection, {PushOf<Notify>::kId, 0, message.SerializeAsString()});
    }
    void Push(const auto& message) { Push(sender_, message); }
    void Send(Connection& connection, SocketData frame) {
        pushes_.emplace_back(connection.shared_from_this(), std::move(frame));
    }

    // Logs in the sender of the request as this player, and logs out any other client with the same account. The reply
    // must contain all records, because this transaction doesn't send the player any changes.
    void LogIn(std::shared_ptr<Player> player);
    void ApplyChanges();  // applies all changes so far to the players' records

    // ── the server's part ──
    void Save(Store& store);
    void Undo();
    void SetReply(SocketData frame) { reply_ = std::move(frame); }
    void UndoAndReplyWithError();  // undoes all changes and replies with a server error
    std::vector<std::shared_ptr<Player>> PlayersWithChangedCups() const;
    // A login counts as a change: its reply also contains changes of earlier transactions, which may not be saved yet.
    bool HasChanges() const {
        return hasLoggedIn_ || !changedPlayers_.empty() || !changedGames_.empty() || !saveCallbacks_.empty();
    }
    void SendMessages(const std::function<void(Connection&, const SocketData&)>& send) const;

private:
    struct ChangedPlayer {
        std::shared_ptr<Player> player;
        Player before;
        proto::NotifyDataChange pendingChange, allChanges;  // since the last ApplyChanges; in the whole transaction
    };
    ChangedPlayer& TrackChanges(const std::shared_ptr<Player>& player);
    void Add(const std::shared_ptr<Player>& player, const Item& item);
    struct ChangedGame {
        std::shared_ptr<Game> game;
        stored::Game before;
    };

    std::shared_ptr<Connection> connection_;
    std::shared_ptr<Player> sender_;
    bool hasLoggedIn_ = false;
    // For undoing LogIn: the sender's previous player, and the client that was logged out.
    std::shared_ptr<Player> previousPlayer_;
    std::shared_ptr<Connection> loggedOutConnection_;
    std::vector<std::unique_ptr<ChangedPlayer>> changedPlayers_;
    std::vector<ChangedGame> changedGames_;
    std::vector<std::function<void(Store&)>> saveCallbacks_;
    std::vector<std::function<void()>> restores_;
    std::optional<SocketData> reply_;
    std::vector<std::pair<std::shared_ptr<Connection>, SocketData>> pushes_;
};
