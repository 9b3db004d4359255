/*
 * Fills in an invitation from the configuration tables and the conditions that the golfer meets.
 * The constructor does nearly all the work; only the text of a condition is looked up later, when
 * it is asked for.
 */
#include "career/flow/InviteData.h"

#include <algorithm>

#include "core/Date.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"

std::string InviteEligibility::Desc() const {
    const ConfMatchEligibility* row = ConfTable<ConfMatchEligibility>().GetByID(Id);
    return row ? row->Desc.Text() : "--";
}

VOGInviteGameData::VOGInviteGameData(ConfMatchEnum matchId, const std::vector<int>& eligibilities)
    : MatchId(matchId), CanReg(!eligibilities.empty()) {
    if (const ConfMatch* match = ConfTable<ConfMatch>().GetByID(matchId)) {
        for (const int condition : match->Eligibility.Array) {
            Eligibilities.push_back({condition, std::ranges::count(eligibilities, condition) > 0});
        }
    }
    for (const ConfSchedule& tournament : ConfTable<ConfSchedule>().GetList()) {
        if (tournament.MatchId != matchId) continue;
        // Only the competition's first row in the table sets the date, so its rows must stand in
        // order of play.
        if (MatchDate.empty()) {
            MatchDate = Date::GetNextDate(FastLink::Today().Year(), tournament.Month, tournament.Day).ToShortString();
        }
        // Counts whole hundreds: a purse of 12,345 adds 12,300. Each purse is cut before the sum,
        // not the total.
        Bouns += tournament.Purse / 100 * 100;
        const ConfRankPoint* winnerRow = ConfTable<ConfRankPoint>().GetByIDS({tournament.RankPointId, 1});
        if (winnerRow) Points += winnerRow->Pts;
    }
}
