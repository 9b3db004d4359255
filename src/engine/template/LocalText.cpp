/*
 * While enabled, listens for a change of language; such a change, like enabling, translates the
 * key again and hands the result to SetText, which fills the Text and then tells a TextListener on
 * the parent.
 */
#include "engine/template/LocalText.h"

#include "engine/base/Utf8.h"
#include "engine/template/Templates.h"

void LocalText::OnEnable() {
    languageListener_ = Templates::OnLanguageChanged().Attach([this] { UpdateText(); });
    // Catches up with a change of language that came while this was disabled.
    UpdateText();
}

void LocalText::OnDisable() { Templates::OnLanguageChanged().Detach(languageListener_); }

void LocalText::UpdateText() {
    if (i18nKeyStr->find_first_not_of(" \t") != std::string::npos) SetText(Templates::TranslateCallback()(i18nKeyStr));
}

std::string LocalText::GetText() const {
    const Text* shown = GetNode()->Get<Text>();
    return shown ? shown->text.Get() : "";
}

void LocalText::SetText(const std::string& text) {
    if (Text* shown = GetNode()->Get<Text>()) shown->text = isUpper ? ToUpper(text) : text;
    if (!GetNode()->Parent()) return;
    if (auto* listener = GetNode()->Parent()->Get<TextListener>()) listener->OnTextChanged();
}
