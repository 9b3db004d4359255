// How a golfer grows and fades: abilities and their levels, ages, trainings, trainers, talents.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "World.h"
#include "core/Numbers.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeople.h"

namespace {
using enum ConfMatchEnum;

// For each ability: the core ability to which it contributes, and how many percent of that; its weight in rounds; and
// how much wind reduces it.
struct Ability {
    int core, percent;
    float battleWeight, windLoss;
};
const Ability kAbilities[] = {
    {200001, 50, 2, 0.6f}, {200001, 50, 2, 1},    {200002, 34, 1, 0.8f}, {200002, 33, 1, 0.6f},
    {200002, 33, 1, 0.4f}, {200003, 50, 1, 0.5f}, {200003, 50, 1, 0.4f}, {200004, 50, 1, 0.3f},
    {200004, 50, 1, 0.3f}, {200005, 34, 1, 0},    {200005, 33, 1, 0},    {200005, 33, 1, 0},
};

constexpr int kMaxAbilityLevel = 300;
constexpr int kFirstLevelExp = 30;           // experience for the first level
constexpr double kExpGrowthFactor = 4.7e-5;  // multiplied by the level to the power of 3.5

// The highest level that an ability can have in a round, by age. Between these ages it rises evenly.
constexpr std::pair<int, int> kMaxLevelByAge[] = {{18, 150}, {20, 170}, {22, 200}, {24, 230}, {26, 255},
                                                  {28, 275}, {30, 290}, {32, 300}, {60, 300}};
constexpr int kAbilityLossStartAge = 33, kAbilityLossPermillePerYear = 16;
constexpr int kSlowerRecoveryStartAge = 30, kRecoveryLossPercentPerYear = 2;

constexpr int kStartingValueRows = 31;  // rows of starting values: 0 to 30 earlier careers
// What each earlier career of the player adds: levels to the starting abilities, and a percentage to the experience
// from rounds. Clubs are kept, too: with higher bonuses, nobody could beat the player's second golfer.
constexpr int kFirstCareerStartLevel = 15, kLevelsPerCareer = 4, kMaxStartLevel = 75;
constexpr int kExpPercentPerCareer = 2, kMaxExpPercent = 40;

struct Training {
    int days, expPerDay, energyPerDay;
    bool needsVideo;
};
constexpr Training kPlainTraining = {14, 30, 1, false}, kAdvancedTraining = {28, 60, 2, true};
// The level that each ability needs for its advanced training. The golfers of keen players reach these levels at the
// ages of 19, 20, 21 ... 38, 41 and 44.
constexpr int kLevelsForAdvancedTraining[] = {60, 75, 90, 105, 120, 132, 143, 152, 160, 168, 176, 184};
constexpr int kMinLevelsGainedByAdvanced = 5;  // for a golfer who begins the training at the level that it needs

struct Trainer {
    int id;
    ConfMatchEnum match;
    int ratio, cost, days;
};
const Trainer kTrainers[] = {
    // The first two kinds must have a term of 7 days. Refunds are a seventh of the price per day, so with a longer term
    // the golfer would get back more than they paid.
    {101, CGL, 20, 400, 7}, {102, Tier_B, 40, 1500, 7}, {103, Tier_A, 70, 6000, 7}, {104, Tier_S, 100, 40000, 7},
    {201, CGL, 15, 400, 7}, {202, Tier_B, 30, 1500, 7}, {203, Tier_A, 50, 6000, 7}, {204, Tier_S, 80, 40000, 7},
    {301, {}, 20, 60, 30},  {302, {}, 35, 200, 90},     {303, {}, 50, 400, 180},
};

const std::pair<int, const char*> kTalentAbilities[] = {
    {300001, "1|3|5"}, {300002, "2|4|7"}, {300003, "10|11|12"}, {300004, "6|8|9"}};

// The talent grid, row by row; each number is the id of the talent on that cell, and id / 100 is the talent's effect.
// Ids that end in 5 are big talents, which unlock only after all their neighbours. So two big ones must never touch:
// each would wait for the other.
constexpr int kTalentGrid[12][4] = {
    {101, 201, 601, 102}, {105, 105, 202, 205}, {602, 103, 203, 205}, {605, 605, 104, 204},
    {301, 501, 401, 302}, {502, 305, 305, 303}, {304, 503, 402, 405}, {505, 505, 504, 405},
    {701, 801, 603, 403}, {802, 705, 705, 702}, {703, 604, 803, 404}, {704, 805, 805, 804},
};
constexpr int kVideoTalentIds[] = {203, 503, 803};
constexpr const char* kTalentIcons[] = {"drive", "long", "mid", "putt", "save", "tempo", "focus", "pass"};
const ListInt kTalentEffectAbilities[] = {{1, 2}, {3, 4}, {5, 6, 7}, {10, 11, 12}, {8, 9}, {1, 4, 7, 10}, {}, {}};
constexpr int kTalentLevels = 3, kTalentLevelCost = 250;

void MakeAbilities(World& world) {
    int id = 0;
    for (const Ability& ability : kAbilities) {
        auto& row = world.GetOrReport<ConfAbility>(++id);
        for (const EnumEntry& core : EnumList<ConfCoreAbilityEnum>()) {
            if (!row.HexAttrs.empty()) row.HexAttrs += "|";
            row.HexAttrs += fmt::format("{}:{}", core.value, core.value == ability.core ? ability.percent : 0);
        }
        row.BattleRate = ability.battleWeight;
        row.WindRate = ability.windLoss;
    }
    int total = 0;
    for (int level = 1; level <= kMaxAbilityLevel; ++level) {
        const int upgradeExp = RoundToInt(kFirstLevelExp + kExpGrowthFactor * std::pow(level, 3.5));
        total += upgradeExp;
        world.Rows<ConfAbilityLevel>().push_back({{}, level, level, total, upgradeExp, 0, 0});
    }
    for (int careers = 0; careers < kStartingValueRows; ++careers) {
        auto& row = world.Add<ConfBaseProp>(100 + careers);
        row.Name = TextKey(careers ? "cs_base_prop_100_name" : "A new career");
        row.AbilityLv.Array.assign(12, std::min(kFirstCareerStartLevel + kLevelsPerCareer * careers, kMaxStartLevel));
        row.ExpBuff = std::min(kExpPercentPerCareer * careers, kMaxExpPercent);
    }
}

void MakeAges(World& world) {
    for (const auto* from = std::begin(kMaxLevelByAge); from != std::end(kMaxLevelByAge); ++from) {
        const auto* to = std::min(from + 1, std::end(kMaxLevelByAge) - 1);
        for (int age = from->first; age < std::max(to->first, from->first + 1); ++age) {
            auto& row = world.Add<ConfAge>(age);
            const int years = std::max(to->first - from->first, 1);
            row.Level = from->second + (to->second - from->second) * (age - from->first) / years;
            row.Discount = (1000 - kAbilityLossPermillePerYear * std::max(age - kAbilityLossStartAge, 0) + 5) / 10;
            row.HpRecoverDiscount = 100 - kRecoveryLossPercentPerYear * std::max(age - kSlowerRecoveryStartAge, 0);
        }
    }
}

int ExpOfLevels(World& world, int from, int count) {
    int exp = 0;
    for (const auto& row : world.Rows<ConfAbilityLevel>()) {
        if (row.Level > from && row.Level <= from + count) exp += row.UpgradeExp;
    }
    return exp;
}

void MakeTrainings(World& world) {
    for (auto& row : world.Rows<ConfSpecialTrain>()) {
        const bool isAdvanced = row.Id % 100 == 2;
        const Training& training = isAdvanced ? kAdvancedTraining : kPlainTraining;
        row.Ability = row.Id / 100;
        row.Icon = fmt::format("train_{}", row.Ability);
        row.ExpBase = training.expPerDay;
        row.TrainTime = training.days;
        if (isAdvanced) {
            const int neededExp =
                ExpOfLevels(world, kLevelsForAdvancedTraining[row.Ability - 1], kMinLevelsGainedByAdvanced);
            row.ExpBase = std::max(row.ExpBase, (neededExp + training.days - 1) / training.days);
        }
        // CheckGrowth demands exactly one pair, so trainings that are open to everybody ask for level 1 of ability 3.
        row.Requires =
            isAdvanced ? fmt::format("{}:{}", row.Ability, kLevelsForAdvancedTraining[row.Ability - 1]) : "3:1";
        row.NeedAd = training.needsVideo;
        row.ApSpeed = training.energyPerDay;
    }
    int icon = 0;
    for (auto& row : world.Rows<ConfPersonalTrian>()) {
        row.Icon = ++icon;
        row.IconBack = row.Id % 100;
        row.Type = static_cast<PersonalTrainType>(row.Id / 100);
        for (const Trainer& trainer : kTrainers) {
            if (trainer.id != row.Id) continue;
            row.MatchType = trainer.match;
            row.Ratio = trainer.ratio;
            row.WeekCost = trainer.cost;
            row.LastDays = trainer.days;
        }
    }
}

void MakeTalents(World& world) {
    for (const auto& [id, abilities] : kTalentAbilities) world.GetOrReport<ConfTalent>(id).Ability = abilities;
    for (auto& row : world.Rows<ConfTalent2>()) {
        int firstGridRow = 0;
        for (int cell = 1; cell <= 48; ++cell) {
            if (kTalentGrid[(cell - 1) / 4][(cell - 1) % 4] != row.Id) continue;
            if (row.GridOcuupy.Length() == 0) firstGridRow = (cell - 1) / 4;
            row.GridOcuupy.Array.push_back(cell);
        }
        if (row.GridOcuupy.Length() == 0) {
            world.AddError(fmt::format("content/tables/conf_talent2.csv: talent {} has no place in the grid", row.Id));
            continue;
        }
        const int effect = row.Id / 100;
        row.GridIndex = row.GridOcuupy[0];
        row.EftValue = effect > 6 ? 0.05f : 0;
        row.IsFirst = firstGridRow == 0;
        row.Group = EnumList<ConfTalentGroupEnum>()[firstGridRow / 4].name;
        row.Icon = fmt::format("talent_{}", kTalentIcons[effect - 1]);
        const bool needsVideo =
            std::find(std::begin(kVideoTalentIds), std::end(kVideoTalentIds), row.Id) != std::end(kVideoTalentIds);
        row.UnlockNeed = needsVideo ? "ADS" : fmt::format("1:201:{}", 40 + 20 * (firstGridRow + 1));
        row.Level = 1;
        if (row.GridOcuupy.Length() == 1) continue;
        for (int level = 1; level <= kTalentLevels; ++level) {
            auto& levelUp = world.Add<ConfTalentLevelUp>(row.Id * 10 + level);
            levelUp.TalentId = row.Id;
            levelUp.Level = level;
            levelUp.UpgradeNeed = fmt::format("1:201:{}", kTalentLevelCost);
            levelUp.EftValue = effect > 6 ? 0.025f * static_cast<float>(level + 1) : 0;
        }
    }
    for (int i = 0; i < static_cast<int>(std::size(kTalentEffectAbilities)); ++i) {
        world.Add<ConfTalentEffect>(i + 1).AbilityItems = kTalentEffectAbilities[i];
    }
    const char* const stars[] = {"Your caddie nods before you play", "The others stop to watch you",
                                 "Children pretend to be you"};
    for (const auto& group : world.Rows<ConfTalentGroup>()) {
        for (int star = 1; star <= 3; ++star) {
            auto& row = world.Add<ConfTalentGroupLevelUp>(group.Id * 10 + star);
            row.GroupId = group.Id;
            row.Star = star;
            row.ExpNeedUpgrade = 100;
            row.ExpNeedTotal = 100 * star;
            row.Desc =
                TextKey(group.Id == 1 ? stars[star - 1] : fmt::format("cs_talent_group_level_up_1{}_desc", star));
        }
    }
}
}  // namespace

void MakeGrowth(World& world) {
    MakeAbilities(world);
    MakeAges(world);
    MakeTrainings(world);
    MakeTalents(world);
}
