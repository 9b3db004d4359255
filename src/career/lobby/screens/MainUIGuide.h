// The hand that shows a new player the Next button: everything but the button is dark until it is pressed.
// In the home's template, the guide's node lies on top of everything and is inactive at first. So RegGuideUI, on an
// active node, registers the guide before it is first shown.
#pragma once

#include "career/flow/GuideManager.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Tween.h"

class MainUIGuide final : public Component, public UIGuideBase {
public:
    Field<Image> darkImage{this, "darkImage"};
    Field<RectTransform> buttonRoot{this, "buttonRoot"};  // above darkImage; holds the button during the guide
    Field<RectTransform> handPos{this, "handPos"};
    Field<RectTransform> nextPanel{this, "nextPanel"};  // the button's usual parent
    Field<Button> nextBtn{this, "nextBtn"};
    Field<Image> guideCircleImage{this, "guideCircleImage"};
    Field<Image> handImage{this, "handImage"};

    GameLogic::GuideType guideType() const override { return GameLogic::GuideType::GuideNextButton; }
    void PlayGuideStep() override;

    void OnEnable() override { nextBtn->onClick.Attach(this, &MainUIGuide::OnClickNext); }
    void OnDisable() override;

private:
    void OnClickNext();
    void MoveButton(RectTransform* to);
    Sequence seq_;
};

class RegGuideUI final : public Component {
public:
    Field<MainUIGuide> guideBase{this, "guideBase"};
    void OnCreate() override { GameLogic::Guide().RegGuideUI(guideBase.Get()); }
};
