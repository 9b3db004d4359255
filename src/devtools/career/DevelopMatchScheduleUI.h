// Lists the tournaments of a season, from the table ConfSchedule.
#pragma once

#include "data/conf/ConfEnumTypes.h"
#include "engine/canvas/Text.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// A declaration is enough here, as the header only keeps a pointer to it.
struct ConfSchedule;

// Says which season to list. MatchId and Stage together select the rows of ConfSchedule, while
// TimelineId only picks the ConfTimeline row whose date is shown above them.
struct DevelopMatchScheduleProperties : PanelProperties {
    DevelopMatchScheduleProperties() = default;
    DevelopMatchScheduleProperties(int timelineId, ConfMatchEnum matchId, int stage)
        : TimelineId(timelineId), MatchId(matchId), Stage(stage) {}
    int TimelineId = 0;
    ConfMatchEnum MatchId{};
    int Stage = 0;
};

// The data of one row, a link to its entry in the table.
struct DevelopMatchScheduleData : MyOSAItemDataBase {
    // Not owned; it points into the config table. Set it before the row is shown, because SetData
    // reads it unchecked.
    const ConfSchedule* ScheduleData = nullptr;
};

class DevelopMatchScheduleItem final : public MyOSAItemBase<DevelopMatchScheduleData> {
public:
    // Month first, then day, without leading zeros: 4/9.
    Field<Text> dateText{this, "dateText"};
    void SetData(int index, DevelopMatchScheduleData& data) override;
};

class DevelopMatchScheduleOSA final : public MyItemOSABase<DevelopMatchScheduleItem, DevelopMatchScheduleData> {};

class DevelopMatchScheduleUI final : public APanelController<DevelopMatchScheduleProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<DevelopMatchScheduleOSA> osa{this, "osa"};
    Field<Text> timelineText{this, "timelineText"}, matchCountText{this, "matchCountText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
