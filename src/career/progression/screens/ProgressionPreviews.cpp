/*
 * Registers previews that put a screen into a known state without playing up to it. Each entry
 * pairs a name with a function that prepares the role data or a component and returns the screen's
 * properties, or nullptr if it has none to pass. Entries that need a full set of abilities write
 * them anew first.
 */
#include "career/progression/screens/AbilityChangeUI.h"
#include "career/progression/screens/AbilityExpItem.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "core/GameConst.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/scene/Scene.h"
#include "facade/Golfers.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Gives the golfer low and high abilities, the last one at its highest level.
void MakeGolferWithAbilities() {
    ScreenPreviews::CreateGolferIfMissing();
    auto& abilities = FastLink::RoleData().abilityDic;
    for (const auto& [name, id] : EnumList<ConfAbilityEnum>()) {
        const auto ability = static_cast<ConfAbilityEnum>(id);
        // The square spreads the values: id 3 gets 400 + 9 * 230 = 2470, and id 9 gets 19030.
        abilities[ability] = UserAbility(ability, id == 12 ? 100'000'000 : 400 + id * id * 230);
    }
}
}  // namespace

void RegisterProgressionScreenPreviews() {
    ScreenPreviews::Add("TrainPersonalUI", [] { return ScreenPreviews::CreateGolferIfMissing(), nullptr; });
    ScreenPreviews::Add("AllotExpUI", [] {
        MakeGolferWithAbilities();
        FastLink::RoleData().freeExp = 1214;
        DataManager::Instance().expTimes = GameConst::EXP_TIMES;
        return nullptr;
    });
    ScreenPreviews::Add("AllotExpUI:used", [] {
        MakeGolferWithAbilities();
        FastLink::RoleData().freeExp = 1214;
        DataManager::Instance().expTimes = GameConst::EXP_TIMES;
        // Comes after MakeGolferWithAbilities, which sets the abilities anew and would undo
        // earlier changes to them.
        GameLogic::Role().NextExp(ConfAbilityEnum(3));
        GameLogic::Role().NextExp(ConfAbilityEnum(7));
        return nullptr;
    });
    ScreenPreviews::Add("AbilityExpItem", [] {
        Scene::Find<AbilityExpItem>()->SetData(1, UserAbility(ConfAbilityEnum(9), 19000));
        return nullptr;
    });
    ScreenPreviews::Add("AbilityChangeUI", [] {
        MakeGolferWithAbilities();
        // A copy, taken before the points are added, so that the properties carry the old values.
        // Ability 4, for example, then gets 900 * 4 = 3600.
        const auto before = FastLink::RoleData().abilityDic;
        for (const int id : {1, 4, 5, 9}) GameLogic::Ability().AddAbilityExp(ConfAbilityEnum(id), 900 * id, false);
        return std::make_shared<AbilityChangeUIProperties>(before);
    });
}
