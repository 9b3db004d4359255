// Makes its node clickable.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/Sprites.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Field.h"

class Button : public Component, public PressHandler, public ClickHandler {
public:
    Value<bool> interactable{this, "interactable", true};   // false: faded, doesn't react, but still blocks touches
    Value<bool> pale{this, "pale", false};                  // faded but clickable: the click can explain why
    Value<SpritePtr> pressedSprite{this, "pressedSprite"};  // shown by the node's Image while pressed
    Value<float> sink{this, "sink", 0};                     // units by which its children move down while pressed

    Signal<void()> onClick;

    bool Works() const;        // whether it reacts to touches; the groups above matter, too
    void Click();              // like a touch; does nothing unless Works()
    void StayDown(bool down);  // looks pressed while the work that it started goes on

    void OnPress(Touch& touch) override;
    void OnRelease(Touch& touch) override;
    void OnExit(Touch& touch) override;
    void OnClick(Touch& touch) override;
    void OnDisable() override;

private:
    void ShowPressed(bool pressed);
    SpritePtr up_;
    bool down_ = false, stays_ = false;
};

// Instantiated once, in Button.cpp.
extern template class Field<Button>;
