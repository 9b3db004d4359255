#include "server/Player.h"

#include <stdexcept>

#include "engine/base/Utf8.h"

Account Player::ToAccount() const {
    proto::NotifyDataChange all;
    *all.mutable_updatedata() = records;
    *all.mutable_updatelistdata() = lists;
    return {uid, login, ToLower(Name()), days, all.SerializeAsString()};
}

std::shared_ptr<Player> Player::FromAccount(const Account& account) {
    proto::NotifyDataChange all;
    if (!all.ParseFromString(account.records))
        throw std::runtime_error("league.db: the records of player " + std::to_string(account.uid) + " are damaged");
    auto player = std::make_shared<Player>();
    player->uid = account.uid;
    player->login = account.login;
    player->days = account.days;
    player->records.Swap(all.mutable_updatedata());
    player->lists.Swap(all.mutable_updatelistdata());
    return player;
}
