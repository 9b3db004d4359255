// View data for the end of a golfers' tournament: the champion, the final list with its cut, and the play-off hole by
// hole. Also the prize money that a tier pays at the end of its playoffs.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHeader.h"
#include "data/conf/ConfEnumTypes.h"

class VOScheduleData;

// ── NormalChampionPlayOffUI: a card over the screen that shows the list ──

struct PlayOffGolfer {
    std::string Name;
    ConfCountryEnum Country{};
    bool IsMine = false;
    int Par = 0;
    std::vector<int> Holes;  // strokes against par, one entry for each time the last hole was played
};

struct NormalChampionPlayOffUIProperties : IScreenProperties {
    NormalChampionPlayOffUIProperties() = default;
    explicit NormalChampionPlayOffUIProperties(const BattleData& playoff);  // the course must be in the table

    int Hole = 0, Par = 0;  // number and par of the course's last hole, where the play-off takes place
    std::vector<std::shared_ptr<PlayOffGolfer>> Golfers;
};

// ── NormalChampionUI ──

// The figures are strokes, points and prize money over all rounds.
struct NormalChampionItemData : RankItemData {
    explicit NormalChampionItemData(const PlayerData& player);  // "--" when the golfer is not in the tables
    int Strokes = 0;                                            // against par
};

struct VONomalChampionData : ResultHeader {
    VONomalChampionData() = default;
    explicit VONomalChampionData(const VOScheduleData& tournament);  // the tournament needs at least one golfer

    ConfMatchEnum MatchId{};
    bool HasOwnCup = false;  // true for majors
    std::shared_ptr<NormalChampionItemData> Champion;
    RankRows ChampionItemDataList;  // champion first; a title row stands above those who missed the cut
};

// ── the final ranking alone; no screen uses it ──

struct VOScheduleEndPlayerRankData : ResultHeader {
    VOScheduleEndPlayerRankData() = default;
    explicit VOScheduleEndPlayerRankData(const VOScheduleData& tournament);
    RankRows RankDatas;  // empty when the course is missing
};

// ── BonusPoolUI ──

struct VOBonusPoolData : IScreenProperties {
    VOBonusPoolData() = default;
    explicit VOBonusPoolData(const MatchBase& playoff);
    // Golfers with prize money, best first; `Share` is relative to the first prize. When empty, the screen is skipped.
    RankRows playerDatas;
};
