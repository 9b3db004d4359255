#include "career/progression/TalentManager.h"

#include <algorithm>
#include <cmath>

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"
#include "services/ServerLogManager.h"

namespace GameLogic {
namespace {
// The cells above, below, left and right of this one. Cells are numbered from 1, row by row.
std::vector<int> AdjacentCells(int cell) {
    constexpr int kColumns = TalentManager::kColumns;
    std::vector<int> cells = {cell - kColumns, cell + kColumns};
    if (cell % kColumns != 1) cells.push_back(cell - 1);
    if (cell % kColumns != 0) cells.push_back(cell + 1);
    std::erase_if(cells, [](int c) { return c < 1; });
    return cells;
}

bool Contains(const std::vector<int>& list, int value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}
}  // namespace

std::vector<int> TalentManager::NeighbourCells(const std::vector<int>& cells) {
    std::vector<int> neighbours;
    for (const int cell : cells) {
        for (const int adjacentCell : AdjacentCells(cell)) {
            if (!Contains(neighbours, adjacentCell) && !Contains(cells, adjacentCell))
                neighbours.push_back(adjacentCell);
        }
    }
    return neighbours;
}

// ── the tables ──

void TalentManager::ReadTables() {
    tablesVersion_ = ConfigManger::Instance().TableChangeCount();
    talents_.clear();
    std::unordered_map<int, int> cells;  // cell to talent
    for (const ConfTalent2& row : ConfTable<ConfTalent2>().GetList()) {
        const bool isUnlockedByVideo = row.UnlockNeed == "ADS";
        Talent talent{.conf = &row, .isUnlockedByVideo = isUnlockedByVideo};
        if (!isUnlockedByVideo) talent.price = RewardUtil::StrToRewardList(row.UnlockNeed);
        talents_.emplace(row.Id, std::move(talent));
        for (const int cell : row.GridOcuupy) {
            if (cells.emplace(cell, row.Id).second) continue;
            GolfDebug::LogError(
                "TalentManager , BuildIndexTalentDic , talentDic.ContainsKey(talent.GridIndex) , gridIndexI = ", cell);
        }
    }
    for (auto& [id, talent] : talents_) {
        for (const int cell : NeighbourCells(talent.conf->GridOcuupy.Array)) {
            const auto found = cells.find(cell);
            if (found != cells.end() && !Contains(talent.neighbours, found->second))
                talent.neighbours.push_back(found->second);
        }
    }
    for (const ConfTalentLevelUp& row : ConfTable<ConfTalentLevelUp>().GetList()) {
        const auto talent = talents_.find(row.TalentId);
        if (talent == talents_.end()) continue;
        talent->second.levels.push_back({&row, RewardUtil::StrToRewardList(row.UpgradeNeed)});
        talent->second.maxLevel = std::max(talent->second.maxLevel, row.Level);
    }
}

const TalentManager::Talent* TalentManager::FindTalent(int talentId) {
    if (tablesVersion_ != ConfigManger::Instance().TableChangeCount()) ReadTables();
    const auto found = talents_.find(talentId);
    return found == talents_.end() ? nullptr : &found->second;
}

const TalentManager::Level* TalentManager::NextLevel(const Talent& talent, int level) {
    for (const Level& row : talent.levels) {
        if (row.conf->Level == level + 1) return &row;
    }
    return nullptr;
}

// ── unlocking ──

bool TalentManager::IsTalentSystemOpen() { return FastLink::RoleMiniData().matchId != ConfMatchEnum::CGL; }
bool TalentManager::IsUnlocked(int talentId) { return FastLink::RoleData().IsUnlockTalent(talentId); }

// A small talent needs one unlocked neighbour; for a big one, all neighbours must be unlocked.
bool TalentManager::HasRequiredNeighbours(const Talent& talent) {
    if (talent.conf->IsFirst) return true;
    const RoleData& role = FastLink::RoleData();
    const auto unlocked = [&role](int id) { return role.IsUnlockTalent(id); };
    const auto& list = talent.neighbours;
    return talent.conf->GridOcuupy.Length() > 1 ? std::all_of(list.begin(), list.end(), unlocked)
                                                : std::any_of(list.begin(), list.end(), unlocked);
}

bool TalentManager::AvailableToUnlock(int talentId) {
    if (IsUnlocked(talentId)) return false;
    const Talent* talent = FindTalent(talentId);
    return talent && ItemDataExtensions::IsEnough(talent->price) && HasRequiredNeighbours(*talent);
}

bool TalentManager::IsCanNotUnLockAndTip(int talentId) {
    const Talent* talent = FindTalent(talentId);
    if (!talent) return true;
    if (!ItemDataExtensions::IsEnough(talent->price)) {
        TheAppCallbacks().ShowTip(ItemDataExtensions::GetLackOfStr(talent->price));
        return true;
    }
    if (HasRequiredNeighbours(*talent)) return false;
    TheAppCallbacks().ShowTip(i18nManager::i18n(talent->conf->GridOcuupy.Length() > 1
                                                    ? "cs_talent_unlock_need_all_adjacent"
                                                    : "cs_talent_unlock_need_adjacent"));
    return true;
}

bool TalentManager::UnlockTalent(int talentId) {
    RoleData& role = FastLink::RoleData();
    if (role.IsUnlockTalent(talentId) || IsCanNotUnLockAndTip(talentId)) return false;
    const Talent& talent = *FindTalent(talentId);
    {
        ScopedSave scopedSave;
        if (!Item().CostItem(talent.price, ItemChangeReason::TalentUnlock)) return false;
        role.UnlockTalent(talentId);
        AddUnlockExpToGroup(talent);
        LoadAllTalentEffects();
        SaveData(role);
    }
    ActionManager::TalentUI::OnTalentUnlock.Raise(talent.conf);
    ActionManager::Common::RefreshMainUI.Raise();
    ServerLogManager::LogTalentUnlock(talentId);
    return true;
}

void TalentManager::AddUnlockExpToGroup(const Talent& talent) {
    const auto code = EnumFromName<ConfTalentGroupEnum>(talent.conf->Group);
    const ConfTalentGroup* group = code ? GetConfTalentGroupByCode(*code) : nullptr;
    if (group) FastLink::RoleData().AddTalentTotalExp(group->Id, ConfConst::TALENT_UNLOCK_EXP_ADD);
}

// ── levels ──

bool TalentManager::IsMaxLevel(int talentId) {
    const int level = FastLink::RoleData().GetTalentLevel(talentId);
    const Talent* talent = FindTalent(talentId);
    return level >= 1 && level >= (talent ? talent->maxLevel : 1);
}
bool TalentManager::IsNotOneLevel(const ConfTalent2* confTalent) {
    const Talent* talent = confTalent ? FindTalent(confTalent->Id) : nullptr;
    return talent && talent->levels.size() > 1;
}

bool TalentManager::AvailableToUpgrade(int talentId) {
    const int level = FastLink::RoleData().GetTalentLevel(talentId);
    const Talent* talent = level >= 1 ? FindTalent(talentId) : nullptr;
    if (!talent || level >= talent->maxLevel) return false;
    const Level* next = NextLevel(*talent, level);
    return next && ItemDataExtensions::IsEnough(next->price);
}

bool TalentManager::UpgradeTalent(int talentId) {
    RoleData& role = FastLink::RoleData();
    const int level = role.GetTalentLevel(talentId);
    if (level < 1) {
        GolfDebug::LogError("天赋未解锁不能升级 tid=", talentId);
        return false;
    }
    const Talent* talent = FindTalent(talentId);
    if (!talent || level >= talent->maxLevel) return false;
    const Level* next = NextLevel(*talent, level);
    if (!next) {
        GolfDebug::LogError("找不到下一个等级的配置 tid=", talentId, " level=", level + 1);
        return false;
    }
    if (!ItemDataExtensions::IsEnough(next->price)) {
        TheAppCallbacks().ShowTip(ItemDataExtensions::GetLackOfStr(next->price));
        return false;
    }
    {
        ScopedSave scopedSave;
        if (!Item().CostItem(next->price, ItemChangeReason::TalentUnlock)) return false;
        role.UpgradeTalent(talentId);
        LoadAllTalentEffects();
        AddUnlockExpToGroup(*talent);
        SaveData(role);
    }
    ActionManager::TalentUI::OnTalentUpgrade.Raise(talent->conf);
    return true;
}

// ── effects ──

void TalentManager::DestroyInstance() {
    _talentEffectCache.clear();
    _abilityAddonCache.clear();
}

void TalentManager::LoadAllTalentEffects() { LoadEffects(DataManager::Instance().roleData.get()); }

void TalentManager::LoadEffects(const RoleData* role) {
    DestroyInstance();
    roleId_ = role ? role->roleId : 0;
    if (!role) return;
    for (const auto& [talentId, level] : role->_talentDict) AddEffect(talentId, level);
}

void TalentManager::EnsureEffectsLoaded() { EnsureEffectsLoaded(DataManager::Instance().roleData.get()); }

void TalentManager::EnsureEffectsLoaded(const RoleData* role) {
    if (roleId_ != (role ? role->roleId : 0)) LoadEffects(role);
}

namespace {
std::optional<ConfTalentEffectEnum> EffectOf(const ConfTalent2* conf) {
    if (!conf) {
        GolfDebug::LogError("找不到天赋配置");
        return std::nullopt;
    }
    const auto effect = EnumFromName<ConfTalentEffectEnum>(conf->EftType);
    if (!effect) GolfDebug::LogError("找不到天赋效果枚举类型 eftType=", conf->EftType);
    return effect;
}
}  // namespace

void TalentManager::ApplyTalentEffect(int talentId, int level) {
    const ConfTalent2* conf = ConfTable<ConfTalent2>().GetByID(talentId);
    if (level <= 0) return;
    if (const auto effect = EffectOf(conf)) _talentEffectCache[*effect] += conf->EftValue;
}

void TalentManager::AddEffect(int talentId, int level) {
    const Talent* talent = FindTalent(talentId);
    const auto type = EffectOf(talent ? talent->conf : nullptr);
    if (!type) return;
    const ConfTalentLevelUp* row = level > 1 ? GetConfTalentLevelUpByTalentCode(talentId, level) : nullptr;
    _talentEffectCache[*type] += row ? row->EftValue : talent->conf->EftValue;

    const ConfTalentEffect* effect = ConfTable<ConfTalentEffect>().GetByID(*type);
    if (!effect || effect->AbilityItems.Length() == 0) return;
    const float addonPerAbility = AddonToEachAbility(*effect, level);
    for (const int ability : effect->AbilityItems)
        _abilityAddonCache[static_cast<ConfAbilityEnum>(ability)] += addonPerAbility;
}

float TalentManager::AddonToEachAbility(const ConfTalentEffect& effect, int level) {
    const float totalAddon = std::trunc(8.0f * std::pow(static_cast<float>(level), 0.9f));
    return std::max(1.0f, totalAddon / static_cast<float>(effect.AbilityItems.Length()));
}

float TalentManager::GetEnergyReduceRatio() {
    EnsureEffectsLoaded();
    return std::clamp(_talentEffectCache.Get(ConfTalentEffectEnum::EFT_Focus, 0.0f), 0.0f, 1.0f);
}
float TalentManager::GetBattlePassPtAddRatio() {
    EnsureEffectsLoaded();
    return std::clamp(_talentEffectCache.Get(ConfTalentEffectEnum::EFT_BATTLEPASS, 0.0f), 0.0f, 1.0f);
}
int TalentManager::GetBattleAddPoint() { return IsTalentSystemOpen() ? ConfConst::TALENT_POINT_ADD_BY_BATTLE : 0; }

int TalentManager::GetAbilityAddon(ConfAbilityEnum ability) {
    return AbilityAddon(DataManager::Instance().roleData.get(), ability);
}
int TalentManager::AbilityAddon(const RoleData* role, ConfAbilityEnum ability) {
    EnsureEffectsLoaded(role);
    return TruncateToInt(_abilityAddonCache.Get(ability, 0.0f));
}
int TalentManager::GetTotalAbilityAddon() {
    EnsureEffectsLoaded();
    float sum = 0;
    for (const auto& [ability, addon] : _abilityAddonCache) sum += std::abs(addon);
    return TruncateToInt(sum);
}

// ── groups and rows ──

int TalentManager::GetTalentGroupUnlockedStar(const ConfTalentGroup* group) {
    if (!group) return 0;
    const int exp = FastLink::RoleData().GetTalentExp(group->Id);
    int star = 0;
    for (const ConfTalentGroupLevelUp& row : ConfTable<ConfTalentGroupLevelUp>().GetList()) {
        if (row.GroupId == group->Id && row.ExpNeedTotal <= exp) star = std::max(star, row.Star);
    }
    return star;
}

const ConfTalentGroup* TalentManager::GetTalentGroupByIndex(int groupIndex) {
    for (const ConfTalentGroup& row : ConfTable<ConfTalentGroup>().GetList()) {
        if (row.BgIndex == groupIndex) return &row;
    }
    GolfDebug::LogError("TalentManager , ConfTalentGroup , groupIndex = ", groupIndex);
    return nullptr;
}

const ConfTalentGroup* TalentManager::GetConfTalentGroupByCode(ConfTalentGroupEnum group) {
    return ConfTable<ConfTalentGroup>().GetByID(group);
}

std::vector<const ConfTalent2*> TalentManager::GetAllConfTalent() {
    std::vector<const ConfTalent2*> list;
    for (const ConfTalent2& row : ConfTable<ConfTalent2>().GetList()) list.push_back(&row);
    return list;
}

// If several rows match, the last one counts.
const ConfTalentGroupLevelUp* TalentManager::GetConfTalentGroupLevelUpByTalentCode(int groupId, int star) {
    const ConfTalentGroupLevelUp* found = nullptr;
    for (const ConfTalentGroupLevelUp& row : ConfTable<ConfTalentGroupLevelUp>().GetList()) {
        if (row.GroupId == groupId && row.Star == star) found = &row;
    }
    return found;
}
const ConfTalentLevelUp* TalentManager::GetConfTalentLevelUpByTalentCode(int talentId, int level) {
    const ConfTalentLevelUp* found = nullptr;
    if (const Talent* talent = FindTalent(talentId)) {
        for (const Level& row : talent->levels) {
            if (row.conf->Level == level) found = row.conf;
        }
    }
    return found;
}
}  // namespace GameLogic
