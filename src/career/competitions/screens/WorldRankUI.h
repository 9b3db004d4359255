// The best fifty golfers in the world and, below them, the player's own if they are ranked lower.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "engine/canvas/Button.h"
#include "ui/framework/Screen.h"

class WorldRankUI final : public APanelController<VOWorldRankData> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Node> seasons{this, "seasons"};  // headings of the columns
    Field<RankOSA> worldRankOSA{this, "worldRankOSA"};
    Field<RankItem> myRow{this, "myRow"};
    Field<Node> emptyNode{this, "emptyNode"};

    void AddListeners() override;
    void AfterActive() override;
};
