// The hand that shows a new player the Next button. Everything else is dark until the player presses it. In the home
// page's template, the guide's node lies on top of everything and is inactive at first. That's why RegGuideUI, on an
// active node, registers the guide.
#pragma once

#include "career/flow/GuideManager.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Tween.h"

class MainUIGuide final : public Component, public UIGuideBase {
public:
    Field<Image> darkImage{this, "darkImage"};
    Field<RectTransform> buttonRoot{this, "buttonRoot"};  // lies above darkImage and holds the button during the guide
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
    void SetNextButtonParent(RectTransform* parent);
    Sequence seq_;
    Vec2 usualPlace_;  // the button's anchored position in nextPanel
};

class RegGuideUI final : public Component {
public:
    Field<MainUIGuide> guideBase{this, "guideBase"};
    void OnCreate() override { GameLogic::Guide().RegGuideUI(guideBase.Get()); }
};
