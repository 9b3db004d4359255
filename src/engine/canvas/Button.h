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

    bool IsInteractable() const;              // false also when a Group above is not interactable
    void Click();                             // like a touch; does nothing unless IsInteractable()
    void SetStaysPressed(bool staysPressed);  // true: looks pressed until it is called with false

    void OnPress(Touch& touch) override;
    void OnRelease(Touch& touch) override;
    void OnExit(Touch& touch) override;
    void OnClick(Touch& touch) override;
    void OnDisable() override;

private:
    void ShowPressed(bool pressed);
    SpritePtr unpressedSprite_;
    bool isPressed_ = false, staysPressed_ = false;
};

// Instantiated once, in Button.cpp.
extern template class Field<Button>;
