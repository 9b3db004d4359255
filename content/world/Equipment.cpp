// Clubs with their steps, fragments and balls.
#include <fmt/format.h>

#include <algorithm>

#include "World.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"

namespace {
constexpr int kStepsPerClub = 50;
// Step N of a club costs kBaseFragmentsPerStep + N fragments. Each step beyond kStepsWithoutExtraCost adds another
// kExtraFragmentsPerStep to its own cost and to that of all later steps.
constexpr int kBaseFragmentsPerStep = 4;
constexpr int kStepsWithoutExtraCost = 10, kExtraFragmentsPerStep = 2;
// An ability gains a level with every second step, later with every sixth. The abilities of a club take turns then, so
// that every star raises some. Clubs stay when a golfer retires: if they were stronger, the next golfer would have no
// serious opponents.
constexpr int kStepsWithEarlyLevels = 8, kStepsPerEarlyLevel = 2, kStepsPerLateLevel = 6;
constexpr int kFirstClubId = 400001, kFirstFragmentId = 500001;

// For each kind of club: the abilities that it raises, and the figures that the game shows for it, which each step
// raises a little. No ability may belong to two kinds, because only the last one would count.
struct ClubKind {
    std::vector<int> abilities;
    int strength, accuracy, spin;
};
const ClubKind kClubKinds[] = {{{1, 2}, 210, 30, 12},
                               {{3, 4}, 170, 36, 18},
                               {{5, 6, 7}, 130, 42, 26},
                               {{8, 9}, 80, 48, 34},
                               {{10, 11, 12}, 20, 49, 4}};

struct Ball {
    ConfGolfBallEnum id;
    int durability, windResist, strength, accuracy, spin;
    const char* abilities;
};
constexpr int kWearPerRound = 9;  // durability that a ball loses in 18 holes
const Ball kBalls[] = {
    {ConfGolfBallEnum::Normal, -1, 0, 50, 50, 50, ""},
    {ConfGolfBallEnum::DurableTour, 10 * kWearPerRound, 5, 60, 55, 50, "1:4:0|3:4:0"},
    {ConfGolfBallEnum::SpinMaster, 4 * kWearPerRound, 0, 50, 60, 80, "6:7:0|7:8:0"},
    {ConfGolfBallEnum::WindResist, 4 * kWearPerRound, 30, 50, 70, 45, "2:5:0|4:5:0"},
    {ConfGolfBallEnum::Sand, 4 * kWearPerRound, 0, 50, 65, 70, "8:8:0|9:7:0"},
    {ConfGolfBallEnum::Easter, 4 * kWearPerRound, 5, 55, 75, 60, "10:6:0|11:6:0|12:6:0"},
    {ConfGolfBallEnum::Xmas, 4 * kWearPerRound, 10, 75, 65, 60, "1:7:0|5:6:0|11:5:0"},
};
}  // namespace

void MakeEquipment(World& world) {
    for (const Ball& ball : kBalls) {
        auto& row = world.GetOrReport<ConfGolfBall>(ball.id);
        row.Durability = ball.durability;
        row.WindResist = ball.windResist;
        row.Strength = ball.strength;
        row.Accuracy = ball.accuracy;
        row.Spin = ball.spin;
        row.Abilities = ball.abilities;
    }
    for (int step = 1; step <= kStepsPerClub; ++step) {
        world.Rows<ConfGolfShaftStar>().push_back(
            {{},
             step,
             step,
             kBaseFragmentsPerStep + step + kExtraFragmentsPerStep * std::max(step - kStepsWithoutExtraCost, 0)});
    }
    int kindNumber = 0;
    for (const ClubKind& kind : kClubKinds) {
        const int clubId = kFirstClubId + kindNumber, fragmentId = kFirstFragmentId + kindNumber;
        ++kindNumber;
        auto& info = world.GetOrReport<ConfGolfShaftInfo>(clubId);
        info.Icon = std::to_string(kindNumber);
        info.Type = kindNumber;
        info.ChipId = fragmentId;
        info.Tier = 3;
        auto& fragment = world.GetOrReport<ConfShaftChip>(fragmentId);
        fragment.Icon = std::to_string(fragmentId);
        fragment.Tier = 2;
        for (int step = 1; step <= kStepsPerClub; ++step) {
            auto& row = world.Add<ConfGolfShaftAttribute>(clubId * 100 + step);
            row.ShaftId = clubId;
            row.Star = step;
            row.Strength = kind.strength + 2 * step;
            row.Accuracy = static_cast<float>(kind.accuracy + step) / 100;
            row.Spin = kind.spin + step;
            const int abilityCount = static_cast<int>(kind.abilities.size());
            for (int i = 0; i < abilityCount; ++i) {
                const int headStart = kStepsPerLateLevel * i / abilityCount;
                const int levels = std::min(step, kStepsWithEarlyLevels) / kStepsPerEarlyLevel +
                                   (std::max(step - kStepsWithEarlyLevels, 0) + headStart) / kStepsPerLateLevel;
                row.Abilities += fmt::format("{}{}:{}:0", i == 0 ? "" : "|", kind.abilities[i], levels);
            }
        }
    }
}
