/*
 * Defines how the kinds of season choose their golfers and what a finished tournament changes.
 * GroupingTeams fills a season's field, GetBattlePlayers supplies the starters of a tournament,
 * and HandleOneMatchRecord and EndSeason process results. These last two call the SeasonKind
 * version first and then add their own effects. Playoffs and majors also write into another
 * season: playoffs add their earnings to the regular season, and majors add their points to the
 * season of each golfer's tier.
 */
#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/MatchPlayResult.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/SeasonKinds.h"
#include "core/MissingData.h"
#include "core/XShakeBucket.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/Seasons.h"

namespace {

// Throws instead of returning null, so callers can use the result unchecked. A playoff cannot be
// set up or closed without its regular season.
std::shared_ptr<MatchBase> RegularSeason(const MatchBase& playoff) {
    auto regularSeason = GetMatch(FastLink::RoleData().matchData, playoff.matchId, 1);
    if (!regularSeason)
        throw MissingDataError("no regular season for the playoff of " + std::to_string(int(playoff.matchId)));
    return regularSeason;
}

// The field of a season is that of its first tournament.
int FieldSize(const MatchBase& match) {
    const auto rows = ScheduleRows(match);
    // Without this check, front() would be called on an empty list.
    if (rows.empty()) throw MissingDataError("no tournaments for match " + std::to_string(int(match.matchId)));
    return rows.front()->Person;
}

bool IsRoleInvited(const MatchBase& match) { return FastLink::RoleData().playingMatches.contains(match.matchId); }

// The golfers who may be invited and for whom `canPlay` returns true.
template <class Test>
XShakeBucket<int> Candidates(const MatchBase& match, const Test& canPlay) {
    XShakeBucket<int> bucket;
    for (const ConfMatchNPCWeight& row : ConfTable<ConfMatchNPCWeight>().GetList()) {
        // The weight sets how likely a golfer is to be drawn, so the bucket holds chances and not
        // a fixed order.
        if (row.MatchId == match.matchId && canPlay(row.NpcId)) bucket.AddItem(row.Weight, row.NpcId);
    }
    return bucket;
}

// A golfer without a table row counts as not from the home country and so falls to the world side
// of the nations cup.
bool IsFromHomeCountry(int npcId) {
    const ConfNpc* npc = ConfTable<ConfNpc>().GetByID(npcId);
    return npc && IsHomeTeamCountry(npc->Country);
}
}  // namespace

// ── tiers ──

void PGARegularMatch::GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const {
    // A tier has no draw: all its golfers in the table enter. The player's golfer joins if this is
    // their current tier or the caller insists.
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (npc.MatchId == match.matchId) AddPlayer(match, npc.Id, 0);
    }
    if (alwaysAddPlayer || FastLink::RoleMiniData().matchId == match.matchId) AddPlayer(match, FastLink::RoleId(), 0);
}

// The best of the regular season qualify, and the player's golfer gets no special treatment, which
// is why the flag is ignored. With 70 places and 60 ranked golfers, 60 enter.
void PGAPlayoffMatch::GroupingTeams(MatchBase& match, bool) const {
    const auto regularSeason = RegularSeason(match);
    const auto ranking = GetPlayerRanks(*regularSeason);
    // The inner max matters because a negative size would turn into a huge number when cast to
    // size_t.
    const std::size_t count = std::min(ranking.size(), static_cast<std::size_t>(std::max(FieldSize(match), 0)));
    for (std::size_t i = 0; i < count; ++i) AddPlayer(match, ranking[i]->playerId, 0);
}

// Golfers who missed a cut stay in match.players with their results, but are left out of later
// tournaments here. The others start with a new entry that keeps their team and matchIndex.
std::vector<PlayerData> PGAPlayoffMatch::GetBattlePlayers(const MatchBase& match, const MatchSchedule&) const {
    std::vector<PlayerData> players;
    for (const auto& [id, player] : match.players) {
        if (!player.eliminated) players.push_back(MakePlayer(id, player.teamId, player.matchIndex));
    }
    return players;
}

void PGAPlayoffMatch::HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const {
    SeasonKind::HandleOneMatchRecord(match, battleData, schedule);
    // Read after the base call and used as the index of the next tournament. After the last one it
    // is past the end, so there is no cut.
    const auto nextIndex = static_cast<std::size_t>(match.finishSchedule);
    if (schedule.state != MatchState::END || nextIndex >= match.schedules.size()) return;
    // The next tournament's field size decides who goes on. The test goes by rank and not by
    // position in the list, so golfers who share a rank stay or leave together.
    const int cut = Cfg(*match.schedules[nextIndex]).Person;
    for (const PlayerData& ranked : GetPlayerTotalRanks(schedule, 0)) {
        if (ranked.rank <= cut) continue;
        // The flag is set in the season and in the battle, which have separate entries.
        // GetBattlePlayers reads the one in the season.
        for (auto* players : {&match.players, &battleData.players}) {
            if (PlayerData* player = players->Find(ranked.playerId)) player->eliminated = true;
        }
    }
}

void PGAPlayoffMatch::EndSeason(MatchBase& match) const {
    SeasonKind::EndSeason(match);
    const auto regularSeason = RegularSeason(match);
    for (const PlayerData& ranked : GetPlayerRanksWithSeasonErnings(match)) {
        const int money = GetMatchData(ranked.stats, MatchDataId::ERNING);
        // The entry exists already, because GroupingTeams took the playoff's field from the
        // ranking of this same regular season.
        AddMatchData(regularSeason->players[ranked.playerId].stats, MatchDataId::ERNING, money);
        // For the player's golfer, the earnings are also paid out as money to spend.
        if (IsPlayer(ranked)) GameLogic::Item().AddMoney(money, true);
    }
}

// ── majors ──

void MajorRegularMatch::GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const {
    const int fieldSize = FieldSize(match);
    for (const int id : Candidates(match, [](int) { return true; }).GetN(fieldSize)) AddPlayer(match, id, 0);
    // The player's golfer comes on top of the drawn field, so 100 drawn golfers and an invitation
    // make 101.
    if (alwaysAddPlayer || IsRoleInvited(match)) AddPlayer(match, FastLink::RoleId(), 0);
}

// Points won in a major also count in the season of the golfer's own tier. Without such a season,
// or if the golfer is not in it, they are not added there.
void MajorRegularMatch::HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const {
    SeasonKind::HandleOneMatchRecord(match, battleData, schedule);
    for (const auto& [id, player] : battleData.players) {
        const int points = GetMatchData(player.stats, MatchDataId::POINT);
        if (points < 1) continue;
        const ConfNpc* npc = IsPlayer(player) ? nullptr : NpcCfg(player);
        const auto tier = npc ? npc->MatchId : FastLink::RoleMiniData().matchId;
        const auto season = GetMatch(FastLink::RoleData().matchData, tier, 1);
        PlayerData* entrant = season ? season->players.Find(id) : nullptr;
        if (entrant) AddMatchData(entrant->stats, MatchDataId::POINT, points);
    }
}

// ── the nations cup ──

void PCupRegularMatch::GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const {
    struct Side {
        XShakeBucket<int> candidates;
        // Places still to be filled by the draw. For a field of 24 each side has 12; an odd place
        // goes to the world side.
        int openPlaces;
        int next = 0;  // next free matchIndex
    };
    const int fieldSize = FieldSize(match);
    Side home{Candidates(match, [](int id) { return IsFromHomeCountry(id); }), fieldSize / 2};
    Side world{Candidates(match, [](int id) { return !IsFromHomeCountry(id); }), fieldSize - fieldSize / 2};
    const auto add = [&](Side& side, int id) {
        // The index moves on only if AddPlayer returned an entry, so a side's indices have no
        // gaps.
        if (PlayerData* player = AddPlayer(match, id, 0)) player->matchIndex = side.next++;
    };
    // Comes before the draw, so the player's golfer gets matchIndex 0 on their side and uses up
    // one of its places: 11 of 12 are then left to draw.
    if (alwaysAddPlayer || IsRoleInvited(match)) {
        Side& side = IsHomeTeamCountry(FastLink::RoleMiniData().country) ? home : world;
        add(side, FastLink::RoleId());
        --side.openPlaces;
    }
    for (Side* side : {&home, &world}) {
        std::vector<int> drawn = side->candidates.GetN(side->openPlaces);
        // matchIndex follows the order of adding, so the shuffle keeps it independent of the order
        // in which the bucket returned the golfers.
        for (const int id : Utility::Shuffle(drawn)) add(*side, id);
    }
}

void PCupRegularMatch::HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const {
    SeasonKind::HandleOneMatchRecord(match, battleData, schedule);
    if (schedule.state != MatchState::END || !HasPlayer(battleData)) return;

    // The score is added up from all rounds of the tournament each time, so no running total has
    // to be saved.
    NationsCupPoints points;
    for (const auto& round : schedule.battleDatas) {
        for (const NationsCupMatch& cupMatch : GetNationsCupMatches(*round)) points.Add(cupMatch.result);
    }
    // Goes on only if the player's side won. For a golfer of the world side, that means
    // HasHomeTeamWon returned false.
    if (points.HasHomeTeamWon() != IsHomeTeamCountry(FastLink::RoleMiniData().country)) return;
    GameLogic::Achv().DoAchvUpdate(ConfAchvTriggerEnum::LEAGUE_CHAMPION_P_CUP, 1, true);
    GameLogic::Honor().LogHonor(ConfHonorEnum::C_CUP_PLAYER, true);
    GameLogic::Career().SyncMatchRank(match.matchId, 1);
}

// ── the developers' test season ──

void TestMacth::GroupingTeams(MatchBase& match, bool) const {
    constexpr int kGroup = 1;
    int teams = 0;
    for (const PlayerData& player : GetBattlePlayers(match, {})) {
        // Stored in a variable because the next line adds the team, after which contains() would
        // be true.
        const bool isNew = !match.teams.contains(player.teamId);
        if (isNew) match.teams[player.teamId] = MakeTeam(player.teamId, kGroup);
        TeamData& team = match.teams[player.teamId];
        // The teams of other golfers are numbered 1, 2, 3 in order of first appearance. The
        // player's golfer comes last in the list and takes no number for their club.
        if (isNew && !IsPlayer(player)) team.matchIndex = ++teams;
        team.playerIds.push_back(player.playerId);
        match.groupTeams[kGroup].push_back(player.teamId);
        match.players[player.playerId] = player;
    }
}

void TestMacth::CreateSchedule(MatchBase& match) const { CreateTeamSchedule(match); }

// Ignores both parameters, which is why GroupingTeams can pass an empty schedule. Golfers without
// a team are left out.
std::vector<PlayerData> TestMacth::GetBattlePlayers(const MatchBase&, const MatchSchedule&) const {
    std::vector<PlayerData> players;
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (npc.TeamId > 0) players.push_back(MakePlayer(npc.Id, npc.TeamId, 0));
    }
    players.push_back(MakePlayer(FastLink::RoleId(), FastLink::RoleMiniData().clubId, 0));
    return players;
}
