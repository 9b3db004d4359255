// The leaderboards of statistics: four figures, each for three kinds of game.
#include "data/conf/ConfConst.h"
#include "server/Goals.h"
#include "server/LeagueServer.h"
#include "server/Times.h"

using namespace proto;

namespace {
int ListNumber(int type, int match) { return type * 10 + match; }

double Percent(int part, int all) { return 100.0 * part / all; }

// A computer golfer's figure from the table, a little better on one list and a little worse on another.
double RecordOf(const ConfPvpMatch1vs1Npc& golfer, int type, RandomSource& chance) {
    const double more = static_cast<double>(chance.Range(-20, 21)) / 10;
    switch (type) {
        case DRIVING_DISTANCE: return golfer.DriveDist + more;
        case DRIVING_ACCURACY_PERCENTAGE: return golfer.DriveAcc + more;
        case GREENS_IN_REGULATION_PERCENTAGE: return golfer.Gir + more;
        default: return golfer.SandSave + more;
    }
}
}  // namespace

std::optional<int> Statistics::MatchTypeOf(GameKind kind) {
    switch (kind) {
        case GameKind::Duel: return MATCH_1V1;
        case GameKind::Weekly: return MATCH_WEEKLY;
        case GameKind::Conquest: return CONQUEST_COURSE;
        default: return std::nullopt;
    }
}

void Statistics::SaveRecords(LeagueServer& server, Transaction& transaction, const Player& player, int matchType,
                             const stored::Statistics& totals) {
    if (totals.drives() < ConfPvpConst::LEADER_RANK_MIN_DRIVE) return;
    const auto keep = [&](RankType type, double record) {
        server.TheRanks().SaveResult(transaction, Board::Statistics, ListNumber(type, matchType), player.uid, record);
    };
    keep(DRIVING_DISTANCE, totals.yards() / totals.drives());
    keep(DRIVING_ACCURACY_PERCENTAGE, Percent(totals.safedrives(), totals.drives()));
    keep(GREENS_IN_REGULATION_PERCENTAGE, Percent(totals.greens(), totals.holes()));
    if (totals.bunkers() > 0) keep(SAND_SAVE_PERCENTAGE, Percent(totals.sandsaves(), totals.bunkers()));
}

void AddStatistics(LeagueServer& server) {
    server.TheRanks().AddComputerGolfers(Board::Statistics, [](int list) {
        return Ranks::Rivals{0, 0, [type = list / 10](const ConfPvpMatch1vs1Npc& golfer, RandomSource& chance) {
                                 return RecordOf(golfer, type, chance);
                             }};
    });
    server.On<GetStatRankReq>(
        [&server](Transaction& transaction, const GetStatRankReq& request, GetStatRankResp& reply) {
            const int type = request.type(), match = request.matchtype();
            if (type < DRIVING_DISTANCE || type > SAND_SAVE_PERCENTAGE || match < MATCH_1V1 || match > CONQUEST_COURSE)
                return FAIL;
            reply.set_type(request.type());
            reply.set_matchtype(request.matchtype());
            Ranks& ranks = server.TheRanks();
            const int list = ListNumber(type, match);
            ranks.HideOlderThan(Board::Statistics, list, server.Now() - ConfPvpConst::RANK_ACTIVE_DAY * kDay);
            ranks.Show(Board::Statistics, list, 1, ConfPvpConst::LEADER_RANK_LIMIT, reply.mutable_ranks());
            ranks.FillPlayersRow(Board::Statistics, list, transaction.Sender()->uid, reply);
            return SUCCESS;
        });
}
