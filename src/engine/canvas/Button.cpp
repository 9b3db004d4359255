#include "engine/canvas/Button.h"

#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"

bool Button::IsInteractable() const { return interactable && ActiveAndEnabled() && Group::IsInteractable(GetNode()); }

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
    stays_ = staysPressed;
    ShowPressed(staysPressed);
}

void Button::ShowPressed(bool pressed) {
    pressed |= stays_;
    if (pressed == down_) return;
    down_ = pressed;
    RectTransform::Of(GetNode())->SetChildrenOffset({0, pressed ? -sink : 0});
    auto* image = GetNode()->Get<Image>();
    if (!image || !pressedSprite.Get()) return;
    if (pressed) {
        up_ = image->sprite;
        image->sprite = pressedSprite;
    } else if (image->sprite == pressedSprite) {  // unless the sprite was changed meanwhile
        image->sprite = up_;
    }
}

template class Field<Button>;
