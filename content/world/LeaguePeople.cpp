// Gives the league's computer golfers, who are created in Golfers.cpp, their cups and the statistics to match.
#include "World.h"
#include "data/conf/ConfPvpMatches.h"
#include "league/economy/Duels.h"

namespace {
// A statistic of the weakest golfer and of the best, and by how much it may differ at random.
struct Range {
    double weakest, best, spread;
    int At(double part, Dice& dice) const {
        const double off = spread * (2 * dice.Part() - 1);
        return static_cast<int>(weakest + (best - weakest) * part + off + 0.5);
    }
};
constexpr Range kDistance = {245, 295, 6};                                                             // yards
constexpr Range kAccuracy = {48, 78, 6}, kGreensInRegulation = {28, 76, 5}, kSandSaves = {14, 58, 6};  // percent
constexpr Range kTeeShots = {30, 2400, 20}, kSandShots = {12, 520, 8};
}  // namespace

void MakeLeaguePeople(World& world) {
    auto& people = world.Rows<ConfPvpMatch1vs1Npc>();
    for (std::size_t i = 0; i < people.size(); ++i) {
        auto& row = people[i];
        Dice dice("league", row.Id);
        const double part = static_cast<double>(i) / static_cast<double>(people.size() - 1);
        row.Trophy = static_cast<int>(Duels::kMaxOpponentCups * part + 0.5);
        row.Drive = kTeeShots.At(part, dice);
        row.DriveDist = kDistance.At(part, dice);
        row.DriveAcc = kAccuracy.At(part, dice);
        row.Gir = kGreensInRegulation.At(part, dice);
        row.Sand = kSandShots.At(part, dice);
        row.SandSave = kSandSaves.At(part, dice);
    }
}
