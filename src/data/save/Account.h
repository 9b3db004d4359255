// The account: what all golfers of this device share.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Date.h"
#include "core/OrderedMap.h"
#include "core/OrderedSet.h"
#include "data/conf/ConfEnums.h"

struct ConfGolfShaft;
struct ConfGolfShaftInfo;

struct AchievementData {
    OrderedMap<ConfAchvTriggerEnum, int> dataDic;  // progress of each trigger
    OrderedMap<int, int> pointGetDict;             // points claimed, by achievement
    OrderedMap<int, int> pointRewardGetDic;        // point rewards received, by reward
};

// One club.
struct GolfShaftData {
    int dbId = 0;
    int shaftId = 0;
    int starCount = 0;  // of old versions; only the upgrade of old saves reads it
    bool isEquiped = false;
    int starCount2 = 0;  // the star level

    GolfShaftData() = default;
    GolfShaftData(int dbId, int shaftId, int starCount2, bool isEquiped);
    GolfShaftData(int dbId, const ConfGolfShaftInfo* conf, int starCount2, bool isEquiped);

    const ConfGolfShaftInfo* InfoCfg() const;  // null, with a line in the log, when the club has no row
    const ConfGolfShaft* TypeCfg() const;
    std::string ShaftName() const;
    std::string Icon() const;
    std::string ShaftTypeName() const;
};

struct GolfShaft {
    int incrId = 5;                           // the last club record id handed out
    OrderedMap<int, GolfShaftData> allShaft;  // by record id; a new account has the five starting clubs
    OrderedMap<int, int> shaftChip;

    GolfShaft();
    // The equipped club of each type.
    OrderedMap<int, GolfShaftData*> EquipedShaft();
};

// Purchases of one shop item within a day.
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
    std::vector<int> normalRewards;  // levels claimed
    std::vector<int> premiumRewards;
    bool premiumUnlocked = false;
    DateTime endTime;
    int round = 0;       // number of the pass season
    int paidPasses = 0;  // premium tracks for rounds to come
};

struct DailyData {
    DateTime expiredTime;
    bool isTourTicketFree = true;  // use the two functions below: they reset it each day

    void CheckDataExpired();
    bool IsTourTicketFree();
    void SetTourTicketFree(bool free);
};

struct GameData {
    std::string version = "0.0";
    bool privacy = false;
    int unlocked = 0;     // extra role slots
    int recordIndex = 0;  // the last role id handed out; ids are never used again
    int lastPlayed = 0;   // role id, 0 for none
    bool waitingIDFAResult = false;
    bool receiveIDFAReward = false;
    std::vector<int> roleIds;  // in order of creation
    int diamond = 0;           // not the balance: see Diamond()
    int rebirthCount = 0;      // retirements so far
    int adFree = 0;
    std::string gameVersion;  // for which the upgrade of old saves last ran
    std::string diamondEncode;
    std::int64_t activeTime = 0;
    int adFreeTime = 0;  // Unix seconds, 0 for not bought
    AchievementData achievementData;
    GolfShaft golfShaft;
    OrderedMap<int, LimitData> shopLimitData;
    DailyShopData dailyShopData;
    static constexpr int kIntroduced = 9999;  // the starter guides are over; those of other kinds lie above it
    int starterGuideStep = 0;
    OrderedSet<int> trigGuideList;
    int adPlaySuccessCount = 0;
    int adJumpCount = 0;
    BattlePassData battlePassData;
    DailyData dailyData;
    int grouthGiftPackBuyTime = 0;  // Unix seconds, 0 for not bought
    // What outside orders and mails have brought already: "ORDER/PLACE IN THE CART", "mail/KEY". Saved together with
    // the goods, so that none comes twice.
    OrderedSet<std::string> granted;
    OrderedSet<std::int64_t> openEmails;  // keys of those that the player has closed, and their gift has not come yet

    int Diamond();  // 0 when the encoded balance cannot be read, which also clears it
    void SetDiamond(int diamond);
};
