// Opens a bag of balls. Its contents fly to their cells.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "ui/common/ItemCells.h"
#include "ui/common/PopUpData.h"

class BallBagOpenUI final : public AWindowController<BallBagOpenUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};  // covers the screen; active once everything is shown
    Field<RectTransform> closeTipText{this, "closeTipText"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};
    Field<RectTransform> flyStartPoint{this, "flyStartPoint"};  // the mouth of the bag
    Field<ClipPlayer> bagSkeletonGraphic{this, "bagSkeletonGraphic"};

    void OnCreate() override { iconPosition_ = rewardItemList[0]->icon->Rect()->LocalPosition(); }
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    Coroutine OpenInNextFrame();
    void PlayOpenAnim();
    Vec3 iconPosition_;  // position of an icon in its cell
    Sequence openSeq_;
};
