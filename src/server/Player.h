// A player of the league, as the server knows them.
#pragma once

#include <proto/stored.pb.h>

#include <array>
#include <memory>
#include <optional>

#include "data/conf/ConfPvpMatches.h"
#include "protocol/PlayerRecords.h"
#include "server/Store.h"

class Connection;

// What a command has set for the player's next stroke or match.
struct GameOverrides {
    bool holesOut = false, endsInTie = false;
    std::optional<std::array<float, 2>> wind;  // speed and direction
    int course = 0, opponentSkill = 0;         // 0: chosen as usual
};

struct Player {
    std::int64_t uid = 0;
    std::string loginHash;
    int loginDays = 0;  // number of days with a login
    proto::UpdateData records;
    proto::UpdateListData lists;
    stored::Notes notes;  // records for the server only
    GameOverrides overrides;

    Connection* connection = nullptr;  // null while the player is offline
    std::int64_t disconnectedAt = 0;   // when the last connection ended; without one, when the player was loaded

    const std::string& Name() const { return records.role().name(); }
    Account ToAccount() const;
    static std::shared_ptr<Player> FromAccount(const Account& account);
};

// The public profile of a computer golfer.
proto::Role RoleOf(const ConfPvpMatch1vs1Npc& golfer);

// Creates a player with what everybody begins with.
std::shared_ptr<Player> NewPlayer(std::int64_t uid, std::int64_t now);
