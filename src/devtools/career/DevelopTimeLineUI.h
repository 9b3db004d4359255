// The calendar of a career as its table has it. A press takes the golfer to the day before any of its events.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct ConfEvent;
struct ConfEventContent;
struct ConfTimeline;

struct DevelopTimeLineData : MyOSAItemDataBase {
    explicit DevelopTimeLineData(const ConfTimeline& row);  // logs what the tables lack
    int timeLineId = 0;
    const ConfTimeline* confTimeline = nullptr;
    const ConfEventContent* confEventContent = nullptr;  // may be missing, and the next
    const ConfEvent* confEvent = nullptr;
};

class DevelopTimeLineItem final : public MyOSAItemBase<DevelopTimeLineData> {
public:
    Field<Image> bg{this, "bg"};  // red when something is missing
    Field<Text> eventNameText{this, "eventNameText"}, timeLineIdText{this, "timeLineIdText"},
        eventTypeText{this, "eventTypeText"}, ageText{this, "ageText"}, dateText{this, "dateText"},
        indexText{this, "indexText"};
    Field<Toggle> pauseToggle{this, "pauseToggle"}, loopToggle{this, "loopToggle"};
    Field<Button> goToBtn{this, "goToBtn"}, matchScheduleBtn{this, "matchScheduleBtn"};
    const DevelopTimeLineData* data = nullptr;

    void OnCreate() override;
    void SetData(int index, DevelopTimeLineData& data) override;

private:
    void GoTo();
    void ShowSchedules();
};

class DevelopTimeLineOSA final : public MyItemOSABase<DevelopTimeLineItem, DevelopTimeLineData> {};

class DevelopTimeLineUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<DevelopTimeLineOSA> developTimeLineOSA{this, "developTimeLineOSA"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
