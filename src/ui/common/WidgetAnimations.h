// Canned motion that a template puts on a node:
//     <Image sprite="ui/lock"><Component class="LoopAnim" loopType="LockShake" playOnEnable="true"/></Image>
#pragma once

#include <functional>
#include <optional>

#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Field.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Rise.h"

// Drifts around its place, paling and shrinking at random.
class FloatAnim final : public Component {
public:
    Value<float> scope{this, "scope", 7};  // units to each side
    Value<float> time{this, "time", 3};    // of one drift, half a second more or less

    void Play();
    void StartPlay();  // only when it does not drift yet
    void StopPlay();   // at rest: in place, opaque, full size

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
    Node* MakeGhost();
    Sequence sequence_;
    Ref<Node> clone_;  // of a loop; the others go by themselves
};

// Glows until stopped.
class LoomAnim final : public Component {
public:
    void Play(float time, float waitTime, float minAlpha, float maxAlpha);  // the node with all below it
    void PlayImage(float time, float waitTime, float minAlpha, float maxAlpha);
    void PlayText(float time, float waitTime, float minAlpha, float maxAlpha);
    void Stop() { sequence_.Kill(); }

private:
    Sequence sequence_;
};

NAMED_ENUM(AnimLoopType, Scale = 1, UpDown, LefRight, ClockwiseRotation, CounterClockwiseRotation, LockShake, Wind);

// Motions that go on for ever. A second start of LockShake or Wind changes nothing; any other loop begins anew from
// the resting place.
class LoopAnim final : public Component {
public:
    Value<AnimLoopType> loopType{this, "loopType", AnimLoopType{}};
    Value<bool> playOnStart{this, "playOnStart", false}, playOnEnable{this, "playOnEnable", false};
    Value<float> rotateSpeed{this, "rotateSpeed", 1};  // seconds for a turn

    void Play();  // the one that `loopType` names
    void Scale();
    void UpDown();
    void LefRight();
    void ClockwiseRotation();
    void CounterClockwiseRotation();
    void LockShake();  // the padlock of something locked
    void Wind();
    void ClearLockShake();
    void ClearWind();

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;

private:
    struct Held {
        Sequence sequence;
        std::function<void()> rest;
    };
    void End(AnimLoopType type);
    void Hold(AnimLoopType type, const Sequence& sequence, std::function<void()> rest);
    void Turn(AnimLoopType type, float degrees);

    Held loops_[6];  // by type; the last two types have names of their own
    std::optional<Vec2> anchoredPositionOld_;
    Sequence lockShakeSeq_, windSeq_;
};

// The children of its node flip in, from the top down.
class ReverseFX final : public Component {
public:
    Value<float> showTime{this, "showTime", 0.5f}, gap{this, "gap", 0.05f};

    void Show(bool forbidEvement = false);  // the flag changes nothing
    void KillAnim();                        // the rows rest flat until the next show
    void OnDisable() override { KillAnim(); }

private:
    Sequence sequence_;
    bool flag_ = false;
};

// Pops in when it is switched on.
class ScaleShowAnim final : public Component {
public:
    Value<bool> playOnEnable{this, "playOnEnable", true};
    Value<float> delayTime{this, "delayTime", 0}, duration{this, "duration", 1.2f};

    void Play();
    void OnEnable() override;

private:
    Sequence sequence_;
};

// The listed elements rise in one after another.
class ShowItemAnim final : public Component {
public:
    Value<float> wait{this, "wait", 0.05f};  // seconds before the first
    FieldList<RectTransform> showItemList{this, "showItemList", kOptional};

    void PlayAmin();
    void OnDisable() override;  // all at rest

private:
    Rise rise_;
    StepsKey rising_;
};

// A button that gives way under the finger.
class UIBtnScaleEffect final : public Component, public PressHandler {
public:
    Value<float> _downScale{this, "_downScale", 0.85f}, _downDuration{this, "_downDuration", 0.2f},
        _upDuration{this, "_upDuration", 0.15f};

    void OnPress(Touch& touch) override;
    void OnRelease(Touch& touch) override;
    void OnDisable() override;

private:
    Steps Go(float begin, float end, float duration);
    StepsKey going_;
};

// Rises, shows itself and fades again when it is switched on.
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
