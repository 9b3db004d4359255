// View data of the nations cup: both squads, the player's match hole by hole, all matches, and what the golfers earned.
// career/sim/MatchPlayResult.h decides who plays whom and who wins. Blue is the player's side, except in the squads,
// where blue is the United States.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "career/flow/RankData.h"
#include "career/flow/ResultHeader.h"
#include "career/flow/RoundData.h"
#include "data/conf/ConfPeopleEnums.h"

// ── NMatchPlayersUI ──

struct VONMatchPlayersData : ResultHeader {
    VONMatchPlayersData() = default;
    explicit VONMatchPlayersData(const MatchBase& match);
    VOBlueAndRedData<ConfCountryEnum> countrys{ConfCountryEnum::US, ConfCountryEnum::INT};
    VOBlueAndRedData<RankRows> players;  // with the golfers' average points in the world ranking
};

// ── a match ──

struct NationsCupGolfer {
    std::string PlayerName;
    bool IsMine = false;
};
using NationsCupGolfers = std::array<NationsCupGolfer, 4>;  // the blue pair, then the red one

// ── NBattleHolesGradeUI: the player's match ──

struct NBattleHoleGradeData {
    NationsCupGolfers players;
    int Par = 0, Yard = 0;
    bool IsPlayed = false;  // false: the match was decided before this hole
    int upNum = 0;          // blue's lead after this hole
    // In the order of `players`. Only golfers with the lowest score of the hole have a value.
    std::array<std::optional<int>, 4> Strokes;
};

struct VONBattleHolesGradeData : IScreenProperties, RemainingExp {
    VONBattleHolesGradeData() = default;
    explicit VONBattleHolesGradeData(const std::shared_ptr<BattleData>& round);
    PlaceInfoItemData PlaceInfoData;
    VOBlueAndRedData<ConfCountryEnum> countrys;
    VOBlueAndRedData<int> playerCounts;
    std::vector<std::shared_ptr<NBattleHoleGradeData>> HoleDatas;  // empty when the player's golfer has no match
};

// ── NScheduleResultUI: all matches of the tournament so far ──

struct NScheduleResultData {
    NationsCupGolfers players;
    int WinCount = 0;  // holes by which blue leads; below 0: red leads
    int NotPlayHoleCount = 0;
    std::string Result() const;  // "3&2", "1UP" or "TIED"
};

struct VONScheduleResultData : IScreenProperties {
    VONScheduleResultData() = default;
    explicit VONScheduleResultData(const VOScheduleData& tournament);
    PlaceInfoItemData PlaceInfoData;
    VOBlueAndRedData<ConfCountryEnum> countrys;
    VOBlueAndRedData<double> countryPoints;
    std::optional<ConfCountryEnum> CupWinner;  // empty until all rounds are played
    std::vector<std::shared_ptr<NScheduleResultData>> ScheduleResultDatas;
};

// ── NScheduleChampionUI: the golfers of a tournament with what they earned; at present only previews open it ──

struct VONScheduleChampionData : IScreenProperties {
    VONScheduleChampionData() = default;
    explicit VONScheduleChampionData(const VOScheduleData& tournament);
    PlaceInfoItemData PlaceInfoData;
    int Bonus = 0;
    RankRows RankDataList;  // prize money, points in the world ranking
};
