/*
 * Converts players between their live form and the stored account, and computer golfers into
 * public profiles. ToAccount and FromAccount mirror each other, so a field that must survive a
 * restart belongs in both; overrides and the connection are left out.
 */
#include "server/Player.h"

#include "league/economy/Duels.h"
#include "protocol/PlayerName.h"
#include "server/LeagueServer.h"

Account Player::ToAccount() const {
    stored::Player savedPlayer;
    *savedPlayer.mutable_records() = records;
    *savedPlayer.mutable_lists() = lists;
    *savedPlayer.mutable_notes() = notes;
    // The role is also serialized by itself, besides being part of the saved player, as
    // leaderboard rows need only the role.
    return {uid,
            loginHash,
            NormalizedName(Name()),
            loginDays,
            records.role().SerializeAsString(),
            savedPlayer.SerializeAsString()};
}

proto::Role RoleOf(const ConfPvpMatch1vs1Npc& golfer) {
    proto::Role role;
    role.set_uid(golfer.Id);
    role.set_name(golfer.Name);
    role.set_icon(golfer.Icon);
    role.set_country(golfer.Country);
    role.set_cup(golfer.Trophy);
    role.set_level(Duels::LevelForCups(golfer.Trophy).Level);
    return role;
}

std::shared_ptr<Player> Player::FromAccount(const Account& account) {
    stored::Player savedPlayer;
    if (!savedPlayer.ParseFromString(account.records)) return nullptr;
    auto player = std::make_shared<Player>();
    player->uid = account.uid;
    player->loginHash = account.loginHash;
    player->loginDays = account.loginDays;
    // Swapping takes over the parsed contents without a copy; savedPlayer is discarded afterwards.
    player->records.Swap(savedPlayer.mutable_records());
    player->lists.Swap(savedPlayer.mutable_lists());
    player->notes.Swap(savedPlayer.mutable_notes());
    player->disconnectedAt = LeagueServer::Now();
    return player;
}
