// Short messages that float up and fade. Several can be visible at the same time, the newest on top.
#pragma once

#include "engine/canvas/Group.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/common/PopUpData.h"
#include "ui/framework/ComponentPool.h"

class TipItem final : public Component {
public:
    enum class AnimState { Disable, Waiting, Hiding };

    Field<RectTransform> tipItem{this, "tipItem"};  // moves and fades; it is the item's own node
    Field<Text> tipText{this, "tipText"};
    Value<float> showTime{this, "showTime", 0.3f}, stayTime{this, "stayTime", 0.7f},
        fadeoutTime{this, "fadeoutTime", 0.3f};
    Value<float> greatestWidth{this, "greatestWidth", 620};

    AnimState State() const { return animState_; }
    void SetText(const std::string& message);  // also fits the capsule to the text
    void PlayAnim(std::function<void(TipItem*)> callback);
    void CheckQuickHide();  // starts to fade it out, unless it is already fading

private:
    void PlayHideAnim();
    AnimState animState_ = AnimState::Disable;
    Sequence waitSequence_, hideSequence_;
    std::function<void(TipItem*)> playEndCallBack_;
};

class TipsUI final : public AWindowController<TipProperties> {
public:
    Field<Node> tipParent{this, "tipParent"}, tipTemplate{this, "tipTemplate"};

    void OnCreate() override;
    void OnPropertiesSet() override;

private:
    void OnTipEnd(TipItem* tip);
    ComponentPool<TipItem> tipItemPool_;
};
