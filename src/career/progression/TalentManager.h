// The talent grid: four cells wide, with each talent on one or two cells. A few talents can be unlocked from the start,
// the others next to unlocked ones. Some have several levels. Most raise the abilities that the golfer plays with;
// others save energy or bring more points for the battle pass.
#pragma once

#include <unordered_map>

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Items.h"
#include "facade/Training.h"

struct ConfTalentEffect;
struct RoleData;

namespace GameLogic {
class TalentManager : public Singleton<TalentManager>, public ITalentManager {
public:
    static constexpr int kColumns = 4;

    bool IsTalentSystemOpen() override;
    bool IsUnlocked(int talentId) override;
    bool UnlockTalent(int talentId) override;
    bool AvailableToUnlock(int talentId) override;  // shows no tip
    // Shows a tip and returns true if the golfer cannot pay the price, or if too few neighbours are unlocked.
    bool IsCanNotUnLockAndTip(int talentId) override;
    bool UpgradeTalent(int talentId) override;
    bool AvailableToUpgrade(int talentId) override;  // shows no tip
    bool IsMaxLevel(int talentId) override;
    bool IsNotOneLevel(const ConfTalent2* confTalent) override;
    void ApplyTalentEffect(int talentId, int level) override;
    void DestroyInstance() override;
    void LoadAllTalentEffects() override;
    float GetEnergyReduceRatio() override;
    float GetBattlePassPtAddRatio() override;
    int GetBattleAddPoint() override;
    int GetTalentGroupUnlockedStar(const ConfTalentGroup* group) override;
    const ConfTalentGroup* GetTalentGroupByIndex(int groupIndex) override;
    int GetTotalAbilityAddon() override;
    int GetAbilityAddon(ConfAbilityEnum ability) override;
    const ConfTalentGroup* GetConfTalentGroupByCode(ConfTalentGroupEnum group) override;
    std::vector<const ConfTalent2*> GetAllConfTalent() override;
    const ConfTalentGroupLevelUp* GetConfTalentGroupLevelUpByTalentCode(int groupId, int star) override;
    const ConfTalentLevelUp* GetConfTalentLevelUpByTalentCode(int talentId, int level) override;

    int AbilityAddon(const RoleData* role, ConfAbilityEnum ability);
    // What a talent of this level adds to each of the abilities that its effect lists.
    static float AddonToEachAbility(const ConfTalentEffect& effect, int level);

    // Returns the cells next to the given ones, but none of the given ones.
    static std::vector<int> NeighbourCells(const std::vector<int>& cells);

private:
    // A row of the level table, with its price parsed.
    struct Level {
        const ConfTalentLevelUp* conf;
        std::vector<ItemData> price;
    };
    // What the tables say about a talent, parsed only once, because red dots check every talent after each change.
    struct Talent {
        const ConfTalent2* conf;
        bool isUnlockedByVideo;
        std::vector<ItemData> price;
        std::vector<int> neighbours;  // ids of the talents next to it
        std::vector<Level> levels;
        int maxLevel = 1;
    };
    const Talent* FindTalent(int talentId);
    void ReadTables();
    bool HasRequiredNeighbours(const Talent& talent);
    static const Level* NextLevel(const Talent& talent, int level);
    void AddUnlockExpToGroup(const Talent& talent);
    void AddEffect(int talentId, int level);
    void LoadEffects(const RoleData* role);
    // Loads the effects of `role` or, without an argument, of the current golfer, unless they are loaded already.
    void EnsureEffectsLoaded();
    void EnsureEffectsLoaded(const RoleData* role);

    std::unordered_map<int, Talent> talents_;
    int tablesVersion_ = -1;  // ConfigManger::TableChangeCount() when the tables were read

    // Sums over the unlocked talents of one golfer.
    int roleId_ = 0;
    OrderedMap<ConfTalentEffectEnum, float> _talentEffectCache;
    OrderedMap<ConfAbilityEnum, float> _abilityAddonCache;
};
}  // namespace GameLogic
