// The countdown before a round: 3, 2, 1, then the round's clock appears large in the middle and flies to its place.
#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

class GreenOpening final : public Component {
public:
    Field<Text> openingCountdownText{this, "openingCountdownText"};

    void Prepare(RectTransform* timer);  // hides the clock until the countdown is over
    void Play(std::function<void()> onFinished);
    void Stop();  // ends the countdown early: puts the clock back in its place and calls `onFinished`
    void OnDisable() override { Stop(); }

private:
    void ShowDigit(int digit);
    void ShowTimer();
    void FlyTimerBack();

    struct OriginalPlacement {
        // `position` is in the world, and right only as long as the window keeps its size.
        Vec3 position, scale;
        Vec2 anchoredPosition;
        int siblingIndex = 0;
        Ref<Node> parent;
    };
    Ref<RectTransform> timer_;
    OriginalPlacement originalPlacement_;
    bool isTimerMoved_ = false, isSoundPlaying_ = false;
    Sequence sequence_;
    std::function<void()> onFinished_;
};
