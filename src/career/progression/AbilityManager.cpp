/*
 * Turns experience into ability levels and keeps what depends on them up to date. The trained
 * levels are in the role's abilityDic; the levels used in play are computed from them with style,
 * clubs, ball and talents, and stored in the role's summary. InitData and AddAbilityExp change the
 * experience and then refresh that summary, the latter just when a level was gained. The order is
 * experience, summary, achievements, save, because each step uses the one before.
 */
#include "career/progression/AbilityManager.h"

#include <algorithm>
#include <climits>

#include "career/progression/TalentManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/ScopedSave.h"

namespace GameLogic {
namespace {
// Flat bonus and percent of the trained level, by ability.
using Bonuses = OrderedMap<int, std::pair<int, int>>;

// A later entry for an ability replaces the earlier one, also when it comes from another club.
void ReadBonuses(Bonuses& bonuses, const std::string& bonusText) {
    // Each group has three numbers: ability, flat bonus, percent. The group 4, 2, 10 gives ability
    // 4 two levels plus 10 percent.
    for (const auto& group : Utility::PaserGroupValues(bonusText, 3)) bonuses[group[0]] = {group[1], group[2]};
}

// Integer division drops the fraction: with a flat bonus of 2 and 10 percent, level 35 gives 2 +
// 350 / 100 = 5. An ability without an entry gets 0.
int BonusLevels(const Bonuses& bonuses, ConfAbilityEnum id, int level) {
    const auto* bonus = bonuses.Find(static_cast<int>(id));
    return bonus ? bonus->first + level * bonus->second / 100 : 0;
}

// The experience that puts an ability at this level. A level is reached only above its row's TotalExp, hence the + 1.
int MinExpForLevel(int level) {
    // Kept for a level that has no row. If the table ends at 50, level 60 logs an error and gets
    // the experience for 50; a level below the lowest row gets 0. The rows need not be sorted.
    const ConfAbilityLevel* nearestLower = nullptr;
    for (const ConfAbilityLevel& row : ConfTable<ConfAbilityLevel>().GetList()) {
        if (row.Level == level) return row.TotalExp + 1;
        if (row.Level < level && (!nearestLower || row.Level > nearestLower->Level)) nearestLower = &row;
    }
    GolfDebug::LogError("AbilityManager , no ConfAbilityLevel , level = ", level);
    return nearestLower ? nearestLower->TotalExp + 1 : 0;
}
}  // namespace

// The pointer leads into the role's own data, so changes through it change the role. It is null
// for an unknown ability, and must not be kept across InitData, which clears the dictionary.
UserAbility* AbilityManager::GetAbility(ConfAbilityEnum id) {
    UserAbility* ability = FastLink::RoleData().abilityDic.Find(id);
    if (!ability) GolfDebug::LogError("ability id not found in dict, id=", id);
    return ability;
}

UserAbility* AbilityManager::GetAbility(int id) {
    UserAbility* ability = FastLink::RoleData().abilityDic.Find(static_cast<ConfAbilityEnum>(id));
    if (!ability) GolfDebug::LogError("ability id not found in dict, id=", id);
    return ability;
}

AbilityLevels AbilityManager::GetBattleAbilityLevelDic() {
    return AbilityLevelsInBattle(FastLink::RoleMiniData(), FastLink::RoleData());
}

// Style comes from `summary`, abilities and ball from `role`. The clubs are those in
// FastLink::GameData(), whichever role is passed.
AbilityLevels AbilityManager::AbilityLevelsInBattle(const RoleMiniData& summary, const RoleData& role) {
    // Clubs and ball have separate maps, so their bonuses for the same ability add up, whereas
    // those of two clubs replace each other.
    Bonuses clubs, ball;
    for (const auto& [kind, club] : FastLink::GameData().golfShaft.EquipedShaft()) {
        // Shaft and stars together form the row's id: shaft 12 with 3 stars is row 1203. A club
        // without a row gives no bonus.
        const int id = club->shaftId * 100 + club->starCount2;
        if (const auto* row = ConfTable<ConfGolfShaftAttribute>().GetByID(id)) ReadBonuses(clubs, row->Abilities);
    }
    if (const ConfGolfBall* row = Ball().GetBallConfig(role.ballData.ballId)) ReadBonuses(ball, row->Abilities);

    const int styleId = static_cast<int>(summary.style);
    const ConfPlayStyle* style = ConfTable<ConfPlayStyle>().GetByID(styleId);
    if (!style) GolfDebug::LogError("AbilityManager , confPlayStyle == null , id = ", styleId);
    // Ability ids count from 1 and the lists from 0. A missing style or a list that is too short
    // gives the default, which leaves the trained level as it is: base 0 and ratio 100.
    const auto valueOrDefault = [](const ListInt* list, ConfAbilityEnum id, int defaultValue) {
        const int index = static_cast<int>(id) - 1;
        return list && index >= 0 && index < list->Length() ? (*list)[index] : defaultValue;
    };

    AbilityLevels levels;
    for (const auto& [id, ability] : role.abilityDic) {
        const int base = valueOrDefault(style ? &style->BaseAbilityLevel : nullptr, id, 0);
        const int ratio = valueOrDefault(style ? &style->AbilityRatio : nullptr, id, 100);
        // The percentages apply to the trained level, not to the sum, and each is rounded down by
        // itself. Level 30 with base 5, ratio 110 and a club bonus of 2 plus 10 percent gives 5 +
        // 33 + 5 = 43, before ball and talents.
        levels[id] = base + ability.Level * ratio / 100 + BonusLevels(clubs, id, ability.Level) +
                     BonusLevels(ball, id, ability.Level) + TalentManager::Instance().AbilityAddon(&role, id);
    }
    return levels;
}

void AbilityManager::InitData(int rebirthCount) {
    const auto& props = ConfTable<ConfBaseProp>();
    // Rebirth 0 uses row 100, rebirth 2 row 102. Beyond the table the last row is used; with an
    // empty table the abilities stay unchanged.
    const ConfBaseProp* prop = props.GetByID(100 + rebirthCount);
    if (!prop) {
        GolfDebug::LogError("propTable is null,id=", 100 + rebirthCount);
        if (props.GetList().empty()) return;
        prop = &props.GetList().back();
    }
    auto& abilities = FastLink::RoleData().abilityDic;
    abilities.clear();
    int i = 0;
    for (const ConfAbility& row : ConfTable<ConfAbility>().GetList()) {
        // Start levels are matched by the position of the ability in its table, not by its id, so
        // the two orders must agree. An ability without a start level begins with no experience.
        abilities[row.Id] = UserAbility(row.Id, i < prop->AbilityLv.Length() ? MinExpForLevel(prop->AbilityLv[i]) : 0);
        ++i;
    }
    UpdateMiniAbilityLevelData();
}

void AbilityManager::UpdateMiniAbilityLevelData() {
    UpdateAbilitySummary(FastLink::RoleMiniData(), FastLink::RoleData());
}

void AbilityManager::UpdateAbilitySummary(RoleMiniData& summary, const RoleData& role) {
    // Needs the style in `summary` to be set already. The stored levels include the bonuses,
    // whereas the total below adds up the trained levels alone.
    summary.abilityDic = AbilityLevelsInBattle(summary, role);
    summary.totalAbilityLevel = 0;
    for (const auto& [id, ability] : role.abilityDic) summary.totalAbilityLevel += ability.Level;
}

// Returns the number of levels gained. It is 0 for an unknown ability or for an amount of 0 or
// less, and then nothing is saved either.
int AbilityManager::AddAbilityExp(ConfAbilityEnum id, int exp, bool save) {
    if (exp <= 0) return 0;
    UserAbility* ability = GetAbility(id);
    if (!ability) return 0;
    RoleData& role = FastLink::RoleData();
    // Caps the amount so that the sum cannot overflow: 50 below INT_MAX, a gain of 200 adds just
    // 50.
    const int gainedLevels = ability->AddExp(std::min(exp, INT_MAX - ability->CurExp));
    // Without a new level, summary and achievements still hold, so saving the role is enough.
    if (gainedLevels <= 0) {
        if (save) SaveData(role);
        return gainedLevels;
    }

    UpdateMiniAbilityLevelData();
    // The loop meets at least the ability just raised, so `lowest` does not stay INT_MAX. The
    // highest level serves the goal for one ability, the lowest the goal for all of them.
    int highest = 0, lowest = INT_MAX;
    for (const auto& [other, value] : role.abilityDic) {
        highest = std::max(highest, value.Level);
        lowest = std::min(lowest, value.Level);
    }
    Achv().DoAchvUpdate(ConfAchvTriggerEnum::ABILITY_LEVEL, -highest, true);
    Achv().DoAchvUpdate(ConfAchvTriggerEnum::ALL_ABILITY_LEVEL, -lowest, true);
    if (save) {
        ScopedSave scopedSave;
        SaveData(FastLink::RoleMiniData());
        SaveData(role);
        SaveData(FastLink::GameData());  // contains the achievements
    }
    return gainedLevels;
}

std::vector<UserAbility> AbilityManager::AddAbility(const std::string& abilitystr) {
    std::vector<UserAbility> granted;
    ScopedSave scopedSave;
    for (const auto& [id, amount] : Utility::GetKeyValuePairs(abilitystr, "|", ":")) {
        const auto ability = static_cast<ConfAbilityEnum>(id);
        // Records the amount asked for, also when AddAbilityExp caps it or does not know the
        // ability. The text "3:500|7:200" gives two entries.
        granted.emplace_back(ability, amount, false);
        AddAbilityExp(ability, amount, true);
    }
    return granted;
}

// Sets the experience to the row's TotalExp. This leaves the ability on the level below, because a level is only
// reached above its TotalExp (see MinExpForLevel).
void AbilityManager::SetAbilityLevel(ConfAbilityEnum id, int level) {
    const auto& rows = ConfTable<ConfAbilityLevel>().GetList();
    const auto row = std::find_if(rows.begin(), rows.end(), [level](const auto& r) { return r.Level == level; });
    // Unlike in MinExpForLevel, a level without a row is not replaced by a lower one; the ability
    // stays as it is.
    if (row == rows.end()) return;
    UserAbility* ability = GetAbility(id);
    if (!ability) return;
    ability->CurExp = row->TotalExp;
    ability->CheckLevel();
}
}  // namespace GameLogic
