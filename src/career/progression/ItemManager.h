// Grants and takes the career's money, diamonds, goods and other items. It stores nothing itself: the amounts are in
// the save records.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Belongings.h"

namespace GameLogic {
class ItemManager : public Singleton<ItemManager>, public IItemManager {
public:
    void AddResource(ConfResourceEnum resType, std::int64_t count, ItemChangeReason reason, bool save) override;
    bool CheckResourceEnough(ConfResourceEnum resType, int count) override;
    bool CheckResourceEnough(const ItemData& itemData) override;
    void AddMoney(std::int64_t count, bool save) override;
    bool CheckMoneyEnough(std::int64_t count) override;
    void AddDiamond(const std::string& encodedCount, ItemChangeReason reason, bool save) override;
    void ReduceDiamond(const std::string& encodedCount, ItemChangeReason reason, bool save) override;
    bool CheckDiamondEnough(int count) override;
    bool CheckDiamondEnough(const std::string& encodedCount) override;
    void AddEnergy(int count, bool save) override;
    void AddStatus(int count, bool save) override;
    void AddBattlePassPoint(int point, bool save) override;
    bool CheckEnergyEnough(int count) override;
    void AddGood(int goodId, int count, bool save) override;
    bool CheckGoodEnough(int goodId, int count) override;
    void AddGolfShaftChip(int shaftChipId, int count, bool save) override;
    bool CheckGolfShaftChipEnough(int shaftChipId, int count) override;
    bool AddOneItem(const ItemData& itemData, ItemChangeReason reason, bool isReduce, bool save) override;
    void AddItem(const std::vector<ItemData>& itemData, ItemChangeReason reason, bool save) override;
    bool ExchangeItem(const ItemData& cost, const ItemData& reward, ItemChangeReason reason) override;
    bool ExchangeItem(const std::vector<ItemData>& costs, const std::vector<ItemData>& rewards,
                      ItemChangeReason reason) override;
    bool CostItem(const ItemData& cost, ItemChangeReason reason) override;
    bool CostItem(const std::vector<ItemData>& costs, ItemChangeReason reason) override;
    std::string BuyShopBox(std::vector<ItemData>& itemDatas, bool isTen, bool byAds, int shopBoxId) override;
    std::string GetRecoverDiamond(bool isEnergy) override;
    std::vector<ItemData> AddReward(const std::string& rewardStr, ItemChangeReason reason, bool save) override;
    void EndAndRefundExpBuff() override;
    // Returns the price in diamonds for replacing the running boost with the next stronger one, and the id of that
    // offer in ConfExchange. `resCode` is then 0. It is 1 if the strongest boost is running, and -1 if no offer sells
    // the running one; the price is 0 in both cases.
    int GetUpgardeLuckyBallDiamond(int& resCode, int& exchangeId) override;
    std::string GetLackOfStr(const ItemData& itemData) override;
    int GetUpgardeCheering_Diamond(int& resCode, int& buyShopId) override;  // calls GetUpgardeLuckyBallDiamond
    int GetGoodCount(int goodId) override;
    int GetGoodCount(ConfGoodsEnum goodEnum) override;
    std::int64_t GetResourceCount(ConfResourceEnum resType) override;
    int GetShaftChipCount(int shaftChipId) override;
    bool AddFans(int count, bool save) override;

    // All changes of diamonds go through here. The balance is not checked: callers that charge do that first.
    void AddDiamond(int count, ItemChangeReason reason, bool save);
    void AddTalentPoint(int count, bool save);
    bool CheckTalentPointEnough(int count);
    void AddExpBuff(int addRate, int count, bool save);
    void AddBall(int id, int count, bool save);
    bool CheckItemEnough(const ItemData& cost);
    // False when the item would bring the player nothing. Such items must not be sold.
    static bool CanGrant(const ItemData& item);
    // Whether the item can be granted in full. Boxes and the wheel need that, as they cannot ask the player first.
    static bool CanGrantInFull(const ItemData& item);
    std::vector<ItemData> OpenBox(int boxId, int count);  // only draws the items; the caller grants them
    // Draws and grants one box at a time: once the golfer's energy is full, the next boxes contain none.
    std::vector<ItemData> GrantBoxContents(int boxId, int count, ItemChangeReason reason);
};
}  // namespace GameLogic
