// The golfer's twelve abilities: their experience and levels, and the levels that a round is played with, which also
// depend on play style, clubs, ball and talents.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Training.h"

struct RoleData;
struct RoleMiniData;

namespace GameLogic {
class AbilityManager : public Singleton<AbilityManager>, public IAbilityManager {
public:
    UserAbility* GetAbility(ConfAbilityEnum id) override;
    UserAbility* GetAbility(int id) override;
    AbilityLevels GetBattleAbilityLevelDic() override;
    void InitData(int rebirthCount) override;
    int AddAbilityExp(ConfAbilityEnum id, int exp, bool save) override;
    void SetAbilityLevel(ConfAbilityEnum id, int level) override;

    // Updates the ability levels in the golfer's summary, which SelectRoleUI and the career home show. Doesn't save it.
    // Called for a new golfer, when a club is upgraded, and when AddAbilityExp raises a level. Another club, ball or
    // talent shows only at the next call, or once the golfer is loaded again.
    void UpdateMiniAbilityLevelData();
    // The same for any golfer. DataManager calls it when it loads one.
    static void UpdateAbilitySummary(RoleMiniData& summary, const RoleData& role);
    // Grants experience from "ability:amount|..." and returns what was granted.
    std::vector<UserAbility> AddAbility(const std::string& abilitystr);

private:
    static AbilityLevels AbilityLevelsInBattle(const RoleMiniData& summary, const RoleData& role);
};
}  // namespace GameLogic
