// The data that the result of a head-to-head match shows.
#pragma once

#include <proto/proto_match_1v1.pb.h>

#include "league/ball/MapInfo.h"
#include "protocol/Messages.h"
#include "ui/framework/Screen.h"

struct LGMatchEndData {
    LGMatchEndData(proto::Match1V1GameInfoData matchInfo, proto::NotifyMatch1V1End result, std::int64_t myUid,
                   bool isExtra)
        : MatchInfo(std::move(matchInfo)), Result(std::move(result)), MyUid(myUid), IsExtra(isExtra) {}

    const proto::Match1V1GameInfoData MatchInfo;
    const proto::NotifyMatch1V1End Result;
    const std::int64_t MyUid;
    const bool IsExtra;  // decided by a play-off

    const proto::Role& MyRole() const {
        return MatchInfo.role1().uid() == MyUid ? MatchInfo.role1() : MatchInfo.role2();
    }
    const proto::Role& EnemyRole() const {
        return MatchInfo.role1().uid() == MyUid ? MatchInfo.role2() : MatchInfo.role1();
    }
    const proto::ReportData& GetReport(const proto::Role& role) const {
        return role.uid() == MatchInfo.role1().uid() ? MatchInfo.report1() : MatchInfo.report2();
    }
    const proto::ReportData& MyReport() const { return GetReport(MyRole()); }
    const proto::ReportData& EnemyReport() const { return GetReport(EnemyRole()); }
};

// The player's number of strokes. If both players have the same number, the text also says whether they holed out.
// After a play-off, it is the distance of the player's ball to the hole, or empty if `mapInfo` is null.
std::string StrokesOrDistanceText(const proto::Role& role, const LGMatchEndData& data, const MapInfo* mapInfo);

struct LGMatchEndUIProperties final : PanelProperties {
    explicit LGMatchEndUIProperties(std::shared_ptr<const LGMatchEndData> previewData = nullptr)
        : PreviewData(std::move(previewData)) {}
    std::shared_ptr<const LGMatchEndData> PreviewData;  // set by developer tools and previews; shown once
};
