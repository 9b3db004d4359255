/*
 * Answers questions about the weekly contest from two stores: the current season in LG::Match(),
 * which Refresh replaces, and the player's records in the update list of LG::Data(). The queries
 * read these stores at each call and keep nothing themselves. Courses are built separately, from
 * the configuration table.
 */
#include "league/WeeklySeason.h"

#include <proto/proto_match_weekly.pb.h>

#include <algorithm>

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/economy/RoundPoints.h"

namespace {
template <class Predicate>
const proto::RoleMatchWeekly* FindRecord(Predicate matches) {
    // The result points into this list rather than to a copy, so a change to the list can
    // invalidate it.
    const auto& records = LG::Data().UpdateListData().rolematchweekly();
    const auto found = std::ranges::find_if(records, matches);
    return found == records.end() ? nullptr : &*found;
}
}  // namespace

const proto::RoleMatchWeekly* WeeklySeason::RecordOf(int season) {
    return FindRecord([&](const auto& record) { return record.season() == season; });
}

const proto::RoleMatchWeekly* WeeklySeason::FindUnclaimedSeason() {
    const auto& info = LG::Match().matchWeeklyInfoData;
    if (!info) return nullptr;
    // A reward time of 0 marks a reward as unclaimed. The current season is excluded by the strict
    // comparison. If several seasons qualify, the first in the list is returned.
    return FindRecord([&](const auto& record) { return record.rewardtime() == 0 && record.season() < info->season(); });
}

void WeeklySeason::Refresh(std::function<void()> onRefreshed, bool mayHaveEnded) {
    // Captures by value, because the reply arrives after Refresh has returned.
    const auto onReply = [=](proto::RetCode code, const auto& reply) {
        using Reply = proto::MatchWeeklyInfoResp;
        const auto info = PartOf(reply, &Reply::has_info, &Reply::mutable_info);
        if (code == proto::RetCode::SUCCESS && (info || mayHaveEnded)) LG::Match().matchWeeklyInfoData = info;
        // Called after the data is stored, so the callback already sees the new season.
        onRefreshed();
    };
    LG::Network().SendMatchWeeklyInfo(onReply);
}

int WeeklySeason::RemainingRoundsToday(const proto::RoleMatchWeekly* record) {
    // The count of an expired record no longer matters: the player has the full limit again, as
    // without a record.
    const bool isFromToday = record && record->expiredtime() >= LG::Time().ServerTimeEx();
    return ConfPvpConst::MATCH_WEEKLY_LIMIT - (isFromToday ? record->matchcount() : 0);
}

bool WeeklySeason::IsBetweenSeasons() {
    const auto& info = LG::Match().matchWeeklyInfoData;
    // Also false while no season is known, so false does not mean that one is live.
    return info && info->status() != proto::MatchWeeklyInfoData::LIVE;
}

bool WeeklySeason::CanPlayRound() {
    const auto& info = LG::Match().matchWeeklyInfoData;
    // The check for null must stay first, as the others use info. A player without a record of
    // this season passes the check of rounds.
    return info && info->status() == proto::MatchWeeklyInfoData::LIVE &&
           RemainingRoundsToday(RecordOf(info->season())) > 0 &&
           PlayerRecords::GetGoodsCount(LG::Data().UpdateListData(),
                                        static_cast<int>(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS)) > 0;
}

int WeeklySeason::Course::Points(int strokes, double distance) const {
    return BattleUtils::CalculatePinProximityScore(static_cast<int>(holes.size()), par, strokes, distance, 1);
}

WeeklySeason::Course WeeklySeason::CourseById(int courseId) {
    Course course;
    // The table has one row per hole, and the holes keep its order. The course stores pointers to
    // these rows, not copies. An unknown ID gives no holes and a par of 0.
    for (const auto& row : ConfTable<ConfPvpCourseMap>().GetList()) {
        if (row.CourseId != courseId) continue;
        course.holes.push_back(&row);
        course.par += row.Par;
    }
    return course;
}
