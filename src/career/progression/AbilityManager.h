// The golfer's twelve abilities: experience and the levels that follow from it, and the levels that a round is played
// with, after play style, clubs, ball and talents.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class AbilityManager : public Singleton<AbilityManager>, public IAbilityManager {
public:
    UserAbility* GetAbility(ConfAbilityEnum id) override;
    UserAbility* GetAbility(int id) override;
    AbilityLevels GetBattleAbilityLevelDic() override;
    void InitData(int rebirthCount) override;
    int AddAbilityExp(ConfAbilityEnum id, int exp, bool save) override;
    void SetAbilityLevel(ConfAbilityEnum id, int level) override;

    // What the role selection and the home show. Clubs and levels refresh it; nothing is written.
    void UpdateMiniAbilityLevelData();
    static void SumUp(RoleMiniData& summary, const RoleData& role);
    // Grants experience from "ability:amount|..."; gives what was granted.
    std::vector<UserAbility> AddAbility(const std::string& abilitystr);

private:
    static AbilityLevels BattleLevels(const RoleMiniData& summary, const RoleData& role);
};
}  // namespace GameLogic
