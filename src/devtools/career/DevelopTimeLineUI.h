// Lists the calendar of a career, from the table ConfTimeline. A button takes the golfer to the day before an event.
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
    explicit DevelopTimeLineData(const ConfTimeline& row);  // logs an error for a missing row
    int timeLineId = 0;
    const ConfTimeline* confTimeline = nullptr;
    const ConfEventContent* confEventContent = nullptr;  // null when the row is missing, like confEvent
    const ConfEvent* confEvent = nullptr;
};

class DevelopTimeLineItem final : public MyOSAItemBase<DevelopTimeLineData> {
public:
    Field<Image> bg{this, "bg"};  // red when a row is missing
    Field<Text> eventNameText{this, "eventNameText"}, timeLineIdText{this, "timeLineIdText"},
        eventTypeText{this, "eventTypeText"}, ageText{this, "ageText"}, dateText{this, "dateText"},
        indexText{this, "indexText"};
    Field<Toggle> pauseToggle{this, "pauseToggle"}, loopToggle{this, "loopToggle"};
    Field<Button> goToBtn{this, "goToBtn"}, matchScheduleBtn{this, "matchScheduleBtn"};
    const DevelopTimeLineData* data = nullptr;

    void OnCreate() override;
    void SetData(int index, DevelopTimeLineData& data) override;

private:
    void JumpToDayBeforeEvent();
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
