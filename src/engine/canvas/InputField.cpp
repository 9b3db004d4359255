/*
 * Keeps one line of text and a byte cursor, and turns keys, typed text and unfinished input-method
 * letters into changes of both. At most one field is edited at a time. It is held in a shared
 * static reference, and the static entry points do nothing while that is null. Insert and Erase
 * prepare the new text and cursor, then OnValueChanged puts the cursor on a valid position,
 * redraws and raises onChange. UpdateText derives everything visible from the stored state, so
 * each change of cursor, selection, composition or focus has to end there.
 */
#include "engine/canvas/InputField.h"

#include <utf8proc.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Device.h"
#include "engine/base/TextDirection.h"
#include "engine/base/Unicode.h"
#include "engine/base/Utf8.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Painter.h"

namespace {
Ref<InputField>& TheCurrentField() {
    static Ref<InputField> current;
    return current;
}

bool IsContinuationByte(char byte) { return (byte & 0xC0) == 0x80; }

// Steps back at least one byte, then on to the first byte of that UTF-8 sequence. In "aé" (3
// bytes), offset 3 passes the continuation byte at 2 and stops at 1. Offset 0 stays 0.
std::size_t PreviousOffset(const std::string& text, std::size_t offset) {
    while (offset > 0 && IsContinuationByte(text[--offset])) {
    }
    return offset;
}
std::size_t NextOffset(const std::string& text, std::size_t offset) {
    if (offset < text.size()) ++offset;
    while (offset < text.size() && IsContinuationByte(text[offset])) ++offset;
    return offset;
}
int CountCharacters(std::string_view text) { return static_cast<int>(CharacterCount(text)); }

// At the start of the text there is no character, so callers get kInvalidCharacter and need no
// check of their own.
char32_t CharacterBefore(const std::string& text, std::size_t end) {
    std::size_t length;
    return end > 0 ? CharacterAt(text, PreviousOffset(text, end), length) : kInvalidCharacter;
}

// True for a joiner after a letter that can't take one (see Unicode.h). The next letter is not checked: the player may
// not have typed it yet.
bool IsStrayJoiner(char32_t character, char32_t before) { return IsJoiner(character) && !CanTakeJoiners(before); }

// The cursor's distance from the left end of the line. The cursor stands where the letter before it ends, which is that
// letter's left side when the text runs from right to left.
float CursorX(std::string_view line, std::size_t cursor, const Text& widget) {
    const auto width = [&](std::string_view part) {
        return CanvasBackend::TheFontMetrics().Width(part, widget.size, widget.bold);
    };
    float runStart = 0;
    for (const DirectionRun& run : SplitByDirection(line)) {
        // The runs are views into `line`, so the pointer difference is the run's byte offset.
        const std::size_t from = run.text.data() - line.data(), to = from + run.text.size();
        const float runWidth = width(run.text);
        // A cursor between two runs belongs to the run that ends there, not to the one that starts
        // there. Offset 0 ends no run, so the run that starts at 0 takes it.
        if (cursor <= to && (cursor > from || from + cursor == 0)) {
            const float before = width(run.text.substr(0, cursor - from));
            // In a right-to-left run 30 wide, a cursor after a first letter 10 wide stands at 20
            // from the run's left side, and a cursor before that letter at 30.
            return runStart + (run.isRightToLeft ? runWidth - before : before);
        }
        runStart += runWidth;
    }
    return runStart;
}

// Returns the next cursor position to the left or right on the screen. Where the text changes its direction, two
// positions look the same; then it returns the one that is closer to `cursor` in the text.
std::size_t AdjacentCursor(const std::string& text, std::size_t cursor, bool right, const Text& widget) {
    // Compares screen positions rather than byte offsets, because in mixed text the next offset
    // can lie on the other side. If no position lies further in the wanted direction, the cursor
    // stays.
    const float cursorX = CursorX(text, cursor, widget);
    std::size_t found = cursor;
    float minDistance = 0;
    const auto bytesFromCursor = [&](std::size_t offset) {
        return std::max(offset, cursor) - std::min(offset, cursor);
    };
    for (std::size_t offset = 0;; offset = CharacterEnd(text, offset)) {
        // The sign makes distances in the wanted direction positive, so one comparison serves both
        // keys. Differences up to half a unit count as the same place.
        const float distance = (CursorX(text, offset, widget) - cursorX) * (right ? 1.0f : -1.0f);
        const bool isEquallyFar = std::abs(distance - minDistance) < 0.5f;
        if (distance > 0.5f && (found == cursor || (isEquallyFar ? bytesFromCursor(offset) < bytesFromCursor(found)
                                                                 : distance < minDistance))) {
            found = offset;
            minDistance = distance;
        }
        if (offset == text.size()) return found;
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
    // The letters stay out of `text`, so showing them raises no onChange. Each call replaces the
    // previous letters.
    field->composition_ = letters;
    field->UpdateText();
}

void InputField::PressKey(EditKey key) {
    InputField* field = Current();
    if (!field) return;
    const std::string& text = field->text;
    std::size_t& cursor = field->cursor_;
    // Null for a password, because it is shown as dots, which always run from left to right.
    const Text* const widget = field->kind == InputKind::Password ? nullptr : field->TextWidget();
    // With everything selected, an arrow key goes to the matching edge of the selection instead of
    // moving by one letter. In right-to-left text the left edge is the end of the text. Paste
    // falls through to the switch, and Insert then replaces the selection.
    if (field->isAllSelected_) {
        const bool isRightToLeft =
            widget && !text.empty() && CursorX(text, 0, *widget) > CursorX(text, text.size(), *widget);
        const bool toStart = key == EditKey::Home || key == (isRightToLeft ? EditKey::Right : EditKey::Left);
        if (key == EditKey::Backspace || key == EditKey::Delete) return field->Erase(0, text.size());
        if (toStart || key == EditKey::Left || key == EditKey::Right || key == EditKey::End) {
            cursor = toStart ? 0 : text.size();
            return field->SetAllSelected(false);
        }
    }
    switch (key) {
        case EditKey::Left:
            cursor = widget ? AdjacentCursor(text, cursor, false, *widget) : PreviousOffset(text, cursor);
            break;
        case EditKey::Right:
            cursor = widget ? AdjacentCursor(text, cursor, true, *widget) : NextOffset(text, cursor);
            break;
        case EditKey::Home: cursor = 0; break;
        case EditKey::End: cursor = text.size(); break;
        case EditKey::Backspace: return field->Erase(PreviousOffset(text, cursor), cursor);
        case EditKey::Delete: return field->Erase(cursor, CharacterEnd(text, cursor));
        // Pasted text passes the same checks as typed text, character by character.
        case EditKey::Paste: return field->Insert(Device::Clipboard());
        case EditKey::Copy:
            if (field->kind != InputKind::Password) Device::SetClipboard(text);
            return;
        case EditKey::All: return field->SetAllSelected(true);
        case EditKey::Enter:
        case EditKey::Escape: return field->EndEdit();
    }
    // Only the four keys that move the cursor get here. The others have returned.
    field->UpdateText();
}

void InputField::Focus() {
    if (IsFocused() || !interactable || !IsActiveAndEnabled() || !Group::IsInteractable(GetNode())) return;
    // The other field must end first: its EndEdit does nothing once it is no longer the current
    // one.
    if (InputField* focusedField = Current()) focusedField->EndEdit();
    TheCurrentField() = this;
    cursor_ = text->size();
    // A text that the player typed last is not selected again, so returning to the field continues
    // it. A text set by the game differs from lastTypedText_ and is selected.
    SetAllSelected(text != lastTypedText_);
}

void InputField::SetAllSelected(bool isSelected) {
    isAllSelected_ = isSelected && !text->empty();
    UpdateText();
}

void InputField::EndEdit() {
    if (!IsFocused()) return;
    // Clears composition_ before Insert redraws, or the letters would show twice. They can still
    // be refused or cut off by the limit.
    if (!composition_.empty()) Insert(std::exchange(composition_, {}));
    // The field gives up its place before the signals are raised, so a handler sees no current
    // field and may focus another one.
    TheCurrentField() = nullptr;
    isAllSelected_ = false;
    std::string cleanedText = RemoveStrayJoiners(text.Get());
    // If the text was the player's, its cleaned form must count as theirs too, or the next Focus
    // would select it.
    if (text == lastTypedText_) lastTypedText_ = cleanedText;
    text = std::move(cleanedText);
    UpdateText();
    onEndEdit.Raise(text);
}

void InputField::OnClick(Touch&) { IsFocused() ? SetAllSelected(false) : Focus(); }

// Judges a character for the present text and cursor, so Insert has to update both after each
// accepted one. Pasting "1.2.3" into an empty Decimal field gives "1.23", because the second point
// finds one already there.
bool InputField::CanType(char32_t character) const {
    const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
    if (IsInvisible(character) && !IsJoiner(character)) return false;  // such as newlines, tabs and direction marks
    if ((character & ~0xFu) == 0xFE00) return false;  // variation selectors, which only choose how an emoji looks
    if (!CanvasBackend::TheFontMetrics().HasGlyph(character)) return false;
    const bool digit = character >= '0' && character <= '9';
    switch (kind) {
        case InputKind::Whole: return digit || (character == '-' && cursor_ == 0);
        case InputKind::Decimal:
            return digit || (character == '-' && cursor_ == 0) ||
                   (character == '.' && text->find('.') == std::string::npos);
        case InputKind::Letters:
            // The category constants from LU to ME cover letters and combining marks, so accents
            // typed separately are accepted.
            return character == ' ' || (category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_ME);
        default: return true;
    }
}

void InputField::Insert(std::string_view typed) {
    const std::string before = text;
    if (isAllSelected_) {
        // Silent, so that onChange doesn't report an empty text in between.
        text.SetSilently("");
        cursor_ = 0;
    }
    std::size_t length;
    char32_t previous = CharacterBefore(text, cursor_);
    for (std::size_t offset = 0; offset < typed.size(); offset += length) {
        // Has to run before any `continue`, because the loop advances by the length that it sets.
        const char32_t code = CharacterAt(typed, offset, length);
        if (IsStrayJoiner(code, std::exchange(previous, code))) continue;
        const std::string_view character = typed.substr(offset, length);
        if (code == kInvalidCharacter || !CanType(code) || refused->find(character) != std::string::npos) continue;
        const std::string& oldText = text;
        // Composing can shorten the text: "e" and a combining acute accent, 3 bytes, become "é", 2
        // bytes. The cursor is therefore taken from the composed length. The limit also counts the
        // composed text, so an accent still fits into a full field.
        const std::string textUpToCursor = NormalizeToNfc(oldText.substr(0, cursor_).append(character));
        std::string longer = textUpToCursor + oldText.substr(cursor_);
        // Keeps what fits and drops the rest. With a limit of 5, pasting "defg" after "abc" gives
        // "abcde".
        if (limit > 0 && CountCharacters(longer) > limit) break;
        cursor_ = textUpToCursor.size();
        text.SetSilently(std::move(longer));
    }
    isAllSelected_ = isAllSelected_ && text->empty();
    // If no typed character was accepted, the old text comes back and is still selected.
    if (isAllSelected_) {
        cursor_ = before.size();
        text.SetSilently(before);
    }
    // Refused input leaves lastTypedText_ alone, so a text from the game is still selected at the
    // next Focus.
    if (text != before) lastTypedText_ = text;
    // The silent changes above have notified nobody. This one call reports them, so a long paste
    // raises onChange at most once.
    OnValueChanged();
}

void InputField::Erase(std::size_t from, std::size_t to) {
    std::string shorter = text;
    shorter.erase(from, to - from);
    // Removing a letter can leave joiners behind it without a letter that takes them, so they go
    // too.
    while (from < shorter.size() &&
           IsStrayJoiner(CharacterBefore(shorter, NextOffset(shorter, from)), CharacterBefore(shorter, from))) {
        shorter.erase(from, NextOffset(shorter, from) - from);
    }
    // Cursor and selection must be right before `text` is assigned, since that leads to
    // OnValueChanged and a redraw.
    cursor_ = from;
    isAllSelected_ = false;
    lastTypedText_ = shorter;
    text = std::move(shorter);
}

void InputField::OnValueChanged() {
    // The game may have set a shorter or different text. A cursor at 2 in "aé" would split the é,
    // so it moves on to 3.
    cursor_ = std::min(cursor_, text->size());
    while (cursor_ < text->size() && IsContinuationByte(text.Get()[cursor_])) ++cursor_;
    UpdateText();
    // Changes of other values, such as `limit`, also come here and must not raise onChange. The
    // text is stored before the signal, so a handler that sets `text` again is compared with the
    // right one.
    if (text == lastReportedText_) return;
    lastReportedText_ = text;
    onChange.Raise(text);
}

void InputField::OnCreate() { UpdateText(); }

void InputField::CopyFrom(const Component& original, const CopyMap& copies) {
    Component::CopyFrom(original, copies);
    // The copy starts with its text as already reported, so it raises no onChange for what it was
    // copied with.
    lastReportedText_ = text;
}

Text* InputField::TextWidget() const { return line ? line.Get() : GetNode()->GetInChildren<Text>(true); }

void InputField::UpdateText() {
    Text* widget = TextWidget();
    if (!widget) return;
    std::string full = text;
    std::size_t cursor = cursor_;
    // Works on a copy of the text. Over a selection, the unfinished letters are shown in its
    // place, although the text is replaced only when they are inserted.
    if (!composition_.empty()) {
        if (isAllSelected_) full.clear(), cursor = 0;
        full.insert(cursor, composition_);
        cursor += composition_.size();
    }
    if (kind == InputKind::Password) {
        constexpr std::string_view kDot = "•";
        // Each dot takes 3 bytes in UTF-8, so a cursor after two characters moves to byte 6,
        // whatever length the hidden characters have.
        cursor = kDot.size() * static_cast<std::size_t>(CharactersBeforeCursor());
        std::string dots;
        for (int i = CountCharacters(text.Get()); i > 0; --i) dots += kDot;
        full = dots;
    }
    widget->tags = false;
    if (placeholder) placeholder->SetActive(full.empty() && !IsFocused());

    // During editing, hides letters at the left end of a long text until the cursor is inside the field, and then
    // letters at the right end until the rest fits.
    const float fieldWidth = widget->Rect()->Width();
    while (IsFocused() && !full.empty() &&
           CanvasBackend::TheFontMetrics().Width(full, widget->size, widget->bold) > fieldWidth) {
        const bool atLeft = CursorX(full, cursor, *widget) > fieldWidth;
        // Split again in each pass, because erasing makes the earlier views invalid.
        const auto runs = SplitByDirection(full);
        const auto [letters, isRightToLeft] = atLeft ? runs.front() : runs.back();
        const std::size_t start = letters.data() - full.data();
        // The outermost letter on the left is the first of a left-to-right run but the last of a
        // right-to-left run, and the reverse on the right. With letters 10 wide, a field of 40 and
        // the cursor at the end, "abcdef" loses a and b.
        const std::size_t from = isRightToLeft == atLeft ? PreviousOffset(full, start + letters.size()) : start,
                          length = NextOffset(full, from) - from;
        full.erase(from, length);
        if (from < cursor) cursor -= length;
    }
    widget->fit = IsFocused() ? TextFit::RunOver : TextFit::Shrink;
    widget->text = full;

    // Made at the first focus and afterwards only shown or hidden, so a field that is never edited
    // has no cursor node.
    if (!cursorRect_ && IsFocused()) {
        cursorRect_ = RectTransform::Create("Cursor", widget->GetNode(), {2, widget->size * 1.1f});
        auto* image = cursorRect_->GetNode()->Add<Image>();
        image->takesTouches = false;
    }
    if (!cursorRect_) return;
    cursorRect_->GetNode()->SetActive(IsFocused());
    const float textWidth = CanvasBackend::TheFontMetrics().Width(full, widget->size, widget->bold);
    const float freeWidth = std::max(fieldWidth - textWidth, 0.0f);
    // Repeats the widget's alignment to find where the text begins. A text 50 wide in a field of
    // 200 starts at 150 for End and at 75 for Middle.
    const float start = widget->align == Align::End ? freeWidth : widget->align == Align::Middle ? freeWidth / 2 : 0;
    cursorRect_->SetAnchors({0, 0.5f}, {0, 0.5f});
    cursorRect_->SetWidth(isAllSelected_ ? textWidth : 2);
    // The position is that of the middle: half the text for a selection, and 1 for the cursor,
    // which is 2 wide.
    cursorRect_->SetAnchoredPosition(
        {isAllSelected_ ? start + textWidth / 2 : start + CursorX(full, cursor, *widget) + 1, 0});
    Color color = widget->color;
    if (isAllSelected_) color.a *= 0.3f;
    cursorRect_->GetNode()->GetOrThrow<Image>()->color = color;
}
