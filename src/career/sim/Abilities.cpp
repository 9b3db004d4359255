/*
 * Turns a golfer's stored abilities into the numbers that a round is played with. Abilities fills
 * a cache inside PlayerData on first use, from the save for the player's golfer and from the
 * ConfNpc row for the others. Conditions then adjusts single values for course, green speed and
 * wind, weights them, and sums them by kind of shot and finally by the par of a hole. Because of
 * the cache, a later change of form or level reaches an existing PlayerData only through
 * SyncPlayerAbility.
 */
#include "career/sim/Abilities.h"

#include <algorithm>
#include <cmath>

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/FairwayType.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Training.h"

namespace {
constexpr int kAbilityCount = 12;

// Divides by the number of values that were supplied, not by twelve. The sum runs over the whole
// array, so callers must zero the unused slots first, as both do. The flag set here keeps
// Abilities from computing again.
void CacheAverageAbility(PlayerData& player, int count) {
    int sum = 0;
    for (const int ability : player._abilities) sum += ability;
    player._avgAbility = count == 0 ? 0 : sum / count;
    player._abilitiesBuilt = true;
}

// Entries beyond the twelfth are ignored, and a shorter list leaves the remaining abilities at 0
// without the base level.
void SyncNpcAbility(PlayerData& player) {
    const ListInt& list = ConfTable<ConfNpc>().GetOrThrow(player.playerId).Ability;
    const int count = std::min(list.Length(), kAbilityCount);
    player._abilities = {};
    for (int i = 0; i < count; ++i) player._abilities[i] = list[i] + ConfConst::BASE_ABILITY_LEVEL;
    CacheAverageAbility(player, count);
}

// Three straight lines that meet at winds of 3, 8 and 13, so the strength never jumps. A wind of
// 5.5 gives 2.5 / 5 * 0.12 + 0.11 = 0.17; above 13 it stays at 0.36.
double WindStrength(float wind) {
    if (wind <= 3) return wind / 3 * 0.11;
    if (wind <= 8) return (wind - 3) / 5 * 0.12 + 0.11;
    if (wind <= 13) return (wind - 8) / 5 * 0.13 + 0.23;
    return 0.36;
}

// Returns the grade (of greens, hazards, slopes or length) with which the course lowers ability `id`.
int CourseGradeForAbility(const ConfCourse& course, int id) {
    if (id >= 10) return course.Green;
    if (id >= 8) return course.Hazard;
    if (id >= 6) return course.Slope;
    return course.Len;
}

// Fast greens favour short putting and slow ones the other green abilities. At speed 15 the step
// is 1, so an ability of 100 becomes 120 for short putting (120.2 rounded down) and 89 otherwise
// (89.9 rounded down). In the two middle ranges the step is a comparison that counts as 0 or 1.
int AdjustForGreenSpeed(int ability, bool shortPutting, int speed) {
    const auto value = [&](double shortRate, double longRate, int step) {
        return shortPutting ? shortRate * ability + 0.2 * step : longRate * ability - 0.1 * step;
    };
    if (speed <= 8) return FloorToInt(value(0.6, 1.2, (speed - 6) / 2));
    if (speed <= 10) return FloorToInt(value(0.8, 1.1, speed == 10));
    if (speed <= 13) return FloorToInt(value(1, 1, speed == 13));
    return FloorToInt(value(1.2, 0.9, (speed - 13) / 2));
}

// Precomputed, because a round in the wind needs thousands of cube roots.
double CubeRoot(int number) {
    // The table is filled once, on the first call. GetAbility asks for the ability plus 100, so
    // abilities up to 923 are looked up and higher ones are calculated.
    static const auto kRoots = [] {
        std::array<double, 1024> roots{};
        for (std::size_t i = 0; i < roots.size(); ++i) roots[i] = std::pow(i, 1 / 3.0);
        return roots;
    }();
    const auto index = static_cast<std::size_t>(number);
    return index < kRoots.size() ? kRoots[index] : std::pow(number, 1 / 3.0);
}
}  // namespace

const std::array<int, 12>& Abilities(PlayerData& player) {
    if (!player._abilitiesBuilt) {
        if (IsPlayer(player)) {
            SyncPlayerAbility(player);
        } else {
            SyncNpcAbility(player);
        }
    }
    return player._abilities;
}

// Status values between the two bounds change nothing. Outside them each point counts as one
// percent: 5 above the upper bound gives 5, 5 below the lower one gives -5.
int GolferFormBonusPercent(int status) {
    if (status > ConfConst::UP_STATE_NUM) return status - ConfConst::UP_STATE_NUM;
    if (status < ConfConst::NORMAL_STATE_NUM) return status - ConfConst::NORMAL_STATE_NUM;
    return 0;
}

void SyncPlayerAbility(PlayerData& player) {
    const double form = 1 + GolferFormBonusPercent(FastLink::RoleData().status) * 0.01;
    const AbilityLevels levels = GameLogic::Ability().GetBattleAbilityLevelDic();
    const ConfAge* age = ConfTable<ConfAge>().GetByID(Age(player));
    // A missing age row is logged but doesn't stop the calculation: the golfer then gets no
    // discount and no upper limit.
    if (!age) GolfDebug::LogError("PlayerData , SyncPlayerAbility , no ConfAge row, age = ", Age(player));
    player._abilities = {};
    for (const auto& [id, level] : levels) {
        // Form and age multiply, the result is rounded up, and only then is it capped by the age's
        // Level. A level of 201 with 5 percent form and a Discount of 90 gives 189.945, so 190, or
        // 180 if Level is 180.
        double value = std::ceil((age ? age->Discount : 100) / 100.0 * (form * level));
        if (age) value = std::min<double>(value, age->Level);
        player._abilities.at(static_cast<int>(id) - 1) = static_cast<int>(value);
    }
    CacheAverageAbility(player, static_cast<int>(levels.size()));
}

int AvgAbility(PlayerData& player) {
    // Called only to make sure that the cache, which also holds the average, is filled.
    Abilities(player);
    return player._avgAbility;
}

Conditions::Conditions(const BattleData& round) : course_(Course(round)), wind_(round.windSpeed) {
    if (wind_ > 0) windStrength_ = WindStrength(wind_);
    // Looking the rows up here spares GetAbility a search on every call. A missing row throws, so
    // a Conditions object always has all twelve.
    for (int id = 1; id <= kAbilityCount; ++id) rows_[id - 1] = &ConfTable<ConfAbility>().GetOrThrow(id);
    if (const RoleData* role = DataManager::Instance().roleData.get()) {
        const auto* ball = ConfTable<ConfGolfBall>().GetByID(role->ballData.ballId);
        // A WindResist of 20 leaves 0.8 of the wind's effect. Without a role or a ball row the
        // factor stays 1.
        if (ball) ballFactor_ = 1 + static_cast<float>(ball->WindResist) / -100;
    }
}

int Conditions::GetAbility(PlayerData& player, ConfAbilityEnum abilityId) const {
    const int id = static_cast<int>(abilityId);
    int ability = Abilities(player)[id - 1];

    // The clamp keeps the grade inside the table, whatever the course row holds. The reduction
    // then can't push an ability below 5.
    const int grade = std::clamp(CourseGradeForAbility(course_, id), 1,
                                 static_cast<int>(std::size(ConfConst::COURSE_DIFFICULTY_AFFECTS)));
    ability = std::max(5, ability - ConfConst::COURSE_DIFFICULTY_AFFECTS[grade - 1]);

    // Computed once before either change, so distance and accuracy move by the same share. Any
    // fairway that isn't HARD costs distance and adds accuracy.
    const int fairwayEffect = ability * ConfConst::COURSE_FAIREWAY_AFFECTS / 100;
    const bool isHard = course_.Fairwary == FairwayType::HARD;
    if (abilityId == ConfAbilityEnum::Driving_Distance) ability += isHard ? fairwayEffect : -fairwayEffect;
    if (abilityId == ConfAbilityEnum::Driving_Accuracy) ability += isHard ? -fairwayEffect : fairwayEffect;
    if (id >= 10)
        ability = AdjustForGreenSpeed(ability, abilityId == ConfAbilityEnum::Short_Putting, course_.Stimpmeter);

    const float windRate = rows_[id - 1]->WindRate;
    if (windRate == 0 || wind_ <= 0) return ability;
    const double factor = IsPlayer(player) ? ballFactor_ : 1;
    // The cube root makes strong golfers lose a smaller share to the wind. With an ability of 116
    // the root of 216 is 6, so full wind strength 0.36 at a WindRate of 1 and a factor of 1 costs
    // 6 percent: 109.04, rounded down to 109.
    return FloorToInt((1 - factor * windStrength_ * windRate / CubeRoot(ability + 100)) * ability);
}

int Conditions::GetAbilityForPar(PlayerData& player, ConfAbilityEnum abilityId) const {
    const float rate = rows_[static_cast<int>(abilityId) - 1]->BattleRate;
    return CeilToInt(rate * static_cast<float>(GetAbility(player, abilityId)));
}

ShotAbilities Conditions::GetShotAbilities(PlayerData& player) const {
    const auto sum = [&](int first, int last) {
        int total = 0;
        // Each ability is weighted and rounded up on its own before it is added, so a sum can
        // exceed the rounded total.
        for (int id = first; id <= last; ++id) total += GetAbilityForPar(player, static_cast<ConfAbilityEnum>(id));
        return total;
    };
    return {.TEEAbility = sum(1, 2),
            .LongAbility = sum(3, 5),
            .MiddleAbility = sum(6, 7),
            .SaveAbility = sum(8, 9),
            .GreenAbility = sum(10, 12)};
}

// A par 4 counts tee, long, middle and green once; the other pars drop or repeat the long and
// middle shots. The course's Save percentage then blends in SaveAbility. With 100 for each of the
// four, a par 5 gives 500; a Save of 25 and a SaveAbility of 60 make that 375 + 15 = 390.
int Conditions::GetParAbility(const ShotAbilities& shots, int par) const {
    int sum = shots.TEEAbility + shots.LongAbility + shots.MiddleAbility + shots.GreenAbility;
    if (par == 3) sum -= shots.LongAbility;
    if (par == 5) sum += shots.MiddleAbility;
    if (par == 6) sum += shots.LongAbility + shots.MiddleAbility;
    const float saveWeight = static_cast<float>(course_.Save) / 100;
    return CeilToInt((1 - saveWeight) * static_cast<float>(sum) + saveWeight * static_cast<float>(shots.SaveAbility));
}
