// What signing in today was worth, and what tomorrow will be. The server has granted it already.
#pragma once

#include "league/LGItemData.h"
#include "ui/common/ItemCells.h"
#include "ui/common/shows/ResultShows.h"
#include "ui/framework/Screen.h"

struct LGDailyRewardUIProperties final : WindowProperties {
    LGDailyRewardUIProperties() = default;
    LGDailyRewardUIProperties(std::vector<LGItemData> todayItems, std::vector<LGItemData> nextDayItems)
        : todayItems(std::move(todayItems)), nextDayItems(std::move(nextDayItems)) {}
    std::vector<LGItemData> todayItems, nextDayItems;
};

class LGDailyRewardUI final : public AWindowController<LGDailyRewardUIProperties> {
public:
    Field<Node> panel{this, "panel"};
    Field<Button> claimBtn{this, "claimBtn"};
    FieldList<RewardItem> todayRewards{this, "todayRewards"}, nextDayRewards{this, "nextDayRewards"};
    Field<LGDailyRewardUIAnim> anim{this, "anim"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};

// For the day that the login has granted, once.
void ShowDailyReward();
