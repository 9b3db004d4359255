/*
 * Lets touches and direct calls click the button while it is interactable, and sends each change
 * of its look through ShowPressed, which alone updates isPressed_.
 */
#include "engine/canvas/Button.h"

#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"

bool Button::IsInteractable() const { return interactable && IsActiveAndEnabled() && Group::IsInteractable(GetNode()); }

void Button::Click() {
    if (IsInteractable()) onClick.Raise();
}

void Button::OnPress(Touch&) {
    if (IsInteractable()) ShowPressed(true);
}
void Button::OnRelease(Touch&) { ShowPressed(false); }
void Button::OnExit(Touch&) { ShowPressed(false); }
void Button::OnDisable() { ShowPressed(false); }
void Button::OnClick(Touch&) { Click(); }

void Button::SetStaysPressed(bool staysPressed) {
    staysPressed_ = staysPressed;
    ShowPressed(staysPressed);
}

void Button::ShowPressed(bool pressed) {
    // While staysPressed_ is set, a release, an exit or OnDisable cannot end the pressed look.
    pressed |= staysPressed_;
    // Without this return, a second call with true would save pressedSprite as unpressedSprite_,
    // and the normal picture would be lost.
    if (pressed == isPressed_) return;
    isPressed_ = pressed;
    RectTransform::Of(GetNode())->SetChildrenOffset({0, pressed ? -sink : 0});
    auto* image = GetNode()->Get<Image>();
    if (!image || !pressedSprite.Get()) return;
    if (pressed) {
        unpressedSprite_ = image->sprite;
        image->sprite = pressedSprite;
    } else if (image->sprite == pressedSprite) {  // unless the sprite was changed meanwhile
        image->sprite = unpressedSprite_;
    }
}

template class Field<Button>;
