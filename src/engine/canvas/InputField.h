// A line of text that the player types. A text that comes from the game is selected when editing starts, so that typing
// replaces it.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Touch.h"

NAMED_ENUM(InputKind, Any, Whole, Decimal, Letters, Password);
NAMED_ENUM(EditKey, Left, Right, Home, End, Backspace, Delete, Paste, Copy, All, Enter, Escape);

class InputField final : public Component, public ClickHandler {
public:
    Value<std::string> text{this, "text"};  // raises onChange when it has really changed
    Value<int> limit{this, "limit", 0};     // characters; 0: no limit
    Value<InputKind> kind{this, "kind", InputKind::Any};
    Value<std::string> refused{this, "refused"};  // characters that cannot be typed
    Value<bool> interactable{this, "interactable", true};
    Field<Text> line{this, "line", kOptional};                // shows the text; default: the first Text below the node
    Field<Node> placeholder{this, "placeholder", kOptional};  // shown while the field is empty and not being edited

    Signal<void(const std::string&)> onChange;
    Signal<void(const std::string&)> onEndEdit;  // after Enter, Escape, a touch elsewhere, or when the field is hidden

    void Focus();
    void EndEdit();
    bool IsFocused() const { return Current() == this; }
    int CharactersBeforeCursor() const;

    // Called by the window layer and by drive files. Current returns the field that is being edited, or null; Type,
    // SetComposition and PressKey act on that field.
    static InputField* Current();
    static void Type(std::string_view typed);
    // Shows letters at the cursor that an input method has not finished. If editing ends, they are added to the text.
    static void SetComposition(std::string_view letters);
    static void PressKey(EditKey key);

    void OnClick(Touch& touch) override;
    void OnValueChanged() override;
    void OnCreate() override;
    void OnDisable() override { EndEdit(); }
    void CopyFrom(const Component& original, const CopyMap& copies) override;

private:
    void Insert(std::string_view typed);
    void Erase(std::size_t from, std::size_t to);
    void SetAllSelected(bool isSelected);
    bool CanType(char32_t character) const;
    Text* TextWidget() const;
    void UpdateText();
    std::size_t cursor_ = 0;  // number of bytes before the cursor
    bool isAllSelected_ = false;
    std::string composition_;        // letters that may still change, as in Korean or Chinese
    std::string lastTypedText_;      // the text after the player's last change
    std::string lastReportedText_;   // the text of the last onChange
    Ref<RectTransform> cursorRect_;  // shows the cursor or the selection
};
