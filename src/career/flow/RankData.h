// Rankings: a row for each golfer, and the data of the screens that show them. What a row says is text already; a
// template decides which columns it has (see RankItem).
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "data/save/CareerModel.h"

struct RankItemData {
    RankItemData() = default;
    explicit RankItemData(const PlayerData& player);

    int Rank = 0;       // 0: none yet
    std::string RankT;  // "T" where the place is shared
    std::string PlayerName;
    int CountryId = 0, TeamId = 0;     // the flag that is shown, else the crest
    std::vector<std::string> Figures;  // the columns after the name
    bool IsMine = false;
    bool IsTagged = false;        // moves on; the template says what that means
    bool IsCut = false;           // is out, which stands in place of the rank
    float Share = 0;              // of the first row's figure, for templates with a bar
    ScreenPropertiesPtr PlayOff;  // NormalChampionPlayOffUIProperties of who played one: a press opens it
    std::string Title;            // a line that parts the others; such a row has nothing else

    std::string Place() const { return IsCut ? "CUT" : Rank == 0 ? "--" : RankT + std::to_string(Rank); }
    bool IsTop3() const { return !IsCut && Rank >= 1 && Rank <= 3; }
    bool IsTitle() const { return !Title.empty(); }
};
using RankRows = std::vector<std::shared_ptr<RankItemData>>;
using AreaRanks = std::map<ConfNCAAAreaEnum, RankRows>;  // all six areas, some perhaps empty

// Points, events and points an event: of a tier, and of the world, whose events are weeks.
struct SeasonRankItemData : RankItemData {
    explicit SeasonRankItemData(const PlayerData& player);
};
struct WorldRankItemData : RankItemData {
    WorldRankItemData(const PlayerData& player, int rank);
};
// The same in college, with the crest.
struct SeasonRankCGLItemData : RankItemData {
    SeasonRankCGLItemData(const PlayerData& player, int rank);
};

// ── golfers of the user's college, ordered by rank and then by strokes ──

struct TeamMemberData : RankItemData {
    explicit TeamMemberData(const PlayerData& player);
    int Grade = 0;  // strokes of the season against par
};
struct DataUICGLTeamPlayerData : TeamMemberData {  // with the year of college
    explicit DataUICGLTeamPlayerData(const PlayerData& player);
};
struct ResultMyTeamPlayerData : TeamMemberData {  // with age and strokes
    explicit ResultMyTeamPlayerData(const PlayerData& player);
};
// Empty when the college is not in the season.
template <class Row>
RankRows MyTeamRows(MatchBase& season);

// ── an event that is over: age and strokes against par; college shows crests ──

struct ScheduleEndPlayerRankData : RankItemData {
    ScheduleEndPlayerRankData(const PlayerData& player, ConfMatchEnum matchId);
};

// ── a season of long ago ──

struct HistoryRankData {
    int year = 0, rank = 0;
    std::string leagueName;
};

// ── screens ──

struct VOSeasonRankData : IScreenProperties {
    VOSeasonRankData() = default;
    explicit VOSeasonRankData(const std::shared_ptr<MatchBase>& match);  // null: no season

    ConfMatchEnum MatchId{};
    bool HasData = false;
    AreaRanks RankDatas;           // in college
    RankRows SeasonRankItemDatas;  // in a tier
};

struct VOWorldRankData : IScreenProperties {
    VOWorldRankData() = default;
    explicit VOWorldRankData(const std::shared_ptr<MatchBase>& match);  // of a professional's season
    RankRows WorldRankItemDatas;                                        // 50 at most
};
