// A player of the league as the server knows him.
#pragma once

#include <memory>

#include "protocol/PlayerRecords.h"
#include "server/Store.h"

class Link;

struct Player {
    std::int64_t uid = 0;
    std::string login;
    int days = 0;  // on which he has signed in
    proto::UpdateData records;
    proto::UpdateListData lists;
    Link* link = nullptr;  // null while he is away

    const std::string& Name() const { return records.role().name(); }
    Account ToAccount() const;
    static std::shared_ptr<Player> FromAccount(const Account& account);
};

// What everybody begins with.
std::shared_ptr<Player> NewPlayer(std::int64_t uid, std::int64_t now);
