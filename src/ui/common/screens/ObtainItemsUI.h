// Shows what the player has just received.
#pragma once

#include "engine/canvas/Layout.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/ItemCells.h"
#include "ui/common/PopUpData.h"
#include "ui/common/shows/RewardWindow.h"

class ObtainItemsUI final : public RewardWindow<ObtainItemsUIProperties> {
public:
    Field<Text> occasionText{this, "occasionText"};
    Field<Grid> itemParent{this, "itemParent"};        // holds the cells
    Field<ScrollView> scrollView{this, "scrollView"};  // scrolls the cells
    Value<int> seenRows{this, "seenRows", 3};          // visible rows; with more, the list scrolls

    void OnPropertiesSet() override;
    void WhileHiding() override;

private:
    void LayOutRewards();
};
