/*
 * Builds a new player in memory: the user, role and pass records first, then the starting goods,
 * balls and clubs. Nothing here writes to a store, so saving is up to the caller.
 */
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "server/Goals.h"
#include "server/Player.h"

namespace {
constexpr std::pair<ConfPvpGoodsEnum, int> kInitialGoods[] = {
    {ConfPvpGoodsEnum::WEEK_TOUR_TICKETS, Tickets::kWeeklyTicketsPerDay},
    {ConfPvpGoodsEnum::CONQUEST_TURBO_CARD, 2},
    {ConfPvpGoodsEnum::PUTTER_GUIDE, 3},
    {ConfPvpGoodsEnum::MATCH_GREEN_TICKETS, Tickets::kGreenTicketsPerDay},
};
constexpr std::pair<ConfPvpBallEnum, int> kInitialBalls[] = {{ConfPvpBallEnum::DurableTour, 2},
                                                             {ConfPvpBallEnum::SpinMaster, 2}};
}  // namespace

std::shared_ptr<Player> NewPlayer(std::int64_t uid, std::int64_t now) {
    auto player = std::make_shared<Player>();
    player->uid = uid;

    auto& user = *player->records.mutable_user();
    user.set_uid(uid);
    user.set_gold(ConfPvpConst::INIT_GOLD);
    user.set_diamond(20);
    user.set_createtime(now);

    auto& role = *player->records.mutable_role();
    role.set_uid(uid);
    // Ids up to MAX_NPC_ID belong to computer golfers, so the subtraction numbers players from 1:
    // uid MAX_NPC_ID + 1 becomes "Golfer 1".
    role.set_name("Golfer " + std::to_string(uid - MAX_NPC_ID));
    role.set_icon("1");
    role.set_country(static_cast<int>(ConfCountryEnum::US));
    role.set_level(1);

    auto& pass = *player->records.mutable_battlepass();
    pass.set_round(1);
    // The duration is in seconds and `now` in milliseconds. Widening before the multiplication
    // matters, as a 32-bit product would overflow from about 25 days on.
    pass.set_endtime(now + std::int64_t{ConfPvpConst::BATTLE_PASS_DURATION} * 1000);

    for (const auto& [id, count] : kInitialGoods) {
        auto& goods = *player->lists.add_goods();
        // The entry has already been added, so the size includes it and ids run from 1: the four
        // goods get 1 to 4.
        goods.set_id(player->lists.goods_size());
        goods.set_gid(static_cast<int>(id));
        goods.set_count(count);
    }
    for (const auto& [id, count] : kInitialBalls) {
        auto& ball = *player->lists.add_ball();
        ball.set_id(player->lists.ball_size());
        ball.set_bid(static_cast<int>(id));
        ball.set_count(count);
    }
    // Clubs come from the configuration, so a row added there reaches new players without a change
    // here.
    for (const ConfPvpClub& row : ConfTable<ConfPvpClub>().GetList()) {
        auto& club = *player->lists.add_club();
        club.set_id(player->lists.club_size());
        club.set_cid(row.Id);
        club.set_star(1);
    }
    return player;
}
