// Animations for screens that open or close. A template adds one like this:
//     <Component class="WindowFX" field="animIn" panel="Card"/>
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Group.h"
#include "ui/framework/RiseAnimation.h"
#include "ui/framework/Screen.h"

namespace Pellan::UIFramework {

class SimpleFadeTransition final : public ATransitionComponent {
public:
    Value<float> fadeDuration{this, "fadeDuration", 0.5f};
    Value<bool> fadeOut{this, "fadeOut", false};
    void Animate(Node* target, std::function<void()> callWhenFinished) override;
    void OnFrame() override;

private:
    void Finish();
    Ref<Group> canvasGroup_;
    std::function<void()> currentAction_;
    float timer_ = 0;
    bool shouldAnimate_ = false;
};

namespace Examples {
// Plays a recorded clip on the target's clip player.
class LegacyAnimationScreenTransition final : public ATransitionComponent {
public:
    Value<std::string> clip{this, "clip"};
    Value<bool> playReverse{this, "playReverse", false};
    void Animate(Node* target, std::function<void()> callWhenFinished) override;

private:
    Coroutine Play(ClipPlayer* player, std::function<void()> callWhenFinished);
    void FinishPrevious();
    std::function<void()> previousCallbackWhenFinished_;
};
}  // namespace Examples

}  // namespace Pellan::UIFramework

// An entrance for screens: the card grows while the screen fades in, then buttons and items rise one after another.
class WindowFX final : public ATransitionComponent {
public:
    Value<float> startSize{this, "startSize", 0.5f};
    Value<float> showTime{this, "showTime", 0.2f};
    Value<bool> isNeedJumpDarkFade{this, "isNeedJumpDarkFade", false};
    Field<RectTransform> panel{this, "panel", kOptional};
    FieldList<RectTransform> buttons{this, "buttons", kOptional}, showItems{this, "showItems", kOptional};

    void Animate(Node* target, std::function<void()> callWhenFinished) override;
    // Only lets the buttons and items rise. With `rebuildShowlist` false, it uses the elements of the last run.
    void PlayButtonAnim(std::function<void()> callWhenFinished, bool rebuildShowlist);
    bool IsPlaying() const;  // whether the entrance is still playing
    void OnDisable() override;

private:
    std::vector<RectTransform*> AnimatedElements() const;
    RiseAnimation rise_;
    CoroutineHandle riseCoroutine_;
    std::vector<std::function<void()>> pendingCallbacks_;  // all are called when the current entrance ends
};
