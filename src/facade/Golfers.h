// The account, and the golfers that it plays: GameLogic::Game() and Role().
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/OrderedSet.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/GameLogic.h"
#include "facade/Items.h"

struct DailyShopData;

namespace GameLogic {
class IGameManager {
public:
    virtual ~IGameManager() = default;
    virtual void CheckVersionUpdate() {}
    virtual void UnlockByVideo() {}
    virtual std::string GetUuid() { return {}; }
    virtual bool HasOpenedReviewRate() { return false; }
    virtual void SaveOpenedReviewRate(int /*addon*/) {}
    virtual void AddShopLimit(int /*shopId*/, int /*count*/, bool /*save*/) {}
    virtual bool CheckShopLimit(int /*shopId*/, int /*limit*/, int /*count*/) { return false; }  // true: over the limit
    virtual const DailyShopData* GetDailyShopData() { return nullptr; }
    virtual std::optional<std::vector<ItemData>> OpenFreeBallBox() { return {}; }
    virtual bool IsHaveFreeBallBox() { return false; }
    virtual bool IsAdFree() { return false; }
    virtual void SetAdFree() {}
    virtual void SetAdNotFree() {}
    virtual void SaveGrowthGiftPackBuyTime() {}
    virtual bool IsGrowthGiftPackAvailable() { return false; }

    virtual int GenerateId() { return 0; }
    virtual void AddPlayerId(int /*roleId*/) {}
    virtual void UpdateLastPlayId(int /*roleId*/) {}
    virtual void DeletePlayId(int /*roleId*/) {}
};

struct AllottedExp {
    int levelsGained = 0;                     // levels that the ability gained
    int freeExpBefore = 0, freeExpAfter = 0;  // experience still to allot, before and after this share
};

class IRoleManager {
public:
    virtual ~IRoleManager() = default;
    virtual void CreateRole(const std::string& /*name*/, const std::string& /*icon*/, ConfPlayStyleEnum,
                            ConfCountryEnum, int /*clubId*/) {}
    virtual void DeleteRole(int /*roleId*/) {}
    virtual bool LoginRole(int /*roleId*/) { return false; }  // returns false when the golfer's files cannot be read
    // Allots the next share of the free experience to the ability.
    virtual AllottedExp NextExp(ConfAbilityEnum) { return {}; }
    // Adds energy, or takes some if `addhp` is below 0. Talents may reduce what is taken.
    virtual void ModifyHp(int /*addhp*/) {}
    virtual int AddFreeExp(int /*exp*/) { return 0; }  // returns all experience that can now be allotted
    virtual void AddGameDay(int /*days*/) {}
    // Sets the golfer's form. With `diamond`, the recovery also counts for an achievement.
    virtual void Recover2Status(int /*status*/, bool /*diamond*/) {}
    virtual int GetEnergy() { return 0; }
    virtual void AddAds() {}              // counts a video, watched or skipped, for the achievements
    virtual int EnergyCD() { return 0; }  // seconds until the energy is full
    virtual bool IsEnergyFull() { return false; }
    virtual void SyncRolePoint(int /*point*/) {}  // sets the season's points in the golfer's summary
    virtual void SelectTriggerGiftItem(int /*shopId*/, const OrderedSet<int>& /*itemIndexs*/) {}
    virtual std::vector<ItemData> BuyTriggerGift(int /*shopId*/) { return {}; }
    virtual OrderedSet<int> GetTriggerGiftIndexSet(int /*shopId*/) { return {}; }

    virtual void ModifyStatus(int /*add*/) {}
};
}  // namespace GameLogic
