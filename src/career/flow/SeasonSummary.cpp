/*
 * Sums up a season for its closing page. The base constructor works out the ability growth and
 * counts the hole results, then copies the golfer's statistics; the college page adds the team to
 * this, and the professional page adds the results of six tournaments. When the golfer isn't in
 * the season, the professional page leaves the personal values at their initial state, whereas the
 * college page throws MissingDataError.
 */
#include "career/flow/SeasonSummary.h"

#include <algorithm>

#include "career/flow/CareerQueries.h"
#include "career/sim/Entrants.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Seasons.h"
#include "core/MissingData.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

void HoleResultCounts::AddHoles(const std::vector<int>& holeStrokes) {
    for (const int strokes : holeStrokes) {
        // 3 or more under par all count as DoubleEagle, and everything over par as Bogey: -4, -1,
        // 0 and 2 raise DoubleEagle, Birdie, Par and Bogey by one each. A hole in one on a par 3
        // counts as an Eagle here.
        ++(strokes <= -3 ? DoubleEagle : strokes == -2 ? Eagle : strokes == -1 ? Birdie : strokes == 0 ? Par : Bogey);
    }
}

void HoleResultCounts::AddMyRounds(const MatchSchedule& tournament) {
    for (const auto& round : tournament.battleDatas) {
        if (const PlayerData* me = round->players.Find(FastLink::RoleId())) AddHoles(me->holeStrokes);
    }
}

namespace {
int SumOfLevels(const OrderedMap<ConfAbilityEnum, UserAbility>& abilities) {
    int sum = 0;
    for (const auto& [id, ability] : abilities) sum += ability.Level;
    return sum;
}
}  // namespace

SeasonSummary::SeasonSummary(const MatchBase& season)
    : ResultHeader(FastLink::Today(), season.matchId, season.stage), OldAbilityDic(season.oldAbilityDic) {
    // A drop in levels shows as 0. If the levels add up to 310 before and 352 now, the growth is
    // 42, for which GrowthText picks its second text.
    SkillChangeLevel =
        Utility::KeepInRange(SumOfLevels(FastLink::RoleData().abilityDic) - SumOfLevels(OldAbilityDic), 0, 10000);
    for (const auto& tournament : season.schedules) {
        // Tournaments without a row in the table are left out. AddMyRounds adds to the counts
        // already there, so a tournament must not be passed twice.
        if (ConfTable<ConfSchedule>().GetByID(tournament->scheduleId)) Holes.AddMyRounds(*tournament);
    }
    const PlayerData* me = season.players.Find(FastLink::RoleId());
    if (!me) return;
    const auto getStat = [&](MatchDataId id) { return GetMatchData(me->stats, id); };
    const auto getRatio = [&](MatchDataId sumId, MatchDataId countId) {
        // The divisor is raised to at least 1, so a season without holes or greens doesn't divide
        // by zero.
        return static_cast<float>(getStat(sumId)) / static_cast<float>(std::max(1, getStat(countId)));
    };
    SeasonRank = me->rank;
    Bonus = getStat(MatchDataId::ERNING);
    FansChange = getStat(MatchDataId::FANS_COUNT);
    DriveAvg = getRatio(MatchDataId::DRIVE_DISTANCE, MatchDataId::HOLES);
    GIRAvg = getRatio(MatchDataId::GIR, MatchDataId::HOLES);
    // Divided by greens hit, not by holes: 20 putts on 10 greens give 2.
    PuttingAvg = getRatio(MatchDataId::GIR_PUTTING, MatchDataId::GIR);
    HoleInOne = getStat(MatchDataId::HOLE_IN_ONE);
}

std::string SeasonSummary::GrowthText() const {
    // The limits belong to the lower step: 30 still gives the first text and 31 the second, 100
    // the third and 101 the fourth.
    const char* const key = SkillChangeLevel <= 30    ? "cs_growth_des1"
                            : SkillChangeLevel <= 60  ? "cs_growth_des2"
                            : SkillChangeLevel <= 100 ? "cs_growth_des3"
                                                      : "cs_growth_des4";
    return i18nManager::i18n(key);
}

VOCGLMatchEndResultData::VOCGLMatchEndResultData(MatchBase& season)
    : SeasonSummary(season), FansNow(FastLink::RoleData().prestige), MyTeamIcon(FastLink::RoleMiniData().clubId) {
    const PlayerData* me = season.players.Find(FastLink::RoleId());
    const TeamData* team = MyTeam(season);
    if (!me || !team) throw MissingDataError("a college season without the user's golfer or team");
    MatchStrokes = GetMatchData(me->stats, MatchDataId::TOTAL);
    MatchPoints = GetMatchData(me->stats, MatchDataId::POINT);
    const bool isPlayoff = season.kind == MatchKind::NCAAPlayoffMatch;
    MyTeamRankingValue = isPlayoff ? BracketPlace(*team) : team->rank;
    // Needs the place from the line above. In the playoffs the value is 1 for the winner and 0 for
    // the others; otherwise it is the number of tournaments won.
    MyTeamChampionValue = isPlayoff ? MyTeamRankingValue == 1 : GetMatchData(team->stats, MatchDataId::CHAMPION_COUNT);
    ResultMyTeamPlayerDatas = MyTeamMemberRows<ResultMyTeamPlayerData>(season);
}

// ── professionals ──

MatchEndResultSmallMatchData::MatchEndResultSmallMatchData(ConfMatchEnum matchId) {
    const int id = static_cast<int>(matchId);
    RunAndLogMissingData("Season result , match", id, [&] {
        const ConfMatch& row = ConfTable<ConfMatch>().GetOrThrow(id);
        MatchName = row.Name;
        IsYellow = row.MatchType == ConfMatchTypeEnum::SLAM;
    });
    const auto seasons = GetMatches(FastLink::RoleData().matchData, matchId);
    // back() must not be called on an empty list, hence the test. IsEmpty turns false only once
    // the golfer is found in the last season of the list.
    const PlayerData* me = seasons.empty() ? nullptr : seasons.back()->players.Find(FastLink::RoleId());
    if (!me) return;
    IsEmpty = false;
    Rank = GetMatchData(me->stats, MatchDataId::RANK);
    Strokes = GetMatchData(me->stats, MatchDataId::TOTAL);
    Bonus = GetMatchData(me->stats, MatchDataId::ERNING);
    Fans = GetMatchData(me->stats, MatchDataId::FANS_COUNT);
}

VOMatchEndData::VOMatchEndData(const MatchBase& season) : SeasonSummary(season) {
    using enum ConfMatchEnum;
    // Each of these gets an entry, in this order, even when the golfer has no result there.
    for (const ConfMatchEnum major : {Open_Champions, Open_Classic, The_Masters, BGA, Hero_Challenge, The_Players}) {
        SmallMatchDataList.push_back(std::make_shared<MatchEndResultSmallMatchData>(major));
    }
    const PlayerData* me = season.players.Find(FastLink::RoleId());
    if (!me) return;
    MatchCount = GetMatchData(me->stats, MatchDataId::MATCH_COUNT);
    AverageStrokes = static_cast<float>(GetAvgMatchData(me->stats, MatchDataId::TOTAL));
    WorldRank = UIDataManager::GetWorldRank();
}
