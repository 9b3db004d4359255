// The choices for a new golfer: flags with their marker on the map, portraits and play styles. Each reports a press
// through ActionManager::CreateUI, which also notifies portraits and play styles of the selection.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfPeopleEnums.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/AnimationSteps.h"
#include "ui/framework/MyItemOSABase.h"

struct ConfCountry;

struct CreateCountryData : MyOSAItemDataBase {
    explicit CreateCountryData(const ConfCountry* country) : confCountry(country) {}
    const ConfCountry* confCountry;
};

class CreateCountryItem final : public MyOSAItemBase<CreateCountryData> {
public:
    Field<Button> createCountryItem{this, "createCountryItem"};
    Field<Image> countryImage{this, "countryImage"}, selectImage{this, "selectImage"};

    void SetData(int index, CreateCountryData& data) override;
    void RefreshLight();  // lights up when its country is selected
    void OnEnable() override;
    void OnDisable() override;

private:
    void PlayShowLightAnim();
    void HideLight();
    void OnClick();

    const ConfCountry* confCountry_ = nullptr;
    ScopedListeners listeners_;
    Sequence seq_;
};

class CreateCountryOSA final : public MyItemOSABase<CreateCountryItem, CreateCountryData> {
public:
    bool SetData(Datas datas) override;  // scrolls the selected country to the middle
    void RefreshSelect();
};

// The label of the marker on the map: a country's flag and code.
class SelectCountryMoveItem final : public Component {
public:
    Field<Image> flag{this, "flag"};
    Field<Text> text{this, "text"};
    void SetData(const ConfCountry& country);
};

// The marker on the map. Its label is on the side where there is space.
class SelectCountryItem final : public Component {
public:
    Field<Image> dotImage{this, "dotImage"};
    Field<SelectCountryMoveItem> leftDown{this, "leftDown"}, rightDown{this, "rightDown"}, leftUP{this, "leftUP"},
        rightUP{this, "rightUP"};

    void SetData(const ConfCountry* country);  // null: hides the marker and logs a warning

private:
    void ShowAnim();
    Ref<SelectCountryMoveItem> moveItem_;  // the visible label
    Sequence showSeq_;
};

// A portrait. CreateUI slides it in.
class SelectPlayerItem final : public Component {
public:
    Field<Button> button{this, "button"};
    Field<Image> playerIcon{this, "playerIcon"};
    FieldList<Node> lightShowObjectList{this, "lightShowObjectList", kOptional},
        darkShowObjectList{this, "darkShowObjectList", kOptional};

    void SetData(const std::string& icon, bool isLight);
    void SetLight(bool isLight);
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string roleIcon_;
    ScopedListeners listeners_;
};

// A play style, with its explanation behind the question mark.
class SelectStrategyItem final : public AnimatedItem {
public:
    Field<Button> button{this, "button"}, helpButton{this, "helpButton"};
    FieldList<Node> lightShowObjectList{this, "lightShowObjectList"}, darkShowObjectList{this, "darkShowObjectList"};
    Value<ConfPlayStyleEnum> Style{this, "Style", ConfPlayStyleEnum::STROKE};

    void SetLight(bool isLight);
    void PlayShowAnim(float delay) override;  // pops in
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClickHelpButton();
    ScopedListeners listeners_;
    Sequence showSeq_;
};
