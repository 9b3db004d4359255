// A ball to choose for a stage. A short press chooses it, a long one explains it.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfPvpItems.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/LGItemData.h"

class LGBirdieMatchUISelectBallItem final : public Component, public PressHandler {
public:
    using ClickAction = std::function<void(const ConfPvpBall& ball, bool isAvailable)>;

    Field<Button> button{this, "button"};
    Field<Image> ballImage{this, "ballImage"};
    // tagImage: this ball is recommended; selectImage: it is selected.
    Field<Node> tagImage{this, "tagImage"}, selectImage{this, "selectImage"};
    Field<Text> numText{this, "numText"}, nameText{this, "nameText"}, descText{this, "descText"};

    void SetData(const ConfPvpBall& ball, bool isRecommended, bool isSelected, ClickAction clickAction);
    static bool IsAvailable(int ballId);

    void OnPress(Touch&) override;
    void OnRelease(Touch&) override { StopCoroutine(longPressWait_); }
    void OnExit(Touch&) override { StopCoroutine(longPressWait_); }
    void OnEnable() override;
    void OnDisable() override;

private:
    Coroutine WaitForLongPress();
    void OnClick();

    const ConfPvpBall* ball_ = nullptr;
    LGItemData itemData_;
    ClickAction clickAction_;
    CoroutineHandle longPressWait_;
    bool longPressTriggered_ = false;  // true: ignore the click that ends a long press
    ScopedListeners listeners_;
};
