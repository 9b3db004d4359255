// The simulated career as it is saved with the role (Role.h): seasons, their tournaments, the rounds played and
// everybody in them. Plain data; the rules are in src/career.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "core/Date.h"
#include "core/OrderedMap.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/SavedEnums.h"
#include "data/save/UserAbility.h"

struct BattleStats {
    OrderedMap<MatchDataId, int> MatchData;
};

// A choice of cards that was offered to the player in a round of the celebrity cup.
struct RoguelikeData {
    int randomId = 0;
    int hole = 0;  // number of the hole, from 1
    int oldHoleShaft = 0;
    int choose = 0;  // the card picked, 1 to 3; 0: none yet
};

enum class PlayerStatus { NORMAL = 0, STATUS_BAD = 1, HP_NOT_ENOUGH = 2 };

// A golfer in a season or in one round. `stats` covers the whole season, or only that round.
struct PlayerData {
    int playerId = 0;
    int teamId = 0;  // 0: the golfer plays alone
    BattleStats stats;
    int lastRank = 0;
    int rank = 0;
    std::vector<int> holeStrokes;  // strokes minus par of each hole played
    std::vector<int> holeShafts;   // how each hole was played: ids of ConfHoleShaft, 0 for none
    bool eliminated = false;
    int matchIndex = 0;
    int winStreak = 0;
    Date finishDate;
    std::vector<RoguelikeData> roguelikeDatas;

    // The members below are never saved.
    int lastRoundRank = 0;
    PlayerStatus playerStatus = PlayerStatus::NORMAL;
    // For each ConfAbilityEnum, before course and wind change it. Valid if `_abilitiesBuilt`.
    std::array<int, 12> _abilities{};
    bool _abilitiesBuilt = false;
    int _avgAbility = 0;  // average of `_abilities`
};

struct TeamData {
    int teamId = 0;
    std::vector<int> playerIds;
    int lastRank = 0;
    int rank = 0;
    BattleStats stats;
    int matchIndex = 0;
    int group = 0;
    int round = 0;  // round of the playoffs that the team has reached; 1 for a new team
    bool eliminated = false;
    OrderedMap<int, float> roundScores{{1, 0.0f}};
    int winStreak = 0;
};

// One simulated round.
struct BattleData {
    ConfMatchEnum matchId{};
    int scheduleId = 0;
    Date date;
    int round = 0;
    int viewer = 0;
    OrderedMap<int, PlayerData> players;
    OrderedMap<int, TeamData> teams;
    float windSpeed = 0;
    int windDirection = 0;  // degrees
    float temperature = 0;
    int fans = 0;

    bool pause = false;  // never saved
};

struct BattleWeather {
    float windSpeed = 0;
    float temp = 0;
    int windDirection = 0;
};

// One tournament of a season, or an individual tour. Pointers to rounds are never null.
struct MatchSchedule {
    int scheduleId = 0;
    int group = 0;
    Date startDate;
    Date endDate;
    MatchState state = MatchState::NONE;
    std::vector<std::shared_ptr<BattleData>> battleDatas;
    int matchRound = 0;
    std::vector<BattleWeather> weathers;  // one for each day
    std::shared_ptr<BattleData> playoffBattleData = std::make_shared<BattleData>();
    int individualTourRuleId = 0;
};

// The kind of a season. The value is its tag in the save file; the developers' test season has none and is never saved.
NAMED_ENUM(MatchKind, TestMacth = -1, NCAARegularMatch = 0, NCAAPlayoffMatch = 1, PGARegularMatch = 2,
           PGAPlayoffMatch = 3, MajorRegularMatch = 4, PCupRegularMatch = 5);

// One season of a competition.
struct MatchBase {
    MatchKind kind = MatchKind::TestMacth;
    ConfMatchEnum matchId{};
    int stage = 0;
    MatchState state = MatchState::INIT;
    Date startDate;
    OrderedMap<int, PlayerData> players;
    OrderedMap<int, TeamData> teams;
    int finishSchedule = 0;                                 // how many of the tournaments are over
    std::vector<std::shared_ptr<MatchSchedule>> schedules;  // no null pointers
    OrderedMap<int, std::vector<int>> groupTeams;
    OrderedMap<ConfAbilityEnum, UserAbility> oldAbilityDic;
    OrderedMap<int, PlayerData> topPlayers;  // NCAAPlayoffMatch only
};

struct CelebrityRecordData {
    int teammateId = 0;
    int rank = 0;
    Date time;
};

struct CelebrityMatch {
    Date startDate;
    MatchState state = MatchState::NONE;
    OrderedMap<int, PlayerData> players;
    std::vector<std::shared_ptr<MatchSchedule>> schedules;
    int finishSchedule = 0;
    OrderedMap<int, int> playerFavor;
    std::vector<CelebrityRecordData> recordDatas;
    int shaftMaster = 0;
    Date nextScheduleTime;
};

struct IndividualTourMatch {
    std::vector<std::shared_ptr<MatchSchedule>> schedules;
    OrderedMap<int, int> groupLevel;
};

struct MatchData {
    OrderedMap<ConfMatchEnum, std::vector<std::shared_ptr<MatchBase>>> seasons;  // oldest first; no null pointers
    IndividualTourMatch individualTourMatch;
    CelebrityMatch celebrityMatch;
};
