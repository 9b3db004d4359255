// One season of a competition: its field, its calendar, the rounds that are due on a day, and the standings. The record
// is plain data in data/save. The subclasses of SeasonKind hold the differences between the kinds of seasons.
//     const auto season = CreateMatch(role.matchData, ConfMatchEnum::Tier_B, 1);
//     StartSeason(*season, false);
//     each day:  Matching(*season, PickMatchingSchedule(*season, today));   if (IsEnd(*season)) ...
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct ConfMatch;
struct ConfSchedule;

class SeasonKind {
public:
    virtual ~SeasonKind() = default;

    // The golfers who play the tournament's next round. Only id, team, `matchIndex` and `lastRoundRank` are set.
    virtual std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const;
    // Plays the rest of the season immediately, and closes it.
    virtual void EndSeason(MatchBase& match) const;
    // Adds a played round to the season and settles the tournament after its last one.
    virtual void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const;
    virtual void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const = 0;  // fills the field
    virtual void CreateSchedule(MatchBase& match) const;
    virtual void RefreshRank(MatchBase& match) const;
};
const SeasonKind& SeasonKindOf(const MatchBase& match);

// ── the seasons of a career ──

std::shared_ptr<MatchBase> BuildMatch(ConfMatchEnum matchId, int stage);
std::shared_ptr<MatchBase> CreateMatch(MatchData& data, ConfMatchEnum matchId, int stage);  // adds the season to `data`
std::vector<std::shared_ptr<MatchBase>> GetMatches(const MatchData& data, ConfMatchEnum matchId);
// Returns the latest season of the competition's stage, or null.
std::shared_ptr<MatchBase> GetMatch(const MatchData& data, ConfMatchEnum matchId, int stage);
std::vector<std::shared_ptr<MatchBase>> GetPlayingMatches(const MatchData& data);

// ── a season ──

const ConfMatch& Cfg(const MatchBase& match);
std::string StageName(const MatchBase& match);
bool HasPlayer(const MatchBase& match);
bool IsPlayerInNextRound(const MatchBase& match, const MatchSchedule& schedule);
bool LastStage(const MatchBase& match);
TeamData* MyTeam(MatchBase& match);  // null if the player's college is not in the season

// Returns the golfer's record in the season, which is created if missing. Null if the tables don't know the golfer.
PlayerData* AddPlayer(MatchBase& match, int playerId, int teamId);
void AddTeam(MatchBase& match, int teamId, int matchIndex, int group);  // with its golfers
// `alwaysAddPlayer` puts the player's golfer into the field of any regular season.
void StartSeason(MatchBase& match, bool alwaysAddPlayer);
// Returns the tournaments that have begun by `today` and are not over.
std::vector<std::shared_ptr<MatchSchedule>> PickMatchingSchedule(const MatchBase& match, Date today);
// Plays the next round of each tournament.
void Matching(MatchBase& match, const std::vector<std::shared_ptr<MatchSchedule>>& schedules);
bool IsEnd(const MatchBase& match);  // all tournaments are over, but the season is not closed yet

// Returns a copy that is ranked by today's points. Majors add points at any time, but the season itself is only ranked
// after its own tournaments, because its ranks decide who enters the playoffs. Before the first points, everybody's
// rank is 0.
std::shared_ptr<MatchBase> CopyWithCurrentRanks(const MatchBase& match);
std::vector<PlayerData*> GetPlayerRanks(MatchBase& match);
std::vector<TeamData*> GetTeamRanks(MatchBase& match);
// All golfers of the regular season, best first, with the prize money that the tier pays for their rank there. Doesn't
// pay it.
std::vector<PlayerData> GetPlayerRanksWithSeasonErnings(const MatchBase& playoff);

// ── for the subclasses of SeasonKind ──

std::vector<const ConfSchedule*> ScheduleRows(const MatchBase& match);  // the season's tournaments, in table order
// Creates all tournaments. `matchRound` counts only those for teams; the others have 0.
void CreateTeamSchedule(MatchBase& match);
// Ranks golfers or teams by points. Equal points share a place.
void RankByPoints(const std::vector<PlayerData*>& players);
void RankByPoints(const std::vector<TeamData*>& teams);
