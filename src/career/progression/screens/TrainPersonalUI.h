// Trainers for hire.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfAbilityEnums.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

struct ConfPersonalTrian;

struct TrainPersonalUIProperties : PanelProperties {
    // The default lets the properties be made without arguments; the screen then lists the
    // physical trainers.
    explicit TrainPersonalUIProperties(PersonalTrainType trainType = PersonalTrainType::Physical)
        : trainType(trainType) {}
    PersonalTrainType trainType;
};

// The card of one trainer. SetData must come before a press, because the click handlers use the
// row without checking it.
class PersonlTrainSelectItem final : public Component {
public:
    Field<Image> trainBg{this, "trainBg"}, trainIcon{this, "trainIcon"}, costIcon{this, "costIcon"};
    Field<Text> trainName{this, "trainName"}, buff{this, "buff"}, costValue{this, "costValue"};
    // Hire, hire refused, and dismiss; RefreshButtons shows one of them.
    Field<Button> trainBtn{this, "trainBtn"}, trainGrayBtn{this, "trainGrayBtn"}, unTrainBtn{this, "unTrainBtn"};

    void SetData(const ConfPersonalTrian& row);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    PersonalTrainType Type() const;
    void RefreshButtons();
    void OnClickTrainBtn();
    // Not owned: it points at the row passed to SetData, which must outlive its use here. Null
    // until then.
    const ConfPersonalTrian* conf_ = nullptr;
    // Cleared in OnDisable, so enabling the card again doesn't register its handlers twice.
    ScopedListeners listeners_;
};

class TrainPersonalUI final : public APanelController<TrainPersonalUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Text> title{this, "title"};
    // The number of cards limits how many trainers can be shown.
    FieldList<PersonlTrainSelectItem> personTrainItem{this, "personTrainItem"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
