#include "server/Progress.h"

#include "core/Numbers.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/Stroke.h"
#include "league/ball/Yards.h"
#include "league/economy/PassLevels.h"
#include "server/Goals.h"
#include "server/LeagueServer.h"

using namespace proto;
using Counter = ConfPvpAchvTriggerEnum;
using Task = ConfPvpQuestTriggerEnum;
using Ground = ConfPvpGroundTypeEnum;

namespace {
// The figures of one hole, without strokes of a play-off.
struct HolePlayed {
    HolePlayed(const GolfBallistics::MapInfo& map, int par, const ReportData& report) : par(par) {
        const auto& strikes = report.strikes();
        strokes = Reports::Count(strikes);
        isIn = Reports::HasHoledOut(strikes);
        if (!isIn) strokes = strikes.size();
        Ground lie = Ground::TEE_BOX;
        for (int i = 0; i < strokes; ++i) {
            const StrikeData& strike = strikes[i];
            const auto rest = static_cast<Ground>(strike.m());
            const bool onGreen = rest == Ground::GREEN || rest == Ground::HOLE;
            if (onGreen && greenAfter == 0) greenAfter = i + 1;
            putts += lie == Ground::GREEN;
            if (rest == Ground::SAND) sandAfter = i + 1;
            if (lie == Ground::TEE_BOX && strike.v() > 0 && !isDriven) {
                isDriven = true;
                isSafe = onGreen || rest == Ground::FAIRWAY;
                const auto from = PositionOf(map, TeeOf(map)), to = PositionOf(map, {strike.x(), strike.y(), rest});
                yards = MetersToYards(std::hypot(to.x - from.x, to.y - from.y));
            }
            if (rest != Ground::WATER && rest != Ground::OUT_OF_BOUNDS) lie = rest;
        }
    }
    bool IsGreenInRegulation() const { return greenAfter > 0 && greenAfter <= par - 2; }
    int ToPar() const { return strokes - par; }

    int par, strokes = 0, putts = 0;
    int greenAfter = 0, sandAfter = 0;  // number of the first stroke onto the green, and of the last into sand; 0: none
    bool isIn = false;
    bool isDriven = false, isSafe = false;  // whether there was a tee shot, and whether it ended on fairway or green
    double yards = 0;
};

void CountStrokes(Transaction& transaction, const std::shared_ptr<Player>& player, bool isWeekly,
                  const HolePlayed& hole) {
    const auto count = [&](Counter counter, bool isSo) {
        if (isSo) Count(transaction, player, static_cast<int>(counter), 1);
    };
    count(Counter::GREEN_IN_ONE, hole.greenAfter == 1);
    count(Counter::GREEN_IN_REGULAR, hole.IsGreenInRegulation());
    if (!hole.isIn) return;
    count(Counter::HOLE_IN_ONE, hole.strokes == 1);
    count(Counter::EAGLE, hole.ToPar() == -2);
    count(Counter::BIRD, hole.ToPar() == -1);
    count(Counter::HOLE_IN_ONE_SAVE, !hole.IsGreenInRegulation() && hole.ToPar() == 0 && hole.putts == 1);
    if (!isWeekly) return;
    count(Counter::WEEKLY_DOUBLE_EAGLE, hole.ToPar() == -3);
    count(Counter::WEEKLY_EAGLE, hole.ToPar() == -2);
    count(Counter::WEEKLY_BIRD, hole.ToPar() == -1);
}

void Add(stored::Statistics& sum, const HolePlayed& hole) {
    if (hole.par >= 4 && hole.isDriven) {
        sum.set_drives(sum.drives() + 1);
        sum.set_yards(sum.yards() + hole.yards);
        sum.set_safedrives(sum.safedrives() + hole.isSafe);
    }
    sum.set_holes(sum.holes() + 1);
    sum.set_greens(sum.greens() + hole.IsGreenInRegulation());
    if (hole.sandAfter == 0) return;
    sum.set_bunkers(sum.bunkers() + 1);
    sum.set_sandsaves(sum.sandsaves() + (hole.isIn && hole.strokes <= hole.sandAfter + 2));
}

AchvStats& CounterOf(Transaction& transaction, const std::shared_ptr<Player>& player, int trigger) {
    auto& counter = transaction.Edit(player, &UpdateListData::mutable_achvstats,
                                     [&](const AchvStats& one) { return one.trigid() == trigger; });
    counter.set_trigid(trigger);
    return counter;
}
}  // namespace

void RecordFinishedHole(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player,
                        GameKind kind, const GolfBallistics::MapInfo& map, int par, const ReportData& report) {
    const HolePlayed hole(map, par, report);
    CountStrokes(transaction, player, kind == GameKind::Weekly, hole);
    const auto list = Statistics::MatchTypeOf(kind);
    if (!list) return;
    transaction.Change(player);  // otherwise the player's notes would not be saved
    auto& sum = (*player->notes.mutable_statistics())[*list];
    Add(sum, hole);
    Statistics::SaveRecords(server, transaction, *player, *list, sum);
}

void RecordFinishedGame(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player,
                        GameKind kind, bool won) {
    transaction.Grant(player, {{ConfPvpResourceEnum::BS_POINT, PassPoints(won)}});
    const auto count = [&](Task task) { Count(transaction, player, static_cast<int>(task), 1); };
    count(Task::MATCH_PVP);
    const bool isWeekShut = server.TheSeasons().Now(GameKind::Weekly).phase != Season::Live;
    // While the weekly round is closed, any game counts: otherwise nobody could complete this quest today.
    if (kind == GameKind::Weekly || isWeekShut) count(Task::MATCH_WEEKLY);
    if (kind == GameKind::Duel) count(Task::MATCH_1V1);
    if (kind == GameKind::Conquest && won) count(Task::CONQUER_COURSE);
    if (kind == GameKind::Duel && won) Count(transaction, player, static_cast<int>(Counter::VS_WIN), 1);
}

void Count(Transaction& transaction, const std::shared_ptr<Player>& player, int trigger, std::int64_t increase) {
    if (ConfTable<ConfPvpQuestTrigger>().GetByID(trigger)) return Quests::Count(transaction, player, trigger, increase);
    AchvStats& counter = CounterOf(transaction, player, trigger);
    counter.set_trigvalue(CappedSum(counter.trigvalue(), increase));
}

void CountItemForAchievements(Transaction& transaction, const std::shared_ptr<Player>& player, const Item& item) {
    if (item.count <= 0) return;
    const auto is = [&](ConfPvpItemTypeEnum type, auto id) {
        return item.type == type && item.id == static_cast<int>(id);
    };
    const auto gain = [&](Counter counter) { Count(transaction, player, static_cast<int>(counter), item.count); };
    if (is(ConfPvpItemTypeEnum::RESOURCE, ConfPvpResourceEnum::GOLD)) gain(Counter::COINS_GAIN);
    if (is(ConfPvpItemTypeEnum::RESOURCE, ConfPvpResourceEnum::CUP)) gain(Counter::TROPHY_GAIN);
    if (is(ConfPvpItemTypeEnum::GOODS, ConfPvpGoodsEnum::CONQUEST_BADGE)) gain(Counter::CONQUEST_BADGE);
}

void SetClubStarForAchievements(Transaction& transaction, const std::shared_ptr<Player>& player, int club, int star) {
    static const std::map<ConfPvpClubEnum, Counter> counters = {
        {ConfPvpClubEnum::W1, Counter::LEVEL_UP_1W},        {ConfPvpClubEnum::I5, Counter::LEVEL_UP_5I},
        {ConfPvpClubEnum::I7, Counter::LEVEL_UP_7I},        {ConfPvpClubEnum::I9, Counter::LEVEL_UP_9I},
        {ConfPvpClubEnum::PW, Counter::LEVEL_UP_PW},        {ConfPvpClubEnum::SW, Counter::LEVEL_UP_SW},
        {ConfPvpClubEnum::PUTTER, Counter::LEVEL_UP_PUTTER}};
    const auto found = counters.find(static_cast<ConfPvpClubEnum>(club));
    if (found == counters.end()) return;
    CounterOf(transaction, player, static_cast<int>(found->second)).set_trigvalue(star);
}
