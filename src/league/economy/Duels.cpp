/*
 * Answers what a match level costs and pays, and draws a computer golfer to play against.
 * Everything is computed from the tables and the arguments, and chance comes from the caller's
 * RandomSource. PickOpponent and ComputerGolferStrength share one scale, on which cups and club
 * stars can be converted into each other.
 */
#include "league/economy/Duels.h"

#include <algorithm>
#include <cmath>

#include "data/conf/ConfConst.h"
#include "data/conf/ConfigManger.h"

namespace {
constexpr int kMinOpponentSkill = 28, kMaxOpponentSkill = 77;
constexpr int kMaxOpponentClubStar = 8;
constexpr int kCupsPerStreakStep = 300;  // cups by which a streak of three makes the next opponent stronger or weaker
// The opponent is drawn from this many golfers with the nearest number of cups. There are more at both ends of the
// list, because players stay there for months.
constexpr std::size_t kOpponentCandidates = 9, kOpponentCandidatesAtEnds = 24;

int StrengthStepsForStreak(int streak) {
    // Integer division drops incomplete steps: with rules of 3, a streak of 5 gives 1 and one of
    // -2 gives 0.
    return streak > 0 ? streak / ConfPvpConst::CONTINUE_WIN_UP_RULE : streak / ConfPvpConst::CONTINUE_LOSE_DOWN_RULE;
}
}  // namespace

const ConfPvpMatch1vs1* Duels::FindLevel(int level) {
    const auto& rows = ConfTable<ConfPvpMatch1vs1>().GetList();
    const auto found = std::ranges::find(rows, level, &ConfPvpMatch1vs1::Level);
    return found == rows.end() ? nullptr : &*found;
}

const ConfPvpMatch1vs1& Duels::LevelForCups(int cups) {
    const auto& levels = ConfTable<ConfPvpMatch1vs1>().GetList();
    // The search starts at the second row, so there is always a row before the result, and few
    // cups give the first level. The table needs at least one row and rising TotalTrophy values.
    // With 0, 300 and 600, a player with 450 cups stops at 600 and gets the row of 300.
    const auto next = std::find_if(levels.begin() + 1, levels.end(), [&](auto& row) { return row.TotalTrophy > cups; });
    return *(next - 1);
}

Duels::Outcome Duels::OutcomeOf(const ConfPvpMatch1vs1& level, bool won) {
    return won ? Outcome{2 * level.Cost, level.WinTrophy, level.WinExp} : Outcome{0, -level.LoseTrophy, level.LoseExp};
}

Duels::Strength Duels::ComputerGolferStrength(int cups) {
    // Cups outside 0 to 6000 count as the nearer end. 3000 cups give a fraction of 0.5, so a skill
    // of 52 (52.5 cut off) and 4.5 stars.
    const double fraction = std::clamp(cups / kMaxOpponentCups, 0.0, 1.0);
    return {static_cast<int>(kMinOpponentSkill + (kMaxOpponentSkill - kMinOpponentSkill) * fraction),
            1 + (kMaxOpponentClubStar - 1) * fraction};
}

const ConfPvpMatch1vs1Npc& Duels::PickOpponent(int cups, double averageClubStar, int streak,
                                               std::span<const int> recentOpponents, RandomSource& random) {
    // Reverses the star formula of ComputerGolferStrength: 4.5 stars are worth 3000 cups.
    const double cupsForStars = (averageClubStar - 1) / (kMaxOpponentClubStar - 1) * kMaxOpponentCups;
    // Cups and clubs count equally. 2000 cups and clubs worth 3000 give 2500, and a streak of one
    // step raises that to 2800.
    const double targetCups = (cups + cupsForStars) / 2 + kCupsPerStreakStep * StrengthStepsForStreak(streak);
    std::vector<const ConfPvpMatch1vs1Npc*> golfers;
    for (const auto& golfer : ConfTable<ConfPvpMatch1vs1Npc>().GetList()) golfers.push_back(&golfer);
    const auto distance = [&](const ConfPvpMatch1vs1Npc& golfer) {
        const bool isRecent = std::ranges::find(recentOpponents, golfer.Id) != recentOpponents.end();
        // Recent opponents are moved far back, not removed, so a short list still yields a golfer.
        return std::abs(golfer.Trophy - targetCups) + (isRecent ? 10 * kMaxOpponentCups : 0);
    };
    const bool atEnd = targetCups <= 0 || targetCups >= kMaxOpponentCups;
    // The limit to the list's size keeps the partial sort in range.
    const std::size_t candidateCount =
        std::min(atEnd ? kOpponentCandidatesAtEnds : kOpponentCandidates, golfers.size());
    std::partial_sort(golfers.begin(), golfers.begin() + static_cast<std::ptrdiff_t>(candidateCount), golfers.end(),
                      [&](auto* a, auto* b) { return distance(*a) < distance(*b); });
    // Relies on Range leaving out its upper bound, and on a table with at least one golfer.
    return *golfers[static_cast<std::size_t>(random.Range(0, static_cast<std::int64_t>(candidateCount)))];
}
