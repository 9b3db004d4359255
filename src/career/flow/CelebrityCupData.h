// View data of the celebrity cup: its home page, its bracket, and the player's match hole by hole.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "career/flow/ResultHeader.h"
#include "career/flow/RoundData.h"
#include "career/sim/CelebrityCup.h"
#include "core/IScreenProperties.h"

struct ConfMatchTalent;

// One golfer of a pair: the player's or a celebrity.
struct PairPlayer {
    PairPlayer() = default;
    explicit PairPlayer(const PlayerData& player);  // "--" when the celebrity has no row
    int PlayerId = 0, Type = 0;                     // the type is a ConfCelebrityNpcTypeEnum
    std::string Name;
    bool IsMe = false;
};

std::string CelebrityCupTierName(int rank,
                                 const char* defaultName = "");  // name of the prize tier, such as "Finalists"

// ── the home page ──

// Data for CrossStarUI. With `isNeedJumpDarkFade`, it opens without fading in, since it replaces a full screen.
struct CrossStarUIProperties : IScreenProperties {
    explicit CrossStarUIProperties(bool isNeedJumpDarkFade = false) : isNeedJumpDarkFade(isNeedJumpDarkFade) {}
    bool isNeedJumpDarkFade = false;
};

// The state of the cup. Call PlayDueRounds first: once the player's pair is out, it plays the rounds that are due by
// now.
struct CrossStarHome {
    CrossStarHome();
    // True while the player waits for the cup to open, for its next round or, once their pair is out, for its end.
    bool IsWaiting = false;
    bool HasTeammate = false;  // if false, and not waiting, the player can invite a celebrity
    std::string Title, Tip;    // empty while the player can invite a celebrity
};

// ── the bracket ──

// Data for CrossStarSpiderUI. `isAfterFight`: a round has just been played, and its outcome is animated.
struct CrossStarSpiderUIProperties : IScreenProperties {
    explicit CrossStarSpiderUIProperties(bool isNeedJumpDarkFade = false, bool isAfterFight = false)
        : isNeedJumpDarkFade(isNeedJumpDarkFade), isAfterFight(isAfterFight) {}
    bool isNeedJumpDarkFade = false, isAfterFight = false;
};

struct CrossStarSpiderTeamData {
    enum class State { Unknow = 0, Lose = 1, Win = 2 };
    std::vector<PairPlayer> players;  // empty until the pair is known
    State state = State::Unknow;
    bool IsPlayer() const;  // true for the player's pair
};

struct CrossStarSpiderGroupData {
    std::array<CrossStarSpiderTeamData, 2> teamDataList;
    bool isPlayed = false;
    std::string Score;  // "3&2" or "1up"; empty before the match, and when both pairs won equally many holes
    bool IsPlayer() const { return teamDataList[0].IsPlayer() || teamDataList[1].IsPlayer(); }
};

// Rounds of 8, 4, 2 and 1 matches, and the champions. All pairs are empty while the player has no partner.
struct CrossStarSpider {
    CrossStarSpider();
    std::vector<std::vector<CrossStarSpiderGroupData>> groupListList;
    CrossStarSpiderTeamData winTeamData;
    int roundsPlayed = 0;
    // The opponents of the player's pair in the next round; null when it has none or they are not known yet.
    const CrossStarSpiderTeamData* NextOpponents() const;
};

// ── the match, hole by hole ──

// One of the cards that the partner offers before a hole (CrossStarRogueSelectUI).
struct CrossStarRogueSelectData {
    const ConfMatchTalent* confMatchTalent = nullptr;
    int result = 0;  // points towards the club gift (CrossStarGiftUI)
    int choose = 0;  // number of the card in the offer, from 1
};
struct CrossStarRogueSelectUIProperties : IScreenProperties {
    std::shared_ptr<MatchSchedule> matchSchedule;
    int index = 0;    // number of this offer among those of the round, from 0
    int holeNum = 0;  // from 1
    std::string Description;
    std::vector<CrossStarRogueSelectData> cards;
};

struct CrossStarHoleGradeData {
    int holeIndex = 0, par = 0, yards = 0;
    std::array<PairPlayer, 2> bluePair, redPair;
    int blue = 0, red = 0;  // strokes of both partners together
    int upNum = 0;          // holes by which blue leads after this one
    bool isLast = false;    // true while this hole is being revealed
};

struct VOCrossStarHolesGradeData : IScreenProperties {
    VOCrossStarHolesGradeData() = default;
    // HoleDatas stays empty when the player's pair is not in the round.
    explicit VOCrossStarHolesGradeData(std::shared_ptr<MatchSchedule> round);

    std::shared_ptr<MatchSchedule> matchSchedule;
    PlaceInfoItemData PlaceInfoData;
    std::array<PairPlayer, 2> left, right;                           // pair A and pair B
    std::vector<std::shared_ptr<CrossStarHoleGradeData>> HoleDatas;  // all holes until the match was decided
    bool isFindMe = false;

    // The cards that are offered before this hole (from 1), or null. Each offer is returned only once.
    std::shared_ptr<CrossStarRogueSelectUIProperties> TakeCardOffer(int hole);

private:
    std::vector<std::shared_ptr<CrossStarRogueSelectUIProperties>> offers_;
};
