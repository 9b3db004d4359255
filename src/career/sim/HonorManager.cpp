/*
 * Counts the honours of the player's golfer in the role's save data and draws the hall of fame
 * once for each year asked for. SelectHof returns a stored year unchanged. Otherwise it collects
 * golfers who are in no stored year, lets CheckPlayerHof decide about the player, fills the other
 * places at random and stores the result. A chosen player also receives an honour through
 * LogHonor.
 */
#include "career/sim/HonorManager.h"

#include <algorithm>

#include "career/sim/CareerManager.h"
#include "career/sim/DayResultKinds.h"
#include "core/GolfDebug.h"
#include "core/RandUtil.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/DayResults.h"

namespace {
// Puts three golfers into the hall of fame for each of the six years before the career's first selection.
void FillPastHallOfFame(OrderedMap<int, std::vector<int>>& yearLogs, int year) {
    const auto& rows = ConfTable<ConfHofNpc>().GetList();
    constexpr std::size_t kYears = 6, kGolfers = kYears * ConfConst::HOF_SELECT_COUNT;
    if (rows.size() < kGolfers) GolfDebug::LogError("HofManager , SelectHof , ConfHofNpc rows = ", rows.size());
    for (std::size_t i = 0; i < std::min(rows.size(), kGolfers); ++i) {
        // Rows are used in table order, three to a year. For 2030, rows 0 to 2 go to 2024 and rows
        // 15 to 17 to 2029.
        yearLogs[year - static_cast<int>(kYears - i / ConfConst::HOF_SELECT_COUNT)].push_back(rows[i].Id);
    }
}
}  // namespace

namespace GameLogic {
void HonorManager::LogHonor(ConfHonorEnum honorId, bool addEvent) {
    const auto id = static_cast<int>(honorId);
    const ConfHonor* row = ConfTable<ConfHonor>().GetByID(id);
    if (!row) {
        GolfDebug::LogError("confHonor is null,id=", honorId);
        return;
    }
    int& count = FastLink::RoleData().honorData.dataDic[id];
    // An honour that cannot repeat stops here the second time, before it is logged, announced or
    // counted towards the grand slam achievement.
    if (count > 0 && row->Repeat == 0) return;
    ++count;
    CareerManager::Instance().AddHonorLog(honorId);
    FastLink::RoleMiniData().honorGetIds.push_back(id);
    if (addEvent) FastLink::Result().SafeAdd(std::make_shared<HonorResult>(ConfEventEnum::Honor, honorId));
    if (honorId == ConfHonorEnum::GRAND_SLAM_FOUR) Achv().DoAchvUpdate(ConfAchvTriggerEnum::GRAND_SLAM, 1, true);
}

int HonorManager::GetHonorCount(int honorId) { return FastLink::RoleData().honorData.dataDic.Get(honorId); }
bool HonorManager::HasHonor(int honorId) { return GetHonorCount(honorId) > 0; }

std::vector<int> HofManager::SelectHof() {
    auto& yearLogs = FastLink::RoleData().hofData.yearLogs;
    const int year = FastLink::Today().Year();
    if (const std::vector<int>* stored = yearLogs.Find(year)) return *stored;
    // This must come before the candidates are collected, so that golfers of the filled years are
    // left out.
    if (yearLogs.empty()) FillPastHallOfFame(yearLogs, year);

    std::vector<int> candidates;
    for (const ConfHofNpc& row : ConfTable<ConfHofNpc>().GetList()) {
        const auto includesGolfer = [&](const auto& log) {
            return std::ranges::find(log.value, row.Id) != log.value.end();
        };
        if (std::none_of(yearLogs.begin(), yearLogs.end(), includesGolfer)) candidates.push_back(row.Id);
    }
    Utility::Shuffle(candidates);

    std::vector<int> chosen;
    if (CheckPlayerHof()) {
        chosen.push_back(FastLink::RoleId());
        Honor().LogHonor(ConfHonorEnum::HOF_PLAYER, true);
        Achv().DoAchvUpdate(ConfAchvTriggerEnum::HALL_OF_FAME, 1, true);
    }
    for (const int id : candidates) {
        if (chosen.size() == ConfConst::HOF_SELECT_COUNT) break;
        chosen.push_back(id);
    }
    // The player was put in first, so the order is mixed again before it is stored.
    return yearLogs[year] = Utility::Shuffle(chosen);
}

bool HofManager::CheckPlayerHof() {
    ::RoleData& role = FastLink::RoleData();
    // Number of failed draws so far, or -1 once the player has been chosen, which rules out
    // further draws. Calls below the required age or number of different honours leave it
    // unchanged.
    int& selection = role.hofData.selection;
    if (FastLink::RoleMiniData().age < ConfConst::HOF_SELECT_AGE || selection < 0 ||
        role.honorData.dataDic.size() < ConfConst::HOF_SELECT_HONOR) {
        return false;
    }
    // Each failed draw moves on to the next rate, and the last rate applies to all later draws.
    const int percent =
        ConfConst::HOF_SELECT_RATE[std::min<std::size_t>(selection, std::size(ConfConst::HOF_SELECT_RATE) - 1)];
    ++selection;
    if (Utility::GetRandomInt(1, 100) > percent) return false;
    selection = -1;
    return true;
}
}  // namespace GameLogic
