/*
 * Fills the card of a major each time it is enabled, from the configuration tables and the
 * golfer's match logs. ShowMajorInfo comes first, because it also sets confMatch_, which the check
 * for a closed major needs afterwards.
 */
#include "career/lobby/screens/GrandSlamUI.h"

#include <algorithm>

#include "career/lobby/CompetitionGate.h"
#include "core/MissingData.h"
#include "core/Numbers.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "ui/common/IconUtil.h"

namespace {
// The winner's prize money, rounded down to hundreds.
int WinnersPrize(const ConfSchedule& schedule) {
    const ConfRankErning& winnersShare = ConfTable<ConfRankErning>().GetOrThrow({schedule.RankErningId, 1});
    // Multiplied in 64 bits, as 18 percent of 120,000,000 is 2,160,000,000 before the division,
    // too much for an int. For a purse of 8,123,400 the share is 1,462,212, and the integer
    // division makes it 1,462,200.
    const std::int64_t prizeTimes100 = std::int64_t{winnersShare.PursePercent} * schedule.Purse;
    return RoundToInt(static_cast<double>(prizeTimes100) / 100) / 100 * 100;
}
}  // namespace

void GrandSlamUIItem::OnEnable() {
    const RoleData* role = DataManager::Instance().roleData.get();
    if (!role) return;  // templates are activated before there is a golfer
    ShowMajorInfo();
    const auto& logs = role->careerData.matchLogs;
    int starts = 0, wins = 0;
    if (const auto* seasons = logs.Find(confMatchEnum)) {
        // Each logged year counts as one start, and as a win if its rank is 1. A major without
        // logs leaves both at 0.
        for (const auto& [year, season] : *seasons) {
            ++starts;
            wins += season.rank == 1;
        }
    }
    playCountNumText->text = std::to_string(starts);
    winCountNumText->text = std::to_string(wins);

    const std::string tip = CompetitionGate::TipForClosedGrandSlam(*confMatch_);
    openPanel->SetActive(tip.empty());
    closeTipText->GetNode()->SetActive(!tip.empty());
    closeTipText->text = tip;
}

void GrandSlamUIItem::ShowMajorInfo() {
    const ConfMatchEnum matchId = confMatchEnum.Get();
    confMatch_ = &ConfTable<ConfMatch>().GetOrThrow(matchId);
    nameText->text = confMatch_->Name;
    iconImage->sprite = IconUtil::GetHonorIcon(ConfTable<ConfHonor>().GetOrThrow(confHonorEnum.Get()).GainIcon);
    const auto& tournaments = ConfTable<ConfSchedule>().GetList();
    const auto tournament =
        std::find_if(tournaments.begin(), tournaments.end(), [&](const auto& row) { return row.MatchId == matchId; });
    // A major without a row in the schedule is an error in the tables, so this throws instead of
    // showing a card without date and prize. If there are several rows, the first one counts.
    if (tournament == tournaments.end())
        throw MissingDataError("no event of match " + std::to_string(static_cast<int>(matchId)));
    dateText->text =
        Utility::SafeFormat("{0}.{1}", Utility::Zerofill(tournament->Month), Utility::Zerofill(tournament->Day));
    bonusNumText->text = Utility::SafeFormat("{0:N0}", WinnersPrize(*tournament));
    pointsNumText->text =
        Utility::SafeFormat("{0:N0}", ConfTable<ConfRankPoint>().GetOrThrow({tournament->RankPointId, 1}).WorldPts);
}
