/*
 * Turns the report of a finished hole or game into progress. A hole is first reduced to a
 * HoleResult, from which the achievement counters and then the statistics and their leaderboards
 * are fed. Games, gained items and club stars arrive through functions of their own. Progress by
 * one trigger number goes through AddGoalProgress, which decides between quests and achievements,
 * while club stars set their counter directly. All changes are made through the caller's
 * transaction.
 */
#include "server/Progress.h"

#include "core/Numbers.h"
#include "data/conf/ConfPvpEnums.h"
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
struct HoleResult {
    // Replays the strokes in order, with `lie` as the ground the ball is played from. On a par 4,
    // tee to fairway, fairway to green and green to hole give strokes 3, greenStroke 2 and putts
    // 1.
    HoleResult(const MapInfo& map, int par, const ReportData& report) : par(par) {
        const auto& strikes = report.strikes();
        strokes = HoleReport::CountStrokes(strikes);
        hasHoledOut = HoleReport::HasHoledOut(strikes);
        // Without a holed ball there is no last stroke to stop at, so every reported stroke
        // counts.
        if (!hasHoledOut) strokes = strikes.size();
        Ground lie = Ground::TEE_BOX;
        for (int i = 0; i < strokes; ++i) {
            const StrikeData& strike = strikes[i];
            const auto endGround = static_cast<Ground>(strike.m());
            // The hole counts as green, so that a ball holed from off the green has reached it
            // too: a hole-in-one has greenStroke 1.
            const bool isOnGreen = endGround == Ground::GREEN || endGround == Ground::HOLE;
            if (isOnGreen && greenStroke == 0) greenStroke = i + 1;
            // A stroke is a putt if it starts on the green, wherever it ends. This must run before
            // `lie` moves on to the end of the stroke.
            putts += lie == Ground::GREEN;
            if (endGround == Ground::SAND) sandStroke = i + 1;
            // Only the first stroke that qualifies is taken. After a tee shot into water the next
            // stroke also starts from the tee box, but must not replace the first one.
            if (lie == Ground::TEE_BOX && strike.v() > 0 && !hasTeeShot) {
                hasTeeShot = true;
                isTeeShotSafe = isOnGreen || endGround == Ground::FAIRWAY;
                const auto from = PositionOf(map, TeeOf(map)),
                           to = PositionOf(map, {strike.x(), strike.y(), endGround});
                yards = MetersToYards(std::hypot(to.x - from.x, to.y - from.y));
            }
            // A ball in water or out of bounds isn't played from there, so the next stroke keeps
            // the ground of the previous one.
            if (endGround != Ground::WATER && endGround != Ground::OUT_OF_BOUNDS) lie = endGround;
        }
    }
    // Leaves two strokes for putting: the green must be reached with the first stroke on a par 3,
    // the second on a par 4 and the third on a par 5. The check for 0 excludes holes where it was
    // never reached.
    bool IsGreenInRegulation() const { return greenStroke > 0 && greenStroke <= par - 2; }
    int ToPar() const { return strokes - par; }

    int par, strokes = 0, putts = 0;
    int greenStroke = 0,
        sandStroke = 0;  // number of the first stroke onto the green, and of the last into sand; 0: none
    bool hasHoledOut = false;
    bool hasTeeShot = false,
         isTeeShotSafe = false;  // whether there was a tee shot, and whether it ended on fairway or green
    double yards = 0;
};

void CountStrokes(Transaction& transaction, const std::shared_ptr<Player>& player, bool isWeekly,
                  const HoleResult& hole) {
    const auto count = [&](Counter counter, bool isReached) {
        if (isReached) AddGoalProgress(transaction, player, static_cast<int>(counter), 1);
    };
    // These two depend only on reaching the green, so they also count on a hole that was not holed
    // out. The others need a final score.
    count(Counter::GREEN_IN_ONE, hole.greenStroke == 1);
    count(Counter::GREEN_IN_REGULAR, hole.IsGreenInRegulation());
    if (!hole.hasHoledOut) return;
    count(Counter::HOLE_IN_ONE, hole.strokes == 1);
    // Scores must match exactly. A hole-in-one on a par 3 counts as an eagle as well, but three
    // under par doesn't.
    count(Counter::EAGLE, hole.ToPar() == -2);
    count(Counter::BIRD, hole.ToPar() == -1);
    // A par saved by a single putt after missing the green in regulation: on a par 4, onto the
    // green with the third stroke and in with the fourth.
    count(Counter::HOLE_IN_ONE_SAVE, !hole.IsGreenInRegulation() && hole.ToPar() == 0 && hole.putts == 1);
    if (!isWeekly) return;
    count(Counter::WEEKLY_DOUBLE_EAGLE, hole.ToPar() == -3);
    count(Counter::WEEKLY_EAGLE, hole.ToPar() == -2);
    count(Counter::WEEKLY_BIRD, hole.ToPar() == -1);
}

void AddHole(stored::Statistics& totals, const HoleResult& hole) {
    // Drives are counted from par 4 up. The three totals change together, so that yards and safe
    // drives can be divided by drives.
    if (hole.par >= 4 && hole.hasTeeShot) {
        totals.set_drives(totals.drives() + 1);
        totals.set_yards(totals.yards() + hole.yards);
        totals.set_safedrives(totals.safedrives() + hole.isTeeShotSafe);
    }
    totals.set_holes(totals.holes() + 1);
    totals.set_greens(totals.greens() + hole.IsGreenInRegulation());
    // What follows concerns bunkers only; totals for all holes must be added above this return.
    if (hole.sandStroke == 0) return;
    totals.set_bunkers(totals.bunkers() + 1);
    // A save takes at most two strokes after the last one into sand: with sandStroke 2, the ball
    // must be in by stroke 4. However many bunkers were hit, a hole adds one.
    totals.set_sandsaves(totals.sandsaves() + (hole.hasHoledOut && hole.strokes <= hole.sandStroke + 2));
}

// Finds the player's counter by its trigger. Setting the id changes nothing on an entry that
// matched; it is there for one that has no id yet.
AchvStats& CounterOf(Transaction& transaction, const std::shared_ptr<Player>& player, int trigger) {
    auto& counter = transaction.Edit(player, &UpdateListData::mutable_achvstats,
                                     [&](const AchvStats& candidate) { return candidate.trigid() == trigger; });
    counter.set_trigid(trigger);
    return counter;
}
}  // namespace

void RecordFinishedHole(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player,
                        GameKind kind, const MapInfo& map, int par, const ReportData& report) {
    const HoleResult hole(map, par, report);
    CountStrokes(transaction, player, kind == GameKind::Weekly, hole);
    const auto matchType = Statistics::MatchTypeOf(kind);
    if (!matchType) return;
    transaction.Change(player);  // otherwise the player's notes would not be saved
    // The first hole of a match type creates its entry with zero totals. AddHole must come before
    // UpdateLeaderboards, which is handed these totals.
    auto& totals = (*player->notes.mutable_statistics())[*matchType];
    AddHole(totals, hole);
    Statistics::UpdateLeaderboards(server, transaction, *player, *matchType, totals);
}

void RecordFinishedGame(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player,
                        GameKind kind, bool won) {
    transaction.Grant(player, {{ConfPvpResourceEnum::BS_POINT, PassPointsForGame(won)}});
    // One game can advance several quests. A duel won while the weekly round is closed counts for
    // MATCH_PVP, MATCH_WEEKLY and MATCH_1V1, and then for the achievement VS_WIN.
    const auto count = [&](Task task) { AddGoalProgress(transaction, player, static_cast<int>(task), 1); };
    count(Task::MATCH_PVP);
    const bool isWeeklyClosed = server.TheSeasons().CurrentSeason(GameKind::Weekly).phase != Season::Live;
    // While the weekly round is closed, any game counts: otherwise nobody could complete this quest today.
    if (kind == GameKind::Weekly || isWeeklyClosed) count(Task::MATCH_WEEKLY);
    if (kind == GameKind::Duel) count(Task::MATCH_1V1);
    if (kind == GameKind::Conquest && won) count(Task::CONQUER_COURSE);
    if (kind == GameKind::Duel && won) AddGoalProgress(transaction, player, static_cast<int>(Counter::VS_WIN), 1);
}

void AddGoalProgress(Transaction& transaction, const std::shared_ptr<Player>& player, int trigger,
                     std::int64_t increase) {
    // Quests and achievements share one range of numbers here, and quests are looked up first. An
    // achievement trigger with the number of a quest trigger would never reach its counter.
    if (ConfTable<ConfPvpQuestTrigger>().GetByID(trigger))
        return Quests::AddProgress(transaction, player, static_cast<ConfPvpQuestTriggerEnum>(trigger), increase);
    AchvStats& counter = CounterOf(transaction, player, trigger);
    counter.set_trigvalue(SumWithoutOverflow(counter.trigvalue(), increase));
}

void CountItemForAchievements(Transaction& transaction, const std::shared_ptr<Player>& player, const Item& item) {
    // Losses come with a negative count and would otherwise lower the counters.
    if (item.count <= 0) return;
    const auto isItem = [&](ConfPvpItemTypeEnum type, auto id) {
        return item.type == type && item.id == static_cast<int>(id);
    };
    const auto countGain = [&](Counter counter) {
        AddGoalProgress(transaction, player, static_cast<int>(counter), item.count);
    };
    if (isItem(ConfPvpItemTypeEnum::RESOURCE, ConfPvpResourceEnum::GOLD)) countGain(Counter::COINS_GAIN);
    if (isItem(ConfPvpItemTypeEnum::RESOURCE, ConfPvpResourceEnum::CUP)) countGain(Counter::TROPHY_GAIN);
    if (isItem(ConfPvpItemTypeEnum::GOODS, ConfPvpGoodsEnum::CONQUEST_BADGE)) countGain(Counter::CONQUEST_BADGE);
}

std::optional<int> StarCounterIdOf(int club) {
    static const std::map<ConfPvpClubEnum, Counter> counters = {
        {ConfPvpClubEnum::W1, Counter::LEVEL_UP_1W},        {ConfPvpClubEnum::I5, Counter::LEVEL_UP_5I},
        {ConfPvpClubEnum::I7, Counter::LEVEL_UP_7I},        {ConfPvpClubEnum::I9, Counter::LEVEL_UP_9I},
        {ConfPvpClubEnum::PW, Counter::LEVEL_UP_PW},        {ConfPvpClubEnum::SW, Counter::LEVEL_UP_SW},
        {ConfPvpClubEnum::PUTTER, Counter::LEVEL_UP_PUTTER}};
    // A number that is no known club is harmless: the cast value is just not found, which gives no
    // counter.
    const auto found = counters.find(static_cast<ConfPvpClubEnum>(club));
    return found == counters.end() ? std::nullopt : std::optional(static_cast<int>(found->second));
}

void RecordClubStars(Transaction& transaction, const std::shared_ptr<Player>& player, int club, int stars) {
    // The value is set, not added, because `stars` is the level reached. Reporting three stars
    // twice leaves the counter at 3.
    if (const auto counter = StarCounterIdOf(club)) CounterOf(transaction, player, *counter).set_trigvalue(stars);
}
