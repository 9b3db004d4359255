// What the player has just received.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/ScrollView.h"
#include "ui/common/ItemCells.h"
#include "ui/common/PopUpData.h"
#include "ui/common/shows/ResultShows.h"

class ObtainItemsUI final : public AWindowController<ObtainItemsUIProperties> {
public:
    Field<ClipPlayer> bgAnim{this, "bgAnim"};          // the rays behind the title
    Field<RewardItem> rewardItem{this, "rewardItem"};  // the cell template
    Field<Grid> itemParent{this, "itemParent"};        // holds the cells
    Field<ScrollView> scrollView{this, "scrollView"};  // around them
    Field<ObtainItemsUIAnim> anim{this, "anim", kOptional};
    Field<Button> closeBtn{this, "closeBtn"};
    Value<int> seenRows{this, "seenRows", 3};  // more scroll

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void WhileHiding() override;

private:
    void LayOutRewards();
    Steps Close();
    bool closing_ = false;  // a second press must not close the next pop-up
};
