// The leaderboards of statistics: four figures, each for three kinds of game.
#include <proto/proto_user.pb.h>

#include "data/conf/ConfConst.h"
#include "server/Goals.h"
#include "server/LeagueServer.h"
#include "server/Times.h"

using namespace proto;

namespace {
// Type 2 and match type 3 give list 23. AddStatistics gets the type back with list / 10, which
// works as long as match types stay below 10.
int StatisticsListNumber(int type, int matchType) { return type * 10 + matchType; }

// Starting with 100.0 makes this a floating-point division: 1 of 3 gives 33.3, not 0.
double Percent(int part, int total) { return 100.0 * part / total; }

// A computer golfer's figure from the table, a little better on one list and a little worse on another.
double SimulateStatistic(const ConfPvpMatch1vs1Npc& golfer, int type, RandomSource& random) {
    // The draw is in tenths, so -15 lowers the figure by 1.5.
    const double deviation = static_cast<double>(random.Range(-20, 21)) / 10;
    switch (type) {
        case DRIVING_DISTANCE: return golfer.DriveDist + deviation;
        case DRIVING_ACCURACY_PERCENTAGE: return golfer.DriveAcc + deviation;
        case GREENS_IN_REGULATION_PERCENTAGE: return golfer.Gir + deviation;
        default: return golfer.SandSave + deviation;
    }
}
}  // namespace

// A kind of game without a value here has no statistics list.
std::optional<int> Statistics::MatchTypeOf(GameKind kind) {
    switch (kind) {
        case GameKind::Duel: return MATCH_1V1;
        case GameKind::Weekly: return MATCH_WEEKLY;
        case GameKind::Conquest: return CONQUEST_COURSE;
        default: return std::nullopt;
    }
}

void Statistics::UpdateLeaderboards(LeagueServer& server, Transaction& transaction, const Player& player, int matchType,
                                    const stored::Statistics& totals) {
    // Below this number of drives nothing is saved, so one long drive cannot lead a list.
    if (totals.drives() < ConfPvpConst::LEADER_RANK_MIN_DRIVE) return;
    const auto save = [&](RankType type, double record) {
        server.TheRanks().SaveResult(transaction, Leaderboard::Statistics, StatisticsListNumber(type, matchType),
                                     player.uid, record);
    };
    save(DRIVING_DISTANCE, totals.yards() / totals.drives());
    save(DRIVING_ACCURACY_PERCENTAGE, Percent(totals.safedrives(), totals.drives()));
    save(GREENS_IN_REGULATION_PERCENTAGE, Percent(totals.greens(), totals.holes()));
    // Without a bunker the percentage would be 0 / 0, which is not a number and cannot be ranked.
    if (totals.bunkers() > 0) save(SAND_SAVE_PERCENTAGE, Percent(totals.sandsaves(), totals.bunkers()));
}

void AddStatistics(LeagueServer& server) {
    // The type is worked out from the list number and copied into the inner function, which may
    // run after list is gone.
    server.TheRanks().AddComputerGolfers(Leaderboard::Statistics, [](int list) {
        return Ranks::ComputerGolfers{0, 0,
                                      [type = list / 10](const ConfPvpMatch1vs1Npc& golfer, RandomSource& random) {
                                          return SimulateStatistic(golfer, type, random);
                                      }};
    });
    server.On<GetStatRankReq>(
        [&server](Transaction& transaction, const GetStatRankReq& request, GetStatRankResp& reply) {
            const int type = request.type(), matchType = request.matchtype();
            // Both ranges matter, because the two values share one number: type 1 with match type
            // 12 would give 22, the list of type 2 with match type 2.
            if (type < DRIVING_DISTANCE || type > SAND_SAVE_PERCENTAGE || matchType < MATCH_1V1 ||
                matchType > CONQUEST_COURSE)
                return FAIL;
            reply.set_type(request.type());
            reply.set_matchtype(request.matchtype());
            Ranks& ranks = server.TheRanks();
            const int list = StatisticsListNumber(type, matchType);
            // This must come before the rows are filled, so that players who have been inactive
            // for too long are not among them.
            ranks.HideResultsBefore(Leaderboard::Statistics, list, server.Now() - ConfPvpConst::RANK_ACTIVE_DAY * kDay);
            ranks.FillRows(Leaderboard::Statistics, list, 1, ConfPvpConst::LEADER_RANK_LIMIT, reply.mutable_ranks());
            // The sender gets a separate row, since the rows above end at the limit.
            ranks.FillPlayerRow(Leaderboard::Statistics, list, transaction.Sender()->uid, reply);
            return SUCCESS;
        });
}
