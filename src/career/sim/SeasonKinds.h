// The subclasses of SeasonKind, one for each kind of season. Seasons.h has the code that they share.
#pragma once

#include "career/sim/Seasons.h"

// College: each area plays its own copy of every tournament.
class NCAARegularMatch : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const override;
    void CreateSchedule(MatchBase& match) const override;
    void RefreshRank(MatchBase& match) const override;  // ranks teams and golfers within their area
};

// College: sixteen teams in a bracket, and the best golfer of each area for the individual title.
class NCAAPlayoffMatch : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const override;
    void CreateSchedule(MatchBase& match) const override;
};

// The regular season of one of the three professional tiers.
class PGARegularMatch : public SeasonKind {
public:
    void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const override;
};

// The playoffs of a tier: its best golfers, with a cut after each tournament but the last. At their end, prize money is
// paid by rank in the regular season.
class PGAPlayoffMatch : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void EndSeason(MatchBase& match) const override;
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const override;
};

// A season that consists of one big tournament with randomly chosen golfers, and the player's if they are invited. Its
// points also count in the season of each golfer's own tier.
class MajorRegularMatch : public SeasonKind {
public:
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const override;
};

// The nations cup: the United States against the rest of the world, in pairs.
class PCupRegularMatch : public SeasonKind {
public:
    void HandleOneMatchRecord(MatchBase& match, BattleData& battleData, MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const override;
};

// The developers' test season: everybody who has a team, in one group. It is never saved.
class TestMacth : public SeasonKind {
public:
    std::vector<PlayerData> GetBattlePlayers(const MatchBase& match, const MatchSchedule& schedule) const override;
    void GroupingTeams(MatchBase& match, bool alwaysAddPlayer) const override;
    void CreateSchedule(MatchBase& match) const override;
};
