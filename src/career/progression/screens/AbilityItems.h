// Abilities to look at: a row of the profile page, and the list of what a competition has changed.
#pragma once

#include "core/OrderedMap.h"
#include "data/conf/ConfEnums.h"
#include "data/save/UserAbility.h"
#include "engine/canvas/Image.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

class AbilityExpItem final : public Component {
public:
    Field<Image> expBar{this, "expBar"};
    Field<Text> abilityLevel{this, "abilityLevel"}, abilityName{this, "abilityName"};
    Field<Button> abilityHelpBtn{this, "abilityHelpBtn"};
    Field<Node> darkNode{this, "darkNode"}, lightNode{this, "lightNode"};

    void SetData(int index, const UserAbility& userAbility);
    void SetLevelInfo(const UserAbility& userAbility, bool needAnim);
    void OnEnable() override { abilityHelpBtn->onClick.Attach(this, &AbilityExpItem::OnClickHelpBtn); }
    void OnDisable() override { abilityHelpBtn->onClick.Detach(this, &AbilityExpItem::OnClickHelpBtn); }

private:
    void OnClickHelpBtn();
    ConfAbilityEnum id_{};
    Tween barTween_, levelTween_;
};

// Tells what an ability is.
void ShowAbilityHelp(ConfAbilityEnum id);

// ── before and after ──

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
