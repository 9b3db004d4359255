// Today's reward for signing in, which the server has already granted, and tomorrow's.
#pragma once

#include "league/LGItemData.h"
#include "ui/common/ItemCells.h"
#include "ui/common/shows/ResultAnimations.h"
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

// Shows the reward that came with the login, once. Does nothing during a game: the lobby calls it again later.
void ShowDailyReward();
