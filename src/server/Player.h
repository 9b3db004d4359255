// A player of the league, as the server knows them.
#pragma once

#include <proto/kept.pb.h>

#include <array>
#include <memory>
#include <optional>

#include "data/conf/ConfPvpMatches.h"
#include "protocol/PlayerRecords.h"
#include "server/Store.h"

class Link;

// What an order has set for the player's next stroke or match.
struct Wishes {
    bool in = false, tie = false;
    std::optional<std::array<float, 2>> wind;  // speed and direction
    int course = 0, opponent = 0;              // 0: chosen as usual
};

struct Player {
    std::int64_t uid = 0;
    std::string login;
    int days = 0;  // with a login
    proto::UpdateData records;
    proto::UpdateListData lists;
    kept::Notes notes;  // for the server alone
    Wishes wishes;

    Link* link = nullptr;   // null while the player is offline
    std::int64_t left = 0;  // when the last connection ended; without one, when the player was loaded

    const std::string& Name() const { return records.role().name(); }
    Account ToAccount() const;
    static std::shared_ptr<Player> FromAccount(const Account& account);
};

// The public profile of a computer golfer.
proto::Role RoleOf(const ConfPvpMatch1vs1Npc& golfer);

// What everybody begins with.
std::shared_ptr<Player> NewPlayer(std::int64_t uid, std::int64_t now);
