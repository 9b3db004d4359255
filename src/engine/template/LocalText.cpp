#include "engine/template/LocalText.h"

#include <utf8proc.h>

#include "engine/template/Templates.h"

namespace {
std::string Upper(const std::string& text) {
    std::string upper;
    const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data());
    for (std::size_t at = 0; at < text.size();) {
        utf8proc_int32_t letter = 0;
        const auto length = utf8proc_iterate(bytes + at, static_cast<utf8proc_ssize_t>(text.size() - at), &letter);
        if (length <= 0) return text;  // not UTF-8: shown as it is
        utf8proc_uint8_t encoded[4];
        const auto size = utf8proc_encode_char(utf8proc_toupper(letter), encoded);
        upper.append(reinterpret_cast<const char*>(encoded), static_cast<std::size_t>(size));
        at += static_cast<std::size_t>(length);
    }
    return upper;
}
}  // namespace

void LocalText::OnEnable() {
    listening_ = Templates::OnLanguage().Attach([this] { UpdateText(); });
    UpdateText();
}

void LocalText::OnDisable() { Templates::OnLanguage().Detach(listening_); }

void LocalText::UpdateText() {
    if (i18nKeyStr->find_first_not_of(" \t") != std::string::npos) SetText(Templates::Translate()(i18nKeyStr));
}

std::string LocalText::GetText() const {
    const Text* shown = GetNode()->Get<Text>();
    return shown ? shown->text.Get() : "";
}

void LocalText::SetText(const std::string& text) {
    if (Text* shown = GetNode()->Get<Text>()) shown->text = isUpper ? Upper(text) : text;
    if (!GetNode()->Parent()) return;
    if (auto* watcher = GetNode()->Parent()->Get<TextWatcher>()) watcher->OnTextChanged();
}
