/*
 * Joins the career calendar with its events and shows the result as a list. OnPropertiesSet makes
 * one DevelopTimeLineData for each row of ConfTimeline, and the list passes these to SetData of
 * its items. An item keeps a pointer to the data it shows now, and both of its buttons read that
 * pointer when pressed.
 */
#include "devtools/career/DevelopTimeLineUI.h"

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "devtools/career/DevelopMatchScheduleUI.h"
#include "devtools/career/DevelopTime.h"
#include "facade/CareerStep.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr const char* kNullText = "<color=#FF0000>null</color>";
}  // namespace

// The event is found through its content, so without a content row both pointers stay null and the
// second lookup, which needs EventId, is left out. The data keeps addresses of table rows, so the
// tables must outlive it.
DevelopTimeLineData::DevelopTimeLineData(const ConfTimeline& row)
    : timeLineId(row.Id),
      confTimeline(&row),
      confEventContent(ConfTable<ConfEventContent>().GetByID(row.EventContentId)) {
    if (!confEventContent) {
        GolfDebug::LogError("DevelopTimeLineData ConfEventContent is null timeLineId = ", timeLineId);
        return;
    }
    confEvent = ConfTable<ConfEvent>().GetByID(confEventContent->EventId);
    if (!confEvent) {
        GolfDebug::LogError("DevelopTimeLineData ConfEvent is null confEventId = ",
                            static_cast<int>(confEventContent->EventId));
    }
}

void DevelopTimeLineItem::OnCreate() {
    goToBtn->onClick.Attach([this] { JumpToDayBeforeEvent(); });
    matchScheduleBtn->onClick.Attach([this] { ShowSchedules(); });
}

void DevelopTimeLineItem::SetData(int index, DevelopTimeLineData& row) {
    data = &row;
    const auto* content = row.confEventContent;
    const auto* event = row.confEvent;
    bg->color = content && event ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1};
    indexText->text = "#" + std::to_string(index + 1);
    timeLineIdText->text = std::to_string(row.timeLineId);
    loopToggle->SetSilently(row.confTimeline->Loop == 1);
    // The age is shown for a Loop below 1 and "--" otherwise: Loop 0 with Age 18 gives "18", Loop
    // 1 gives "--".
    ageText->text = row.confTimeline->Loop < 1 ? std::to_string(row.confTimeline->Age) : "--";
    dateText->text = Utility::SafeFormat("{0}月{1}日", row.confTimeline->Month, row.confTimeline->Day);
    eventNameText->text = content ? content->Name.Text() : kNullText;
    pauseToggle->SetSilently(event && event->Pause == 1);
    eventTypeText->text =
        event ? std::to_string(static_cast<int>(event->Id)) + " ===> <color=#00FF4B>" + event->Code + "</color>"
              : kNullText;
    matchScheduleBtn->GetNode()->SetActive(content && content->EventId == ConfEventEnum::SeasonStart);
}

void DevelopTimeLineItem::JumpToDayBeforeEvent() {
    if (!data) return;
    // Month and day are copied into the action, because it may run later, when this item shows
    // another row or is gone.
    CareerStep::RunWhenIdle([month = data->confTimeline->Month, day = data->confTimeline->Day] {
        DevelopTime::JumpToDayBefore(month, day);
    });
}

void DevelopTimeLineItem::ShowSchedules() {
    // Repeats the condition under which SetData shows the button, and guards the reads of MatchId
    // and Stage below.
    if (!data || !data->confEventContent || data->confEventContent->EventId != ConfEventEnum::SeasonStart) return;
    UIController::Instance().ShowPanel<DevelopMatchScheduleUI>(std::make_shared<DevelopMatchScheduleProperties>(
        data->timeLineId, data->confEventContent->MatchId, data->confEventContent->Stage));
}

void DevelopTimeLineUI::OnPropertiesSet() {
    DevelopTimeLineOSA::Datas rows;
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList()) {
        rows.push_back(std::make_shared<DevelopTimeLineData>(row));
    }
    developTimeLineOSA->SetData(std::move(rows));
}

void DevelopTimeLineUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<DevelopTimeLineUI>); }
