// The end of a career: the golfer comes in and says a few words, then the highlights of the career scroll by.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

class RetireUI final : public APanelController<> {
public:
    Field<Node> darkImage{this, "darkImage"};  // covers the whole screen
    Field<Image> personImage{this, "personImage"};
    Field<Node> flashLightImage{this, "flashLightImage"};  // a camera's flash, on alternating sides
    Field<RectTransform> messagePanel{this, "messagePanel"};
    Field<Text> tipText{this, "tipText"};
    Value<float> darkEnterTime{this, "darkEnterTime", 1.5f}, showPersonTime{this, "showPersonTime", 1.5f};
    Value<float> cameraLightInTime{this, "cameraLightInTime", 0.05f},
        cameraLightOutTime{this, "cameraLightOutTime", 0.2f}, cameraLightWaitTime{this, "cameraLightWaitTime", 0.5f};
    Value<int> cameraLightFlashTimes{this, "cameraLightFlashTimes", 3};
    Value<float> messagePanelInTime{this, "messagePanelInTime", 0.3f},
        messageEachCharTime{this, "messageEachCharTime", 0.05f}, messageLineWaitTime{this, "messageLineWaitTime", 1};

    // ── the highlights; a tap shows a button that skips them ──
    Field<Node> resultPanel{this, "resultPanel"};
    Field<Button> resultDarkButton{this, "resultDarkButton"}, skipResultButton{this, "skipResultButton"};
    Field<Image> resultDarkImage{this, "resultDarkImage"};
    Field<RectTransform> resultMask{this, "resultMask"};  // the area in which the highlights scroll
    Field<Text> contentText{this, "contentText"};
    Value<float> messagePixcelMoveTime{this, "messagePixcelMoveTime", 0.01f};  // seconds per unit that the text scrolls

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override { PlayEnterAnim(); }
    void WhileHiding() override { ClearAnim(); }

private:
    void ClearAnim();
    void PlayEnterAnim();
    void EnterResult();
    void ShowSkipButton();
    void OnResultEnd();

    Sequence farewellSeq_, highlightsSeq_, skipButtonSeq_, endSeq_;
};
