// What each kind of season does in its own way; see Seasons.h for what they share.
#pragma once

#include "career/sim/Seasons.h"

// College: each area plays its own copy of every event.
class NCAARegularMatch : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool isTest) const override;
    void CreateSchedule(MatchBase& match) const override;
    void RefreshRank(MatchBase& match) const override;  // places within the area
};

// College: sixteen teams in a bracket, and the best golfer of each area for the individual title.
class NCAAPlayoffMatch : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool isTest) const override;
    void CreateSchedule(MatchBase& match) const override;
};

// A professional tier.
class PGARegularMatch : public SeasonKind {
public:
    void GroupingTeams(MatchBase& match, bool isTest) const override;
};

// A tier's best, with a cut after each event; the end pays the season's prize by regular-season place.
class PGAPlayoffMatch : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void EndSeason(MatchBase& match) const override;
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool isTest) const override;
};

// One big event with a drawn field, whose points also count in everybody's tier.
class MajorRegularMatch : public SeasonKind {
public:
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool isTest) const override;
};

// Country 840 against the world, in pairs.
class PCupRegularMatch : public SeasonKind {
public:
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool isTest) const override;
};

// The developers' test season: everybody who has a team, in one group. It has no saved form.
class TestMacth : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool isTest) const override;
    void CreateSchedule(MatchBase& match) const override;
};
