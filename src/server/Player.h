// A player of the league as the server knows him.
#pragma once

#include <proto/kept.pb.h>

#include <array>
#include <memory>
#include <optional>

#include "data/conf/ConfPvpMatches.h"
#include "protocol/PlayerRecords.h"
#include "server/Store.h"

class Link;

// What an order wants of his next stroke or match.
struct Wishes {
    bool in = false, tie = false;
    std::optional<std::array<float, 2>> wind;  // speed and direction
    int course = 0, opponent = 0;              // 0: as it comes
};

struct Player {
    std::int64_t uid = 0;
    std::string login;
    int days = 0;  // on which he has signed in
    proto::UpdateData records;
    proto::UpdateListData lists;
    kept::Notes notes;  // that nobody is sent
    Wishes wishes;

    Link* link = nullptr;   // null while he is away
    std::int64_t left = 0;  // when the last one was gone

    const std::string& Name() const { return records.role().name(); }
    Account ToAccount() const;
    static std::shared_ptr<Player> FromAccount(const Account& account);
};

// A golfer of the machine as others see him.
proto::Role RoleOf(const ConfPvpMatch1vs1Npc& golfer);

// What everybody begins with.
std::shared_ptr<Player> NewPlayer(std::int64_t uid, std::int64_t now);
