/*
 * Pairs a snapshot of old abilities with the golfer's current ones and shows the difference as
 * list rows. The properties constructor builds the row data, the screen hands it to the list once
 * it is active, and AbilityChangeItem::SetData draws a row from it.
 */
#include "career/progression/screens/AbilityChangeUI.h"

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfigManger.h"
#include "facade/Training.h"
#include "ui/common/UIUtil.h"

std::string AbilityChangeData::AbilityName() const {
    const ConfAbility* const confAbility = ConfTable<ConfAbility>().GetByID(confAbilityEnum);
    if (confAbility) return confAbility->Name;
    GolfDebug::LogError("AbilityChangeData , AbilityName , get , confAbility == null , confAbilityEnum = ",
                        confAbilityEnum);
    return "";
}

int AbilityChangeData::AbilityAdd() const {
    // Going from level 3 to 5 gives 2, and a drop gives 0. Gains are capped at 10000.
    return Utility::KeepInRange(userAbilityNow.Level - userAbilityOld.Level, 0, 10000);
}

AbilityChangeUIProperties::AbilityChangeUIProperties(const OrderedMap<ConfAbilityEnum, UserAbility>& oldAbilityDic) {
    // Walking the table gives the rows its order, whatever the order of the old map.
    for (const ConfAbility& row : ConfTable<ConfAbility>().GetList()) {
        const UserAbility* const oldAbility = oldAbilityDic.Find(row.Id);
        const UserAbility* const currentAbility = GameLogic::Ability().GetAbility(row.Id);
        if (!oldAbility || !currentAbility) continue;
        auto data = std::make_shared<AbilityChangeData>();
        data->confAbilityEnum = row.Id;
        // Both sides are copied, so later training does not alter rows that are already built.
        data->userAbilityOld = *oldAbility;
        data->userAbilityNow = *currentAbility;
        datas.push_back(std::move(data));
    }
}

void AbilityChangeItem::SetData(int index, AbilityChangeData& data) {
    // Both halves of a row get the same shade: light for even indexes, dark for odd ones.
    for (DarkLightItem* panel : {leftPanel.Get(), rightPanel.Get()}) panel->SetLight(index % 2 == 0);
    abilityNameText->text = data.AbilityName();
    const int gained = data.AbilityAdd();
    abilityAddText->text = gained > 0 ? Utility::SafeFormat("+{0}", gained) : "";
    expBar->fill = data.userAbilityNow.FillAmount();
    abilityLevel->text = Utility::SafeFormat("Lv{0}", data.userAbilityNow.Level);
}

void AbilityChangeUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<AbilityChangeUI>); }
