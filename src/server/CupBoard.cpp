// The leaderboard of cups. Some computer golfers are on it from the beginning, others from their first match against a
// player, and players from their first cup.
#include <algorithm>

#include "server/LeagueServer.h"

namespace {
// The client gets the top rows and, for a player further down, the rows around that player.
constexpr int kTopRows = 50, kRowsAroundPlayer = 5;
}  // namespace

void AddCupBoard(LeagueServer& server) {
    server.TheRanks().AddComputerGolfers(Board::Cups, [](int) {
        return Ranks::Rivals{0, 0, [](const ConfPvpMatch1vs1Npc& golfer, RandomSource&) { return golfer.Trophy; }};
    });
    server.On<proto::GetCupRankReq>(
        [&server](Transaction& transaction, const proto::GetCupRankReq&, proto::GetCupRankResp& reply) {
            Ranks& ranks = server.TheRanks();
            ranks.Show(Board::Cups, 0, 1, kTopRows, reply.mutable_topranks());
            const int place = ranks.PlaceOf(Board::Cups, 0, transaction.Sender()->uid);
            if (place > kTopRows)
                ranks.Show(Board::Cups, 0, std::max(place - kRowsAroundPlayer / 2, kTopRows + 1), kRowsAroundPlayer,
                           reply.mutable_myranks());
            return proto::SUCCESS;
        });
}
