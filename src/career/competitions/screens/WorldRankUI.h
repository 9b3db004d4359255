// The best fifty golfers in the world.
#pragma once

#include "career/competitions/screens/RankItem.h"
#include "engine/canvas/Button.h"
#include "ui/framework/Screen.h"

class WorldRankUI final : public APanelController<VOWorldRankData> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<Node> seasons{this, "seasons"};  // headings of the columns
    Field<RankOSA> worldRankOSA{this, "worldRankOSA"};
    Field<Node> emptyNode{this, "emptyNode"};

    void AddListeners() override;
    void AfterActive() override;
};
