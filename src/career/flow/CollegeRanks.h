// College standings by area: after a tournament, and at the end of the regular season with those who move on.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHeader.h"
#include "career/flow/Standings.h"
#include "data/conf/ConfEnumTypes.h"

// ── CGLTeamRankUI: after a tournament the row of the player's team moves to its new place ──

struct CGLTeamRankData {
    int TeamId = 0;
    std::string TeamName;  // "--" when the team has no row
    int Rank = 0;          // place within the area
    bool IsEquel = false;  // the place is shared
    int Point = 0;
    bool IsMine = false;
};

struct VOCGLTeamRankData : ResultHeader {
    VOCGLTeamRankData() = default;
    explicit VOCGLTeamRankData(MatchBase& season);

    std::map<ConfNCAAAreaEnum, std::vector<std::shared_ptr<CGLTeamRankData>>> RankDatas;
    ::RankAnim RankAnim;  // its RoundIndex is the area
};

// ── the end of the regular season, in three screens ──

struct VOCGLPlayerRankData : ResultHeader {  // for CGLPlayerRankUI; the best golfer of each area plays for the title
    VOCGLPlayerRankData() = default;
    explicit VOCGLPlayerRankData(const std::shared_ptr<MatchBase>& regular);
    AreaRanks RankDatas;
};

struct VOCGLMatchEndTeamRankData : ResultHeader {  // for CGLMatchEndTeamRankUI; title rows mark the teams that move on
    VOCGLMatchEndTeamRankData() = default;
    VOCGLMatchEndTeamRankData(MatchBase& regular, const MatchBase& playoff);
    AreaRanks RankDatas;
};

struct PromotionPlayerData {
    std::string playerName, yearText, areaShort;
    int teamId = 0;
    bool isMine = false;
};
struct PromotionTeamData {
    int teamId = 0;
    std::string teamName;  // "--" when the team has no row
};
struct VOCGLPromotionData : ResultHeader {  // for CGLPromotionUI
    VOCGLPromotionData() = default;
    explicit VOCGLPromotionData(const MatchBase& playoff);
    std::vector<PromotionPlayerData> PromotionPlayers;
    std::vector<PromotionTeamData> PromotionPlayersTeams;
};
