// One season of a competition: its field, its calendar, the rounds that are due on a day, and the standings. The record
// is plain data in data/save; what a kind of season does in its own way stands in its class, one object a kind.
//     const auto season = CreateMatch(role.matchData, ConfMatchEnum::Tier_B, 1);
//     StartSeason(*season, false);
//     each day:  Matching(*season, PickMatchingSchedule(*season, today));   if (IsEnd(*season)) ...
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/save/CareerModel.h"

struct ConfMatch;
struct ConfSchedule;

class SeasonKind {
public:
    virtual ~SeasonKind() = default;

    // Who plays the event's next round: fresh entrants that know their id, team, pairing place and last rank.
    virtual std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const;
    // Plays out what is left, at once, and closes the season.
    virtual void EndSeason(MatchBase& match) const;
    // Adds a played round to the season and settles the event after its last one.
    virtual void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const;
    virtual void GroupingTeams(MatchBase& match, bool isTest) const = 0;  // the field
    virtual void CreateSchedule(MatchBase& match) const;
    virtual void RefreshRank(MatchBase& match) const;
};
const SeasonKind& KindOf(const MatchBase& match);

// ── the role's seasons ──

std::shared_ptr<MatchBase> BuildMatch(ConfMatchEnum matchId, int stage);
std::shared_ptr<MatchBase> CreateMatch(MatchData& data, ConfMatchEnum matchId, int stage);  // built and kept
std::vector<std::shared_ptr<MatchBase>> GetMatches(const MatchData& data, ConfMatchEnum matchId);
std::shared_ptr<MatchBase> GetMatch(const MatchData& data, ConfMatchEnum matchId, int stage);  // the last one, or null
std::vector<std::shared_ptr<MatchBase>> GetPlayingMatches(const MatchData& data);

// ── a season ──

const ConfMatch& Cfg(const MatchBase& match);
std::string StageName(const MatchBase& match);
bool HasPlayer(const MatchBase& match);
bool PlaysNext(const MatchBase& match, const MatchSchedule& schedule);  // the user's golfer is in its next round
bool LastStage(const MatchBase& match);
TeamData* MyTeam(MatchBase& match);  // null when the user's college is not in it

PlayerData* AddPlayer(MatchBase& match, int playerId, int teamId);
void AddTeam(MatchBase& match, int teamId, int matchIndex, int group);
// `isTest` puts the user's golfer into any field.
void StartSeason(MatchBase& match, bool isTest);
std::vector<std::shared_ptr<MatchSchedule>> PickMatchingSchedule(const MatchBase& match, Date today);
void Matching(MatchBase& match, const std::vector<std::shared_ptr<MatchSchedule>>& schedules);
bool IsEnd(const MatchBase& match);  // all is played, and the season waits to be closed

// A copy with the places that today's points give. The season's own are renewed after its events only, since
// invitations go by them, while majors bring points at any time. Nobody has a place before the first points.
std::shared_ptr<MatchBase> RankedToday(const MatchBase& match);
std::vector<PlayerData*> GetPlayerRanks(MatchBase& match);
std::vector<TeamData*> GetTeamRanks(MatchBase& match);
// What the season pays by final place: nobody's counters change by looking at it. Best first.
std::vector<PlayerData> GetPlayerRanksWithSeasonErnings(const MatchBase& playoff);

// ── for the kinds ──

std::vector<const ConfSchedule*> ScheduleRows(const MatchBase& match);  // in table order
void CreateTeamSchedule(MatchBase& match);                              // only the events for teams are numbered
// Golfers or teams by points, then by average strokes; equal points share a place.
void RankByPoints(const std::vector<PlayerData*>& players);
void RankByPoints(const std::vector<TeamData*>& teams);
