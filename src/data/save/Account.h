// The account: everything that the player's golfers on this device share.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Date.h"
#include "core/OrderedMap.h"
#include "core/OrderedSet.h"
#include "data/conf/ConfEnumTypes.h"

struct ConfGolfShaft;
struct ConfGolfShaftInfo;

struct AchievementData {
    OrderedMap<ConfAchvTriggerEnum, int> dataDic;  // counters that achievements compare with their conditions
    OrderedMap<int, int> pointGetDict;             // points that the player has claimed, by achievement
    OrderedMap<int, int> pointRewardGetDic;        // for each claimed reward, the points that it needed
};

// One club.
struct GolfShaftData {
    int dbId = 0;
    int shaftId = 0;
    int starCount = 0;  // from old versions; only read to upgrade old saves
    bool isEquiped = false;
    int starCount2 = 0;  // the upgrade step (see GolfShaftManager); five steps are one star

    GolfShaftData() = default;
    GolfShaftData(int dbId, int shaftId, int starCount2, bool isEquiped);
    GolfShaftData(int dbId, const ConfGolfShaftInfo* conf, int starCount2, bool isEquiped);

    const ConfGolfShaftInfo* InfoCfg() const;  // logs an error and returns null when the club has no row
    const ConfGolfShaft* TypeCfg() const;
    std::string ShaftName() const;
    std::string Icon() const;
    std::string ShaftTypeName() const;
};

struct GolfShaft {
    int incrId = 5;                           // the last `dbId` that was given to a club
    OrderedMap<int, GolfShaftData> allShaft;  // by `dbId`; a new account has the five starting clubs
    OrderedMap<int, int> shaftChip;

    GolfShaft();
    // The equipped clubs by type. Of several clubs of one type, only the first is returned.
    OrderedMap<int, GolfShaftData*> EquipedShaft();
};

// How often a shop item was bought in one day.
struct LimitData {
    int limitId = 0;
    int count = 0;
    DateTime expiredTime;
};

struct DailyShopData {
    std::vector<int> shopIds;
    DateTime expiredTime;
    int freeBallBoxCount = 0;
    std::vector<int> ballShopIds;
};

struct BattlePassData {
    int point = 0;
    std::vector<int> normalRewards;  // levels whose free reward was claimed
    std::vector<int> premiumRewards;
    bool premiumUnlocked = false;
    DateTime endTime;
    int round = 0;       // number of the current pass
    int paidPasses = 0;  // how many of the next passes already have their premium side paid
};

struct DailyData {
    DateTime expiredTime;
    bool isTourTicketFree = true;  // read and change it with the two functions below, which reset it every day

    void CheckDataExpired();
    bool IsTourTicketFree();
    void SetTourTicketFree(bool free);
};

struct GameData {
    std::string version = "0.0";
    bool privacy = false;
    int unlocked = 0;     // extra slots for golfers
    int recordIndex = 0;  // the last role id (Role.h) that was given out; ids are never reused
    int lastPlayed = 0;   // role id; 0: none
    bool waitingIDFAResult = false;
    bool receiveIDFAReward = false;
    std::vector<int> roleIds;  // in order of creation
    int diamond = 0;           // not the player's balance: use Diamond() for that
    int rebirthCount = 0;      // retirements so far
    int adFree = 0;
    std::string gameVersion;  // the version that last upgraded this save
    std::string diamondEncode;
    std::int64_t activeTime = 0;
    int adFreeTime = 0;  // Unix seconds, 0 for not bought
    AchievementData achievementData;
    GolfShaft golfShaft;
    OrderedMap<int, LimitData> shopLimitData;
    DailyShopData dailyShopData;
    // The value of `starterGuideStep` when all starter guides are finished. Steps of other guides are higher.
    static constexpr int kFinishedGuideStep = 9999;
    int starterGuideStep = 0;
    OrderedSet<int> trigGuideList;
    int adPlaySuccessCount = 0;
    int adJumpCount = 0;
    BattlePassData battlePassData;
    DailyData dailyData;
    int grouthGiftPackBuyTime = 0;  // Unix seconds, 0 for not bought
    // Orders and mails whose goods were granted already: "ORDER/POSITION IN THE CART", "mail/KEY". Saved together with
    // the goods; otherwise a crash could grant them twice.
    OrderedSet<std::string> granted;
    // Keys of the mails that the player has closed, but whose gifts have not arrived yet.
    OrderedSet<std::int64_t> openEmails;

    int Diamond();  // clears the balance and returns 0 if it cannot be decoded
    void SetDiamond(int diamond);
};
