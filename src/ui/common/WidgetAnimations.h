// Ready-made animations that a template adds to a node:
//     <Image sprite="ui/lock"><Component class="LoopAnim" loopType="LockShake" playOnEnable="true"/></Image>
#pragma once

#include <functional>
#include <optional>

#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Field.h"
#include "engine/scene/Tween.h"
#include "ui/framework/RiseAnimation.h"

// Lets its node drift around its place, and fade and shrink at random.
class FloatAnim final : public Component {
public:
    Value<float> scope{this, "scope", 7};  // units to each side
    Value<float> time{this, "time", 3};    // seconds for one drift, give or take half a second

    void Play();
    void StartPlay();  // does nothing when it already drifts
    void StopPlay();   // puts the node back into place, opaque and in full size

    void OnCreate() override;
    void OnStart() override { Play(); }
    void OnDestroy() override { StopPlay(); }

private:
    Vec2 sourcePosition_;
    Tween floatTween_, fadeTween_, sizeTween_;
};

// A copy of the node that grows and fades away behind it.
class IllusionAnim final : public Component {
public:
    Sequence Play(float endScale, float endAlpha, float duration);
    void PlayLoop(float endScale, float endAlpha, float duration, float gap);
    void StopLoop();
    void OnDestroy() override { StopLoop(); }

private:
    Node* CreateFadingCopy();
    Sequence sequence_;
    Ref<Node> loopingCopy_;  // the copy made by PlayLoop; those made by Play destroy themselves
};

// Fades out and in until it is stopped.
class LoomAnim final : public Component {
public:
    void Play(float time, float waitTime, float minAlpha, float maxAlpha);  // fades the node and all below it
    void PlayImage(float time, float waitTime, float minAlpha, float maxAlpha);
    void PlayText(float time, float waitTime, float minAlpha, float maxAlpha);
    void Stop() { sequence_.Kill(); }

private:
    Sequence sequence_;
};

NAMED_ENUM(AnimLoopType, Scale = 1, UpDown, LefRight, ClockwiseRotation, CounterClockwiseRotation, LockShake, Wind);

// Endless animations. Starting LockShake or Wind again changes nothing. Any other one starts again from the node's
// resting position.
class LoopAnim final : public Component {
public:
    Value<AnimLoopType> loopType{this, "loopType", AnimLoopType{}};
    Value<bool> playOnStart{this, "playOnStart", false}, playOnEnable{this, "playOnEnable", false};
    Value<float> rotateSpeed{this, "rotateSpeed", 1};  // seconds per rotation

    void Play();  // plays the animation that `loopType` names
    void Scale();
    void UpDown();
    void LefRight();
    void ClockwiseRotation();
    void CounterClockwiseRotation();
    void LockShake();  // shakes the padlock on something locked
    void Wind();
    void ClearLockShake();
    void ClearWind();

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;

private:
    struct RunningLoop {
        Sequence sequence;
        std::function<void()> restore;
    };
    void StopLoop(AnimLoopType type);
    void StartLoop(AnimLoopType type, const Sequence& sequence, std::function<void()> restore);
    void StartRotation(AnimLoopType type, float degrees);

    RunningLoop loops_[6];  // index: AnimLoopType, except for LockShake and Wind
    std::optional<Vec2> anchoredPositionOld_;
    Sequence lockShakeSeq_, windSeq_;
};

// Lets the children of its node flip in, from top to bottom.
class ReverseFX final : public Component {
public:
    Value<float> showTime{this, "showTime", 0.5f}, gap{this, "gap", 0.05f};

    void Show(bool forbidEvement = false);  // `forbidEvement` has no effect
    void KillAnim();                        // if Show was called, makes all children invisible
    void OnDisable() override { KillAnim(); }

private:
    Sequence sequence_;
    bool hasHiddenRows_ = false;
};

// Pops in when its node is activated.
class ScaleShowAnim final : public Component {
public:
    Value<bool> playOnEnable{this, "playOnEnable", true};
    Value<float> delayTime{this, "delayTime", 0}, duration{this, "duration", 1.2f};

    void Play();
    void OnEnable() override;

private:
    Sequence sequence_;
};

// Lets the listed elements rise into place one after another.
class ShowItemAnim final : public Component {
public:
    Value<float> wait{this, "wait", 0.05f};  // seconds before the first one rises
    FieldList<RectTransform> showItemList{this, "showItemList", kOptional};

    void PlayAmin();
    void OnDisable() override;  // puts all elements into place

private:
    RiseAnimation riseAnimation_;
    CoroutineHandle riseCoroutine_;
};

// Shrinks a button while it is pressed.
class UIBtnScaleEffect final : public Component, public PressHandler {
public:
    Value<float> _downScale{this, "_downScale", 0.85f}, _downDuration{this, "_downDuration", 0.2f},
        _upDuration{this, "_upDuration", 0.15f};

    void OnPress(Touch& touch) override;
    void OnRelease(Touch& touch) override;
    void OnDisable() override;

private:
    Coroutine AnimateScale(float begin, float end, float duration);
    CoroutineHandle scaleCoroutine_;
};

// Rises when its node is activated, and fades in and out again meanwhile.
class UpShowAnim final : public Component {
public:
    Value<bool> playOnEnable{this, "playOnEnable", true};
    Value<float> delayTime{this, "delayTime", 0}, duration{this, "duration", 0.5f};
    Value<float> startY{this, "startY", 0}, endY{this, "endY", 1};

    RectTransform* Rect() const { return RectTransform::Of(GetNode()); }
    void Play();
    void OnEnable() override;

private:
    Sequence sequence_;
};
