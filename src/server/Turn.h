// A `Turn` is one request, one timer or one order with all its effects. It happens completely or not at all: its
// changes are on the disk before anybody is told of them, and a handler that refuses or throws changes nothing.
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "data/conf/ConfEnums.h"
#include "server/Game.h"
#include "server/Links.h"

// The result code for a fault of the server's own. A purchase needs a special one: after any other error code the
// client drops the paid order.
constexpr proto::RetCode FaultOf(int msgId) {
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
std::vector<Item> Merged(const std::vector<Item>& items);  // adds up the counts of the same thing

class Turn {
public:
    Turn() = default;
    explicit Turn(Link& link) : link_(link.shared_from_this()), me_(link.player) {}

    // The sender of the request; null before the login, and for timers and orders.
    const std::shared_ptr<Player>& Me() const { return me_; }

    // Changes a player's records; fields that are not set keep their value. Clients get the change before the reply.
    proto::NotifyDataChange& Change() { return Change(me_); }
    proto::NotifyDataChange& Change(const std::shared_ptr<Player>& player) { return Touch(player).change; }
    // Gives items to a player and lists them in `told`. Throws std::invalid_argument for an unknown type or resource;
    // other ids are not checked.
    using Told = google::protobuf::RepeatedPtrField<proto::GameItemData>;
    void Grant(const std::shared_ptr<Player>& player, const std::vector<Item>& items, Told* told = nullptr);
    void Grant(const std::vector<Item>& items, Told* told = nullptr) { Grant(me_, items, told); }
    void Grant(const std::string& rewards, Told* told = nullptr) { Grant(me_, ReadItems(rewards), told); }
    // Changes the record of a list for which `is` returns true, or adds one that has nothing but an id yet.
    //     turn.Edit(player, &UpdateListData::mutable_quest, [](const auto& one) { return one.qid() == 7; })
    template <class Record, class Is>
    Record& Edit(const std::shared_ptr<Player>& player,
                 google::protobuf::RepeatedPtrField<Record>* (proto::UpdateListData::*list)(), Is is) {
        Settle();  // the same record may have been changed before in this turn
        Record& record = *(Change(player).mutable_updatelistdata()->*list)()->Add();
        std::int64_t last = 0;
        for (const Record& held : *(player->lists.*list)()) {
            if (is(held)) return record = held;
            last = std::max(last, held.id());
        }
        record.set_id(last + 1);
        return record;
    }
    // The state of a game, to be changed.
    kept::Game& Change(const std::shared_ptr<Game>& game);

    // Saves something else together with the turn's changes.
    void OnSave(std::function<void(Store&)> save) { saves_.push_back(std::move(save)); }

    // Sends a message that the player did not ask for, after the reply.
    template <class Notify>
    void Push(const std::shared_ptr<Player>& player, const Notify& message) {
        if (player->link) Send(*player->link, {PushOf<Notify>::kId, 0, message.SerializeAsString()});
    }
    void Push(const auto& message) { Push(me_, message); }
    void Send(Link& link, SocketData frame) { pushes_.emplace_back(link.shared_from_this(), std::move(frame)); }

    // Logs the sender of the request in as this player, and out any other client with the same account. The reply must
    // contain all records, as no change is sent.
    void Enter(std::shared_ptr<Player> player);
    void Settle();  // puts the changes so far into the records

    // ── the server's part ──
    void Save(Store& store);
    void Undo();
    void Answer(SocketData frame) { answer_ = std::move(frame); }
    void Fail();                                                 // undoes the turn and answers with a server fault
    std::vector<std::shared_ptr<Player>> WithOtherCups() const;  // whose number of cups has changed
    // A login counts, because its reply also contains what earlier turns have changed.
    bool HasChanges() const { return entered_ || !touched_.empty() || !games_.empty() || !saves_.empty(); }
    void Tell(const std::function<void(Link&, const SocketData&)>& send) const;

private:
    struct Touched {
        std::shared_ptr<Player> player;
        Player before;
        proto::NotifyDataChange change, all;  // since the last Settle; in the whole turn
    };
    Touched& Touch(const std::shared_ptr<Player>& player);
    void Add(const std::shared_ptr<Player>& player, const Item& item);
    struct TouchedGame {
        std::shared_ptr<Game> game;
        kept::Game before;
    };

    std::shared_ptr<Link> link_;
    std::shared_ptr<Player> me_;
    bool entered_ = false;
    // For an undo of Enter: the sender's player before it, and the client that it logged out.
    std::shared_ptr<Player> former_;
    std::shared_ptr<Link> other_;
    std::vector<std::unique_ptr<Touched>> touched_;
    std::vector<TouchedGame> games_;
    std::vector<std::function<void(Store&)>> saves_;
    std::optional<SocketData> answer_;
    std::vector<std::pair<std::shared_ptr<Link>, SocketData>> pushes_;
};
