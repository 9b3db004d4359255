// A stage of the birdie challenge, with the line that leads to it from the stage before.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

enum class StageState { Passed = 0, Current = 1, Locked = 2 };

class LGBirdieMatchUISatgeItem final : public Component {
public:
    Field<Button> nowPanel{this, "nowPanel"}, passPanel{this, "passPanel"}, lockPanel{this, "lockPanel"};
    Field<Text> stageTextNow{this, "stageTextNow"}, stageTextPass{this, "stageTextPass"},
        stageTextLock{this, "stageTextLock"};
    Field<Image> lightLineImage{this, "lightLineImage"}, darkLineImage{this, "darkLineImage"};

    void SetData(int stage, StageState state, bool isSelected, bool exists);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

    // ── for the animation from one stage to the next ──
    RectTransform* PanelTransform(StageState state) const;
    Tween PlayLightLineFillAnimation(float duration);
    void ClearAnimations();  // stops all animations and resets the animated parts

private:
    void OnClick();
    int stage_ = 0;
    StageState state_ = StageState::Locked;
    ScopedListeners listeners_;
};
