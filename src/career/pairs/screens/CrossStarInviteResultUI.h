// The answer to an invitation. If the celebrity declines, the player either continues with another partner or pays to
// get the celebrity.
#pragma once

#include "career/pairs/screens/CelebrityCard.h"
#include "data/save/CareerModel.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct CrossStarInviteResultUIProperties : PanelProperties {
    PlayerData selectTeammateData;  // the celebrity who was invited
    bool isInviteSuccess = false;   // false: another celebrity is the partner now
};

class CrossStarInviteResultUI final : public APanelController<CrossStarInviteResultUIProperties> {
public:
    Field<CelebrityCard> card{this, "card"};
    Field<Text> descText{this, "descText"}, failText{this, "failText"}, costText{this, "costText"};
    Field<Node> successPanel{this, "successPanel"}, alertPanel{this, "alertPanel"};
    Field<Button> startBtn{this, "startBtn"}, randomBtn{this, "randomBtn"}, costBtn{this, "costBtn"};
    Field<Node> allResourceItem{this, "allResourceItem"};
    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void OnClickCostBtn();
};
