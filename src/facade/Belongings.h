// What a golfer owns and pays with: GameLogic::Item(), Ball() and, for clubs, GolfShaft().
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "facade/GameLogic.h"
#include "facade/Items.h"

struct ConfGolfBall;

namespace GameLogic {
class IItemManager {
public:
    virtual ~IItemManager() = default;
    virtual void AddResource(ConfResourceEnum, std::int64_t /*count*/, ItemChangeReason, bool /*save*/) {}
    virtual bool CheckResourceEnough(ConfResourceEnum, int /*count*/) { return false; }
    virtual bool CheckResourceEnough(const ItemData&) { return false; }
    virtual void AddMoney(std::int64_t /*count*/, bool /*save*/) {}
    virtual bool CheckMoneyEnough(std::int64_t /*count*/) { return false; }
    // Amounts that are passed as text are encoded as in the tables. A damaged one throws before anything changes.
    virtual void AddDiamond(const std::string& /*decode*/, ItemChangeReason, bool /*save*/) {}
    virtual void ReduceDiamond(const std::string& /*decode*/, ItemChangeReason, bool /*save*/) {}
    virtual bool CheckDiamondEnough(int /*count*/) { return false; }
    virtual bool CheckDiamondEnough(const std::string& /*decode*/) { return false; }
    virtual void AddEnergy(int /*count*/, bool /*save*/) {}
    virtual void AddStatus(int /*count*/, bool /*save*/) {}
    virtual void AddBattlePassPoint(int /*point*/, bool /*save*/) {}
    virtual bool CheckEnergyEnough(int /*count*/) { return false; }
    virtual void AddGood(int /*goodId*/, int /*count*/, bool /*save*/) {}
    virtual bool CheckGoodEnough(int /*goodId*/, int /*count*/) { return false; }
    virtual void AddGolfShaftChip(int /*shaftChipId*/, int /*count*/, bool /*save*/) {}
    virtual bool CheckGolfShaftChipEnough(int /*shaftChipId*/, int /*count*/) { return false; }
    virtual bool AddOneItem(const ItemData&, ItemChangeReason, bool /*isReduce*/, bool /*save*/) { return false; }
    virtual void AddItem(const std::vector<ItemData>&, ItemChangeReason, bool /*save*/) {}
    virtual bool ExchangeItem(const ItemData& /*cost*/, const ItemData& /*reward*/, ItemChangeReason) { return false; }
    virtual bool ExchangeItem(const std::vector<ItemData>& /*costs*/, const std::vector<ItemData>& /*rewards*/,
                              ItemChangeReason) {
        return false;
    }
    virtual bool CostItem(const ItemData&, ItemChangeReason) { return false; }
    virtual bool CostItem(const std::vector<ItemData>&, ItemChangeReason) { return false; }
    virtual std::string BuyShopBox(std::vector<ItemData>& /*itemDatas*/, bool /*isTen*/, bool /*byAds*/,
                                   int /*shopBoxId*/) {
        return {};
    }
    virtual std::string GetRecoverDiamond(bool /*isEnergy*/) { return {}; }  // a price encoded by DecodeUtil
    virtual std::vector<ItemData> AddReward(const std::string& /*rewardStr*/, ItemChangeReason, bool /*save*/) {
        return {};
    }
    virtual void EndAndRefundExpBuff() {}  // ends the running boost and refunds its remaining rounds
    // Returns the price in diamonds of replacing the running boost with the next stronger one, whose ConfExchange id
    // `exchangeId` receives. `resCode` receives 0; 1: there is no stronger one; -1: no offer matches the running boost.
    virtual int GetUpgardeLuckyBallDiamond(int& /*resCode*/, int& /*exchangeId*/) { return 0; }
    virtual std::string GetLackOfStr(const ItemData&) { return {}; }
    // The same as GetUpgardeLuckyBallDiamond.
    virtual int GetUpgardeCheering_Diamond(int& /*resCode*/, int& /*buyShopId*/) { return 0; }
    virtual int GetGoodCount(int /*goodId*/) { return 0; }
    virtual int GetGoodCount(ConfGoodsEnum) { return 0; }
    virtual std::int64_t GetResourceCount(ConfResourceEnum) { return 0; }
    virtual int GetShaftChipCount(int /*shaftChipId*/) { return 0; }

    virtual bool AddFans(int /*count*/, bool /*save*/) { return false; }
};

class IBallManager {
public:
    virtual ~IBallManager() = default;
    virtual void AddBall(ConfGolfBallEnum, int /*count*/) {}
    virtual void ChangeBall(ConfGolfBallEnum) {}
    virtual ConfGolfBallEnum GetUsingBallId() { return {}; }
    virtual int GetBallCount(ConfGolfBallEnum) { return 0; }
    virtual int GetBallNowDurability(ConfGolfBallEnum) { return 0; }
    virtual const ConfGolfBall* GetBallConfig(ConfGolfBallEnum) { return nullptr; }
    virtual bool IsBallUnlock() { return false; }
};

class IGolfShaftManager {
public:
    virtual ~IGolfShaftManager() = default;
    virtual bool DeleteGolfShaft(int /*dbId*/, bool /*save*/) { return false; }
    virtual bool UpgradeGolfShaft(int /*dbId*/, bool /*save*/) { return false; }
    virtual bool CheckGolfShaftChip(int /*dbId*/) { return false; }
    virtual bool ChangeGolfShaft(int /*wantEquipDbid*/, int /*oldEquipDbid*/, bool /*save*/) { return false; }
    virtual bool IsGolfShaftChipCanUpgradeAll() { return false; }
};
}  // namespace GameLogic
