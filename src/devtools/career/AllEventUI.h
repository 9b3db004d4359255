// Lists every answer to every life event. Shows an answer's text, or opens its event for the current golfer.
#pragma once

#include "engine/canvas/Text.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct ConfGameEventUserChoose;

// One row of the list, standing for one answer and not for one event, so an event appears as often
// as it has answers.
struct RandomEventTestItemData : MyOSAItemDataBase {
    // Not owned. It must be set before the row is shown, because SetData reads it without a null
    // check.
    const ConfGameEventUserChoose* confEvent = nullptr;
    // Receives the answer's Id. It may be empty, in which case the view button only logs.
    std::function<void(int)> callback;
};

class RandomEventTestItem final : public MyOSAItemBase<RandomEventTestItemData> {
public:
    Field<Text> nameText{this, "nameText"};
    Field<Button> viewBtn{this, "viewBtn"}, openUIBtn{this, "openUIBtn"};
    void SetData(int index, RandomEventTestItemData& data) override;
};

class AllRandomEventTestOSA final : public MyItemOSABase<RandomEventTestItem, RandomEventTestItemData> {};

class AllEventUI final : public APanelController<> {
public:
    Field<AllRandomEventTestOSA> osa{this, "osa"};
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Text> messageText{this, "messageText"}, descText{this, "descText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RefreshUI(int id);
};
