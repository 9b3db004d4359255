// What belongs to the account and not to one golfer: the golfers' ids, the device's id, the daily shop and its limits,
// and the upgrade of saves from older versions. Not the application's GameManager, which forwards pause and focus.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

struct LimitData;

namespace GameLogic {
class GameManager : public Singleton<GameManager>, public IGameManager {
public:
    void CheckVersionUpdate() override;
    void UnlockByVideo() override;
    std::string GetUuid() override;  // of the installation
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

    // Clubs of saves before 1.2.8 count stars; they become steps.
    void UpdateStarCountByVersion(const std::string& oldGameVersionStr);
    LimitData GetShopLimitData(int shopId);  // a fresh one when the day of the last purchase is over
    void CheckRefreshDailyShop();
    void UseAdFree();
    void SaveWaitingIDFAResult();
    void SaveReceiveIDFAReward();
};
}  // namespace GameLogic
