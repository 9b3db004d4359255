// The golfer's balls: what each kind does, and which one is in use.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfItemEnums.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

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

    void SetData(ConfGolfBallEnum ball, ConfGolfBallEnum selectedBall);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    ConfGolfBallEnum confGolfBallEnum_{};
    ScopedListeners listeners_;
};

class ChangeBallUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, useButton{this, "useButton"};
    Field<Image> currentBallImage{this, "currentBallImage"};  // the ball in use

    // The selected ball. When it changes, the parents of its picture and of its numbers slide in.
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
