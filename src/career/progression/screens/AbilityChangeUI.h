// What a competition has changed: each ability before and after.
#pragma once

#include "core/OrderedMap.h"
#include "data/save/UserAbility.h"
#include "engine/canvas/Image.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct AbilityChangeData : MyOSAItemDataBase {
    ConfAbilityEnum confAbilityEnum{};
    UserAbility userAbilityOld, userAbilityNow;

    std::string AbilityName() const;  // blank with an error line, without a row
    int AbilityAdd() const;           // levels gained, never below 0
};

struct AbilityChangeUIProperties : IScreenProperties {
    AbilityChangeUIProperties() = default;
    // Those of before against those of now. What the old ones lack is left out.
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
