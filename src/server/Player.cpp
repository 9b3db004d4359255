#include "server/Player.h"

#include "league/economy/Duels.h"
#include "protocol/PlayerName.h"
#include "server/LeagueServer.h"

Account Player::ToAccount() const {
    stored::Player all;
    *all.mutable_records() = records;
    *all.mutable_lists() = lists;
    *all.mutable_notes() = notes;
    return {uid, login, NormalizedName(Name()), loginDays, records.role().SerializeAsString(), all.SerializeAsString()};
}

proto::Role RoleOf(const ConfPvpMatch1vs1Npc& golfer) {
    proto::Role role;
    role.set_uid(golfer.Id);
    role.set_name(golfer.Name);
    role.set_icon(golfer.Icon);
    role.set_country(golfer.Country);
    role.set_cup(golfer.Trophy);
    role.set_level(Duels::LevelAt(golfer.Trophy).Level);
    return role;
}

std::shared_ptr<Player> Player::FromAccount(const Account& account) {
    stored::Player all;
    if (!all.ParseFromString(account.records)) return nullptr;
    auto player = std::make_shared<Player>();
    player->uid = account.uid;
    player->login = account.login;
    player->loginDays = account.loginDays;
    player->records.Swap(all.mutable_records());
    player->lists.Swap(all.mutable_lists());
    player->notes.Swap(all.mutable_notes());
    player->disconnectedAt = LeagueServer::Now();
    return player;
}
