// View data of the nations cup: both squads, the own match hole by hole, and all matches. Who plays whom, and how it
// ended, is counted in career/sim/HoleBattle.h. But for the squads, blue is the user's side.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"
#include "career/flow/RoundData.h"

// ── NMatchPlayersUI ──

struct VONMatchPlayersData : ResultHead {
    VONMatchPlayersData() = default;
    explicit VONMatchPlayersData(const MatchBase& match);
    VOBlueAndRedData<ConfCountryEnum> countrys{ConfCountryEnum::US, ConfCountryEnum::INT};
    VOBlueAndRedData<RankRows> players;  // with their average in the world ranking
};

// ── a match ──

struct CupGolfer {
    std::string PlayerName;
    bool IsMine = false;
};
using CupGolfers = std::array<CupGolfer, 4>;  // the blue pair, then the red one

// ── NBattleHolesGradeUI: the own match ──

struct NBattleHoleGradeData {
    CupGolfers players;
    int Par = 0, Yard = 0;
    bool IsPlayed = false;                      // else the match was decided before
    int upNum = 0;                              // blue's lead after it
    std::array<std::optional<int>, 4> Strokes;  // in the order of the golfers; only those that counted
};

struct VONBattleHolesGradeData : IScreenProperties, ExpLeft {
    VONBattleHolesGradeData() = default;
    explicit VONBattleHolesGradeData(const std::shared_ptr<BattleData>& round);
    PlaceInfoItemData PlaceInfoData;
    VOBlueAndRedData<ConfCountryEnum> countrys;
    VOBlueAndRedData<int> playerCounts;
    std::vector<std::shared_ptr<NBattleHoleGradeData>> HoleDatas;  // none when the user's golfer has no match
};

// ── NScheduleResultUI: all matches of the event so far ──

struct NScheduleResultData {
    CupGolfers players;
    int WinCount = 0;  // holes that blue is up; below 0: red
    int NotPlayHoleCount = 0;
    std::string Result() const;  // "3&2", "1UP" or "TIED"
};

struct VONScheduleResultData : IScreenProperties {
    VONScheduleResultData() = default;
    explicit VONScheduleResultData(const VOScheduleData& event);
    PlaceInfoItemData PlaceInfoData;
    VOBlueAndRedData<ConfCountryEnum> countrys;
    VOBlueAndRedData<double> countryPoints;
    std::vector<std::shared_ptr<NScheduleResultData>> ScheduleResultDatas;
};

// ── NScheduleChampionUI: the golfers of an event with what they earned ──

struct VONScheduleChampionData : IScreenProperties {
    VONScheduleChampionData() = default;
    explicit VONScheduleChampionData(const VOScheduleData& event);
    PlaceInfoItemData PlaceInfoData;
    int Bonus = 0;
    RankRows RankDataList;  // money, points in the world ranking
};
