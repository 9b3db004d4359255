/*
 * Shows the tournaments that match the panel's properties, one row each with its date.
 * OnPropertiesSet filters ConfSchedule, fills in the starting date and the count, and passes the
 * rows to the list.
 */
#include "devtools/career/DevelopMatchScheduleUI.h"

#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/UIUtil.h"

void DevelopMatchScheduleItem::SetData(int, DevelopMatchScheduleData& data) {
    dateText->text = std::to_string(data.ScheduleData->Month) + "/" + std::to_string(data.ScheduleData->Day);
}

void DevelopMatchScheduleUI::OnPropertiesSet() {
    DevelopMatchScheduleOSA::Datas rows;
    for (const ConfSchedule& row : ConfTable<ConfSchedule>().GetList()) {
        // Both must match; a row of the same MatchId but another Stage is left out.
        if (row.MatchId != Properties().MatchId || row.Stage != Properties().Stage) continue;
        rows.push_back(std::make_shared<DevelopMatchScheduleData>());
        rows.back()->ScheduleData = &row;
    }
    const ConfTimeline* start = ConfTable<ConfTimeline>().GetByID(Properties().TimelineId);
    // An unknown TimelineId gives an empty text instead of a null access.
    timelineText->text = start ? std::to_string(start->Month) + "月" + std::to_string(start->Day) + "日" : "";
    // Four rows are counted as 12. This must precede the move below, which gives the rows away.
    matchCountText->text = Utility::SafeFormat("赛程(X3)>>> {0}", 3 * rows.size());
    osa->SetData(std::move(rows));
}

void DevelopMatchScheduleUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<DevelopMatchScheduleUI>); }
