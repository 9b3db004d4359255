// The pocket of balls: what each kind does, and which one is played with. Beside it the opening of a bag of them.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfEnums.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/List.h"
#include "ui/common/ItemCells.h"
#include "ui/common/PopUpData.h"

struct ConfGolfBall;

class ChangeBallItem final : public Component {
public:
    Field<Button> changeBallItem{this, "changeBallItem"};
    Field<Node> bgImageDefault{this, "bgImageDefault"}, bgImageSpecial{this, "bgImageSpecial"};
    Field<Image> ballImage{this, "ballImage"};
    Field<Text> defaultNameText{this, "defaultNameText"}, specialNameText{this, "specialNameText"};
    Field<Node> numPanel{this, "numPanel"}, manyBallImage{this, "manyBallImage"}, fewBallImage{this, "fewBallImage"};
    Field<Text> numText{this, "numText"};
    Field<Node> useImage{this, "useImage"}, selectImage{this, "selectImage"};

    void SetData(ConfGolfBallEnum ball, ConfGolfBallEnum chosen);
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    ConfGolfBallEnum confGolfBallEnum_{};
    Listening listening_;
};

class ChangeBallUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, useButton{this, "useButton"};
    Field<Image> currentBallImage{this, "currentBallImage"};  // the one that is played with

    // The one that is looked at. What slides in are the parents of its picture and numbers.
    Field<Image> ballImage{this, "ballImage"};
    Field<Text> ballNameText{this, "ballNameText"}, ballDescText{this, "ballDescText"};
    Field<Node> durablePanel{this, "durablePanel"}, durableInfiniteImage{this, "durableInfiniteImage"};
    Field<Image> durableProgressFg{this, "durableProgressFg"};
    Field<Text> durableNumText{this, "durableNumText"};
    Field<Node> specialInfoPanel{this, "specialInfoPanel"}, defaultInfoPanel{this, "defaultInfoPanel"};
    FieldList<Text> numTextList{this, "numTextList"};  // wind, distance, accuracy, spin; each in a cell of its own
    Field<RectTransform> defaultInfoAnimRoot{this, "defaultInfoAnimRoot"};

    Field<List> changeBallOSA{this, "changeBallOSA"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void Refresh();
    void ShowBall(const ConfGolfBall& ball);
    void PlaySelectAnim();
    void OnClickUseButton();

    ConfGolfBallEnum selectBallEnum_ = ConfGolfBallEnum::Normal;
    Sequence selectBallSeq_, useBallSeq_;
};

class BallBagOpenUI final : public AWindowController<BallBagOpenUIProperties> {
public:
    Field<Button> closeBtn{this, "closeBtn"};  // the whole screen, once all is there
    Field<RectTransform> closeTipText{this, "closeTipText"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};
    Field<RectTransform> flyStartPoint{this, "flyStartPoint"};  // the mouth of the bag
    Field<ClipPlayer> bagSkeletonGraphic{this, "bagSkeletonGraphic"};

    void OnCreate() override { iconPlace_ = rewardItemList[0]->icon->Rect()->LocalPosition(); }
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    Steps OpenNextFrame();
    void PlayOpen();
    Vec3 iconPlace_;  // in its cell
    Sequence openSeq_;
};
