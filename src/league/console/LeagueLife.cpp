/*
 * Lives through 400 days of league play for players with different habits and reports how fast
 * they progress. A Life keeps one bag of items and a set of counters; games fill them, the
 * claiming methods turn them into rewards, and the rewards flow back into the bag through Give.
 * Better clubs and more matches then raise the strength with which the next results are drawn from
 * the pool. The order within PlayDay matters, because rewards have to be in the bag before they
 * can pay for matches or clubs.
 */
#include "league/console/LeagueLife.h"

#include <algorithm>
#include <set>

#include "core/Utility.h"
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
    bool weekly;
    int conquestHoles;
    bool premium, loses;
};
constexpr Habit kHabits[] = {{"daily", 8, true, 2, false, false},
                             {"premium", 8, true, 2, true, false},
                             {"casual", 3, false, 0, false, false},
                             {"loser", 8, false, 0, false, true}};

class Life {
public:
    // The talent is drawn in the initializer list, which works because chance_ is declared before
    // talent_ and members are initialized in the order of their declaration.
    Life(const Habit& habit, const HoleResultPool& rounds, std::uint64_t seed)
        : habit_(habit), rounds_(rounds), chance_(seed), talent_(20 * chance_.NextFraction()) {
        Gold() = ConfPvpConst::INIT_GOLD;
    }

    // Meant for one call per object, since the bag, the clubs and the counters keep their state
    // afterwards.
    std::vector<BalanceValue> Live() {
        for (day_ = 1; day_ <= kSimulatedDays; ++day_) PlayDay();
        std::vector<BalanceValue> values;
        for (const int level : {3, 5, 9}) AddValue(values, "level" + std::to_string(level), reached_[level]);
        AddValue(values, "topStars", topStars_);
        AddValue(values, "gold90", gold90_);
        AddValue(values, "gold400", AffordableMatches());
        // The divisor is the planned number of matches, 800 for 8 a day. A match that the player
        // can't pay for therefore lowers the percentage like a defeat.
        AddValue(values, "lastWins", 100.0 * lastWins_ / (kWinRateDays * habit_.duels));
        AddValue(values, "broke", broke_);
        return values;
    }

private:
    void AddValue(std::vector<BalanceValue>& values, const std::string& measure, double value) const {
        values.push_back({habit_.name, 0, measure, value});
    }

    // ── what the player has ──
    std::int64_t& Held(ConfPvpItemTypeEnum type, int id) { return bag_[{static_cast<int>(type), id}]; }
    std::int64_t& Held(ConfPvpResourceEnum resource) {
        return Held(ConfPvpItemTypeEnum::RESOURCE, static_cast<int>(resource));
    }
    std::int64_t& Gold() { return Held(ConfPvpResourceEnum::GOLD); }
    int Cups() { return static_cast<int>(Held(ConfPvpResourceEnum::CUP)); }
    // Takes rewards as type:id:count, joined by "|". For example, "1:1:50" adds 50 gold and also
    // raises the counter of gained coins. Spending goes directly through Gold(), so it doesn't
    // lower that counter.
    void Give(const std::string& reward) {
        if (reward.empty()) return;
        for (const auto& [type, id, count] : Utility::SplitToItems(reward, "|", ":")) {
            Held(static_cast<ConfPvpItemTypeEnum>(type), id) += count;
            if (type == 1 && id == 1) counters_[Counter::COINS_GAIN] += count;
        }
    }
    // The mean is a fraction on purpose: five clubs with 1 star and one with 4 give 1.5, which the
    // pool can place between two kinds of golfers.
    double Star() const {
        double sum = 0;
        for (const int star : stars_) sum += star;
        return sum / static_cast<double>(stars_.size());
    }
    // Players learn fast at first, then ever more slowly.
    double Skill() const { return 30 + talent_ + 35.0 * matches_ / (matches_ + 500); }

    // ── a day ──
    void PlayDay() {
        // This also removes the -99 marks of yesterday's claimed quests, so it has to come before
        // the first count of the day.
        done_.clear();
        // Days count from 1 and the rewards repeat: with 7 entries, day 7 takes entry 7 and day 8
        // entry 1 again.
        Give(Prizes::RewardForDay((day_ - 1) % static_cast<int>(ConfTable<ConfPvpDailyReward>().GetList().size()) + 1));
        ++done_[Task::LOGIN];
        ClaimQuests();
        bool poor = false;
        for (int i = 0; i < habit_.duels; ++i) {
            // Unlike ||, the operator |= still calls PlayDuel after a failure. Quests claimed in
            // between may bring the gold for a later match of the same day.
            poor |= !PlayDuel();
            ClaimQuests();
        }
        // Adds at most 1 a day, however many matches the player couldn't pay for.
        broke_ += poor;
        if (habit_.weekly) PlayWeeklyRound();
        for (int i = 0; i < habit_.conquestHoles; ++i) PlayConquestHole();
        ClaimQuests();
        ClaimAwards();
        ClaimPass();
        // Comes after all claims, so that today's diamonds, pieces and gold can be spent today.
        // The gold of day 90 is measured after these purchases.
        BuyBoxesAndUpgradeClubs();
        if (day_ == 90) gold90_ = AffordableMatches();
    }

    double AffordableMatches() { return static_cast<double>(Gold()) / PlayersLevel().Cost; }

    const ConfPvpMatch1vs1& PlayersLevel() const {
        return ConfTable<ConfPvpMatch1vs1>().GetList()[static_cast<std::size_t>(level_ - 1)];
    }

    // Returns false when the gold is not enough for any level.
    bool PlayDuel() {
        const auto& levels = ConfTable<ConfPvpMatch1vs1>().GetList();
        // With a cost of 500 on level 3, the player needs 2000 gold to stay there and otherwise
        // moves down. Level 1 is exempt from the reserve; the check below asks for a single fee.
        int chosen = level_;
        while (chosen > 1 && levels[static_cast<std::size_t>(chosen - 1)].Cost * kReservedEntryFees > Gold()) --chosen;
        const auto& level = levels[static_cast<std::size_t>(chosen - 1)];
        if (level.Cost > Gold()) return false;
        Gold() -= level.Cost;
        const auto& opponent = Duels::PickOpponent(Cups(), Star(), streak_, lately_, chance_);
        // Drops the oldest opponent before adding the new one, so the list stays within its limit.
        if (lately_.size() == Duels::kMaxRecentOpponents) lately_.erase(lately_.begin());
        lately_.push_back(opponent.Id);
        // For a player who loses everything, Beats isn't called at all. No hole is drawn then, and
        // the counters for birdies, eagles and greens stay unchanged.
        const bool won = !habit_.loses && Beats(opponent.Trophy, level);
        const auto [gold, cups, exp] = Duels::OutcomeOf(level, won);
        if (won) Give("1:1:" + std::to_string(gold));
        auto& held = Held(ConfPvpResourceEnum::CUP);
        // A defeat can't push the cups below zero: 5 cups and a change of -8 leave 0.
        held = std::max<std::int64_t>(held + cups, 0);
        counters_[Counter::TROPHY_GAIN] += std::max(cups, 0);
        counters_[Counter::VS_WIN] += won;
        lastWins_ += won && day_ > kSimulatedDays - kWinRateDays;
        // Positive numbers count wins in a row, negative ones defeats. A win after three defeats
        // turns -3 into 1, and a defeat after that gives -1.
        streak_ = won ? std::max(streak_, 0) + 1 : std::min(streak_, 0) - 1;
        RecordFinishedGame(Task::MATCH_1V1, won);
        // Marks each level that is passed, even if one match skips several. The loop can only
        // raise level_, so losing cups later neither lowers it nor overwrites a day.
        for (int next = Duels::LevelAt(Cups()).Level; level_ < next;) reached_[++level_] = day_;
        // Cups are collected for the level that was played, which may be lower than the one
        // reached. Losses aren't subtracted.
        const int cupsHere = cupsOf_[chosen] += std::max(cups, 0);
        // The insertion succeeds once per level, so its box is paid once.
        if (cupsHere >= level.ReqTrophy && boxes_.insert(chosen).second) Give(level.UpReward);
        return true;
    }

    bool Beats(int opponentCups, const ConfPvpMatch1vs1& level) {
        const auto [skill, star] = Duels::ComputerGolferStrength(opponentCups);
        const auto& courses = level.RandCourses.Array;
        const int course = courses[static_cast<std::size_t>(chance_.Range(0, std::ssize(courses)))];
        const std::string& map = ConfTable<ConfPvpCourseMap>().Need({course, 1}).MapId;
        const PlayedHole& own = rounds_.Draw(map, Skill(), Star(), chance_);
        const PlayedHole& other = rounds_.Draw(map, skill, star, chance_);
        UpdateAchievementCounters(own);
        // With equal strokes, the ball closer to the hole wins. Equal distances count as a defeat
        // because the comparison is strict.
        return own.strokes != other.strokes ? own.strokes < other.strokes : own.playoffMeters < other.playoffMeters;
    }

    void UpdateAchievementCounters(const PlayedHole& hole) {
        counters_[Counter::BIRD] += hole.strokes == hole.par - 1;
        // An ace on a par 3 counts here and in the next counter, since 1 is also par - 2.
        counters_[Counter::EAGLE] += hole.strokes == hole.par - 2;
        counters_[Counter::HOLE_IN_ONE] += hole.strokes == 1;
        counters_[Counter::GREEN_IN_ONE] += hole.greenInOne;
        counters_[Counter::GREEN_IN_REGULAR] += hole.greenInRegulation;
        counters_[Counter::HOLE_IN_ONE_SAVE] += !hole.greenInRegulation && hole.strokes == hole.par;
    }

    void RecordFinishedGame(Task task, bool won) {
        // The number of matches feeds Skill(): 500 of them add 17.5, and the 35 of the formula is
        // approached but not reached.
        ++matches_;
        ++done_[task];
        ++done_[Task::MATCH_PVP];
        Held(ConfPvpResourceEnum::BS_POINT) += PassPoints(won);
    }

    // Players play one round a day; at the end of the week only the best one counts.
    void PlayWeeklyRound() {
        // Days 1 to 6 form week 0, days 7 to 13 week 1. That is why a remainder of 6 marks the
        // last day below.
        const int week = day_ / 7;
        const auto& courses = ConfPvpConst::MATCH_WEEKLY_COURSES;
        const int course = courses[static_cast<std::size_t>(week) % std::size(courses)];
        RecordFinishedGame(Task::MATCH_WEEKLY, true);
        // The game has already been recorded for quests and the pass, but without a third hole
        // there is neither a result nor a ranking.
        if (!ConfTable<ConfPvpCourseMap>().GetByIDS({course, kWeeklyHoles})) return;
        const auto round = [&](double skill, double star) {
            int strokes = 0;
            for (int hole = 1; hole <= kWeeklyHoles; ++hole) {
                const auto& map = ConfTable<ConfPvpCourseMap>().Need({course, hole}).MapId;
                strokes += rounds_.Draw(map, skill, star, chance_).strokes;
            }
            return strokes;
        };
        bestRound_ = std::min(bestRound_, round(Skill(), Star()));
        if (day_ % 7 != 6) return;
        const auto& golfers = ConfTable<ConfPvpMatch1vs1Npc>().GetList();
        int rank = 1;
        for (int i = 0; i < kRivals; ++i) {  // each rival counts as three players
            const auto& rival = golfers[static_cast<std::size_t>(chance_.Range(0, std::ssize(golfers)))];
            const auto [skill, star] = Duels::ComputerGolferStrength(rival.Trophy);
            int best = 99;
            for (int tries = 0; tries < ConfPvpConst::MATCH_WEEKLY_LIMIT; ++tries)
                best = std::min(best, round(skill, star));
            // If 10 of the 33 rivals are better, the rank is 31; the worst possible rank is 100. A
            // rival with the same strokes doesn't push the player down.
            rank += 3 * (best < bestRound_);
        }
        Give(Prizes::RewardForWeeklyRank(rank, week));
        bestRound_ = 99;
    }

    // Players may repeat a missed hole immediately, so each try counts as passed. Once all courses are conquered,
    // further holes bring no reward.
    void PlayConquestHole() {
        RecordFinishedGame(Task::CONQUER_COURSE, true);
        for (const auto* course : ConquestRules::ShownCourses()) {
            int& passed = passed_[course->Id];
            if (ConquestRules::IsConquered(*course, passed)) continue;
            // The hole is looked up with the count before it is raised, as that count selects the
            // next hole.
            if (const auto* const hole = ConquestRules::NextHole(course->Id, passed)) Give(hole->Reward);
            if (!ConquestRules::IsConquered(*course, ++passed)) return;
            Give(course->Reward);
            ++counters_[Counter::CONQUEST_BADGE];
            return;
        }
    }

    // ── rewards ──
    void ClaimQuests() {
        for (const ConfPvpQuest& quest : ConfTable<ConfPvpQuest>().GetList()) {
            int& done = done_[static_cast<Task>(quest.TrigId)];
            if (done < quest.TrigValue) continue;
            Give(Prizes::RewardFromPool(quest.Reward, quest.RewardPool, day_));
            // A day has at most 11 games, so the count stays far below zero until PlayDay clears
            // it.
            done = -99;  // too low for a second reward today
        }
    }

    void ClaimAwards() {
        for (const ConfPvpAchv& award : ConfTable<ConfPvpAchv>().GetList()) {
            const std::int64_t count = counters_[static_cast<Counter>(award.TriggerId)];
            // The order of the conditions matters: inserting first would mark achievements as
            // claimed that aren't earned yet.
            if (Awards::IsEarned(award, count) && awards_.insert(award.Id).second) medals_ += award.Points;
        }
        // Points aren't used up by a box. The loop stops at the first box out of reach, so it
        // relies on boxes sorted by the points they need.
        const auto& boxes = ConfTable<ConfPvpAchvPointReward>().GetList();
        while (medalBoxes_ < boxes.size() && medals_ >= boxes[medalBoxes_].NeedPoint) Give(boxes[medalBoxes_++].Reward);
    }

    void ClaimPass() {
        std::int64_t& points = Held(ConfPvpResourceEnum::BS_POINT);
        const PassLevels levels(passRound_, points);
        Give(levels.Due(&ConfPvpBattlePassReward::Reward1, claimed_));
        if (habit_.premium) Give(levels.Due(&ConfPvpBattlePassReward::Reward2, claimed_));
        // Must follow both calls of Due, which need the level up to which rewards were claimed
        // before.
        claimed_ = levels.currentLevel;
        if (day_ % kPassDays != 0) return;
        // After the last round the first one follows: with 3 rounds, 3 % 3 + 1 is 1. The reset
        // comes after the claims, so the rewards of day 30 are still paid.
        passRound_ = passRound_ % ConfTable<ConfPvpBattlePassReward>().GetList().back().Round + 1;
        claimed_ = 0;
        points = 0;
    }

    // Spends diamonds on boxes, and pieces and gold on the clubs in use.
    void BuyBoxesAndUpgradeClubs() {
        const ConfPvpBox& box = ConfTable<ConfPvpBox>().Need(static_cast<int>(ConfPvpBoxEnum::SHOP_SHAFT_CHIP_BOX));
        // The reference stays valid while Give adds new entries to the map, so diamonds found in
        // the boxes can pay for the next ten.
        for (auto& diamonds = Held(ConfPvpResourceEnum::DIAMOND); diamonds >= box.TenDiamond;) {
            diamonds -= box.TenDiamond;
            for (int i = 0; i < 10; ++i) Give(Prizes::RewardsOfBox(box.Id, chance_));
        }
        for (std::size_t i = 0; i < stars_.size(); ++i) {
            while (const auto price = Prizes::NextStarPrice(static_cast<int>(PlayableClubs()[i]), stars_[i])) {
                auto& pieces = Held(ConfPvpItemTypeEnum::GOODS, price->pieces);
                // With a price of 1000 and a fee of 200, the player needs 1800 gold. Clubs are
                // served in their order, so earlier ones get the gold first.
                if (pieces < price->count || Gold() < price->gold + kReservedEntryFees * PlayersLevel().Cost) break;
                pieces -= price->count;
                Gold() -= price->gold;
                ++stars_[i];
            }
        }
        const int top = ConfTable<ConfPvpClubStar>().GetList().back().Star;
        const bool all = std::all_of(stars_.begin(), stars_.end(), [&](int star) { return star == top; });
        // Once set, the day is no longer greater than day_, so the first day is kept.
        if (all && topStars_ > day_) topStars_ = day_;
    }

    const Habit& habit_;
    const HoleResultPool& rounds_;
    // The player, the opponents and the boxes share this generator. An additional draw anywhere
    // shifts the ones after it.
    RandomSource chance_;
    const double talent_;
    int day_ = 0, matches_ = 0;

    std::map<std::pair<int, int>, std::int64_t> bag_;  // number of items by type and id
    std::vector<int> stars_ = std::vector(PlayableClubs().size(), 1);
    int level_ = 1, streak_ = 0, bestRound_ = 99;
    std::vector<int> lately_;             // ids of the last opponents
    std::map<int, int> cupsOf_, passed_;  // cups by level; passed holes by conquest course
    std::set<int> boxes_, awards_;        // levels whose box was opened; ids of claimed achievements
    std::map<Task, int> done_;            // number of times that each task was done today
    std::map<Counter, std::int64_t> counters_;
    int medals_ = 0, passRound_ = 1, claimed_ = 0;
    std::size_t medalBoxes_ = 0;

    // The day on which each of these levels was reached; kSimulatedDays + 1: not yet.
    std::map<int, int> reached_ = {{3, kSimulatedDays + 1}, {5, kSimulatedDays + 1}, {9, kSimulatedDays + 1}};
    int topStars_ = kSimulatedDays + 1, broke_ = 0, lastWins_ = 0;
    double gold90_ = 0;
};
}  // namespace

std::vector<BalanceValue> SimulateLeaguePlayers(int players, std::uint64_t seed, const HoleResultPool& rounds) {
    std::vector<BalanceValue> values;
    for (const Habit& habit : kHabits) {
        for (int i = 0; i < players; ++i) {
            // Seed 1 and player 2 give 1015841. The habit isn't part of it, so player 2 has the
            // same talent under each habit and the habits can be compared.
            const auto own = Life(habit, rounds, seed * 1000003 + static_cast<std::uint64_t>(i) * 7919).Live();
            values.insert(values.end(), own.begin(), own.end());
        }
    }
    const auto days = [&](const char* habit) { return Quantile(SortedValues(values, habit, 0, "topStars"), 0.5); };
    // Medians of 150 and 200 days give 0.75. If the typical player of both habits doesn't get
    // there, 401 / 401 gives 1.
    values.push_back({"premium", 0, "share", days("premium") / days("daily")});
    return values;
}
