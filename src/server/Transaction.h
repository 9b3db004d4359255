// A Transaction is one request, one timer or one command with all its effects. It happens completely or not at all: its
// changes are on the disk before any client hears of them, and a handler that refuses or throws changes nothing.
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "data/conf/ConfEnums.h"
#include "server/Connections.h"
#include "server/Game.h"

// The result code for an error in the server itself. A purchase needs a special one: after any other error code the
// client drops the paid order.
constexpr proto::RetCode ServerErrorCode(int msgId) {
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
std::vector<Item> ReadItems(const std::string& rewards);  // TYPE:ID:COUNT, as in the tables: "1:1:500|2:300002:1"
std::string WriteItems(const std::vector<Item>& items);
std::vector<Item> Merged(const std::vector<Item>& items);  // adds up the counts of equal items

class Transaction {
public:
    Transaction() = default;
    explicit Transaction(Connection& link) : link_(link.shared_from_this()), me_(link.player) {}

    // The sender of the request; null before the login, and for timers and commands.
    const std::shared_ptr<Player>& Sender() const { return me_; }

    // Changes a player's records; fields that are not set keep their value. Clients get the change before the reply.
    proto::NotifyDataChange& Change() { return Change(me_); }
    proto::NotifyDataChange& Change(const std::shared_ptr<Player>& player) { return Touch(player).change; }
    // Gives items to a player and lists them in `grantedItems`. Throws std::invalid_argument for an unknown type or
    // resource; other ids are not checked.
    using GrantedItems = google::protobuf::RepeatedPtrField<proto::GameItemData>;
    void Grant(const std::shared_ptr<Player>& player, const std::vector<Item>& items,
               GrantedItems* grantedItems = nullptr);
    void Grant(const std::vector<Item>& items, GrantedItems* grantedItems = nullptr) {
        Grant(me_, items, grantedItems);
    }
    void Grant(const std::string& rewards, GrantedItems* grantedItems = nullptr) {
        Grant(me_, ReadItems(rewards), grantedItems);
    }
    // Returns a record to change in a list: the one for which `is` returns true, or a new one that only has an id. The
    // reference must not be used after the next call of Edit, Grant or ApplyChanges.
    //     transaction.Edit(player, &UpdateListData::mutable_quest, [](const auto& one) { return one.qid() == 7; })
    template <class Record, class Is>
    Record& Edit(const std::shared_ptr<Player>& player,
                 google::protobuf::RepeatedPtrField<Record>* (proto::UpdateListData::*list)(), Is is) {
        ApplyChanges();  // the same record may have been changed before in this transaction
        Record& record = *(Change(player).mutable_updatelistdata()->*list)()->Add();
        std::int64_t last = 0;
        for (const Record& held : *(player->lists.*list)()) {
            if (is(held)) return record = held;
            last = std::max(last, held.id());
        }
        record.set_id(last + 1);
        return record;
    }
    // Returns the state of a game for changing it in this transaction.
    stored::Game& Change(const std::shared_ptr<Game>& game);

    // Saves something else together with the changes of this transaction.
    void OnSave(std::function<void(Store&)> save) { saves_.push_back(std::move(save)); }
    // Restores what is only in memory if this transaction is undone.
    void OnUndo(std::function<void()> restore) { restores_.push_back(std::move(restore)); }

    // Sends a message that the player did not request, after the reply. Does nothing while the player is offline.
    template <class Notify>
    void Push(const std::shared_ptr<Player>& player, const Notify& message) {
        if (player->connection) Send(*player->connection, {PushOf<Notify>::kId, 0, message.SerializeAsString()});
    }
    void Push(const auto& message) { Push(me_, message); }
    void Send(Connection& link, SocketData frame) { pushes_.emplace_back(link.shared_from_this(), std::move(frame)); }

    // Logs in the sender of the request as this player, and logs out any other client with the same account. The reply
    // must contain all records, because this transaction doesn't send the player any changes.
    void LogIn(std::shared_ptr<Player> player);
    void ApplyChanges();  // applies all changes so far to the players' records

    // ── the server's part ──
    void Save(Store& store);
    void Undo();
    void Answer(SocketData frame) { answer_ = std::move(frame); }
    void Fail();  // undoes all changes and replies with a server error
    std::vector<std::shared_ptr<Player>> PlayersWithChangedCups() const;
    // A login counts as a change: its reply also contains changes of earlier transactions, which may not be saved yet.
    bool HasChanges() const { return entered_ || !touched_.empty() || !games_.empty() || !saves_.empty(); }
    void SendMessages(const std::function<void(Connection&, const SocketData&)>& send) const;

private:
    struct ChangedPlayer {
        std::shared_ptr<Player> player;
        Player before;
        proto::NotifyDataChange change, all;  // since the last ApplyChanges; in the whole transaction
    };
    ChangedPlayer& Touch(const std::shared_ptr<Player>& player);
    void Add(const std::shared_ptr<Player>& player, const Item& item);
    struct ChangedGame {
        std::shared_ptr<Game> game;
        stored::Game before;
    };

    std::shared_ptr<Connection> link_;
    std::shared_ptr<Player> me_;
    bool entered_ = false;
    // For undoing LogIn: the sender's previous player, and the client that was logged out.
    std::shared_ptr<Player> former_;
    std::shared_ptr<Connection> other_;
    std::vector<std::unique_ptr<ChangedPlayer>> touched_;
    std::vector<ChangedGame> games_;
    std::vector<std::function<void(Store&)>> saves_;
    std::vector<std::function<void()>> restores_;
    std::optional<SocketData> answer_;
    std::vector<std::pair<std::shared_ptr<Connection>, SocketData>> pushes_;
};
