// Handles the finger on the ball: it pulls the ball back, as with a slingshot, and the putt goes the other way.
#pragma once

#include "engine/canvas/Touch.h"
#include "league/green/screens/GreenChallengeView.h"

// Receives the pulls.
class PullListener {
public:
    virtual ~PullListener() = default;
    virtual bool CanDrag() const = 0;  // whether a pull may begin or continue
    virtual void Preview(float amount, float degrees) = 0;
    virtual void Release(float amount, float degrees) = 0;
    virtual void CancelDrag() = 0;
};

class GreenChallengeDragInput final : public Component, public PressHandler, public DragHandler {
public:
    static constexpr float MaximumAimAngle = 15;  // degrees

    PullListener* listener = nullptr;  // must outlive this object
    Field<GreenChallengeView> view{this, "view"};
    Value<float> ballTouchRadius{this, "ballTouchRadius", 32};  // units; larger when the ball is drawn larger

    bool Dragging() const { return pointer_ != kNoPointer; }
    float DragPower() const { return dragPower_; }  // 0 to 1
    float AimAngle() const { return aimDegrees_; }  // degrees, clockwise
    void Cancel();                                  // ends the pull without a putt and notifies the listener
    void ResetGesture();                            // ends the pull without a putt and without notifying the listener

    void OnPotentialDrag(Touch& touch) override { touch.minDragDistance = 0; }
    void OnPress(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnRelease(Touch& touch) override;
    void OnDisable() override { Cancel(); }

private:
    static constexpr int kNoPointer = -1;
    bool TryPlanePoint(Vec2 world, Vec3& point) const;  // where the finger points, at the height of the ball's middle

    int pointer_ = kNoPointer;
    float dragPower_ = 0, aimDegrees_ = 0;
    Vec3 ballPosition_, grabOffset_, directionToHole_;
};
