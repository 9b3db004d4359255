// A place to press.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/Sprites.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Field.h"

class Button : public Component, public PressHandler, public ClickHandler {
public:
    Value<bool> interactable{this, "interactable", true};   // a dead one is faded and still in the way
    Value<bool> pale{this, "pale", false};                  // faded like it, but it answers: it says what is missing
    Value<SpritePtr> pressedSprite{this, "pressedSprite"};  // its image's while a finger is on it
    Value<float> sink{this, "sink", 0};                     // units that all below it goes down meanwhile

    Signal<void()> onClick;

    bool Works() const;        // interactable, switched on, and in no dead group
    void Click();              // as a touch does; nothing when it does not work
    void StayDown(bool down);  // looks pressed while the work that it began goes on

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

// Made once, in Button.cpp.
extern template class Field<Button>;
