// Gives the league's computer golfers, who are created in Golfers.cpp, their cups and the statistics to match.
#include "World.h"
#include "data/conf/ConfPvpMatches.h"
#include "league/economy/Duels.h"

namespace {
// A statistic of the weakest golfer and of the best, and by how much it may differ at random.
struct StatisticRange {
    double weakest, best, spread;
    int Pick(double strength, Dice& dice) const {
        const double deviation = spread * (2 * dice.Fraction() - 1);
        return static_cast<int>(weakest + (best - weakest) * strength + deviation + 0.5);
    }
};
constexpr StatisticRange kDistance = {245, 295, 6};  // yards
constexpr StatisticRange kAccuracy = {48, 78, 6}, kGreensInRegulation = {28, 76, 5},
                         kSandSaves = {14, 58, 6};  // percent
constexpr StatisticRange kTeeShots = {30, 2400, 20}, kSandShots = {12, 520, 8};
}  // namespace

void SetLeagueGolferStats(World& world) {
    auto& golfers = world.Rows<ConfPvpMatch1vs1Npc>();
    for (std::size_t i = 0; i < golfers.size(); ++i) {
        auto& row = golfers[i];
        Dice dice("league", row.Id);
        const double strength = static_cast<double>(i) / static_cast<double>(golfers.size() - 1);
        row.Trophy = static_cast<int>(Duels::kMaxOpponentCups * strength + 0.5);
        row.Drive = kTeeShots.Pick(strength, dice);
        row.DriveDist = kDistance.Pick(strength, dice);
        row.DriveAcc = kAccuracy.Pick(strength, dice);
        row.Gir = kGreensInRegulation.Pick(strength, dice);
        row.Sand = kSandShots.Pick(strength, dice);
        row.SandSave = kSandSaves.Pick(strength, dice);
    }
}
