/*
 * Answers screens' questions by reading the saved role data, the config tables and the GameLogic
 * services afresh, then packing what it finds into view data. Season lookups go through GetMatch,
 * which the naming function builds on, and the last step's rounds go through
 * GetLatestBattleActionResult, which the schedule view wraps. Absent data mostly comes back as
 * null or as a placeholder text such as "--", so callers must test pointers before use.
 */
#include "career/flow/Queries.h"

#include <algorithm>

#include "career/flow/HomeData.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Rounds.h"
#include "career/sim/Seasons.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
// The nations cup knows two sides; the golfer's place tells which of them won.
std::string WinSide(int rank) {
    // Comparing the two facts covers all four cases: a US golfer in first place and a non-US
    // golfer in any other place both give "US", and the other two give "INT".
    const bool american = FastLink::RoleMiniData().country == ConfCountryEnum::US;
    return american == (rank == 1) ? "US" : "INT";
}

std::shared_ptr<VOUserRecordItemData> RecordOf(const YearMatchData& season, ConfMatchEnum matchId, int year) {
    const auto count = [&](MatchDataId id) { return season.GetMatchData(id, 0); };
    const auto average = [&](MatchDataId sum, MatchDataId of) {
        // A season without holes or greens in regulation has a divisor of 0; raising it to 1
        // avoids a division by zero.
        return static_cast<float>(count(sum)) / static_cast<float>(std::max(1, count(of)));
    };
    const auto& match = ConfTable<ConfMatch>().Need(static_cast<int>(matchId));
    auto record = std::make_shared<VOUserRecordItemData>();
    record->ConfMatchTypeEnum = static_cast<ConfMatchTypeEnum>(match.MatchType);
    // A season is labelled by the two years it spans, so the log entry for 2031 reads 2030 to
    // 2031.
    record->SeasonYearForm = year - 1;
    record->SeasonYearTo = year;
    record->ConfMatchEnum = matchId;
    record->FightCount = count(MatchDataId::MATCH_COUNT);
    record->WinCount = count(MatchDataId::CHAMPION_COUNT);
    record->Rank = season.rank;
    // The winning side is worked out from the golfer's own rank, so it is set only for this type
    // and stays untouched elsewhere.
    if (record->ConfMatchTypeEnum == ConfMatchTypeEnum::NATIONNAL) record->WinSide = WinSide(season.rank);
    record->Line3Data1 = count(MatchDataId::HOLE_IN_ONE);
    record->Line3Data2 = count(MatchDataId::ALBATROSS);
    record->Line3Data3 = count(MatchDataId::EAGLE);
    record->Line3Data4 = count(MatchDataId::BIRDIE);
    record->Line4Data1 = average(MatchDataId::DRIVE_DISTANCE, MatchDataId::HOLES);
    record->Line4Data2 = average(MatchDataId::GIR, MatchDataId::HOLES);
    record->Line4Data3 = average(MatchDataId::GIR_PUTTING, MatchDataId::GIR);
    return record;
}
}  // namespace

std::shared_ptr<MatchBase> UIDataManager::GetMatch(ConfMatchEnum matchId, int stage) {
    const MatchData& data = FastLink::RoleData().matchData;
    // The leading :: reaches the global function; without it the name would resolve to this
    // two-argument function first.
    if (stage != 0) return ::GetMatch(data, matchId, stage);
    const auto seasons = GetMatches(data, matchId);
    return seasons.empty() ? nullptr : seasons.back();
}

std::string UIDataManager::GetMatchStageName(ConfMatchEnum matchId, int stage) {
    const auto season = GetMatch(matchId, stage);
    if (!season) return "--";
    const std::string name = StageName(*season);
    // A season whose stage has no name of its own is shown under its competition's name.
    return name.empty() ? Cfg(*season).Name : name;
}

std::string UIDataManager::GetPromotionName(ConfMatchEnum matchId) {
    const auto& matches = ConfTable<ConfMatch>();
    const ConfMatch& match = matches.Need(static_cast<int>(matchId));
    // The top of the ladder may have no next row, so this lookup allows null and the text then
    // ends in "--".
    const ConfMatch* next = matches.GetByID(match.NextId);
    return Utility::SafeFormat(i18nManager::i18n("cs_a_promote_b"), match.Name, next ? next->Name : "--");
}

VOScheduleData UIDataManager::GetNextScheduleData() { return {GameLogic::Battle().GetNextSchedule(), nullptr}; }

std::shared_ptr<BattleResult> UIDataManager::GetLatestBattleActionResult(bool isMyBattle) {
    const auto results = GetActionResultList<BattleResult>(ConfEventEnum::Battle);
    // Dereferences battleData of the results it visits, so a Battle result must carry its round.
    const auto mine = std::ranges::find_if(results, [](const auto& result) { return HasPlayer(*result->battleData); });
    if (mine != results.end()) return *mine;
    return isMyBattle || results.empty() ? nullptr : results.front();
}

std::shared_ptr<VOScheduleData> UIDataManager::GetNowVOScheduleDataWithBattleData(bool isMyBattle) {
    const auto result = GetLatestBattleActionResult(isMyBattle);
    return result ? std::make_shared<VOScheduleData>(result->ScheduleData, result->battleData) : nullptr;
}

std::vector<MessageBase*> UIDataManager::GetMainMessageList(int minCount) {
    auto list = GameLogic::Message().GetMainMessageList();
    // Only pads, never trims: with minCount 5, three messages gain two nulls at the end, while
    // eight stay eight.
    if (static_cast<int>(list.size()) < minCount) list.resize(minCount);
    return list;
}

std::string UIDataManager::GetWorldMessage() {
    const MessageBase* message = GameLogic::Message().GetWorldMessage();
    return message ? message->Message : "Welcome to 《Puttora》";
}

std::shared_ptr<VOUserRecordSeasonData> UIDataManager::GetVOUserRecordData() {
    auto data = std::make_shared<VOUserRecordSeasonData>();
    for (const auto& [matchId, years] : FastLink::RoleData().careerData.matchLogs) {
        for (const auto& [year, season] : years) data->List.push_back(RecordOf(season, matchId, year));
    }
    // Being stable, the sort keeps competitions of the same year in the order of matchLogs.
    std::ranges::stable_sort(data->List, std::greater(), [](const auto& record) { return record->SeasonYearTo; });
    return data;
}

const VOBattleData* UIDataManager::TestBattleData() {
    static const VOBattleData round(GameLogic::Battle().TestBattle());
    return &round;
}
