// View data of the celebrity cup: its home, its bracket, and the user's match hole by hole.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "career/flow/ResultHead.h"
#include "career/flow/RoundData.h"
#include "career/sim/PairCup.h"
#include "core/IScreenProperties.h"

struct ConfMatchTalent;

// One golfer of a pair: the user's, or a celebrity.
struct PairPlayer {
    PairPlayer() = default;
    explicit PairPlayer(const PlayerData& player);  // "--" without a row
    int PlayerId = 0, Type = 0;                     // of ConfCelebrityNpcTypeEnum
    std::string Name;
    bool IsMe = false;
};

std::string CupTier(int rank, const char* otherwise = "");  // "Finalists"

// ── the home ──

// CrossStarUI. `isNeedJumpDarkFade`: it takes the place of a full screen, and does not fade in.
struct CrossStarUIProperties : IScreenProperties {
    explicit CrossStarUIProperties(bool isNeedJumpDarkFade = false) : isNeedJumpDarkFade(isNeedJumpDarkFade) {}
    bool isNeedJumpDarkFade = false;
};

// Where the cup stands, once CatchUp has played what others have played meanwhile.
struct CrossStarHome {
    CrossStarHome();
    bool IsWaiting = false;    // for the cup, or for its next round
    bool HasTeammate = false;  // without one, and without a wait, the celebrities can be asked
    std::string Title, Tip;    // blank while they can
};

// ── the bracket ──

// CrossStarSpiderUI. `isAfterFight`: a round has just been played, and its outcome comes to life.
struct CrossStarSpiderUIProperties : IScreenProperties {
    explicit CrossStarSpiderUIProperties(bool isNeedJumpDarkFade = false, bool isAfterFight = false)
        : isNeedJumpDarkFade(isNeedJumpDarkFade), isAfterFight(isAfterFight) {}
    bool isNeedJumpDarkFade = false, isAfterFight = false;
};

struct CrossStarSpiderTeamData {
    enum class State { Unknow = 0, Lose = 1, Win = 2 };
    std::vector<PairPlayer> players;  // none while it is not known who comes here
    State state = State::Unknow;
    bool IsPlayer() const;  // the user's pair
};

struct CrossStarSpiderGroupData {
    std::array<CrossStarSpiderTeamData, 2> teamDataList;
    bool isPlayed = false;
    std::string Score;  // "3&2", "1up"; blank for a level match, which the strokes decided
    bool IsPlayer() const { return teamDataList[0].IsPlayer() || teamDataList[1].IsPlayer(); }
};

// Rounds of 8, 4, 2 and 1 matches, and the champions. Nobody stands in them while the user has no partner.
struct CrossStarSpider {
    CrossStarSpider();
    std::vector<std::vector<CrossStarSpiderGroupData>> groupListList;
    CrossStarSpiderTeamData winTeamData;
    int roundsPlayed = 0;
    // Whom the user's pair meets in the round to come; null when that is not known.
    const CrossStarSpiderTeamData* NextOpponents() const;
};

// ── the reveal ──

// CrossStarRogueSelectUI: the partner offers cards.
struct CrossStarRogueSelectData {
    const ConfMatchTalent* confMatchTalent = nullptr;
    int result = 0;  // points for the club gift
    int choose = 0;  // its number in the offer, from 1
};
struct CrossStarRogueSelectUIProperties : IScreenProperties {
    std::shared_ptr<MatchSchedule> matchSchedule;
    int index = 0;    // among the golfer's offers of the round
    int holeNum = 0;  // from 1
    std::string Description;
    std::vector<CrossStarRogueSelectData> cards;
};

struct CrossStarHoleGradeData {
    int holeIndex = 0, par = 0, yards = 0;
    std::array<PairPlayer, 2> bluePair, redPair;
    int blue = 0, red = 0;  // strokes of both partners together
    int upNum = 0;          // holes that blue is up after it
    bool isLast = false;    // being revealed now
};

struct VOCrossStarHolesGradeData : IScreenProperties {
    VOCrossStarHolesGradeData() = default;
    // Without the user's pair in the round there are no holes.
    explicit VOCrossStarHolesGradeData(std::shared_ptr<MatchSchedule> round);

    std::shared_ptr<MatchSchedule> matchSchedule;
    PlaceInfoItemData PlaceInfoData;
    std::array<PairPlayer, 2> left, right;                           // pair A and pair B
    std::vector<std::shared_ptr<CrossStarHoleGradeData>> HoleDatas;  // until the match was decided
    bool isFindMe = false;

    // The cards that are offered before this hole (from 1), null for none. Each offer comes once.
    std::shared_ptr<CrossStarRogueSelectUIProperties> TakeOffer(int hole);

private:
    std::vector<std::shared_ptr<CrossStarRogueSelectUIProperties>> offers_;
};
