// View data of CourseInfoUI and of the screens that follow a round: leaderboard, scorecard, team duels, experience.
// Each is built once, when its screen opens, so that random values (clubs, best hit) stay the same.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "career/flow/CareerQueries.h"
#include "career/flow/Standings.h"
#include "career/sim/MatchPlayResult.h"
#include "core/IScreenProperties.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfEnumTypes.h"

class BattleResult;
class DraftResult;

// The card with course and weather at the top of many result screens.
struct PlaceInfoItemData {
    PlaceInfoItemData() = default;
    PlaceInfoItemData(Date time, int audiences, const ConfCourse* course, float tempNum, float windNum, int windAngle);
    explicit PlaceInfoItemData(const VOBattleData& round);

    const ConfCourse* course = nullptr;
    Date time;
    int audiences = 0;
    float tempNum = 0, windNum = 0;  // degrees Celsius, metres per second
    int windAngle = 0;
    int difficultyStars = 0;

    std::string PlaceName() const;
    int HolesCount() const;
    int GetParByIndex(int index) const;  // 0 when the course has no such hole
};

// Experience that is not allotted yet.
struct RemainingExp {
    int ExpTimes() const;  // number of shares in which FreeExp() can still be allotted
    int FreeExp() const;
};

// Data for CourseInfoUI.
struct CourseInfoUIProperties : IScreenProperties {
    CourseInfoUIProperties() = default;
    explicit CourseInfoUIProperties(const ConfCourse& course);
    int courseConfId = 0;
    const ConfCourse* confCourse = nullptr;
};

// ── BattlePlayersDataUI: the leaderboard ──

struct BattlePlayerDataItemData {
    explicit BattlePlayerDataItemData(const PlayerData& player);
    // Adds up two rounds of the same golfer.
    static std::shared_ptr<BattlePlayerDataItemData> Sum(const BattlePlayerDataItemData& a,
                                                         const BattlePlayerDataItemData& b);

    int Id = 0, TeamId = 0;
    std::string PlayerName;
    ConfCountryEnum Nation{};
    bool IsMine = false;
    int Strokes = 0;  // against par
    int Rank = 0;
    bool IsEquel = false;  // the place is shared
    float Drive = 0, Gir = 0, Putting = 0;
    int Holes = 1;

    void SetRank(int rank, bool isEquel) { Rank = rank, IsEquel = isEquel; }
    float DiverAvg() const { return Drive / static_cast<float>(Holes); }
    float GirAvg() const { return Gir / static_cast<float>(Holes); }
    float PuttingAvg() const { return Putting / std::max(1.0f, Gir); }
    std::string AreaShortName() const;  // area of the golfer's college; empty without a college
};

struct VOBattlePlayersData : IScreenProperties {
    using Rows = std::vector<std::shared_ptr<BattlePlayerDataItemData>>;

    VOBattlePlayersData() = default;
    VOBattlePlayersData(const VOScheduleData& tournament, std::shared_ptr<DraftResult> draftResult);

    // Whether the screen takes a screenshot when it closes, for the transition to the home page. True until the
    // tournament is over. False for a draft, which another page follows.
    bool isNeedMainAnim = false;
    ConfMatchEnum matchId{};
    Date Time;
    std::string StageName;
    std::map<int, Rows> RoundPlayerDatas;  // by round; the totals have the key kAllRounds
    std::shared_ptr<DraftResult> draftResult;
    ::RankAnim RankAnim;

    bool ShowCountry() const { return matchId != ConfMatchEnum::CGL; }  // false: shows the team
    bool isNormalDraft() const { return draftResult != nullptr; }

private:
    void ApplyDraftOrder(const DraftResult& draft);
};

// ── BattleStrokePlayHolesUI: the scorecard of the player's golfer ──

struct BattleStrokePlayHoleData {
    int HoleOrder = 0;  // from 1
    int Par = 0;
    float Yards = 0;
    int Storkes = 0;          // all strokes, not the score against par
    std::vector<int> Shafts;  // clubs in the order played: 1 driver, 2 long iron, 3 short iron, 4 wedge, 5 putter
    std::string BgType;
    std::string BallType() const;  // "HIO", "Albatross", "Eagle", "Birdie", "Par", "Bogey", "Bogey+"
};

struct VOBattleStrokePlayHolesData : IScreenProperties, RemainingExp {
    VOBattleStrokePlayHolesData() = default;
    // Throws MissingDataError if the round lacks its course or the player's golfer. Without a `result`, the experience
    // is 0.
    VOBattleStrokePlayHolesData(const VOBattleData& round, const BattleResult* result, bool isTour);

    bool IsTour = false;
    std::vector<std::shared_ptr<BattleStrokePlayHoleData>> HoleDatas;
    PlaceInfoItemData PlaceInfoData;
    float BestHit = 0, LaneRate = 0, PreferGreen = 0;       // 0 to 1
    double PerformNum = 0, LuckyBallNum = 0, CoachNum = 0;  // bonuses on the base experience: 0.1 is ten percent
    int BaseExp = 0, EndExp = 0, TalentPoint = 0;
    int Round = 0;

    // The pars and strokes of `count` holes, or of fewer at the end of the course. `startIndex` 1 is the first hole.
    std::vector<int> GetPars(int startIndex, int count) const;
    std::vector<int> GetStorkes(int startIndex, int count) const;
    int GetParsTotal(int startIndex, int count) const;
    int GetStorkesTotal(int startIndex, int count) const;
};

// ── BattleTeamResultUI, BattleTeamRecordUI: duels between the golfers of two teams ──

struct BattleTeamPlayerResultData {
    BattleTeamPlayerResultData(std::vector<int> pars, const PlayerData& blue, const PlayerData& red);

    std::string BluePlayerName, RedPlayerName;
    bool BlueIsYou = false, RedIsYou = false;
    int HolesNum = 0;
    MatchPlayResult duel;                                                    // computed from strokes against par
    int BattleCount() const { return static_cast<int>(duel.holes.size()); }  // holes played until the duel was decided
    int WinCount() const { return duel.lead; }  // holes by which blue leads; below 0: red leads
    int GetHolePar(int index) const;            // 0 when the course has no such hole
    // The lead after hole `index`. The screen shows the final lead in the cell after the last hole played, so the index
    // of that cell returns it, too. Later ones return 0.
    int GetHolePoint(int index) const;

private:
    std::vector<int> pars_;
};

struct VOBattleTeamResultData : IScreenProperties, RemainingExp {
    VOBattleTeamResultData() = default;
    explicit VOBattleTeamResultData(VOBattleData round);

    ::Date Date;
    std::vector<std::shared_ptr<BattleTeamPlayerResultData>> PlayerDatas;
    int BlueTeamId = 0, RedTeamId = 0;
    std::string BlueTeamName, RedTeamName;
    float BlueTeamPoint = 0, RedTeamPoint = 0;
};

// One hole of a duel.
struct BlueRedResultItemData {
    int Par = 0;
    int BlueStrokes = 0, RedStrokes = 0;  // all strokes, not the score against par
    int upNum = 0;                        // blue's lead after this hole
    int UpNumOneHole() const { return (BlueStrokes < RedStrokes) - (RedStrokes < BlueStrokes); }
};

struct VOBattleTeamRecordData : IScreenProperties {
    VOBattleTeamRecordData() = default;
    VOBattleTeamRecordData(int index, std::shared_ptr<BattleTeamPlayerResultData> resultData);

    int index = 0;  // number of the duel, from 0
    std::shared_ptr<BattleTeamPlayerResultData> data;
    std::vector<std::shared_ptr<BlueRedResultItemData>> blueRedPlayerDatas;
    std::string Title() const;  // with colour tags
};

// ── AllotExpUI ──

struct VOAllotExpData : IScreenProperties, RemainingExp {
    UserAbility* GetAbility(ConfAbilityEnum id) const;
};
