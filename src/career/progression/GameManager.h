// What belongs to the account or the device and not to a single golfer: the golfers' ids and unlocked slots, the
// installation's id, the answers to the review question, permanent purchases, the daily shop and its limits, and the
// upgrade of saves from older versions. Not to be confused with the application's GameManager in core, which forwards
// pause, focus and quit.
#pragma once

#include "core/Singleton.h"
#include "facade/Golfers.h"

struct LimitData;

namespace GameLogic {
class GameManager : public Singleton<GameManager>, public IGameManager {
public:
    void CheckVersionUpdate() override;
    void UnlockByVideo() override;   // adds a slot for another golfer
    std::string GetUuid() override;  // identifies this installation
    bool HasOpenedReviewRate() override;
    void SaveOpenedReviewRate(int addon) override;
    void AddShopLimit(int shopId, int count, bool save) override;
    bool CheckShopLimit(int shopId, int limit, int count) override;
    const DailyShopData* GetDailyShopData() override;
    std::optional<std::vector<ItemData>> OpenFreeBallBox() override;
    bool IsHaveFreeBallBox() override;
    bool IsAdFree() override;
    void SetAdFree() override;
    void SetAdNotFree() override;
    void SaveGrowthGiftPackBuyTime() override;
    bool IsGrowthGiftPackAvailable() override;
    int GenerateId() override;
    void AddPlayerId(int roleId) override;
    void UpdateLastPlayId(int roleId) override;
    void DeletePlayId(int roleId) override;

    // Saves from before 1.2.8 count a club's stars. Converts them to steps.
    void UpdateStarCountByVersion(const std::string& oldGameVersionStr);
    LimitData GetShopLimitData(int shopId);  // counts from 0 again on each new day
    void CheckRefreshDailyShop();
    void UseAdFree();
    void SaveWaitingIDFAResult();
    void SaveReceiveIDFAReward();
};
}  // namespace GameLogic
