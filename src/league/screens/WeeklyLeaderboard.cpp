/*
 * Requests the season's ranks, turns each into a row's data and opens the panel; SetData later
 * works out the figures of a row when the list shows it.
 */
#include "league/screens/WeeklyLeaderboard.h"

#include <proto/proto_match_weekly.pb.h>

#include "league/WeeklySeason.h"
#include "protocol/RankRecords.h"
#include "ui/framework/UIController.h"

class LGWeeklyMatchRankUI;

void LGWeeklyMatchRankUIItem::SetData(int index, LGWeeklyMatchRankData& data) {
    const WeeklyRecord record = WeeklyRecord::Unpack(data.rankData.record());
    // A row without match data looks up course 0.
    const auto course = WeeklySeason::CourseById(data.matchData ? data.matchData->courseid() : 0);
    const int strokes = static_cast<int>(record.strokes);
    row->Show(index, data.rankData, {std::to_string(strokes), std::to_string(course.Points(strokes, record.distance))});
}

void OpenWeeklyLeaderboard() {
    const auto info = LG::Match().matchWeeklyInfoData;
    if (!info) return;
    // The callback holds its own pointer to the season, so the rank and the rows stay with the
    // season that was asked for, even if the stored pointer is replaced meanwhile.
    LG::Network().SendGetMatchWeeklyRank(info->season(), [info](proto::RetCode code, const auto& reply) {
        if (code != proto::RetCode::SUCCESS) return;
        StorePlayerRank(*reply, info);
        auto properties = std::make_shared<LGWeeklyMatchRankUIProperties>();
        for (const auto& rank : reply->ranks())
            properties->LGWeeklyMatchRankDataList.push_back(std::make_shared<LGWeeklyMatchRankData>(rank, info));
        UIController::Instance().ShowPanel<LGWeeklyMatchRankUI>(properties);
    });
}
