// What the windows of the seasonal tree share: a row that gives something, and what follows a press on it.
#pragma once

#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

// What there is for something: candy for a task, a better thing for socks.
struct ChristmasItemData {
    enum class State { Open, Ready, Taken };
    const char* row = "";  // its name in the trail
    ItemData reward;
    std::string text;
    std::vector<ItemData> cost;  // may be empty
    State state = State::Open;
    std::string openText;      // on the button while it is open
    const char* openTip = "";  // and what a press on it says
    std::function<void()> onGet;
};

class ChristmasItem final : public Component {
public:
    Field<RewardItem> inventoryItem{this, "inventoryItem"};
    Field<Text> taskTipText{this, "taskTipText"}, canNotGetText{this, "canNotGetText"};
    Field<CostPanel> costPanel{this, "costPanel"};
    Field<Node> hasGetImage{this, "hasGetImage"};  // one of the three shows
    Field<Button> getBtn{this, "getBtn"}, canNotGetBtn{this, "canNotGetBtn"};

    void SetData(ChristmasItemData data);
    void OnCreate() override;

private:
    ChristmasItemData data_;
};

namespace Xmas {
ItemData Goods(ConfGoodsEnum kind);  // one of them
void Refuse(const char* key);        // also left as a trail: the page should not have offered it
void Rewarded(const std::vector<ItemData>& items);
}  // namespace Xmas
