// Shows the text of a key on the text beside it, and again after a change of language.
#pragma once

#include "engine/base/Signal.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Field.h"

// Who wants to know, on the parent of a LocalText, that its text has changed: lines that fill the room beside a title.
class TextWatcher {
public:
    virtual ~TextWatcher() = default;
    virtual void OnTextChanged() = 0;
};

class LocalText final : public Component {
public:
    Value<std::string> i18nKeyStr{this, "i18nKeyStr"};
    Value<bool> isUpper{this, "isUpper", false};

    void UpdateText();  // from the key; a blank one changes nothing
    std::string GetText() const;
    void SetText(const std::string& text);

    void OnEnable() override;
    void OnDisable() override;

private:
    SignalKey listening_ = 0;
};

// Marks for those who look through templates: a text that stays as it is in every language, and one in capitals.
class NoLocalText final : public Component {};
class UpperLocalText final : public Component {};
