/*
 * Simulates rounds of golf hole by hole and keeps their records. Create builds a fresh record from
 * the golfers of an earlier one; Battle then wraps it in a RoundInPlay, which works out abilities
 * once, turns a random number into strokes for each golfer and hole, and adds its counters to the
 * statistics when it is destroyed. Rankings, team scores and the display statistics read the
 * finished record. Career results depend on the order of the random draws, so moving a draw
 * changes what follows it, while the display functions add their noise from a separate generator.
 */
#include "career/sim/Rounds.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "career/sim/Abilities.h"
#include "career/sim/Entrants.h"
#include "core/Numbers.h"
#include "core/RandUtil.h"
#include "core/Utility.h"
#include "core/XShakeBucket.h"
#include "core/tovra/TovraUtil.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Random.h"
#include "facade/Goals.h"

namespace {
constexpr int kFirstPar = 3, kParCount = 4;  // golfers have an ability for each par from 3 to 6

// ── statistics with noise: the better the golfer, the less noise ──

struct NoisyStatistic {
    double middle = 0;
    float noise = 0;

    NoisyStatistic() = default;
    // A better golfer gets a higher middle and a narrower spread. For DriveDistance an ability of
    // 450 is normalized to 0.5, which gives a middle of 275 and a noise of 25, so 250 to 300; at
    // 900 it is exactly 330.
    NoisyStatistic(float normalized, float min, float max, float dev)
        : middle(static_cast<double>(max - min) * normalized + min), noise((1 - normalized) * dev) {}
    int PickForCareer() const { return RoundToInt(middle + Utility::GetRandomFloat(-noise, noise)); }
    // For display only: it uses other random numbers, so that looking at a screen doesn't change the career.
    int PickForDisplay() const { return RoundToInt(middle + Random::Range(-noise, noise)); }
};

// Keeps the noise from going negative: a normalized value above 1 would turn the bounds of the
// random range around.
float ClampToUnit(float value) { return std::clamp(value, 0.0f, 1.0f); }

NoisyStatistic DriveDistance(const ShotAbilities& s) {
    return {ClampToUnit(static_cast<float>(s.TEEAbility) / 900), 220, 330, 50};
}

NoisyStatistic GIRPercent(const ShotAbilities& s) {
    // The weights add up to more than 1 for a golfer with 900 in all three, so the clamp caps
    // strong golfers early. With 300 in each, the sum is 0.333 + 0.222 + 0.222 = 0.778, for a
    // middle of about 70.6 and a noise of 2.2.
    const float normalized = static_cast<float>(s.SaveAbility) / 900 + static_cast<float>(s.LongAbility) / 1350 +
                             static_cast<float>(s.MiddleAbility) / 1350;
    return {ClampToUnit(normalized), 55, 75, 10};
}

NoisyStatistic BestDrive(const ShotAbilities& s) {
    return {ClampToUnit(static_cast<float>(s.TEEAbility) / 900), 50, 95, 10};
}

NoisyStatistic FairwayRate(const ShotAbilities& s) {
    const float normalized = static_cast<float>(s.TEEAbility) / 900 + static_cast<float>(s.LongAbility) / 1350;
    return {ClampToUnit(normalized), 55, 80, 10};
}

// ── luck ──

// The sine of `turn` full turns (0 to 1). It has no branches: with random input the CPU could not predict them.
double SineOfFullTurns(double turn) {
    static constexpr auto c = [] {  // Taylor series around 0, for a quarter turn either way
        constexpr double kTurn = 2 * std::numbers::pi;
        std::array<double, 10> series{};
        double term = kTurn;
        for (int i = 0; i < 10; ++i) {
            series[i] = term;
            // Steps from one odd power to the next: the first coefficient is kTurn, the second
            // -kTurn³ / (2 * 3), and so on.
            term *= -kTurn * kTurn / ((2 * i + 2) * (2 * i + 3));
        }
        return series;
    }();
    // For a turn of 0.6, `half` is 1 and x is 0.1. The sine of 0.1 turns is 0.588, and the odd
    // half makes it -0.588. This keeps x within a quarter turn, where ten terms are enough.
    const int half = static_cast<int>(2 * turn + 0.5);  // the nearest half turn: at odd ones the sign changes
    const double x = turn - 0.5 * half, x2 = x * x, x4 = x2 * x2, x8 = x4 * x4;
    // The polynomial in x² is split into groups that don't wait for each other, which lets the CPU
    // compute them side by side. `high` holds the terms from x⁸ upwards and is multiplied by x8 at
    // the end.
    const double low = c[0] + c[1] * x2 + (c[2] + c[3] * x2) * x4;
    const double high = c[4] + c[5] * x2 + (c[6] + c[7] * x2) * x4 + (c[8] + c[9] * x2) * x8;
    return (1 - 2 * (half & 1)) * x * (low + high * x8);
}

// ── ways to play a hole ──

struct HolePlay {
    // Stays 0 when the tables have no way to play the hole with these strokes.
    int id = 0;
    int putter = 0;
};
using HolePlaysByStrokes = std::vector<XShakeBucket<HolePlay>>;

// The rows of a par and hole type, grouped by strokes. Cached until the tables change: every round asks for the same.
const HolePlaysByStrokes& WaysToPlayHole(int par, int holeType) {
    static OrderedMap<std::int64_t, HolePlaysByStrokes> groups;
    static int tablesVersion = -1;
    // Clearing ends the life of references handed out earlier. SimulateOneHole therefore asks
    // again for each hole and doesn't keep the result.
    if (tablesVersion != ConfigManger::Instance().TableChangeCount()) {
        tablesVersion = ConfigManger::Instance().TableChangeCount();
        groups.clear();
    }
    // Par in the upper half, hole type in the lower. The unsigned cast stops a negative hole type
    // from spreading its sign bits over the par.
    const std::int64_t key = static_cast<std::int64_t>(par) << 32 | static_cast<std::uint32_t>(holeType);
    if (const HolePlaysByStrokes* plays = groups.Find(key)) return *plays;
    // Creates the entry even if no row matches, so an empty result is cached as well and the table
    // isn't searched again.
    HolePlaysByStrokes& plays = groups[key];
    for (const ConfHoleShaft& row : ConfTable<ConfHoleShaft>().GetList()) {
        if (row.HoleType != holeType || row.Par != par || row.Strokes < 0) continue;
        // The index is the number of strokes. Rows for 3 and 5 strokes give six buckets, of which
        // 0, 1, 2 and 4 stay empty, so callers must check both the size and the count.
        if (plays.size() <= static_cast<std::size_t>(row.Strokes)) plays.resize(row.Strokes + 1);
        plays[row.Strokes].AddItem(row.Weight, {row.Id, row.Putter});
    }
    return plays;
}

// ── a round being played ──

using Counters = std::array<int, 32>;     // by MatchDataId
constexpr int kTypicalCounterCount = 12;  // counters that a round usually sets

// The id isn't checked against the size of the array: a MatchDataId of 32 or more needs a larger
// Counters.
int& CounterOf(Counters& counters, MatchDataId id) { return counters[static_cast<std::size_t>(id)]; }

// A golfer in the round. Everything but the counters is computed once, before the first hole.
struct Shooter {
    // Points into BattleData::players, so golfers must not be added to or removed from the record
    // while the round is in play.
    PlayerData* player;
    TeamData* team = nullptr;  // null when golfers play for themselves
    bool isUser;
    int averageAbility = 0;
    std::array<int, kParCount> parAbility{};
    std::array<float, kParCount> normalized{};  // parAbility compared with the field, 0 to 1
    NoisyStatistic drive, green;
    Counters counters{};
};

// Lives for one DoBattle or DoPlayoffBattle. Strokes and shafts go into the record hole by hole,
// but the statistics stay in the shooters' counters until the destructor runs; code that needs a
// result in between has to read holeStrokes.
class RoundInPlay {
public:
    explicit RoundInPlay(BattleData& data) : data_(data), schedule_(Schedule(data)), course_(Course(data)) {
        const Conditions conditions(data);
        shooters_.reserve(data.players.size());
        for (auto& [id, player] : data.players) {
            Shooter shooter{.player = &player, .isUser = IsPlayer(player)};
            // A teamId alone is not enough: outside team tournaments `team` stays null and the
            // team's statistics get nothing.
            if (IsTeamTournament(schedule_)) {
                shooter.team = data.teams.Find(player.teamId);
            }
            const ShotAbilities shots = conditions.GetShotAbilities(player);
            shooter.averageAbility = AvgAbility(player);
            for (int i = 0; i < kParCount; ++i) shooter.parAbility[i] = conditions.GetParAbility(shots, kFirstPar + i);
            shooter.drive = DriveDistance(shots);
            shooter.green = GIRPercent(shots);
            player.holeStrokes.reserve(course_.Holes.Length());
            player.holeShafts.reserve(course_.Holes.Length());
            shooters_.push_back(shooter);
        }
        luck_.resize(shooters_.size());
        // Needs the complete list of shooters, because abilities are scaled against the best of
        // the field.
        NormalizeAbilities();
        SortByAbility();
    }

    // Adds the counters to the records.
    ~RoundInPlay() {
        for (Shooter& shooter : shooters_) {
            shooter.player->stats.MatchData.reserve(kTypicalCounterCount);
            for (std::size_t id = 0; id < shooter.counters.size(); ++id) {
                const int value = shooter.counters[id];
                // A birdie and a bogey leave TOTAL at 0, and adding that would change no sum.
                if (value == 0) continue;
                AddMatchData(shooter.player->stats, static_cast<MatchDataId>(id), value);
                if (shooter.team) AddMatchData(shooter.team->stats, static_cast<MatchDataId>(id), value);
            }
        }
    }
    // A copy would add the same counters to the records a second time when it is destroyed.
    RoundInPlay(const RoundInPlay&) = delete;
    RoundInPlay& operator=(const RoundInPlay&) = delete;

    int HoleCount() const { return course_.Holes.Length(); }

    // `hole` from 1. The weakest golfer plays first.
    void SimulateOneHole(int hole) {
        const int par = course_.Holes[hole - 1];
        const int parIndex = par - kFirstPar;
        const ConfSigleHoleRange& range = ConfTable<ConfSigleHoleRange>().GetOrThrow(par);
        const HolePlaysByStrokes& plays = WaysToPlayHole(par, course_.Bg[hole - 1]);
        // Drawing all numbers beforehand is much faster than drawing each inside the loop below.
        for (double& luck : luck_) luck = BattleUtils::NextGaussian();
        auto luck = luck_.begin();
        // `at` also guards the access to `normalized` below: a par outside 3 to 6 throws here. The
        // numbers in luck_ go out in playing order, not in the order of shooters_.
        for (const int index : playingOrder_.at(parIndex)) {
            Shooter& shooter = shooters_[index];
            const int strokes = ComputeStrokes(*luck++, range, shooter.averageAbility, shooter.normalized[parIndex],
                                               par, course_.Difficulty, schedule_.DiffRate);
            AddHoleStrokes(shooter, hole, strokes, par, plays);
        }
    }

    // Positive luck means more strokes. Take par 4, normalized 1, an average ability of half the
    // scale, a deviation of 1, luck of -1.2 and no diffRate: -0.25 - 1.2 + 0.25 - 0.5 is -1.7
    // against par, which is cut to -1, so 3 strokes.
    static int ComputeStrokes(double luck, const ConfSigleHoleRange& range, int avgAbility, double normalized, int par,
                              int difficulty, float diffRate) {
        const float low = range.MinDevitation;
        // The first deviation is for good luck, the second for bad. Difficulty widens the bad side
        // alone, from MinDevitation at 1 to MaxDevitation at 5: with 1 and 2, a difficulty of 3
        // gives 1.5.
        const float devs[] = {low, low + (range.MaxDevitation - low) * static_cast<float>(difficulty - 1) * 0.25f};
        const float dev = devs[luck > 0];  // no branch: the CPU could not predict it
        double x = (0.5 - normalized) * 0.5 + (luck * dev + par);
        // Shifts the result from +0.25 for an ability of 0 to -0.75 at ABILITY_SCALE; more ability
        // than that brings nothing further. The comparison with the field above moves it by a
        // quarter stroke at most for values from 0 to 1.
        x += 0.25 - std::min(1.0, 1.0 * avgAbility / ConfConst::ABILITY_SCALE);
        x += diffRate;
        // The cast cuts towards zero, so everything less than one stroke away from par counts as
        // par. Subtracting par first is what makes this work alike on both sides.
        return std::clamp(static_cast<int>(x - par) + par, range.MinStroke, range.MaxStroke);
    }

private:
    // Scales abilities to the range from 0 to 1, where 1 is the best golfer other than the player's. The player's
    // golfer can't have more than 1 either.
    void NormalizeAbilities() {
        for (int i = 0; i < kParCount; ++i) {
            // Both start at 0, so the scale begins at zero ability and not at the weakest golfer.
            // Opponents with 600 and 300 get 1 and 0.5, and a player's golfer with 800 is cut to
            // 600 and gets 1.
            int upper = 0, lower = 0;
            for (const Shooter& shooter : shooters_) {
                if (shooter.isUser) continue;
                upper = std::max(upper, shooter.parAbility[i]);
                lower = std::min(lower, shooter.parAbility[i]);
            }
            for (Shooter& shooter : shooters_) {
                const int value = std::min(shooter.parAbility[i], upper) - lower;
                // Without opponents, or when theirs are all 0, there is no range to divide by. The
                // 0.5 makes the comparison term in ComputeStrokes vanish.
                shooter.normalized[i] =
                    upper == lower ? 0.5f : static_cast<float>(value) / static_cast<float>(upper - lower);
            }
        }
    }

    void SortByAbility() {
        for (int i = 0; i < kParCount; ++i) {
            playingOrder_[i].resize(shooters_.size());
            std::iota(playingOrder_[i].begin(), playingOrder_[i].end(), 0);
            std::sort(playingOrder_[i].begin(), playingOrder_[i].end(), [&](int a, int b) {
                // Equal abilities are ordered by index. Otherwise std::sort could leave them in
                // either order, and with it the luck that each golfer receives.
                return std::pair(shooters_[a].parAbility[i], a) < std::pair(shooters_[b].parAbility[i], b);
            });
        }
    }

    // The random draws come in the order drive, green, way to play. A new draw between them would
    // shift the numbers for the rest of the career.
    void AddHoleStrokes(Shooter& shooter, int hole, int strokes, int par, const HolePlaysByStrokes& plays) {
        const int diff = strokes - par;
        Counters& counters = shooter.counters;
        shooter.player->holeStrokes.push_back(diff);
        CounterOf(counters, MatchDataId::TOTAL) += diff;
        CounterOf(counters, MatchDataId::HOLES) += 1;

        const int drive = shooter.drive.PickForCareer();
        CounterOf(counters, MatchDataId::DRIVE_DISTANCE) += drive;

        // Two or more under par implies the green was reached in time, as with 3 strokes on a par
        // 5, so no chance is drawn. Otherwise the golfer's percentage decides.
        bool onGreen = strokes < par - 1;
        if (!onGreen) {
            const int chance = Utility::GetRandomInt(1, 100);  // drawn first, to fix the order of the draws
            onGreen = chance <= shooter.green.PickForCareer();
        }
        CounterOf(counters, MatchDataId::GIR) += onGreen;

        HolePlay play;
        // Guards against strokes beyond the last group as well as groups without rows. In both
        // cases the hole counts without putts.
        const bool hasPlay = static_cast<std::size_t>(strokes) < plays.size() && plays[strokes].GetCount() > 0;
        if (hasPlay) {
            play = plays[strokes].GetOne();
            CounterOf(counters, MatchDataId::GIR_PUTTING) += onGreen * std::max(play.putter, 0);
        }
        // Also added when there is no play, with id 0, so that holeShafts and holeStrokes keep the
        // same index for a hole.
        shooter.player->holeShafts.push_back(play.id);
        if (shooter.isUser)
            UpdateAchievementsAndCardOffers(*shooter.player, hole, strokes, par, drive, onGreen,
                                            hasPlay ? &play : nullptr);

        // Comes on top of the score counter below: an ace on a par 3 is two under par and raises
        // EAGLE too.
        if (strokes == 1) CounterOf(counters, MatchDataId::HOLE_IN_ONE) += 1;
        using enum MatchDataId;
        constexpr MatchDataId kScoreCounters[] = {ALBATROSS, EAGLE, BIRDIE, BOGEY,
                                                  BOGEY};  // for 3 under par to 1 over; a par raises none of them
        // The clamp puts 4 under par with ALBATROSS and a double bogey with BOGEY, as one. For par
        // the index is 3, but the added value is 0.
        CounterOf(counters, kScoreCounters[std::clamp(diff, -3, 1) + 3]) += diff != 0;
    }

    void UpdateAchievementsAndCardOffers(PlayerData& player, int hole, int strokes, int par, int drive, bool onGreen,
                                         const HolePlay* play) {
        auto& achievements = GameLogic::Achv();
        achievements.DoAchvUpdate(ConfAchvTriggerEnum::KICKOFF_YARDS, -drive, true);
        // What follows depends on the number of putts, which is unknown without a play.
        if (!play) return;
        if (play->putter == 1) achievements.DoAchvUpdate(ConfAchvTriggerEnum::HOLE_IN_ONE_GREEN, 1, true);
        // Two strokes without a putt: the second shot went in from off the green.
        if (strokes == 2 && play->putter == 0) {
            achievements.DoAchvUpdate(ConfAchvTriggerEnum::HOLE_IN_ONE_FAIRWAY, 1, true);
        }
        // The green was missed, yet the golfer made par or better.
        if (!onGreen && strokes <= par) achievements.DoAchvUpdate(ConfAchvTriggerEnum::SAVE_BALL, 1, true);
        if (data_.matchId == ConfMatchEnum::Celebrity &&
            player.roguelikeDatas.size() < ConfConst::CELEBRITY_ROGUELIKE_MAX_COUNT) {
            OfferCupCards(player, hole, *play);
        }
    }

    // Offers at most one card per hole. Rows are tried in table order and the first success ends
    // the search, so with two matching rows of 50 percent the second one comes up in 25 percent of
    // cases.
    static void OfferCupCards(PlayerData& player, int hole, const HolePlay& play) {
        for (const ConfMatchTalentRandom& row : ConfTable<ConfMatchTalentRandom>().GetList()) {
            if (row.MatchId != ConfMatchEnum::Celebrity || row.TrigHoleShaftId != play.id) continue;
            if (!Tovra::RandomUtils::PercentageResult(row.TrigPercent)) continue;
            player.roguelikeDatas.push_back({.randomId = row.Id, .hole = hole, .oldHoleShaft = play.id});
            return;
        }
    }

    BattleData& data_;
    const ConfSchedule& schedule_;
    const ConfCourse& course_;
    std::vector<Shooter> shooters_;
    std::vector<double> luck_;                              // one random number per golfer, for the current hole
    std::array<std::vector<int>, kParCount> playingOrder_;  // golfers in playing order, for each par
};

// The return type follows the callback, so the 0 for a golfer who isn't in the round becomes an
// int or a float as needed.
template <class PickForDisplay>
auto StatisticForDisplay(BattleData& round, int playerId, const PickForDisplay& getValue)
    -> decltype(getValue(ShotAbilities())) {
    PlayerData* player = round.players.Find(playerId);
    if (!player) return 0;
    return getValue(Conditions(round).GetShotAbilities(*player));
}
}  // namespace

bool IsTeamTournament(const ConfSchedule& schedule) { return schedule.Participant == MatchParticipantType::TEAM; }

// ── the record of a round ──

std::shared_ptr<BattleData> Create(ConfMatchEnum matchId, int scheduleId, const std::vector<PlayerData>& playerDatas,
                                   int round, const BattleWeather& weather) {
    auto data = std::make_shared<BattleData>();
    data->matchId = matchId;
    data->scheduleId = scheduleId;
    data->round = round;
    data->windSpeed = weather.windSpeed;
    data->windDirection = weather.windDirection;
    data->temperature = weather.temp;
    data->date = FastLink::Today();
    data->players.reserve(playerDatas.size());
    for (const PlayerData& from : playerDatas) {
        // Checked before the team is touched; a golfer listed twice would otherwise appear twice
        // in playerIds and shift the pairings.
        if (data->players.contains(from.playerId)) continue;
        if (from.teamId > 0) {
            if (!data->teams.contains(from.teamId)) data->teams[from.teamId] = MakeTeam(from.teamId, 0);
            // The order of the input becomes the order of playerIds, and CalculateTeamScore pairs
            // golfers by that position.
            data->teams[from.teamId].playerIds.push_back(from.playerId);
        }
        PlayerData& player = data->players[from.playerId] = MakePlayer(from.playerId, from.teamId, from.matchIndex);
        player.lastRoundRank = std::max(from.lastRoundRank, 0);
        player.finishDate = from.finishDate;
    }
    return data;
}

const ConfSchedule& Schedule(const BattleData& round) { return ConfTable<ConfSchedule>().GetOrThrow(round.scheduleId); }
const ConfCourse& Course(const BattleData& round) {
    return ConfTable<ConfCourse>().GetOrThrow(Schedule(round).Courses);
}
const ConfMatch& Match(const BattleData& round) { return ConfTable<ConfMatch>().GetOrThrow(round.matchId); }

bool HasPlayer(const BattleData& round) { return round.players.contains(FastLink::RoleId()); }
PlayerData* Player(BattleData& round) { return round.players.Find(FastLink::RoleId()); }

void AddMatchData(BattleData& round, PlayerData& player, MatchDataId dataId, int value) {
    // Also spares the schedule lookup below, which throws for an unknown id.
    if (value == 0) return;
    AddMatchData(player.stats, dataId, value);
    // These stay with the golfer, even in a team tournament.
    if (dataId == MatchDataId::POINT || dataId == MatchDataId::WORLD_POINT || dataId == MatchDataId::ERNING ||
        dataId == MatchDataId::BATTLE_PASS_POINT) {
        return;
    }
    if (!IsTeamTournament(Schedule(round))) return;
    if (TeamData* team = round.teams.Find(player.teamId)) AddMatchData(team->stats, dataId, value);
}

std::vector<PlayerData*> GetPlayerTotalRanks(BattleData& round) {
    return GetPlayerRanks(round, MatchDataId::TOTAL, false);
}

// Also writes each golfer's rank into the record. Equal values share a rank and the next one skips
// ahead: -3, -3 and 1 get the ranks 1, 1 and 3. Ties keep the order of round.players.
std::vector<PlayerData*> GetPlayerRanks(BattleData& round, MatchDataId matchDataId, bool isDesc) {
    std::vector<std::pair<int, PlayerData*>> sorted;
    sorted.reserve(round.players.size());
    for (auto& [id, player] : round.players) {
        const int value = GetMatchData(player.stats, matchDataId);
        sorted.push_back({isDesc ? -value : value, &player});
    }
    std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    std::vector<PlayerData*> ranks;
    ranks.reserve(sorted.size());
    // A first value of 0 doesn't count as a change, but the rank is already 1, so the result is
    // the same.
    int previous = 0, rank = 1;
    for (const auto& [value, player] : sorted) {
        if (value != previous) {
            previous = value;
            rank = static_cast<int>(ranks.size()) + 1;
        }
        player->rank = rank;
        ranks.push_back(player);
    }
    return ranks;
}

TeamData* GetVSTeam(BattleData& round, int teamId) {
    std::vector<TeamData*> teams;
    for (auto& [id, team] : round.teams) teams.push_back(&team);
    std::stable_sort(teams.begin(), teams.end(),
                     [](const TeamData* a, const TeamData* b) { return a->matchIndex < b->matchIndex; });
    for (std::size_t i = 0; i < teams.size(); ++i) {
        if (teams[i]->teamId != teamId) continue;
        // Flips the last bit, so positions 0 and 1 meet, then 2 and 3. It goes by the position
        // after sorting, not by matchIndex itself. With an odd number of teams the last one has no
        // opponent.
        const std::size_t opponentIndex = i ^ 1;
        return opponentIndex < teams.size() ? teams[opponentIndex] : nullptr;
    }
    return nullptr;
}

void ClearNotMe(BattleData& round) {
    const PlayerData* me = Player(round);
    // Copied before the removal, since `me` points into the players that are about to be removed.
    // If the player's golfer isn't in the round, both lists end up empty.
    const int id = me ? me->playerId : 0, teamId = me ? me->teamId : 0;
    round.players.RemoveIf([&](int playerId, const PlayerData&) { return !me || playerId != id; });
    round.teams.RemoveIf([&](int team, const TeamData&) { return !me || team != teamId; });
}

int GetBestDrive(BattleData& round, int playerId) {
    return StatisticForDisplay(round, playerId,
                               [](const ShotAbilities& shots) { return BestDrive(shots).PickForDisplay(); });
}

float GetFairwayRate(BattleData& round, int playerId) {
    return StatisticForDisplay(round, playerId, [&](const ShotAbilities& shots) {
        // A wind speed of 13 costs 10 points; a ball with a WindResist of 30 reduces that to 7.
        float loss = round.windSpeed / 13 * 10;
        const auto ballId = static_cast<int>(FastLink::RoleData().ballData.ballId);
        if (const ConfGolfBall* ball = ConfTable<ConfGolfBall>().GetByID(ballId)) {
            loss *= 1 - static_cast<float>(ball->WindResist) / 100;
        }
        return static_cast<float>(FairwayRate(shots).PickForDisplay()) - std::nearbyint(loss);
    });
}

int GetPerfectGreen(const BattleData& round, int playerId) {
    const PlayerData* player = round.players.Find(playerId);
    if (!player) return 0;
    const int holes = GetMatchData(player->stats, MatchDataId::HOLES, 1);
    // A whole percentage, rounded down: 13 greens on 18 holes give 72.
    return holes == 0 ? 0 : GetMatchData(player->stats, MatchDataId::GIR) * 100 / holes;
}

// ── playing a round ──

void Battle::DoBattle(BattleData& data) {
    // The statistics are complete once this returns, because `round` adds its counters when it
    // goes out of scope.
    RoundInPlay round(data);
    for (int hole = 1; hole <= round.HoleCount(); ++hole) round.SimulateOneHole(hole);
}

// Needs a record without strokes, such as one fresh from Create: holeStrokes[i] is read as
// play-off hole i. The last hole of the course is replayed until one golfer is alone in front,
// three times at most. A record without golfers throws.
int Battle::DoPlayoffBattle(BattleData& data) {
    constexpr int kMaxPlayOffHoles = 3;
    RoundInPlay round(data);
    std::vector<PlayerData*> players;
    for (auto& [id, player] : data.players) players.push_back(&player);
    for (int i = 0; i < kMaxPlayOffHoles; ++i) {
        round.SimulateOneHole(round.HoleCount());
        std::stable_sort(players.begin(), players.end(), [i](const PlayerData* a, const PlayerData* b) {
            return a->holeStrokes[i] < b->holeStrokes[i];
        });
        if (players.size() < 2 || players[0]->holeStrokes[i] != players[1]->holeStrokes[i]) {
            return players.at(0)->playerId;
        }
    }
    // Still level after three holes: the first in order wins, and the rest get an extra stroke so
    // that the record shows a sole winner. Last holes of 0, 0 and 1 become 0, 1 and 2.
    for (std::size_t i = 1; i < players.size(); ++i) players[i]->holeStrokes[kMaxPlayOffHoles - 1] += 1;
    return players[0]->playerId;
}

int BattleUtils::SimulateHole(int avgAbility, double normalized, int par, int difficulty, float diffRate) {
    // Leaves no trace in a record, but takes two numbers from RandUtil::battle like a hole in a
    // real round.
    return RoundInPlay::ComputeStrokes(NextGaussian(), ConfTable<ConfSigleHoleRange>().GetOrThrow(par), avgAbility,
                                       normalized, par, difficulty, diffRate);
}

double BattleUtils::NextGaussian() {
    const double u1 = RandUtil::battle.NextFraction(), u2 = RandUtil::battle.NextFraction();
    // The Box-Muller transform: two uniform numbers give one normal one. Taking 1 - u1 keeps a
    // fraction of 0 away from the logarithm. With 0.5 and 0.75 the root is 1.177 and the sine of a
    // quarter turn is 1, so z is 1.177.
    const double z = std::sqrt(-2 * std::log(1 - u1)) * SineOfFullTurns(1 - u2);
    return std::clamp(z, -3.0, 3.0);
}

// Match play between golfers at the same position of both teams: a won pairing gives 1 point, a
// level one half a point to each side. A tie between the teams is settled at random through a
// level pairing, which also changes that pairing's holeStrokes; without such a pairing the tie
// stands.
std::array<float, 2> BattleUtils::CalculateTeamScore(BattleData& data, const TeamData& a, const TeamData& b) {
    std::array<float, 2> score{};
    PlayerData *levelA = nullptr, *levelB = nullptr;  // the first two opponents who won equally many holes
    const std::size_t pairings = std::min(a.playerIds.size(), b.playerIds.size());
    for (std::size_t k = 0; k < pairings; ++k) {
        PlayerData* first = data.players.Find(a.playerIds[k]);
        PlayerData* second = data.players.Find(b.playerIds[k]);
        // A pairing with a golfer who isn't in the round gives no points to either side.
        if (!first || !second) continue;
        int won = 0;  // holes of the first golfer, less those of the second
        for (std::size_t h = 0; h < std::min(first->holeStrokes.size(), second->holeStrokes.size()); ++h) {
            // Strokes are stored relative to par, which compares the same because both played the
            // same hole. Results of -1, 0, 1 against 0, 0, 0 give one hole each, so the pairing is
            // level.
            won += (first->holeStrokes[h] < second->holeStrokes[h]) - (first->holeStrokes[h] > second->holeStrokes[h]);
        }
        if (won == 0) {
            score[0] += 0.5f;
            score[1] += 0.5f;
            if (!levelA) levelA = first, levelB = second;
        } else {
            score[won > 0 ? 0 : 1] += 1;
        }
    }
    if (score[0] == score[1] && levelA && !levelA->holeStrokes.empty() && !levelB->holeStrokes.empty()) {
        const bool firstWins = Utility::GetRandomBool();
        // Turns the half points of the level pairing into a full one for the winner: 1.5 to 1.5
        // becomes 2 to 1.
        score[0] += firstWins ? 0.5f : -0.5f;
        score[1] += firstWins ? -0.5f : 0.5f;
        if (!firstWins) std::swap(levelA, levelB);
        // Changes the record accordingly: the winner gets the last hole that they had not won. Counting again then
        // gives the same score.
        auto &won = levelA->holeStrokes, &lost = levelB->holeStrokes;
        std::size_t hole = std::min(won.size(), lost.size()) - 1;
        while (hole > 0 && won[hole] < lost[hole]) --hole;
        // In a level pairing the winner has at least one hole that they didn't win. Suppose the
        // last was won with 0 against 1 and the one before lost with 1 against 0: the loser's 0
        // becomes 2, and the pairing goes from level to two holes up.
        lost[hole] = won[hole] + 1;
    }
    return score;
}
