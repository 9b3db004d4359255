// The leaderboard of cups. Some computer golfers are on it from the beginning, others from their first match against a
// player, and players from their first cup.
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "server/LeagueServer.h"

namespace {
// The client gets the top rows and, for a player further down, the rows around that player.
constexpr int kTopRows = 50, kRowsAroundPlayer = 5;
}  // namespace

void AddCupLeaderboard(LeagueServer& server) {
    server.TheRanks().AddComputerGolfers(Leaderboard::Cups, [](int) {
        return Ranks::ComputerGolfers{0, 0,
                                      [](const ConfPvpMatch1vs1Npc& golfer, RandomSource&) { return golfer.Trophy; }};
    });
    server.On<proto::GetCupRankReq>(
        [&server](Transaction& transaction, const proto::GetCupRankReq&, proto::GetCupRankResp& reply) {
            Ranks& ranks = server.TheRanks();
            ranks.FillRows(Leaderboard::Cups, 0, 1, kTopRows, reply.mutable_topranks());
            const int place = ranks.PlaceOf(Leaderboard::Cups, 0, transaction.Sender()->uid);
            if (place > kTopRows)
                ranks.FillRows(Leaderboard::Cups, 0, std::max(place - kRowsAroundPlayer / 2, kTopRows + 1),
                               kRowsAroundPlayer, reply.mutable_myranks());
            return proto::SUCCESS;
        });
}
