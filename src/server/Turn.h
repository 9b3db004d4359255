// One request, one timer or one order, and everything that comes of it. A turn happens whole or not at all: what it
// changes is on the disk before anybody hears of it, and a handler that refuses or throws has changed nothing.
#pragma once

#include <functional>
#include <vector>

#include "server/Links.h"
#include "server/Player.h"

class Turn {
public:
    Turn() = default;
    explicit Turn(Link& link) : link_(link.shared_from_this()), me_(link.player) {}

    const std::shared_ptr<Player>& Me() const { return me_; }  // who asks; null before his login

    // What changes for a player; fields that are left out stay. He hears of it before the answer.
    proto::NotifyDataChange& Change() { return Change(me_); }
    proto::NotifyDataChange& Change(const std::shared_ptr<Player>& player) { return Touch(player).change; }
    // "1:1:500|2:300002:1": as rewards stand in tables. Throws std::invalid_argument for what cannot be held.
    void Grant(const std::string& rewards) { Grant(me_, rewards); }
    void Grant(const std::shared_ptr<Player>& player, const std::string& rewards);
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
    bool HasChanges() const { return !touched_.empty(); }
    void Tell(const std::function<void(Link&, const SocketData&)>& send) const;

private:
    struct Touched {
        std::shared_ptr<Player> player;
        Player before;
        proto::NotifyDataChange change, all;  // not yet in the records; ever
    };
    Touched& Touch(const std::shared_ptr<Player>& player);

    std::shared_ptr<Link> link_;
    std::shared_ptr<Player> me_;
    bool entered_ = false;
    std::vector<std::unique_ptr<Touched>> touched_;
    std::optional<SocketData> answer_;
    std::vector<std::pair<std::shared_ptr<Link>, SocketData>> pushes_;
};
