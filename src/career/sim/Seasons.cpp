/*
 * Runs one season of a golf competition from creation to close, and holds what the kinds of
 * seasons share. BuildMatch picks a kind from competition and stage, and StartSeason lets that
 * kind fill the field and the calendar. After that, PickMatchingSchedule finds the tournaments due
 * on a day, and Matching plays one round of each through PlayRound. The round is then added to the
 * season's stats by HandleOneMatchRecord. `finishSchedule` ties the steps together: it rises by
 * one for each tournament that is over, and IsEnd compares it with the size of the calendar. Ranks
 * are stored in the entrants and change only when RefreshRank runs.
 */
#include "career/sim/Seasons.h"

#include <algorithm>

#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "career/sim/SeasonKinds.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/News.h"
#include "facade/Seasons.h"

namespace {
// Only the college competition and the three tiers have a kind for stage 2. For example,
// The_Masters gives MajorRegularMatch for stage 1 but TestMacth for stage 2. Any stage other than
// 1 or 2 gives TestMacth whatever the competition.
MatchKind KindFor(ConfMatchEnum matchId, int stage) {
    if (stage != 1 && stage != 2) return MatchKind::TestMacth;
    const bool isRegular = stage == 1;
    switch (matchId) {
        case ConfMatchEnum::CGL: return isRegular ? MatchKind::NCAARegularMatch : MatchKind::NCAAPlayoffMatch;
        case ConfMatchEnum::Tier_B:
        case ConfMatchEnum::Tier_A:
        case ConfMatchEnum::Tier_S: return isRegular ? MatchKind::PGARegularMatch : MatchKind::PGAPlayoffMatch;
        case ConfMatchEnum::Open_Champions:
        case ConfMatchEnum::Open_Classic:
        case ConfMatchEnum::The_Masters:
        case ConfMatchEnum::BGA:
        case ConfMatchEnum::Hero_Challenge:
        case ConfMatchEnum::The_Players: return isRegular ? MatchKind::MajorRegularMatch : MatchKind::TestMacth;
        case ConfMatchEnum::P_CUP: return isRegular ? MatchKind::PCupRegularMatch : MatchKind::TestMacth;
        default: return MatchKind::TestMacth;
    }
}

// Sorts by `rank`, then id; ranks stay as they are.
template <class Entrant>
std::vector<Entrant*> SortedByRank(OrderedMap<int, Entrant>& entrants) {
    // Ids are unique within the map, so the comparison never gets as far as the pointers, and the
    // order is the same each time. Ranks 1, 1, 3 with ids 7, 4, 9 come out as 4, 7, 9.
    std::vector<std::pair<std::pair<int, int>, Entrant*>> sorted;
    for (auto& [id, entrant] : entrants) sorted.push_back({{entrant.rank, id}, &entrant});
    std::sort(sorted.begin(), sorted.end());
    std::vector<Entrant*> list;
    for (const auto& [key, entrant] : sorted) list.push_back(entrant);
    return list;
}

// Writes the new ranks straight into the entrants. Each call also moves the old rank to
// `lastRank`, so a second call without new points makes the two equal and loses the earlier place.
template <class Entrant>
void RankEntrants(const std::vector<Entrant*>& entrants) {
    struct Standing {
        int points;
        double strokes;
        Entrant* entrant;
    };
    std::vector<Standing> standings;
    for (Entrant* entrant : entrants) {
        standings.push_back({GetMatchData(entrant->stats, MatchDataId::POINT),
                             GetAvgMatchData(entrant->stats, MatchDataId::TOTAL), entrant});
    }
    std::stable_sort(standings.begin(), standings.end(), [](const Standing& a, const Standing& b) {
        return a.points != b.points ? a.points > b.points : a.strokes < b.strokes;
    });
    // A rank is the position of the first entrant with the same points, so points of 50, 50, 30
    // give ranks 1, 1, 3. Because `previous` starts at 0, a field where nobody has points yet
    // stays at rank 1 throughout; CopyWithCurrentRanks corrects that for its copy.
    int previous = 0, rank = 1;
    for (std::size_t i = 0; i < standings.size(); ++i) {
        if (standings[i].points != previous) {
            previous = standings[i].points;
            rank = static_cast<int>(i) + 1;
        }
        standings[i].entrant->lastRank = standings[i].entrant->rank;
        standings[i].entrant->rank = rank;
    }
}

// The pointers lead to the entrants inside the map, not to copies. That is how RankEntrants
// changes the season itself.
template <class Entrant>
std::vector<Entrant*> EntrantPointers(OrderedMap<int, Entrant>& entrants) {
    std::vector<Entrant*> list;
    for (auto& [id, entrant] : entrants) list.push_back(&entrant);
    return list;
}

// The first `count` of a tournament start or extend a winning streak, the last `count` a losing one. All other streaks
// end.
template <class Entrant>
void CountStreaks(OrderedMap<int, Entrant>& entrants, const std::vector<int>& rankedIds, int count) {
    const int size = static_cast<int>(rankedIds.size());
    for (int i = 0; i < size; ++i) {
        if (Entrant* entrant = entrants.Find(rankedIds[i])) {
            // The top places are tested first, which matters in small fields. With 15 golfers and
            // a `count` of 10, places 1 to 10 count as wins and only 11 to 15 as losses. Entrants
            // who aren't in `rankedIds` keep their streak.
            ChangeWinStreak(entrant->winStreak, i < count ? 1 : i >= size - count ? -1 : 0);
        }
    }
}

// `ranks` holds the results of one tournament, best first, while `entrants` are the season's
// records. Streaks are kept in the season's records, so first and last are looked up there, and
// CountStreaks must already have run for this tournament.
template <class Entrant, class IdOf>
void CollectNews(OrderedMap<int, Entrant>& entrants, const std::vector<Entrant>& ranks, int bigLead, const IdOf& idOf) {
    if (ranks.size() < 2) return;
    auto& messages = GameLogic::Message();
    const auto total = [](const Entrant& entrant) { return GetMatchData(entrant.stats, MatchDataId::TOTAL); };
    // The lower total leads, so the difference is positive for a clear winner. With a `bigLead` of
    // 4, totals of 270 and 275 make news, but 270 and 274 don't.
    const int lead = total(ranks[1]) - total(ranks[0]);
    if (lead > bigLead) {
        messages.CollectWorldMessage(ConfMainMsgEnum::WorldMsgLeadingWin, {Name(ranks[0]), std::to_string(lead)});
    }
    const Entrant *first = entrants.Find(idOf(ranks.front())), *last = entrants.Find(idOf(ranks.back()));
    if (first && first->winStreak > 2) {
        messages.CollectWorldMessage(ConfMainMsgEnum::WorldMsgRankTop,
                                     {Name(*first), std::to_string(first->winStreak)});
    }
    if (last && last->winStreak < -2) {
        messages.CollectWorldMessage(ConfMainMsgEnum::WorldMsgRankBottom,
                                     {Name(*last), std::to_string(-last->winStreak)});
    }
}

void HandleSettledTournament(MatchBase& match, const MatchSchedule& schedule, const std::vector<PlayerData>& ranks,
                             const std::vector<TeamData>& teamRanks) {
    // IsEnd depends on this count, so it must rise exactly once per tournament. Matching raises it
    // itself for a tournament that fails before it gets here.
    ++match.finishSchedule;
    std::vector<int> playerIds, teamIds;
    for (const PlayerData& player : ranks) playerIds.push_back(player.playerId);
    for (const TeamData& team : teamRanks) teamIds.push_back(team.teamId);
    CountStreaks(match.players, playerIds, 10);
    CountStreaks(match.teams, teamIds, 3);
    const bool isDuel = Cfg(schedule).ScheduleType == ConfScheduleTypeEnum::Match_Play;  // strokes don't decide it
    if (match.matchId == ConfMatchEnum::CGL && !isDuel) {
        CollectNews(match.teams, teamRanks, 9, [](const TeamData& team) { return team.teamId; });
    }
    if (Cfg(schedule).Participant == MatchParticipantType::PLAYER) {
        CollectNews(match.players, ranks, 4, [](const PlayerData& player) { return player.playerId; });
    }
}

// Updates the points on the home screen: those of the regular season in the tier of the player's golfer, including
// points from majors.
void UpdateDisplayedPoints() {
    // Always reads stage 1 of the golfer's tier, whichever competition the round belonged to.
    // Without such a season, or without the golfer in it, the displayed points stay as they are.
    const auto tier = GetMatch(FastLink::RoleData().matchData, FastLink::RoleMiniData().matchId, 1);
    const PlayerData* me = tier ? tier->players.Find(FastLink::RoleId()) : nullptr;
    if (me) GameLogic::Role().SyncRolePoint(GetMatchData(me->stats, MatchDataId::POINT));
}

void PlayRound(MatchBase& match, const std::shared_ptr<MatchSchedule>& schedule) {
    const auto result = GameLogic::Battle().DoBattle(&match, schedule);
    // Without a result nothing is recorded or paid for this round.
    if (!result) return;
    BattleData& round = *result->battleData;
    // The round must be in the schedule before it is recorded, because Settle is given only the
    // schedule and not the round.
    schedule->battleDatas.push_back(result->battleData);
    SeasonKindOf(match).HandleOneMatchRecord(match, round, *schedule);
    const PlayerData* player = Player(round);
    if (!player) return;
    UpdateDisplayedPoints();
    // Money and pass points are read after HandleOneMatchRecord, so anything that settling adds to
    // this round's stats is included.
    const int money = GetMatchData(player->stats, MatchDataId::ERNING);
    if (money > 0) GameLogic::Round().AddBattleErning(money);
    const int points = GetMatchData(player->stats, MatchDataId::BATTLE_PASS_POINT);
    if (points > 0) GameLogic::BattlePass().AddPoint(points, false);
    GameLogic::XmasMgr().AddMatchCount();
}
}  // namespace

// ── what all kinds of seasons share ──

std::vector<PlayerData> SeasonKind::GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const {
    // Before the first round the whole field of the season plays. Later rounds take only the
    // golfers of the round before, so whoever is missing from its records is out of the
    // tournament.
    const BattleData* last = LastBattleData(schedule);
    std::vector<PlayerData> players;
    for (const auto& [id, player] : last ? last->players : match.players) {
        players.push_back(MakePlayer(id, player.teamId, player.matchIndex));
        if (last) players.back().lastRoundRank = player.rank;
    }
    return players;
}

// Simulates the days from tomorrow on without moving the game's date. The season must still be
// PLAYING, or PickMatchingSchedule returns nothing. The limit of 365 days makes sure that the loop
// stops, and the season is closed even if a tournament is still open by then.
void SeasonKind::EndSeason(MatchBase& match) const {
    const Date today = FastLink::Today();
    for (int day = 1; day <= 365 && !IsEnd(match); ++day) {
        Matching(match, PickMatchingSchedule(match, today.AddDays(day)));
    }
    match.state = MatchState::END;
}

// Settle runs first, so the state read for `ended` already includes an end that it sets. The
// round's own stats are completed next and then added to the season, which is why the counters
// must be raised before AddStats.
void SeasonKind::HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const {
    std::vector<PlayerData> ranks;
    std::vector<TeamData> teamRanks;
    if (Settle(schedule, ranks, teamRanks)) HandleSettledTournament(match, schedule, ranks, teamRanks);
    const bool ended = schedule.state == MatchState::END;

    for (auto& [id, player] : battleData.players) {
        AddMatchData(player.stats, MatchDataId::ROUND, 1);
        // A college's points in the season are its own and those of its golfers.
        if (TeamData* team = match.teams.Find(player.teamId)) AddStats(team->stats, player.stats);
        // Comes after the college has received the golfer's stats. Otherwise five golfers of one
        // college would add five finished tournaments to it; the loop below adds the college's own
        // one.
        if (ended) AddMatchData(player.stats, MatchDataId::MATCH_COUNT, 1);
        PlayerData* entrant = match.players.Find(id);
        if (entrant) AddStats(entrant->stats, player.stats);
        if (entrant && IsPlayer(player)) GameLogic::Career().SyncMatchData(match.matchId, player.stats.MatchData);
    }
    for (auto& [id, team] : battleData.teams) {
        AddMatchData(team.stats, MatchDataId::ROUND, 1);
        if (ended) AddMatchData(team.stats, MatchDataId::MATCH_COUNT, 1);
        if (TeamData* entrant = match.teams.Find(id)) AddStats(entrant->stats, team.stats);
    }
}

// Numbers the tournaments 1, 2, 3 in table order. StartSeason sorts them by date afterwards, so
// the numbers need not follow the calendar.
void SeasonKind::CreateSchedule(MatchBase& match) const {
    int matchRound = 0;
    for (const ConfSchedule* row : ScheduleRows(match)) match.schedules.push_back(MakeSchedule(*row, 0, ++matchRound));
}

void SeasonKind::RefreshRank(MatchBase& match) const {
    RankByPoints(EntrantPointers(match.players));
    RankByPoints(EntrantPointers(match.teams));
}

// All seasons of a kind share one constant object, so a subclass can't keep data about a single
// season; that belongs in MatchBase. A new kind needs both an object and a case here, or its
// seasons are handled as TestMacth.
const SeasonKind& SeasonKindOf(const MatchBase& match) {
    static const NCAARegularMatch college;
    static const NCAAPlayoffMatch collegePlayoff;
    static const PGARegularMatch tier;
    static const PGAPlayoffMatch tierPlayoff;
    static const MajorRegularMatch major;
    static const PCupRegularMatch cup;
    static const TestMacth test;
    switch (match.kind) {
        case MatchKind::NCAARegularMatch: return college;
        case MatchKind::NCAAPlayoffMatch: return collegePlayoff;
        case MatchKind::PGARegularMatch: return tier;
        case MatchKind::PGAPlayoffMatch: return tierPlayoff;
        case MatchKind::MajorRegularMatch: return major;
        case MatchKind::PCupRegularMatch: return cup;
        case MatchKind::TestMacth: break;
    }
    return test;
}

// ── the seasons of a career ──

std::shared_ptr<MatchBase> BuildMatch(ConfMatchEnum matchId, int stage) {
    // The result belongs to no career yet, and has no field or calendar until StartSeason. Use
    // CreateMatch for a season that should be kept.
    auto match = std::make_shared<MatchBase>();
    match->kind = KindFor(matchId, stage);
    match->matchId = matchId;
    match->stage = stage;
    return match;
}

// Appends at the end of the competition's list. GetMatch relies on this order to find the latest
// season.
std::shared_ptr<MatchBase> CreateMatch(MatchData& data, ConfMatchEnum matchId, int stage) {
    return data.seasons[matchId].emplace_back(BuildMatch(matchId, stage));
}

std::vector<std::shared_ptr<MatchBase>> GetMatches(const MatchData& data, ConfMatchEnum matchId) {
    return data.seasons.Get(matchId);
}

// Goes through the whole list because later seasons come last. With stages 1, 2, 1 in the list,
// asking for stage 1 returns the third entry. Seasons that are already closed are found too.
std::shared_ptr<MatchBase> GetMatch(const MatchData& data, ConfMatchEnum matchId, int stage) {
    std::shared_ptr<MatchBase> last;
    if (const auto* list = data.seasons.Find(matchId)) {
        for (const auto& match : *list) {
            if (match->stage == stage) last = match;
        }
    }
    return last;
}

// Returns a list of its own, so the caller can add seasons to `data` while going through it.
std::vector<std::shared_ptr<MatchBase>> GetPlayingMatches(const MatchData& data) {
    std::vector<std::shared_ptr<MatchBase>> playing;
    for (const auto& [matchId, list] : data.seasons) {
        for (const auto& match : list) {
            if (match->state == MatchState::PLAYING) playing.push_back(match);
        }
    }
    return playing;
}

// ── a season ──

const ConfMatch& Cfg(const MatchBase& match) { return ConfTable<ConfMatch>().GetOrThrow(match.matchId); }

std::string StageName(const MatchBase& match) {
    const auto* row = ConfTable<ConfScheduleStage>().GetByIDS({match.matchId, match.stage});
    return row ? row->Name.Text() : "";
}

bool HasPlayer(const MatchBase& match) { return match.players.contains(FastLink::RoleId()); }

// Asks the kind of season instead of looking at the field, because being in the season doesn't
// mean playing in this tournament or still being in it.
bool IsPlayerInNextRound(const MatchBase& match, const MatchSchedule& schedule) {
    return std::ranges::any_of(SeasonKindOf(match).GetBattlePlayers(match, schedule), IsPlayer);
}

bool LastStage(const MatchBase& match) {
    return !ConfTable<ConfScheduleStage>().GetByIDS({match.matchId, match.stage + 1});
}

TeamData* MyTeam(MatchBase& match) { return match.teams.Find(FastLink::RoleMiniData().clubId); }

PlayerData* AddPlayer(MatchBase& match, int playerId, int teamId) {
    // A golfer who is already in the season keeps their record and team; `teamId` is then ignored.
    // This also keeps the id from entering a team's list twice.
    if (PlayerData* player = match.players.Find(playerId)) return player;
    if (playerId != FastLink::RoleId() && !ConfTable<ConfNpc>().GetByID(playerId)) {
        GolfDebug::LogError("MatchBase , AddPlayer , no ConfNpc row, id = ", playerId);
        return nullptr;
    }
    // The golfer joins the team's list only if the team is already in the season, so teams must be
    // added before their golfers.
    if (TeamData* team = match.teams.Find(teamId)) team->playerIds.push_back(playerId);
    return &(match.players[playerId] = MakePlayer(playerId, teamId, 0));
}

void AddTeam(MatchBase& match, int teamId, int matchIndex, int group) {
    if (match.teams.contains(teamId)) return;
    match.teams[teamId] = MakeTeam(teamId, group);
    match.teams[teamId].matchIndex = matchIndex;
    std::vector<int> members;
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (npc.TeamId == teamId) members.push_back(npc.Id);
    }
    // Keeps the college at its usual size. Members 11, 12, 13 become the player's golfer, 11 and
    // 12. A college without members in the table gets just the player's golfer.
    if (teamId == FastLink::RoleMiniData().clubId) {  // the player's golfer replaces the last member
        AddPlayer(match, FastLink::RoleId(), teamId);
        if (!members.empty()) members.pop_back();
    }
    for (const int id : members) AddPlayer(match, id, teamId);
}

// Call this once per season: CreateSchedule appends to the calendar, so a second call would add
// the tournaments again. The field is filled before the calendar is created.
void StartSeason(MatchBase& match, bool alwaysAddPlayer) {
    match.state = MatchState::PLAYING;
    match.startDate = FastLink::Today();
    match.finishSchedule = 0;
    SeasonKindOf(match).GroupingTeams(match, alwaysAddPlayer);
    SeasonKindOf(match).CreateSchedule(match);
    // PickMatchingSchedule stops at the first tournament that starts later than the day asked for,
    // so the calendar must be in date order. Tournaments with the same start date stay in table
    // order.
    std::stable_sort(match.schedules.begin(), match.schedules.end(),
                     [](const auto& a, const auto& b) { return a->startDate < b->startDate; });
    if (!HasPlayer(match)) return;
    // Keeps a copy of the golfer's abilities at the start of the season, so that later training
    // doesn't change these values.
    match.oldAbilityDic.clear();
    for (const auto& [id, ability] : FastLink::RoleData().abilityDic) {
        match.oldAbilityDic[id] = UserAbility(ability.Id, ability.CurExp);
    }
    const bool tour = Cfg(match).MatchType == ConfMatchTypeEnum::TOUR;
    // Only a new regular season of a tour sets the displayed points back to 0. Playoffs leave them
    // alone.
    if (tour && match.stage == 1) GameLogic::Role().SyncRolePoint(0);
}

std::vector<std::shared_ptr<MatchSchedule>> PickMatchingSchedule(const MatchBase& match, Date today) {
    std::vector<std::shared_ptr<MatchSchedule>> dueSchedules;
    if (match.state != MatchState::PLAYING) return dueSchedules;
    for (const auto& schedule : match.schedules) {
        // Finished tournaments are skipped before the date is checked. With starts on days 3, 10
        // and 20, day 10 returns the first two, or only the second if the first is over. A start
        // date equal to `today` counts as begun.
        if (schedule->state == MatchState::END) continue;
        if (schedule->startDate > today) break;
        dueSchedules.push_back(schedule);
    }
    return dueSchedules;
}

void Matching(MatchBase& match, const std::vector<std::shared_ptr<MatchSchedule>>& schedules) {
    bool ended = false;
    for (const auto& schedule : schedules) {
        const bool played = RunAndLogMissingData("MatchBase , Matching , event", schedule->scheduleId,
                                                 [&] { PlayRound(match, schedule); });
        // A tournament whose data is missing ends here. Otherwise it would fail again every day.
        if (!played && schedule->state != MatchState::END) {
            // HandleSettledTournament has already counted a tournament that was settled before the
            // failure, so the check for END above prevents counting it twice.
            schedule->state = MatchState::END;
            ++match.finishSchedule;
        }
        ended |= schedule->state == MatchState::END;
    }
    // Ranks are refreshed once, after all of the day's rounds. Doing it per tournament would leave
    // `lastRank` with a standing from the middle of the day.
    if (ended) SeasonKindOf(match).RefreshRank(match);
}

// Turns false again once the season is closed, so a caller won't close it twice. A season with an
// empty calendar is at its end immediately, since 0 >= 0.
bool IsEnd(const MatchBase& match) {
    return match.state != MatchState::END && match.finishSchedule >= static_cast<int>(match.schedules.size());
}

std::shared_ptr<MatchBase> CopyWithCurrentRanks(const MatchBase& match) {
    auto copy = std::make_shared<MatchBase>(match);
    SeasonKindOf(*copy).RefreshRank(*copy);
    // Ranking without points puts everybody at 1, so the ranks are cleared below. Only the
    // golfers' points are checked, and the result applies to the teams as well.
    const auto hasPoints = [](const auto& entry) { return GetMatchData(entry.value.stats, MatchDataId::POINT) > 0; };
    if (std::any_of(copy->players.begin(), copy->players.end(), hasPoints)) return copy;
    for (auto& [id, player] : copy->players) player.rank = 0;
    for (auto& [id, team] : copy->teams) team.rank = 0;
    return copy;
}

// Both lists use the stored ranks and don't work them out again, so points added since the last
// RefreshRank don't affect the order.
std::vector<PlayerData*> GetPlayerRanks(MatchBase& match) { return SortedByRank(match.players); }
std::vector<TeamData*> GetTeamRanks(MatchBase& match) { return SortedByRank(match.teams); }

std::vector<PlayerData> GetPlayerRanksWithSeasonErnings(const MatchBase& playoff) {
    std::vector<PlayerData> list;
    const auto regularSeason = GetMatch(FastLink::RoleData().matchData, playoff.matchId, 1);
    if (!regularSeason) return list;
    const auto ernings = GetRankErnings(Cfg(playoff).RankErningId, Cfg(playoff).Purse);
    for (const PlayerData* player : GetPlayerRanks(*regularSeason)) {
        // Starts from a new record, so the stats hold the prize money alone and none of the
        // season's results.
        PlayerData& ranked = list.emplace_back(MakePlayer(player->playerId, player->teamId, player->matchIndex));
        ranked.rank = player->rank;
        // The amount is looked up by rank, not by position in the list. Two golfers who share rank
        // 1 both get the full amount for rank 1, and the next golfer gets the one for rank 3.
        AddMatchData(ranked.stats, MatchDataId::ERNING, ernings[player->rank]);
    }
    return list;
}

// ── for the subclasses of SeasonKind ──

std::vector<const ConfSchedule*> ScheduleRows(const MatchBase& match) {
    std::vector<const ConfSchedule*> rows;
    for (const ConfSchedule& row : ConfTable<ConfSchedule>().GetList()) {
        if (row.MatchId != match.matchId || row.Stage != match.stage) continue;
        // EndSeason simulates at most 365 days, so a tournament of exactly 365 days is kept and
        // one of 366 is left out. The skipped row never enters the calendar, so IsEnd doesn't wait
        // for it.
        if (row.MatchDays > 365) {  // a season with this tournament would never end
            GolfDebug::LogError("ConfSchedule , event ", row.Id, " is left out: it lasts ", row.MatchDays, " days");
            continue;
        }
        rows.push_back(&row);
    }
    return rows;
}

// A team tournament, one for single golfers and another team tournament get the numbers 1, 0 and
// 2. As in CreateSchedule, the numbers follow the table and not the dates.
void CreateTeamSchedule(MatchBase& match) {
    int teamRound = 0;
    for (const ConfSchedule* row : ScheduleRows(match)) {
        match.schedules.push_back(MakeSchedule(*row, 0, IsTeamTournament(*row) ? ++teamRound : 0));
    }
}

// RankEntrants is a template local to this source file, so the subclasses of SeasonKind reach it
// through these two overloads. They can pass part of a field, and the ranks then count only within
// that part.
void RankByPoints(const std::vector<PlayerData*>& players) { RankEntrants(players); }
void RankByPoints(const std::vector<TeamData*>& teams) { RankEntrants(teams); }
