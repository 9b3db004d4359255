// View data of the end of an event for golfers: who won, the final list with its cut, the play-off hole by hole; and of
// what a tier pays when its year is over.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"

class VOScheduleData;

// ── NormalChampionPlayOffUI: a card over whatever screen shows the list ──

struct PlayOffGolfer {
    std::string Name;
    ConfCountryEnum Country{};
    bool IsMine = false;
    int Par = 0;
    std::vector<int> Holes;  // strokes against par, each time that the hole was played
};

struct NormalChampionPlayOffUIProperties : IScreenProperties {
    NormalChampionPlayOffUIProperties() = default;
    explicit NormalChampionPlayOffUIProperties(const BattleData& playoff);  // needs its course

    int Hole = 0, Par = 0;  // the course's last hole, again and again
    std::vector<std::shared_ptr<PlayOffGolfer>> Golfers;
};

// ── NormalChampionUI ──

// With strokes, points and prize money over all rounds.
struct NormalChampionItemData : RankItemData {
    explicit NormalChampionItemData(const PlayerData& player);  // a golfer whom the tables do not know is "--"
    int Strokes = 0;                                            // against par
};

struct VONomalChampionData : ResultHead {
    VONomalChampionData() = default;
    explicit VONomalChampionData(const VOScheduleData& event);  // needs at least one golfer

    ConfMatchEnum MatchId{};
    bool HasOwnCup = false;  // majors do
    std::shared_ptr<NormalChampionItemData> Champion;
    RankRows ChampionItemDataList;  // the champion first; a line before those who are out
};

// ── the final ranking alone; no screen opens with it ──

struct VOScheduleEndPlayerRankData : ResultHead {
    VOScheduleEndPlayerRankData() = default;
    explicit VOScheduleEndPlayerRankData(const VOScheduleData& event);
    RankRows RankDatas;  // none without a course
};

// ── BonusPoolUI ──

struct VOBonusPoolData : IScreenProperties {
    VOBonusPoolData() = default;
    explicit VOBonusPoolData(const MatchBase& playoff);
    RankRows playerDatas;  // who is paid, best first, each beside the first one's prize; nobody: nothing to show
};
