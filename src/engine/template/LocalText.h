// Shows the text of a key in the Text on the same node, and updates it after a change of language.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Field.h"

// For components on the parent of a LocalText that react to a new text, such as lines that fill the space beside it.
class TextListener {
public:
    virtual ~TextListener() = default;
    virtual void OnTextChanged() = 0;
};

class LocalText final : public Component {
public:
    Value<std::string> i18nKeyStr{this, "i18nKeyStr"};
    Value<bool> isUpper{this, "isUpper", false};

    void UpdateText();  // shows the text of the key; a blank key changes nothing
    std::string GetText() const;
    void SetText(const std::string& text);

    void OnEnable() override;
    void OnDisable() override;

private:
    SignalKey languageListener_ = 0;
};

// These components have no effect. They tell readers of a template that a text is the same in every language
// (NoLocalText) or is written in capitals (UpperLocalText).
class NoLocalText final : public Component {};
class UpperLocalText final : public Component {};
