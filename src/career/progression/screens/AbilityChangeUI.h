// Shows how each ability has changed during a season.
#pragma once

#include "core/OrderedMap.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/UserAbility.h"
#include "engine/canvas/Image.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct AbilityChangeData : MyOSAItemDataBase {
    ConfAbilityEnum confAbilityEnum{};
    UserAbility userAbilityOld, userAbilityNow;

    std::string AbilityName() const;  // empty, with an error in the log, when there is no row
    int AbilityAdd() const;           // levels gained, never below 0
};

struct AbilityChangeUIProperties : IScreenProperties {
    AbilityChangeUIProperties() = default;
    // Compares the old abilities with the current ones. Abilities that are missing on either side are left out.
    explicit AbilityChangeUIProperties(const OrderedMap<ConfAbilityEnum, UserAbility>& oldAbilityDic);
    std::vector<std::shared_ptr<AbilityChangeData>> datas;
};

class AbilityChangeItem final : public MyOSAItemBase<AbilityChangeData> {
public:
    Field<DarkLightItem> leftPanel{this, "leftPanel"}, rightPanel{this, "rightPanel"};
    Field<Text> abilityNameText{this, "abilityNameText"}, abilityAddText{this, "abilityAddText"};
    Field<Image> expBar{this, "expBar"};
    Field<Text> abilityLevel{this, "abilityLevel"};
    void SetData(int index, AbilityChangeData& data) override;
};

class AbilityChangeOSA final : public MyItemOSABase<AbilityChangeItem, AbilityChangeData> {};

class AbilityChangeUI final : public APanelController<AbilityChangeUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<AbilityChangeOSA> abilityChangeOSA{this, "abilityChangeOSA"};

    void AddListeners() override;
    void AfterActive() override { abilityChangeOSA->SetData(Properties().datas); }
};
