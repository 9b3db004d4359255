// Shared by the windows of the seasonal tree: a row that offers an item, and the responses to a press on it.
#pragma once

#include "data/conf/ConfEnumTypes.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

// An offer: candy for a task, or an item for socks.
struct ChristmasItemData {
    enum class State { NotReady, Ready, Claimed };
    const char* nameInCrashReports = "";
    ItemData reward;
    std::string text;
    std::vector<ItemData> cost;  // may be empty
    State state = State::NotReady;
    const char* getKey = "cs_claim";  // the text on the button that takes the item
    std::string notReadyText;         // on the button that is shown until then
    const char* notReadyTip = "";     // the tip for a press on that button
    std::function<void()> onGet;
};

class ChristmasItem final : public Component {
public:
    Field<RewardItem> inventoryItem{this, "inventoryItem"};
    Field<Text> taskTipText{this, "taskTipText"}, getText{this, "getText"}, canNotGetText{this, "canNotGetText"};
    Field<CostPanel> costPanel{this, "costPanel"};
    // Only one of hasGetImage, getBtn and canNotGetBtn is visible.
    Field<Node> hasGetImage{this, "hasGetImage"};
    Field<Button> getBtn{this, "getBtn"}, canNotGetBtn{this, "canNotGetBtn"};

    void SetData(ChristmasItemData data);
    void OnCreate() override;

private:
    ChristmasItemData data_;
};

namespace Xmas {
ItemData MakeSingleItem(ConfGoodsEnum kind);
// Shows the tip `key`. Also logs it for crash reports, because the page should not have offered what is refused.
void ShowAndLogTip(const char* key);
void ShowRewards(const std::vector<ItemData>& items);  // also refreshes the red dots
}  // namespace Xmas
