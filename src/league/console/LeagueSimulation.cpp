/*
 * Simulates the career of league players with fixed daily habits and condenses it into a few
 * values per player. SimulatedPlayer runs a closed loop: matches draw their results from the
 * shared HoleResultPool, finished games raise counters, the claiming methods turn the counters
 * into items, and items become club stars that improve later results. The bag holds gold, cups,
 * diamonds, pass points and club pieces alike. SimulateLeaguePlayers runs the habits one after
 * another and needs all of their values before it can compare premium with daily players.
 */
#include "league/console/LeagueSimulation.h"

#include <algorithm>
#include <set>

#include "core/Utility.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/Stroke.h"
#include "league/economy/Awards.h"
#include "league/economy/ConquestRules.h"
#include "league/economy/Duels.h"
#include "league/economy/PassLevels.h"
#include "league/economy/Prizes.h"

using Counter = ConfPvpAchvTriggerEnum;
using Task = ConfPvpQuestTriggerEnum;

namespace {
constexpr int kSimulatedDays = 400, kWinRateDays = 100, kWeeklyHoles = 3, kRivals = 33, kPassDays = 30;
// Players choose a level above the first only when they can pay for this many matches there. When they upgrade clubs,
// they keep that much gold, too.
constexpr int kReservedEntryFees = 4;

struct Habit {
    const char* name;
    int duels;
    bool playsWeekly;
    int conquestHoles;
    bool premium, losesAll;
};
// The names serve as keys of the values, and "premium" and "daily" are looked up again for the
// share. Those two differ in the premium pass alone, so the share shows its effect.
constexpr Habit kHabits[] = {{"daily", 8, true, 2, false, false},
                             {"premium", 8, true, 2, true, false},
                             {"casual", 3, false, 0, false, false},
                             {"loser", 8, false, 0, false, true}};

class SimulatedPlayer {
public:
    // random_ has to stay declared above talent_, because the talent takes the first draw from it.
    // The habit and the pool are kept by reference and must outlive the player.
    SimulatedPlayer(const Habit& habit, const HoleResultPool& holeResults, std::uint64_t seed)
        : habit_(habit), holeResults_(holeResults), random_(seed), talent_(20 * random_.NextFraction()) {
        Gold() = ConfPvpConst::INIT_GOLD;
    }

    // Days run from 1 to 400, so 401 is free to stand for a goal that wasn't reached. Calling this
    // twice on one object would continue with the old possessions.
    std::vector<BalanceValue> Simulate() {
        for (day_ = 1; day_ <= kSimulatedDays; ++day_) PlayDay();
        std::vector<BalanceValue> values;
        for (const int level : {3, 5, 9}) AddValue(values, "level" + std::to_string(level), dayOfLevel_[level]);
        AddValue(values, "topStars", dayOfTopStars_);
        AddValue(values, "gold90", affordableOnDay90_);
        AddValue(values, "gold400", AffordableMatches());
        // With 3 matches a day the divisor is 300, so 150 wins give 50 percent. Matches skipped
        // for lack of gold stay in the divisor.
        AddValue(values, "lastWins", 100.0 * recentWins_ / (kWinRateDays * habit_.duels));
        AddValue(values, "broke", brokeDays_);
        return values;
    }

private:
    void AddValue(std::vector<BalanceValue>& values, const std::string& measure, double value) const {
        values.push_back({habit_.name, 0, measure, value});
    }

    // ── what the player has ──
    std::int64_t& ItemCount(ConfPvpItemTypeEnum type, int id) { return bag_[{static_cast<int>(type), id}]; }
    // Reading a resource that the player doesn't have yet creates it with 0, which is why this
    // method and those built on it can't be const.
    std::int64_t& ItemCount(ConfPvpResourceEnum resource) {
        return ItemCount(ConfPvpItemTypeEnum::RESOURCE, static_cast<int>(resource));
    }
    std::int64_t& Gold() { return ItemCount(ConfPvpResourceEnum::GOLD); }
    int Cups() { return static_cast<int>(ItemCount(ConfPvpResourceEnum::CUP)); }
    // Splits entries such as "1:1:200|2:7:3" into type, id and count and adds them up in the bag.
    // Gold from rewards also counts towards the gained coins, while the initial gold, which is set
    // directly, doesn't.
    void AddReward(const std::string& reward) {
        if (reward.empty()) return;
        for (const auto& [type, id, count] : Utility::SplitToItems(reward, "|", ":")) {
            ItemCount(static_cast<ConfPvpItemTypeEnum>(type), id) += count;
            if (type == 1 && id == 1) counters_[Counter::COINS_GAIN] += count;
        }
    }
    // Each club has the same weight. Stars start at 1, so the mean does too, and one upgrade of
    // one of six clubs raises it by a sixth.
    double AverageClubStar() const {
        double sum = 0;
        for (const int star : stars_) sum += star;
        return sum / static_cast<double>(stars_.size());
    }
    // Players learn fast at first, then ever more slowly.
    double Skill() const { return 30 + talent_ + 35.0 * matches_ / (matches_ + 500); }

    // ── a day ──
    void PlayDay() {
        // Quests are daily: clearing the counts allows them to be claimed again, and it must
        // happen before the login is counted.
        taskCounts_.clear();
        // The rewards start over after the last entry. With 30 entries, day 31 gives (31 - 1) % 30
        // + 1 = 1.
        AddReward(Prizes::RewardForSignInDay(
            (day_ - 1) % static_cast<int>(ConfTable<ConfPvpDailyReward>().GetList().size()) + 1));
        ++taskCounts_[Task::LOGIN];
        ClaimQuests();
        bool isBroke = false;
        for (int i = 0; i < habit_.duels; ++i) {
            // PlayDuel has to stand on the right of |=, which evaluates it each time. A
            // short-circuit would end the day's matches after the first one that can't be paid
            // for.
            isBroke |= !PlayDuel();
            // Claiming between matches lets a quest reward pay the next entry fee.
            ClaimQuests();
        }
        brokeDays_ += isBroke;
        if (habit_.playsWeekly) PlayWeeklyRound();
        for (int i = 0; i < habit_.conquestHoles; ++i) PlayConquestHole();
        ClaimQuests();
        ClaimAchievements();
        ClaimPassRewards();
        // The purchases come last so that they can use everything claimed today, and the
        // measurement of day 90 sees what is left after them.
        BuyBoxesAndUpgradeClubs();
        if (day_ == 90) affordableOnDay90_ = AffordableMatches();
    }

    // The fee is that of the reached level, even if the player currently plays lower: 900 gold at
    // a fee of 200 gives 4.5.
    double AffordableMatches() { return static_cast<double>(Gold()) / ReachedLevel().Cost; }

    const ConfPvpMatch1vs1& ReachedLevel() const {
        return ConfTable<ConfPvpMatch1vs1>().GetList()[static_cast<std::size_t>(level_ - 1)];
    }

    // Returns false when the gold is not enough for any level.
    bool PlayDuel() {
        const auto& levels = ConfTable<ConfPvpMatch1vs1>().GetList();
        // Starts at the reached level and moves down while the reserve is missing. With 1500 gold,
        // a fee of 500 is too high because 4 fees make 2000, but a fee of 300 is fine. On level 1
        // a single fee is enough.
        int chosen = level_;
        while (chosen > 1 && levels[static_cast<std::size_t>(chosen - 1)].Cost * kReservedEntryFees > Gold()) --chosen;
        // Levels count from 1 and the list from 0. The table must therefore hold the levels in
        // order and without gaps.
        const auto& level = levels[static_cast<std::size_t>(chosen - 1)];
        if (level.Cost > Gold()) return false;
        // The fee is paid before the result is known. A defeat gives no gold back.
        Gold() -= level.Cost;
        const auto& opponent = Duels::PickOpponent(Cups(), AverageClubStar(), streak_, recentOpponents_, random_);
        // One opponent is added per match, so removing one when the list is full keeps the limit.
        if (recentOpponents_.size() == Duels::kMaxRecentOpponents) recentOpponents_.erase(recentOpponents_.begin());
        recentOpponents_.push_back(opponent.Id);
        // The left side decides first: a player who loses all matches doesn't play the hole, so no
        // achievement counters for strokes or greens change.
        const bool won = !habit_.losesAll && PlayHoleAgainst(opponent.Trophy, level);
        const auto [gold, cups, exp] = Duels::OutcomeOf(level, won);
        if (won) AddReward("1:1:" + std::to_string(gold));
        auto& cupCount = ItemCount(ConfPvpResourceEnum::CUP);
        // Cups stop at zero. The counter below adds gains alone, so it can exceed the cups that
        // the player holds.
        cupCount = std::max<std::int64_t>(cupCount + cups, 0);
        counters_[Counter::TROPHY_GAIN] += std::max(cups, 0);
        counters_[Counter::VS_WIN] += won;
        // Counts from day 301 on, the last 100 of the 400 days.
        recentWins_ += won && day_ > kSimulatedDays - kWinRateDays;
        // Changing the sign restarts the count: after 4 wins, a defeat gives min(4, 0) - 1 = -1.
        streak_ = won ? std::max(streak_, 0) + 1 : std::min(streak_, 0) - 1;
        RecordFinishedGame(Task::MATCH_1V1, won);
        // A jump from level 2 to 4 enters the same day for levels 3 and 4. Because level_ doesn't
        // fall when cups are lost, the day of a level is written once.
        for (int newLevel = Duels::LevelForCups(Cups()).Level; level_ < newLevel;) dayOfLevel_[++level_] = day_;
        // The box belongs to the level that was played, and its requirement is compared with the
        // cups won there, not with the player's total.
        const int levelCups = cupsByLevel_[chosen] += std::max(cups, 0);
        if (levelCups >= level.ReqTrophy && openedLevelBoxes_.insert(chosen).second) AddReward(level.UpReward);
        return true;
    }

    bool PlayHoleAgainst(int opponentCups, const ConfPvpMatch1vs1& level) {
        const auto [skill, star] = Duels::ComputerGolferStrength(opponentCups);
        const auto& courses = level.RandCourses.Array;
        const int course = courses[static_cast<std::size_t>(random_.Range(0, std::ssize(courses)))];
        // A head-to-head is decided on the first hole of a randomly chosen course. Both golfers
        // draw from the results of this same map.
        const std::string& map = ConfTable<ConfPvpCourseMap>().GetOrThrow({course, 1}).MapId;
        const PlayedHole& playersResult = holeResults_.PickResult(map, Skill(), AverageClubStar(), random_);
        const PlayedHole& opponentsResult = holeResults_.PickResult(map, skill, star, random_);
        UpdateAchievementCounters(playersResult);
        // Fewer strokes win. On equal strokes the shorter distance decides, and an exact tie there
        // counts as lost for the player.
        return playersResult.strokes != opponentsResult.strokes
                   ? playersResult.strokes < opponentsResult.strokes
                   : playersResult.playoffMeters < opponentsResult.playoffMeters;
    }

    void UpdateAchievementCounters(const PlayedHole& hole) {
        counters_[Counter::BIRD] += hole.strokes == hole.par - 1;
        // Two strokes under par on a par 3 are also a hole-in-one, so such a hole raises both
        // counters.
        counters_[Counter::EAGLE] += hole.strokes == hole.par - 2;
        counters_[Counter::HOLE_IN_ONE] += hole.strokes == 1;
        counters_[Counter::GREEN_IN_ONE] += hole.greenInOne;
        counters_[Counter::GREEN_IN_REGULAR] += hole.greenInRegulation;
        // Counts a par that was made although the green was missed in regulation.
        counters_[Counter::HOLE_IN_ONE_SAVE] += !hole.greenInRegulation && hole.strokes == hole.par;
    }

    void RecordFinishedGame(Task task, bool won) {
        // Games of all kinds make the player better, not just head-to-heads. After 500 games the
        // learning term of Skill() is 17.5, after 1500 it is 26.25.
        ++matches_;
        ++taskCounts_[task];
        ++taskCounts_[Task::MATCH_PVP];
        ItemCount(ConfPvpResourceEnum::BS_POINT) += PassPointsForGame(won);
    }

    // Players play one round a day; at the end of the week only the best one counts.
    void PlayWeeklyRound() {
        // Matches the check for day 6 of 7 further down: day 13 is the last of week 1, and day 14
        // starts week 2 with the next course.
        const int week = day_ / 7;
        const auto& courses = ConfPvpConst::MATCH_WEEKLY_COURSES;
        const int course = courses[static_cast<std::size_t>(week) % std::size(courses)];
        RecordFinishedGame(Task::MATCH_WEEKLY, true);
        // Checking hole 3 here avoids asking GetOrThrow for it later. The game still counts for
        // quests and the pass.
        if (!ConfTable<ConfPvpCourseMap>().GetByIDS({course, kWeeklyHoles})) return;
        // Used for the player and the rivals, so both are measured on the same three holes.
        const auto playRound = [&](double skill, double star) {
            int strokes = 0;
            for (int hole = 1; hole <= kWeeklyHoles; ++hole) {
                const auto& map = ConfTable<ConfPvpCourseMap>().GetOrThrow({course, hole}).MapId;
                strokes += holeResults_.PickResult(map, skill, star, random_).strokes;
            }
            return strokes;
        };
        // 99 means that there is no round this week yet. It is set again after the ranking, so a
        // week doesn't inherit the result of the one before.
        bestRoundStrokes_ = std::min(bestRoundStrokes_, playRound(Skill(), AverageClubStar()));
        if (day_ % 7 != 6) return;
        const auto& golfers = ConfTable<ConfPvpMatch1vs1Npc>().GetList();
        int rank = 1;
        for (int i = 0; i < kRivals; ++i) {  // each rival counts as three players
            const auto& rival = golfers[static_cast<std::size_t>(random_.Range(0, std::ssize(golfers)))];
            const auto [skill, star] = Duels::ComputerGolferStrength(rival.Trophy);
            int rivalStrokes = 99;
            // Rivals get their attempts at once and keep the best, while the player's attempts are
            // spread over the days of the week.
            for (int attempt = 0; attempt < ConfPvpConst::MATCH_WEEKLY_LIMIT; ++attempt)
                rivalStrokes = std::min(rivalStrokes, playRound(skill, star));
            // Ranks go from 1 to 1 + 33 * 3 = 100 in steps of three. Equal strokes are settled in
            // the player's favour.
            rank += 3 * (rivalStrokes < bestRoundStrokes_);
        }
        AddReward(Prizes::RewardForWeeklyRank(rank, week));
        bestRoundStrokes_ = 99;
    }

    // Players may repeat a missed hole immediately, so each try counts as passed. Once all courses are conquered,
    // further holes bring no reward.
    void PlayConquestHole() {
        RecordFinishedGame(Task::CONQUER_COURSE, true);
        for (const auto* course : ConquestRules::ShownCourses()) {
            // Holds a reference because the count is raised below and has to last until the next
            // day.
            int& passed = passedHoles_[course->Id];
            if (ConquestRules::IsConquered(*course, passed)) continue;
            if (const auto* const hole = ConquestRules::NextHole(course->Id, passed)) AddReward(hole->Reward);
            // Reaching the end of a course pays its reward once, since the check above skips the
            // course from then on.
            if (!ConquestRules::IsConquered(*course, ++passed)) return;
            AddReward(course->Reward);
            ++counters_[Counter::CONQUEST_BADGE];
            return;
        }
    }

    // ── rewards ──
    void ClaimQuests() {
        for (const ConfPvpQuest& quest : ConfTable<ConfPvpQuest>().GetList()) {
            // The first access today creates the count with 0.
            int& count = taskCounts_[quest.TrigId];
            if (count < quest.TrigValue) continue;
            AddReward(Prizes::PickRotatingReward(quest.Reward, quest.RewardPool, day_));
            // At most 11 games are played in a day, so the count can't climb back to a positive
            // number before it is cleared.
            count = -99;  // too low for a second reward today
        }
    }

    void ClaimAchievements() {
        for (const ConfPvpAchv& achievement : ConfTable<ConfPvpAchv>().GetList()) {
            const std::int64_t count = counters_[static_cast<Counter>(achievement.TriggerId)];
            // IsEarned has to be asked first. The insertion changes the set, and an achievement
            // entered too early would no longer give its points.
            if (Awards::IsEarned(achievement, count) && earnedAchievements_.insert(achievement.Id).second)
                achievementPoints_ += achievement.Points;
        }
        const auto& boxes = ConfTable<ConfPvpAchvPointReward>().GetList();
        // Several boxes can open on one day. Their index moves forward and the points aren't
        // spent, so the table has to list the boxes by rising NeedPoint.
        while (openedPointBoxes_ < boxes.size() && achievementPoints_ >= boxes[openedPointBoxes_].NeedPoint)
            AddReward(boxes[openedPointBoxes_++].Reward);
    }

    void ClaimPassRewards() {
        std::int64_t& points = ItemCount(ConfPvpResourceEnum::BS_POINT);
        const PassLevels levels(passRound_, points);
        AddReward(levels.DueFreeRewards(claimedPassLevel_));
        if (habit_.premium) AddReward(levels.DuePremiumRewards(claimedPassLevel_));
        // Free and premium rewards are both counted from the previous level, so it may change only
        // after the two calls.
        claimedPassLevel_ = levels.currentLevel;
        // Days 30, 60, 90 and so on end a round. Claiming comes first, as the points are lost
        // afterwards.
        if (day_ % kPassDays != 0) return;
        // Rounds repeat: with 4 rounds, round 3 leads to 3 % 4 + 1 = 4, and round 4 to 1.
        passRound_ = passRound_ % ConfTable<ConfPvpBattlePassReward>().GetList().back().Round + 1;
        claimedPassLevel_ = 0;
        points = 0;
    }

    // Spends diamonds on boxes, and pieces and gold on the clubs in use.
    void BuyBoxesAndUpgradeClubs() {
        const ConfPvpBox& box = ConfTable<ConfPvpBox>().GetOrThrow(ConfPvpBoxEnum::SHOP_SHAFT_CHIP_BOX);
        // AddReward may insert into the bag during the loop. References to elements of a std::map
        // survive that, and diamonds from a box count for the next purchase.
        for (auto& diamonds = ItemCount(ConfPvpResourceEnum::DIAMOND); diamonds >= box.TenDiamond;) {
            diamonds -= box.TenDiamond;
            for (int i = 0; i < 10; ++i) AddReward(Prizes::PickBoxRewards(box.Id, random_));
        }
        for (std::size_t i = 0; i < stars_.size(); ++i) {
            // Buys star after star for one club before looking at the next, until there is no
            // further price or something is missing.
            while (const auto price = Prizes::NextStarPrice(static_cast<int>(PlayableClubs()[i]), stars_[i])) {
                auto& pieces = ItemCount(ConfPvpItemTypeEnum::GOODS, price->pieceId);
                // Keeps four entry fees of the reached level: with a price of 500 and a fee of
                // 100, upgrading needs 900 gold.
                if (pieces < price->pieceCount || Gold() < price->gold + kReservedEntryFees * ReachedLevel().Cost)
                    break;
                pieces -= price->pieceCount;
                Gold() -= price->gold;
                ++stars_[i];
            }
        }
        const int maxStar = ConfTable<ConfPvpClubStar>().GetList().back().Star;
        const bool hasAllStars = std::all_of(stars_.begin(), stars_.end(), [&](int star) { return star == maxStar; });
        // Stars don't decrease, so the condition on all clubs stays true on later days; the
        // comparison keeps the first of them.
        if (hasAllStars && dayOfTopStars_ > day_) dayOfTopStars_ = day_;
    }

    const Habit& habit_;
    const HoleResultPool& holeResults_;
    // One generator serves all draws, so their order is part of the result: moving or adding a
    // draw changes the rest of the player's career.
    RandomSource random_;
    const double talent_;
    int day_ = 0, matches_ = 0;

    std::map<std::pair<int, int>, std::int64_t> bag_;  // number of items by type and id
    std::vector<int> stars_ = std::vector(PlayableClubs().size(), 1);
    // The streak is above zero after wins and below zero after defeats.
    int level_ = 1, streak_ = 0, bestRoundStrokes_ = 99;
    std::vector<int> recentOpponents_;                     // ids of the last opponents
    std::map<int, int> cupsByLevel_, passedHoles_;         // cups by level; passed holes by conquest course
    std::set<int> openedLevelBoxes_, earnedAchievements_;  // levels whose box was opened; ids of claimed achievements
    std::map<Task, int> taskCounts_;                       // number of times that each task was done today
    std::map<Counter, std::int64_t> counters_;
    int achievementPoints_ = 0, passRound_ = 1, claimedPassLevel_ = 0;
    std::size_t openedPointBoxes_ = 0;

    // The day on which each of these levels was reached; kSimulatedDays + 1: not yet.
    std::map<int, int> dayOfLevel_ = {{3, kSimulatedDays + 1}, {5, kSimulatedDays + 1}, {9, kSimulatedDays + 1}};
    int dayOfTopStars_ = kSimulatedDays + 1, brokeDays_ = 0, recentWins_ = 0;
    double affordableOnDay90_ = 0;
};
}  // namespace

std::vector<BalanceValue> SimulateLeaguePlayers(int players, std::uint64_t seed, const HoleResultPool& holeResults) {
    std::vector<BalanceValue> values;
    for (const Habit& habit : kHabits) {
        for (int i = 0; i < players; ++i) {
            // Player 3 with seed 2 gets 2000006 + 23757 = 2023763. The same index gives the same
            // seed for each habit, so differences between habits don't come from different talent.
            const auto playerValues =
                SimulatedPlayer(habit, holeResults, seed * 1000003 + static_cast<std::uint64_t>(i) * 7919).Simulate();
            values.insert(values.end(), playerValues.begin(), playerValues.end());
        }
    }
    const auto medianDays = [&](const char* habit) {
        return Quantile(SortedValues(values, habit, 0, "topStars"), 0.5);
    };
    // A share of 0.75 means that the median premium player needs 300 days where the daily one
    // needs 400. Players who don't finish enter the median with 401.
    values.push_back({"premium", 0, "share", medianDays("premium") / medianDays("daily")});
    return values;
}
