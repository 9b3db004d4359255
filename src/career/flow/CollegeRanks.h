// College standings by area: after an event, and at the end of the regular season with those who go on.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"
#include "career/flow/Standings.h"

// ── CGLTeamRankUI: after an event the own team's row travels to its new place ──

struct CGLTeamRankData {
    int TeamId = 0;
    std::string TeamName;  // "--" without a row
    int Rank = 0;          // within the area
    bool IsEquel = false;  // the place is shared
    int Point = 0;
    bool IsMine = false;
};

struct VOCGLTeamRankData : ResultHead {
    VOCGLTeamRankData() = default;
    explicit VOCGLTeamRankData(MatchBase& season);

    std::map<ConfNCAAAreaEnum, std::vector<std::shared_ptr<CGLTeamRankData>>> RankDatas;
    ::RankAnim RankAnim;  // its round is the area
};

// ── the end of the regular season, in three screens ──

struct VOCGLPlayerRankData : ResultHead {  // CGLPlayerRankUI; the best of each area plays for the golfers' title
    VOCGLPlayerRankData() = default;
    explicit VOCGLPlayerRankData(const std::shared_ptr<MatchBase>& regular);
    AreaRanks RankDatas;
};

struct VOCGLMatchEndTeamRankData : ResultHead {  // CGLMatchEndTeamRankUI; title rows part those who go on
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
    std::string teamName;  // "--" without a row
};
struct VOCGLPromotionData : ResultHead {  // CGLPromotionUI
    VOCGLPromotionData() = default;
    explicit VOCGLPromotionData(const MatchBase& playoff);
    std::vector<PromotionPlayerData> PromotionPlayers;
    std::vector<PromotionTeamData> PromotionPlayersTeams;
};
