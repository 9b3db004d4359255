// A role is one of the player's golfers. It has two save records: a summary for the list of roles (RoleMiniData) and a
// full record with the whole career (RoleData).
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Date.h"
#include "core/OrderedMap.h"
#include "core/OrderedSet.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/CareerModel.h"
#include "data/save/Messages.h"
#include "data/save/SavedEnums.h"
#include "data/save/UserAbility.h"

struct ConfPersonalTrian;
struct ConfSpecialTrain;
struct ConfTalent;
struct ConfTarget;

struct RoleMiniData {
    int roleId = 0;
    std::string name;
    ConfCountryEnum country{};
    int age = 0;
    std::string icon;
    ConfPlayStyleEnum style{};
    std::int64_t createTime = 0;  // Unix milliseconds
    bool isRetire = false;
    int clubId = 0;                              // the college team
    ConfMatchEnum matchId = ConfMatchEnum::CGL;  // the tier in which the golfer plays
    OrderedMap<ConfAbilityEnum, int> abilityDic;
    int point = 0;
    int worldRank = 0;         // rank after the last tournament or Monday; decides on honours and invitations
    int listedWorldRank = -1;  // the golfer's place in today's ranking; -1: not known yet
    std::vector<int> honorGetIds;
    int totalAbilityLevel = 0;
};

struct TalentData {
    ConfTalentEnum Id{};
    int UserAddPoint = 0;
    int DefaultAddPoint = 0;  // points that come from the play style

    int TotalPoint() const { return UserAddPoint + DefaultAddPoint; }
    const ConfTalent* Cfg() const;
};

struct SpecialTrainData {
    int Id = 0;
    Date BeginTime;
    Date EndTime;
    int State = 0;  // 1 while training, 2 when completed
    int SpeedUpCount = 0;

    const ConfSpecialTrain* Cfg() const;
};

struct PersonalTrainData {
    int Id = 0;  // 0: no trainer
    Date EndTime;

    bool IsWork() const;
    const ConfPersonalTrian* Cfg() const;
};

struct TrainData {
    OrderedMap<ConfTalentEnum, TalentData> talentDict;
    OrderedMap<int, SpecialTrainData> specialTrainDict;
    OrderedMap<PersonalTrainType, PersonalTrainData> PersonalTrain;
    int talentFreePoint = 0;
};

struct YearMatchData {
    int year = 0;
    ConfMatchEnum matchId{};
    int rank = 0;
    OrderedMap<MatchDataId, int> matchData;

    int GetMatchData(MatchDataId dataId, int defaultValue) const;
};

struct CareerData {
    OrderedMap<ConfMatchEnum, OrderedMap<int, YearMatchData>> matchLogs;  // by competition, then by year
    OrderedMap<int, OrderedSet<ConfHonorEnum>> honorLogs;                 // by year
};

struct HonorData {
    OrderedMap<int, int> dataDic;  // times won, by honour
};

struct HofData {
    int selection = 0;  // how often the golfer was up for election to the hall of fame; -1 once elected
    OrderedMap<int, std::vector<int>> yearLogs;  // golfers elected, by year: ids of ConfHofNpc, or the role's id
};

struct WorldPointData {
    int week = 0;
    OrderedMap<int, OrderedMap<int, int>> pointDic;  // by player, then by week
};

struct TargetData {
    int targetId = 0;
    bool targetAchieve = false;
    int times = 0;
    int season = 0;
    ConfMatchEnum matchId = ConfMatchEnum::CGL;

    const ConfTarget* Cfg() const;
    std::string TargetName() const;
};

struct BallData {
    OrderedMap<ConfGolfBallEnum, double> balls;  // durability left, for each kind of ball
    ConfGolfBallEnum ballId = ConfGolfBallEnum::Normal;
};

struct LuckyBallData {
    int LeftCount = 0;  // rounds left
    int AddRate = 0;
};

struct RoleData {
    int roleId = 0;
    int freeExp = 0;
    std::int64_t money = 50000;
    int energy = 200;               // at the time `energyUpdate`; it has grown since then (RoleManager::GetEnergy)
    std::int64_t energyUpdate = 0;  // Unix milliseconds
    Date birthDate;
    Date today;
    int prestige = 0;     // fans
    int retireCount = 0;  // how many of the player's golfers had retired when this one was created
    int counter = 0;
    int draftSignUp = 0;  // the ConfMatchEnum of the tier whose draft the golfer has entered; 0: none
    int status = 100;
    int lastRank = 0;
    // Cooldowns. If the key is a golfer's age: when the wait at that age ends, in real time. If it is a key as GameCD
    // describes them: the career date when the cooldown ends, or for JOKE the date when the message was last shown.
    OrderedMap<int, DateTime> cdTime;
    OrderedMap<ConfAbilityEnum, UserAbility> abilityDic;
    std::vector<MessageBase> messageList;
    std::vector<MessageBase> worldMessageList;
    HonorData honorData;
    MatchData matchData;
    TrainData trainData;
    OrderedMap<int, int> goods;
    OrderedSet<ConfMatchEnum> playingMatches;
    CareerData careerData;
    HofData hofData;
    LuckyBallData luckyBallData;
    WorldPointData worldPointData;
    TargetData targetData;
    BallData ballData;
    OrderedMap<int, OrderedSet<int>> TriggerGiftItems;
    OrderedMap<int, int> _talentDict;  // level of each talent
    int TalentPoint = 0;
    OrderedMap<int, int> talentTotalExpDict;  // experience of each talent group
    std::vector<int> LuckyWheelIds;
    int LuckyWheelRefreshYear = 0;  // career year in which the wheel gets new prizes; 0: at the next visit
    int LuckyWheelPlayTimes = 0;
    int LuckyWheelPlayNextAvailableTime = 0;  // the lowest 32 bits of Unix seconds; 0: none
    int LuckyWheelStone = 0;
    int XmasLightTotalTreeCount = 0;
    int XmasLightTodayTreeCount = 0;
    OrderedMap<int, bool> XmasTodayFinisedTasks;  // tasks that were finished today; true: the reward was claimed
    Date XmasResetDate{2000, 1, 1};
    bool XmasGiftBought = false;
    int XmasMatchCount = 0;

    // None of these functions saves the record.
    void AddTalentTotalExp(int groupId, int exp);
    int GetTalentExp(int groupId) const;
    void AddTalentPoint(int point);
    void SubTalentPoint(int point);
    void UnlockTalent(int talentId);
    void UpgradeTalent(int talentId);
    bool IsUnlockTalent(int talentId) const;
    int GetTalentLevel(int talentId) const;
    std::vector<int> GetAllUnlockedTalents() const;

    void RefreshLuckyWheelIds(const std::vector<int>& ids, int refreshCdYear);
    void AddLuckyWheelPlayTimes();
    void ReduceMilestone(int value);
    void SetLuckyWheelPlayNextAvailableTime();
    void ClearLuckyWheelPlayNextAvailableTimeAndPlayTimes();
    void ResetPlayTimes();

    void XmasReset(Date date);
    void ForceXmasReset();
};
