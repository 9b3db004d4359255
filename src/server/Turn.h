// One request, one timer or one order, and everything that comes of it. A turn happens whole or not at all: what it
// changes is on the disk before anybody hears of it, and a handler that refuses or throws has changed nothing.
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "data/conf/ConfEnums.h"
#include "server/Game.h"
#include "server/Links.h"

// What the one who asked hears when the server itself is at fault. The game drops a paid order for any code but one.
constexpr proto::RetCode FaultOf(int msgId) {
    return msgId == proto::ID_CHECK_GIFT ? proto::CHECK_GIFT_TIME_OUT : proto::SERVER_FAIL;
}

// So much of one thing; below 0 it is taken.
struct Item {
    ConfPvpItemTypeEnum type;
    int id, count;

    Item(ConfPvpItemTypeEnum type, int id, int count) : type(type), id(id), count(count) {}
    Item(ConfPvpResourceEnum resource, int count)
        : Item(ConfPvpItemTypeEnum::RESOURCE, static_cast<int>(resource), count) {}
};
std::vector<Item> ReadItems(const std::string& rewards);  // "1:1:500|2:300002:1": as they stand in tables
std::string WriteItems(const std::vector<Item>& items);
std::vector<Item> Merged(const std::vector<Item>& items);  // each kind of thing once

class Turn {
public:
    Turn() = default;
    explicit Turn(Link& link) : link_(link.shared_from_this()), me_(link.player) {}

    const std::shared_ptr<Player>& Me() const { return me_; }  // who asks; null before his login

    // What changes for a player; fields that are left out stay. He hears of it before the answer.
    proto::NotifyDataChange& Change() { return Change(me_); }
    proto::NotifyDataChange& Change(const std::shared_ptr<Player>& player) { return Touch(player).change; }
    // Throws std::invalid_argument for what nobody can hold. `told` hears what it was.
    using Told = google::protobuf::RepeatedPtrField<proto::GameItemData>;
    void Grant(const std::shared_ptr<Player>& player, const std::vector<Item>& items, Told* told = nullptr);
    void Grant(const std::vector<Item>& items, Told* told = nullptr) { Grant(me_, items, told); }
    void Grant(const std::string& rewards, Told* told = nullptr) { Grant(me_, ReadItems(rewards), told); }
    // The record of a list that `is` holds of, in the words of a change; a new one, still without its key, if there is
    // none.
    //     turn.Edit(player, &UpdateListData::mutable_rolematch1v1, [](const auto& one) { return one.matchid() ==
    //     600001; })
    template <class Record, class Is>
    Record& Edit(const std::shared_ptr<Player>& player,
                 google::protobuf::RepeatedPtrField<Record>* (proto::UpdateListData::*list)(), Is is) {
        Settle();  // he may be changed twice
        Record& record = *(Change(player).mutable_updatelistdata()->*list)()->Add();
        std::int64_t last = 0;
        for (const Record& held : *(player->lists.*list)()) {
            if (is(held)) return record = held;
            last = std::max(last, held.id());
        }
        record.set_id(last + 1);
        return record;
    }
    // A game as it is after this turn.
    kept::Game& Change(const std::shared_ptr<Game>& game);

    // Anything else that is on the disk with this turn, or not at all.
    void OnSave(std::function<void(Store&)> save) { saves_.push_back(std::move(save)); }

    // Unasked, after the answer.
    template <class Notify>
    void Push(const std::shared_ptr<Player>& player, const Notify& message) {
        if (player->link) Send(*player->link, {PushOf<Notify>::kId, 0, message.SerializeAsString()});
    }
    void Push(const auto& message) { Push(me_, message); }
    void Send(Link& link, SocketData frame) { pushes_.emplace_back(link.shared_from_this(), std::move(frame)); }

    // From now on the one who asks is this player. The answer brings him all his records.
    void Enter(std::shared_ptr<Player> player);
    void Settle();  // puts the changes so far into the records

    // ── the server's part ──
    void Save(Store& store);
    void Undo();
    void Answer(SocketData frame) { answer_ = std::move(frame); }
    void Fail();  // undone through no fault of the one who asked: he hears so
    std::vector<std::shared_ptr<Player>> WithOtherCups() const;  // than before this turn
    bool HasChanges() const { return !touched_.empty() || !games_.empty() || !saves_.empty(); }
    void Tell(const std::function<void(Link&, const SocketData&)>& send) const;

private:
    struct Touched {
        std::shared_ptr<Player> player;
        Player before;
        proto::NotifyDataChange change, all;  // not yet in the records; ever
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
    std::vector<std::unique_ptr<Touched>> touched_;
    std::vector<TouchedGame> games_;
    std::vector<std::function<void(Store&)>> saves_;
    std::optional<SocketData> answer_;
    std::vector<std::pair<std::shared_ptr<Link>, SocketData>> pushes_;
};
