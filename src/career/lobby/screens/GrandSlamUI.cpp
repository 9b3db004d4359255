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
#include "facade/GameLogic.h"
#include "ui/common/IconUtil.h"

namespace {
// The winner's prize money, rounded down to hundreds.
int WinnersPrize(const ConfSchedule& schedule) {
    const ConfRankErning& share = ConfTable<ConfRankErning>().Need({schedule.RankErningId, 1});
    const std::int64_t hundredfold = std::int64_t{share.PursePercent} * schedule.Purse;
    return RoundToInt(static_cast<double>(hundredfold) / 100) / 100 * 100;
}
}  // namespace

void GrandSlamUIItem::OnEnable() {
    const RoleData* role = DataManager::Instance().roleData.get();
    if (!role) return;  // templates are activated before there is a golfer
    ReadTables();
    const auto& logs = role->careerData.matchLogs;
    int starts = 0, wins = 0;
    if (const auto* years = logs.Find(confMatchEnum)) {
        for (const auto& [year, season] : *years) {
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

void GrandSlamUIItem::ReadTables() {
    const int matchId = static_cast<int>(confMatchEnum.Get());
    confMatch_ = &ConfTable<ConfMatch>().Need(matchId);
    nameText->text = confMatch_->Name;
    iconImage->sprite =
        IconUtil::GetHonorIcon(ConfTable<ConfHonor>().Need(static_cast<int>(confHonorEnum.Get())).GainIcon);
    const auto& events = ConfTable<ConfSchedule>().GetList();
    const auto event =
        std::find_if(events.begin(), events.end(), [&](const auto& row) { return row.MatchId == matchId; });
    if (event == events.end()) throw MissingData("no event of match " + std::to_string(matchId));
    dateText->text = Utility::SafeFormat("{0}.{1}", Utility::Zerofill(event->Month), Utility::Zerofill(event->Day));
    bonusNumText->text = Utility::SafeFormat("{0:N0}", WinnersPrize(*event));
    pointsNumText->text =
        Utility::SafeFormat("{0:N0}", ConfTable<ConfRankPoint>().Need({event->RankPointId, 1}).WorldPts);
}
