#include "engine/canvas/InputField.h"

#include <utf8proc.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Device.h"
#include "engine/base/Letters.h"
#include "engine/base/TextDirection.h"
#include "engine/base/Utf8.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"

namespace {
Ref<InputField>& TheCurrentField() {
    static Ref<InputField> current;
    return current;
}

bool IsContinuationByte(char byte) { return (byte & 0xC0) == 0x80; }

std::size_t Before(const std::string& text, std::size_t at) {
    while (at > 0 && IsContinuationByte(text[--at])) {
    }
    return at;
}
std::size_t After(const std::string& text, std::size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && IsContinuationByte(text[at])) ++at;
    return at;
}
int CountCharacters(std::string_view text) { return static_cast<int>(CharacterCount(text)); }

char32_t Last(const std::string& text, std::size_t end) {
    std::size_t length;
    return end > 0 ? CharacterAt(text, Before(text, end), length) : kInvalidCharacter;
}

// True for a joiner after a letter that can't take one (see Letters.h). The next letter is not checked: the player may
// not have typed it yet.
bool IsStrayJoiner(char32_t character, char32_t before) { return IsJoiner(character) && !CanTakeJoiners(before); }

// The cursor's distance from the left end of the line. The cursor stands where the letter before it ends, which is that
// letter's left side when the text runs from right to left.
float CursorOffset(std::string_view line, std::size_t cursor, const Text& look) {
    const auto width = [&](std::string_view part) {
        return CanvasPorts::TheFontMetrics().Width(part, look.size, look.bold);
    };
    float place = 0;
    for (const DirectionRun& stretch : SplitByDirection(line)) {
        const std::size_t from = stretch.text.data() - line.data(), to = from + stretch.text.size();
        const float whole = width(stretch.text);
        if (cursor <= to && (cursor > from || from + cursor == 0)) {
            const float before = width(stretch.text.substr(0, cursor - from));
            return place + (stretch.isRightToLeft ? whole - before : before);
        }
        place += whole;
    }
    return place;
}

// Returns the next cursor position to the left or right on the screen. Where the text changes its direction, two
// positions look the same; then it returns the one that is closer to `cursor` in the text.
std::size_t Beside(const std::string& text, std::size_t cursor, bool right, const Text& look) {
    const float here = CursorOffset(text, cursor, look);
    std::size_t found = cursor;
    float least = 0;
    const auto steps = [&](std::size_t at) { return std::max(at, cursor) - std::min(at, cursor); };
    for (std::size_t at = 0;; at = CharacterEnd(text, at)) {
        const float way = (CursorOffset(text, at, look) - here) * (right ? 1.0f : -1.0f);
        const bool same = std::abs(way - least) < 0.5f;
        if (way > 0.5f && (found == cursor || (same ? steps(at) < steps(found) : way < least))) {
            found = at;
            least = way;
        }
        if (at == text.size()) return found;
    }
}
}  // namespace

InputField* InputField::Current() { return TheCurrentField().Get(); }
int InputField::CharactersBeforeCursor() const {
    return CountCharacters(std::string_view(text.Get()).substr(0, cursor_));
}

void InputField::Type(std::string_view typed) {
    if (InputField* field = Current()) field->Insert(typed);
}

void InputField::SetComposition(std::string_view letters) {
    InputField* field = Current();
    if (!field) return;
    field->composed_ = letters;
    field->Show();
}

void InputField::Press(EditKey key) {
    InputField* field = Current();
    if (!field) return;
    const std::string& text = field->text;
    std::size_t& cursor = field->cursor_;
    // Null for a password, because it is shown as dots, which always run from left to right.
    const Text* const look = field->kind == InputKind::Password ? nullptr : field->Line();
    if (field->allChosen_) {
        const bool leftward =
            look && !text.empty() && CursorOffset(text, 0, *look) > CursorOffset(text, text.size(), *look);
        const bool toStart = key == EditKey::Home || key == (leftward ? EditKey::Right : EditKey::Left);
        if (key == EditKey::Backspace || key == EditKey::Delete) return field->Erase(0, text.size());
        if (toStart || key == EditKey::Left || key == EditKey::Right || key == EditKey::End) {
            cursor = toStart ? 0 : text.size();
            return field->Choose(false);
        }
    }
    switch (key) {
        case EditKey::Left: cursor = look ? Beside(text, cursor, false, *look) : Before(text, cursor); break;
        case EditKey::Right: cursor = look ? Beside(text, cursor, true, *look) : After(text, cursor); break;
        case EditKey::Home: cursor = 0; break;
        case EditKey::End: cursor = text.size(); break;
        case EditKey::Backspace: return field->Erase(Before(text, cursor), cursor);
        case EditKey::Delete: return field->Erase(cursor, CharacterEnd(text, cursor));
        case EditKey::Paste: return field->Insert(Device::Clipboard());
        case EditKey::Copy:
            if (field->kind != InputKind::Password) Device::SetClipboard(text);
            return;
        case EditKey::All: return field->Choose(true);
        case EditKey::Enter:
        case EditKey::Escape: return field->EndEdit();
    }
    field->Show();
}

void InputField::Focus() {
    if (Focused() || !interactable || !ActiveAndEnabled() || !Group::IsInteractable(GetNode())) return;
    if (InputField* other = Current()) other->EndEdit();
    TheCurrentField() = this;
    cursor_ = text->size();
    Choose(text != typed_);
}

void InputField::Choose(bool all) {
    allChosen_ = all && !text->empty();
    Show();
}

void InputField::EndEdit() {
    if (!Focused()) return;
    if (!composed_.empty()) Insert(std::exchange(composed_, {}));
    TheCurrentField() = nullptr;
    allChosen_ = false;
    std::string whole = RemoveStrayJoiners(text.Get());
    if (text == typed_) typed_ = whole;
    text = std::move(whole);
    Show();
    onEndEdit.Raise(text);
}

void InputField::OnClick(Touch&) { Focused() ? Choose(false) : Focus(); }

bool InputField::CanType(char32_t character) const {
    const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
    if (IsInvisible(character) && !IsJoiner(character)) return false;  // such as newlines, tabs and direction marks
    if ((character & ~0xFu) == 0xFE00) return false;  // variation selectors, which only choose how an emoji looks
    if (!CanvasPorts::TheFontMetrics().Has(character)) return false;
    const bool digit = character >= '0' && character <= '9';
    switch (kind) {
        case InputKind::Whole: return digit || (character == '-' && cursor_ == 0);
        case InputKind::Decimal:
            return digit || (character == '-' && cursor_ == 0) ||
                   (character == '.' && text->find('.') == std::string::npos);
        case InputKind::Letters:
            return character == ' ' || (category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_ME);
        default: return true;
    }
}

void InputField::Insert(std::string_view typed) {
    const std::string before = text;
    if (allChosen_) {
        text.SetSilently("");
        cursor_ = 0;
    }
    std::size_t length;
    char32_t last = Last(text, cursor_);
    for (std::size_t at = 0; at < typed.size(); at += length) {
        const char32_t code = CharacterAt(typed, at, length);
        if (IsStrayJoiner(code, std::exchange(last, code))) continue;
        const std::string_view character = typed.substr(at, length);
        if (code == kInvalidCharacter || !CanType(code) || refused->find(character) != std::string::npos) continue;
        const std::string& old = text;
        const std::string left = NormalizeToNfc(old.substr(0, cursor_).append(character));
        std::string longer = left + old.substr(cursor_);
        if (limit > 0 && CountCharacters(longer) > limit) break;
        cursor_ = left.size();
        text.SetSilently(std::move(longer));
    }
    allChosen_ = allChosen_ && text->empty();
    // If no typed character was accepted, the old text comes back and is still selected.
    if (allChosen_) {
        cursor_ = before.size();
        text.SetSilently(before);
    }
    if (text != before) typed_ = text;
    OnValueChanged();
}

void InputField::Erase(std::size_t from, std::size_t to) {
    std::string shorter = text;
    shorter.erase(from, to - from);
    while (from < shorter.size() && IsStrayJoiner(Last(shorter, After(shorter, from)), Last(shorter, from))) {
        shorter.erase(from, After(shorter, from) - from);
    }
    cursor_ = from;
    allChosen_ = false;
    typed_ = shorter;
    text = std::move(shorter);
}

void InputField::OnValueChanged() {
    cursor_ = std::min(cursor_, text->size());
    while (cursor_ < text->size() && IsContinuationByte(text.Get()[cursor_])) ++cursor_;
    Show();
    if (text == lastReportedText_) return;
    lastReportedText_ = text;
    onChange.Raise(text);
}

void InputField::OnCreate() { Show(); }

void InputField::CopyFrom(const Component& original, const CopyMap& copies) {
    Component::CopyFrom(original, copies);
    lastReportedText_ = text;
}

Text* InputField::Line() const { return line ? line.Get() : GetNode()->GetInChildren<Text>(true); }

void InputField::Show() {
    Text* shown = Line();
    if (!shown) return;
    std::string full = text;
    std::size_t cursor = cursor_;
    if (!composed_.empty()) {
        if (allChosen_) full.clear(), cursor = 0;
        full.insert(cursor, composed_);
        cursor += composed_.size();
    }
    if (kind == InputKind::Password) {
        constexpr std::string_view kDot = "•";
        cursor = kDot.size() * static_cast<std::size_t>(CharactersBeforeCursor());
        std::string dots;
        for (int i = CountCharacters(text.Get()); i > 0; --i) dots += kDot;
        full = dots;
    }
    shown->tags = false;
    if (placeholder) placeholder->SetActive(full.empty() && !Focused());

    // During editing, hides letters at the left end of a long text until the cursor is inside the field.
    const float room = shown->Rect()->Width();
    while (Focused() && !full.empty() && CursorOffset(full, cursor, *shown) > room) {
        const auto [letters, leftward] = SplitByDirection(full).front();
        const std::size_t start = letters.data() - full.data();
        const std::size_t from = leftward ? Before(full, start + letters.size()) : start,
                          length = After(full, from) - from;
        full.erase(from, length);
        if (from < cursor) cursor -= length;
    }
    shown->fit = Focused() ? TextFit::RunOver : TextFit::Shrink;
    shown->text = full;

    if (!mark_ && Focused()) {
        mark_ = RectTransform::Create("Cursor", shown->GetNode(), {2, shown->size * 1.1f});
        auto* image = mark_->GetNode()->Add<Image>();
        image->takesTouches = false;
    }
    if (!mark_) return;
    mark_->GetNode()->SetActive(Focused());
    const float chosen = CanvasPorts::TheFontMetrics().Width(full, shown->size, shown->bold);
    const float free = std::max(room - chosen, 0.0f);
    const float start = shown->align == Align::End ? free : shown->align == Align::Middle ? free / 2 : 0;
    mark_->SetAnchors({0, 0.5f}, {0, 0.5f});
    mark_->SetWidth(allChosen_ ? chosen : 2);
    mark_->SetAnchoredPosition({allChosen_ ? start + chosen / 2 : start + CursorOffset(full, cursor, *shown) + 1, 0});
    Color color = shown->color;
    if (allChosen_) color.a *= 0.3f;
    mark_->GetNode()->GetOrThrow<Image>()->color = color;
}
