/*
 * Answers the screens' questions by reading the running career through FastLink, DataManager and
 * GameLogic and wrapping the findings in view objects. Results are built anew for each call,
 * except for one test round that is created once and kept. Some queries rest on others: the stage
 * name starts from the season that GetMatch finds, and the schedule view from the latest round
 * result. Where nothing is found, the caller gets null, a placeholder text or 0 instead of an
 * error.
 */
#include "career/flow/CareerQueries.h"

#include <algorithm>

#include "career/flow/HomeData.h"
#include "career/flow/RankData.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Seasons.h"
#include "core/RandUtil.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/News.h"
#include "facade/Seasons.h"
#include "facade/UIDataManager.h"

std::shared_ptr<MatchBase> UIDataManager::GetMatch(ConfMatchEnum matchId, int stage) {
    const MatchData& data = FastLink::RoleData().matchData;
    // The leading :: names the global function with three parameters, not this one. Stage 0 is no
    // real stage here, so it must be handled separately below.
    if (stage != 0) return ::GetMatch(data, matchId, stage);
    const auto seasons = GetMatches(data, matchId);
    return seasons.empty() ? nullptr : seasons.back();
}

std::string UIDataManager::GetMatchStageName(ConfMatchEnum matchId, int stage) {
    const auto season = GetMatch(matchId, stage);
    if (!season) return "--";
    const std::string name = StageName(*season);
    // A season whose stage has no name of its own is shown under the competition's name.
    return name.empty() ? Cfg(*season).Name : name;
}

std::string UIDataManager::GetDraftName(ConfMatchEnum matchId) {
    const auto& matches = ConfTable<ConfMatch>();
    // The competition itself must be in the table, or this throws. The next tier may be absent,
    // and then appears as "--".
    const ConfMatch& match = matches.GetOrThrow(matchId);
    const ConfMatch* next = matches.GetByID(match.NextId);
    return Utility::SafeFormat(i18nManager::i18n("cs_a_promote_b"), match.Name, next ? next->Name : "--");
}

VOScheduleData UIDataManager::GetNextScheduleData() { return {GameLogic::Battle().GetNextSchedule(), nullptr}; }

std::shared_ptr<BattleResult> UIDataManager::GetLatestBattleActionResult(bool isMyBattle) {
    const auto results = GetActionResultList<BattleResult>(ConfEventEnum::Battle);
    // The whole list is searched first, so the golfer's own round is preferred even when other
    // rounds come before it.
    const auto myResult =
        std::ranges::find_if(results, [](const auto& result) { return HasPlayer(*result->battleData); });
    if (myResult != results.end()) return *myResult;
    return isMyBattle || results.empty() ? nullptr : results.front();
}

std::shared_ptr<VOScheduleData> UIDataManager::GetNowVOScheduleDataWithBattleData(bool isMyBattle) {
    const auto result = GetLatestBattleActionResult(isMyBattle);
    return result ? std::make_shared<VOScheduleData>(result->ScheduleData, result->battleData) : nullptr;
}

std::vector<MessageBase*> UIDataManager::GetMainMessageList(int minCount) {
    auto list = GameLogic::Message().GetMainMessageList();
    // Only lengthens the list: with three messages and a `minCount` of 5, the last two entries are
    // null. A longer list is not cut.
    if (static_cast<int>(list.size()) < minCount) list.resize(minCount);
    return list;
}

std::string UIDataManager::GetWorldMessage() {
    const MessageBase* message = GameLogic::Message().GetWorldMessage();
    return message ? message->Message : i18nManager::i18n("cs_world_welcome");
}

std::shared_ptr<VOUserRecordSeasonData> UIDataManager::GetVOUserRecordData() {
    auto data = std::make_shared<VOUserRecordSeasonData>();
    const std::shared_ptr<RoleData> golfer = DataManager::Instance().roleData;
    for (const auto& [matchId, years] : FastLink::RoleData().careerData.matchLogs) {
        RunAndLogMissingData("Career record , match", static_cast<int>(matchId), [&] {
            // Looked up before the loop, so a competition without a row throws before it has added
            // any record.
            const ConfMatch& match = ConfTable<ConfMatch>().GetOrThrow(matchId);
            for (const auto& [year, season] : years) {
                // Each pointer refers to the season inside the golfer's log but shares ownership
                // of the golfer, so a record keeps the golfer alive. The log entry must still not
                // be erased meanwhile. A season logged under 2025 is shown as 2024 to 2025.
                data->List.push_back(std::make_shared<VOUserRecordItemData>(
                    match.MatchType, matchId, year - 1, year, std::shared_ptr<const YearMatchData>(golfer, &season)));
            }
        });
    }
    // Being stable, the sort leaves competitions of the same year in the order of the log.
    std::ranges::stable_sort(data->List, std::greater(), [](const auto& record) { return record->SeasonYearTo; });
    return data;
}

int UIDataManager::GetWorldRank() {
    int points = 0, rank = 0;
    GameLogic::WorldPoint().GetWorldPointRanks(points, rank);
    return rank;
}

// Only the tier matters here, and a golfer who has just moved up has no season there yet.
std::shared_ptr<VOWorldRankData> UIDataManager::GetWorldRankData() {
    return std::make_shared<VOWorldRankData>(BuildMatch(FastLink::RoleMiniData().matchId, 1));
}

namespace {
float RandomBetween(float min, float max, RandomSource random) {
    // A fraction of 0.25 between 10 and 20 gives 12.5. Swapped bounds work too, counting down from
    // the larger one.
    return min + (max - min) * static_cast<float>(random.NextFraction());
}
}  // namespace

float UIDataManager::RandomFloat(float min, float max, int seed) {
    // A new source for each call makes the result depend on the seed alone. Negative seeds wrap
    // around to large unsigned values.
    return RandomBetween(min, max, RandomSource(static_cast<std::uint64_t>(seed)));
}
float UIDataManager::RandomFloat(const ListInt& minAndMax, int seed) {
    if (minAndMax.Length() < 2) return 0;
    return RandomFloat(static_cast<float>(minAndMax[0]), static_cast<float>(minAndMax[1]), seed);
}
float UIDataManager::RandomFloat(const ListInt& minAndMax) {
    if (minAndMax.Length() < 2) return 0;
    // This overload sorts the two values, while the seeded one passes them on as they stand. The
    // braces matter: this form of minmax returns copies, whereas the form with two arguments
    // returns references, which could dangle.
    const auto [low, high] = std::minmax({minAndMax[0], minAndMax[1]});
    return RandomBetween(static_cast<float>(low), static_cast<float>(high), RandomSource());
}

const VOBattleData* UIDataManager::TestBattleData() {
    // Lives until the program ends, and later calls return the same address, so callers must not
    // delete it.
    static const VOBattleData round(GameLogic::Battle().TestBattle());
    return &round;
}

VOScheduleData UIDataManager::GetTestScheduleData() {
    return testMacth && !testMacth->schedules.empty() ? VOScheduleData(testMacth->schedules.front(), nullptr)
                                                      : VOScheduleData();
}
