// The board of cups. Some computer golfers are on it from the beginning, others from their first match against a
// player, and players from their first cup.
#include <algorithm>

#include "server/LeagueServer.h"

namespace {
constexpr int kTop = 50, kAround = 5;  // rows: from the top; around a player further down
}

void AddCupBoard(LeagueServer& server) {
    server.TheRanks().Invite(Board::Cups, [](int) {
        return Ranks::Rivals{0, 0, [](const ConfPvpMatch1vs1Npc& golfer, RandomSource&) { return golfer.Trophy; }};
    });
    server.On<proto::GetCupRankReq>([&server](Turn& turn, const proto::GetCupRankReq&, proto::GetCupRankResp& reply) {
        Ranks& ranks = server.TheRanks();
        ranks.Show(Board::Cups, 0, 1, kTop, reply.mutable_topranks());
        const int place = ranks.PlaceOf(Board::Cups, 0, turn.Me()->uid);
        if (place > kTop)
            ranks.Show(Board::Cups, 0, std::max(place - kAround / 2, kTop + 1), kAround, reply.mutable_myranks());
        return proto::SUCCESS;
    });
}
