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
    Value<std::string> text{this, "text"};  // a real change raises onChange
    Value<int> limit{this, "limit", 0};     // characters; 0: no limit
    Value<InputKind> kind{this, "kind", InputKind::Any};
    Value<std::string> refused{this, "refused"};  // characters that cannot be typed
    Value<bool> interactable{this, "interactable", true};
    Field<Text> line{this, "line", kOptional};                // shows the text; not set: the first Text below
    Field<Node> placeholder{this, "placeholder", kOptional};  // shown while the field is empty and not edited

    Signal<void(const std::string&)> onChange;
    Signal<void(const std::string&)> onEndEdit;  // after Enter, Escape, a touch elsewhere, or when the field goes away

    void Focus();
    void EndEdit();
    bool Focused() const { return Current() == this; }
    int Cursor() const;  // characters before it

    // For the window layer and drive files. Current is the field that is being edited, or null; the others act on it.
    static InputField* Current();
    static void Type(std::string_view typed);
    static void Compose(std::string_view letters);  // shown at the cursor until they are typed or the edit ends
    static void Press(EditKey key);

    void OnClick(Touch& touch) override;
    void OnValue() override;
    void OnCreate() override;
    void OnDisable() override { EndEdit(); }
    void CopyFrom(const Component& original, const CopyMap& twins) override;

private:
    void Insert(std::string_view typed);
    void Erase(std::size_t from, std::size_t to);
    void Choose(bool all);
    bool Takes(char32_t character) const;
    Text* Line() const;
    void Show();
    std::size_t cursor_ = 0;  // bytes before it
    bool allChosen_ = false;
    std::string composed_;     // letters that may still change, as in Korean or Chinese
    std::string typed_;        // the text as the player has left it
    std::string told_;         // the text of the last onChange
    Ref<RectTransform> mark_;  // shows the cursor or the selection
};
