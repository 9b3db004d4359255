// Rankings: a row for each golfer or team, and the data of the screens that show them. The rows contain finished texts;
// a template decides which columns are visible (see RankItem).
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct RankItemData {
    RankItemData() = default;
    explicit RankItemData(const PlayerData& player);

    int Rank = 0;       // 0: none yet
    std::string RankT;  // "T" where the place is shared
    std::string PlayerName;
    // The team's crest is shown; without a team, the flag.
    int TeamId = 0;
    ConfCountryEnum CountryId{};
    std::vector<std::string> Figures;  // texts of the columns after the name
    bool IsMine = false;
    bool IsTagged = false;  // the template says what the tag means: moves up, was in the play-off
    bool IsCut = false;     // out of the tournament: "CUT" is shown in place of the rank
    float Share = 0;        // this row's figure divided by the first row's; for templates with a bar
    // NormalChampionPlayOffUIProperties if the golfer was in a play-off: a press on the row then opens that card.
    ScreenPropertiesPtr PlayOff;
    std::string Title;  // if not empty, this is a title row, which shows nothing else

    std::string RankText() const { return IsCut ? "CUT" : Rank == 0 ? "--" : RankT + std::to_string(Rank); }
    bool IsTop3() const { return !IsCut && Rank >= 1 && Rank <= 3; }
    bool IsTitle() const { return !Title.empty(); }
};
using RankRows = std::vector<std::shared_ptr<RankItemData>>;
using AreaRanks = std::map<ConfNCAAAreaEnum, RankRows>;  // all six areas, some perhaps empty

// Figures: points, tournaments, and points per tournament. The world ranking counts weeks instead of tournaments.
struct SeasonRankItemData : RankItemData {
    explicit SeasonRankItemData(const PlayerData& player);
};
struct WorldRankItemData : RankItemData {
    WorldRankItemData(const PlayerData& player, int rank);
};
// Figures: points, tournaments, and points per tournament of a college golfer. Shows the team's crest.
struct SeasonRankCGLItemData : RankItemData {
    SeasonRankCGLItemData(const PlayerData& player, int rank);
};

// ── golfers of the player's college, by rank and then by strokes ──

struct TeamMemberData : RankItemData {
    explicit TeamMemberData(const PlayerData& player);
    int Grade = 0;  // strokes of the season against par
};
struct DataUICGLTeamPlayerData : TeamMemberData {  // Figures include the year of college
    explicit DataUICGLTeamPlayerData(const PlayerData& player);
};
struct ResultMyTeamPlayerData : TeamMemberData {  // Figures include age and strokes
    explicit ResultMyTeamPlayerData(const PlayerData& player);
};
// The golfers of the player's college, as DataUICGLTeamPlayerData or ResultMyTeamPlayerData. Empty when the college is
// not in the season.
template <class Row>
RankRows MyTeamMemberRows(MatchBase& season);

// ── a finished tournament: age and strokes against par; college shows crests ──

struct ScheduleEndPlayerRankData : RankItemData {
    ScheduleEndPlayerRankData(const PlayerData& player, ConfMatchEnum matchId);
};

// ── a past season ──

struct HistoryRankData {
    int year = 0, rank = 0;
    std::string leagueName;
};

// ── screens ──

struct VOSeasonRankData : IScreenProperties {
    VOSeasonRankData() = default;
    explicit VOSeasonRankData(const std::shared_ptr<MatchBase>& match);  // null: there is no season

    ConfMatchEnum MatchId{};
    bool HasData = false;
    AreaRanks RankDatas;           // only set in college
    RankRows SeasonRankItemDatas;  // only set in a tier
};

struct VOWorldRankData : IScreenProperties {
    VOWorldRankData() = default;
    explicit VOWorldRankData(const std::shared_ptr<MatchBase>& match);  // empty for null and for college
    RankRows WorldRankItemDatas;                                        // 50 at most
};
