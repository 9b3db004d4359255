// View data of the celebrity cup: its bracket, and the user's match hole by hole.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "career/flow/RoundData.h"
#include "career/sim/PairCup.h"
#include "core/IScreenProperties.h"

// CrossStarUI, the cup's home. `isNeedJumpDarkFade`: it takes the place of a full screen, and does not fade in.
struct CrossStarUIProperties : IScreenProperties {
    explicit CrossStarUIProperties(bool isNeedJumpDarkFade = false) : isNeedJumpDarkFade(isNeedJumpDarkFade) {}
    bool isNeedJumpDarkFade = false;
};

// One golfer of a pair: the user's, or a celebrity.
struct PairPlayer {
    PairPlayer() = default;
    explicit PairPlayer(const PlayerData& player);
    int PlayerId = 0, Type = 0;  // of ConfCelebrityNpcTypeEnum
    std::string Name;
    bool IsMe = false;
};

// ── the bracket ──

struct CrossStarSpiderTeamData {
    enum class State { Unknow = 0, Lose = 1, Win = 2 };
    int round = 0;                    // 0 to 3, 4 for the champions
    std::vector<PairPlayer> players;  // none while it is not known who comes here
    State state = State::Unknow;
    bool IsPlayer() const;  // the user's pair
};

struct CrossStarSpiderGroupData {
    int round = 0;
    std::array<CrossStarSpiderTeamData, 2> teamDataList;
    bool isPlayed = false;
    std::string Score;  // "3&2", "1up"; blank for a level match, which the strokes decided
    bool IsPlayer() const { return teamDataList[0].IsPlayer() || teamDataList[1].IsPlayer(); }
};

// Rounds of 8, 4, 2 and 1 matches, and the champions. Empty while the user has no partner.
struct CrossStarSpider {
    CrossStarSpider();
    std::vector<std::vector<CrossStarSpiderGroupData>> groupListList;
    CrossStarSpiderTeamData winTeamData;
    // Whom the user's pair meets in the round to come; null when that is not known.
    const CrossStarSpiderTeamData* NextOpponents() const;
};

// ── the reveal ──

struct CrossStarHoleGradeData {
    int holeIndex = 0, par = 0;
    float yard = 0;
    int blue = 0, red = 0;  // strokes of both partners together
    int upNum = 0;          // holes that pair A is up after it
    bool isLast = false;    // being revealed now
};

struct VOCrossStarHolesGradeData : IScreenProperties {
    VOCrossStarHolesGradeData() = default;
    // Without the user's pair in the round there are no holes.
    explicit VOCrossStarHolesGradeData(std::shared_ptr<MatchSchedule> round);

    std::shared_ptr<MatchSchedule> matchSchedule;
    PlaceInfoItemData PlaceInfoData;
    std::array<PairPlayer, 2> left, right;  // pair A and pair B
    std::vector<std::shared_ptr<CrossStarHoleGradeData>> HoleDatas;
    bool isFindMe = false;
    // The offer of cards before this hole (from 1) that the player has not taken yet: its place, -1 for none.
    int OfferAt(int hole) const;
};
