/*
 * Splits a text into units that are typed whole, and builds the text to show for a given number of
 * typed characters. TypewriterContent does the splitting once, in its constructor: FindTags finds
 * the tags, and GetTypewriterElementEnd cuts the text between them. DOTypewriter keeps such a
 * content alive in its tween, turns the progress into a count and asks GetText for the matching
 * text.
 */
#include "ui/common/Typewriter.h"

#include <utf8proc.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

#include "engine/base/Utf8.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextTags.h"

namespace {
constexpr std::string_view kTransparentTag = "<color=#00000000>", kEndTag = "</color>";

bool IsCombiningMark(char32_t code) {
    const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(code));
    return category == UTF8PROC_CATEGORY_MN || category == UTF8PROC_CATEGORY_MC || category == UTF8PROC_CATEGORY_ME;
}
// False for control, format, unassigned and surrogate characters and for a mark without a letter
// before it. Marks that follow one of these aren't joined to it.
bool CanTakeCombiningMarks(char32_t code) {
    switch (utf8proc_category(static_cast<utf8proc_int32_t>(code))) {
        case UTF8PROC_CATEGORY_CF:
        case UTF8PROC_CATEGORY_CC:
        case UTF8PROC_CATEGORY_CN:
        case UTF8PROC_CATEGORY_CS: return false;
        default: return !IsCombiningMark(code);
    }
}

// The end of a letter with the accents that follow it.
std::size_t TextElementEnd(std::string_view text, std::size_t start) {
    std::size_t length;
    const char32_t first = CharacterAt(text, start, length);
    // For an e followed by U+0301, the letter takes one byte and the accent two, so the end is
    // start + 3.
    std::size_t end = start + length;
    if (!CanTakeCombiningMarks(first)) return end;
    while (end < text.size() && IsCombiningMark(CharacterAt(text, end, length))) end += length;
    return end;
}

bool IsFlagHalf(char32_t code) { return code >= 0x1F1E6 && code <= 0x1F1FF; }
// Whether the character modifies the emoji before it: skin tones, variation selectors, the letters in regional flags.
bool IsEmojiModifier(char32_t code) {
    return (code >= 0xFE00 && code <= 0xFE0F) || (code >= 0x1F3FB && code <= 0x1F3FF) ||
           (code >= 0xE0020 && code <= 0xE007F) || (code >= 0xE0100 && code <= 0xE01EF);
}
}  // namespace

std::size_t AnimationExtensions::GetTypewriterElementEnd(std::string_view text, std::size_t start) {
    constexpr char32_t kZeroWidthJoiner = 0x200D;
    std::size_t length;
    const char32_t first = CharacterAt(text, start, length);
    std::size_t end = TextElementEnd(text, start);
    // A Windows line break is typed as one character.
    if (first == '\r' && end < text.size() && text[end] == '\n') return end + 1;
    const bool hasNoMarks = end == start + length;
    // Takes one partner at most, so four flag letters in a row become two flags. A letter that
    // already carries marks isn't paired.
    if (IsFlagHalf(first) && hasNoMarks && end < text.size() && IsFlagHalf(CharacterAt(text, end, length))) {
        end += length;
    }
    // Glues on whatever belongs to the same emoji. A joiner also takes the character after it:
    // U+1F468, U+200D, U+1F469 is one unit of 4 + 3 + 4 = 11 bytes. A joiner at the very end of
    // the text just ends the unit.
    while (end < text.size()) {
        const char32_t next = CharacterAt(text, end, length);
        if (next == kZeroWidthJoiner) {
            end += length;
            if (end < text.size()) end = TextElementEnd(text, end);
        } else if (IsEmojiModifier(next)) {
            end = TextElementEnd(text, end);
        } else {
            break;
        }
    }
    return end;
}

TypewriterContent::TypewriterContent(std::string_view fullText, bool richText)
    : fullText_(fullText), richText_(richText) {
    std::size_t position = 0;
    if (richText) {
        for (const TextTag& tag : FindTags(fullText_)) {
            // Adds the text between the previous tag and this one. Between adjacent tags it is
            // empty and adds no unit. Together the units cover the full text without gaps, which
            // GetText relies on.
            AddText(position, tag.start);
            const bool isStyleTag = tag.kind != TextTag::Quad;
            units_.push_back({static_cast<int>(tag.start), static_cast<int>(tag.length), isStyleTag});
            if (!isStyleTag) ++characterCount_;
            position = tag.start + tag.length;
        }
    }
    AddText(position, fullText_.size());
}

void TypewriterContent::AddText(std::size_t start, std::size_t end) {
    const auto segment = std::string_view(fullText_).substr(start, end - start);  // no character reaches across a tag
    for (std::size_t position = 0; position < segment.size();) {
        const std::size_t next = AnimationExtensions::GetTypewriterElementEnd(segment, position);
        units_.push_back({static_cast<int>(start + position), static_cast<int>(next - position), false});
        ++characterCount_;
        position = next;
    }
}

// The result points into fullText_ or builder_, so it holds only until the next call or until this
// object is gone.
std::string_view TypewriterContent::GetText(int visibleCount) {
    visibleCount = std::clamp(visibleCount, 0, characterCount_);
    const std::string_view fullText = fullText_;
    if (visibleCount == characterCount_) return fullText;
    // Without tags there is one unit per character, so the unit at visibleCount is the first one
    // not typed yet, and its start is the length to show.
    if (!richText_) return fullText.substr(0, static_cast<std::size_t>(units_[visibleCount].Start));
    builder_.clear();
    bool isHidden = false;
    int typedCount = 0;
    for (const TypewriterUnit& unit : units_) {
        // Style tags are never hidden, so the transparent span is closed before each of them and
        // the tags stay properly nested. With bold tags round "ab" and one character typed, the
        // result is bold on, a, transparent on, b, colour end, bold end.
        const bool shouldHide = !unit.IsStyleTag && typedCount >= visibleCount;
        if (shouldHide != isHidden) builder_ += shouldHide ? kTransparentTag : kEndTag;
        isHidden = shouldHide;
        builder_ += fullText.substr(unit.Start, unit.Length);
        if (!unit.IsStyleTag) ++typedCount;
    }
    if (isHidden) builder_ += kEndTag;
    return builder_;
}

Tween AnimationExtensions::DOTypewriter(Text* text, std::string_view fullText, float duration) {
    if (!text) throw std::invalid_argument("DOTypewriter: text is missing");
    struct Typing {
        TypewriterContent content;
        int visibleCount = -1;
    };
    // The full text is copied and the tag setting read here, so the caller's string may go after
    // the call. Copies of the callback below share this one state.
    const auto typing = std::make_shared<Typing>(TypewriterContent(fullText, text->tags));
    return Tweens::Make(
               text, duration, [] {},
               [=](float t) {
                   const float progress = std::clamp(t, 0.0f, 1.0f);
                   const auto count = static_cast<float>(typing->content.CharacterCount());
                   const int newVisibleCount = static_cast<int>(std::floor(progress * count));
                   // The text is written only when the count changes: 10 characters at progress
                   // 0.35 give 3. As visibleCount starts at -1, the first run writes even for a
                   // count of 0.
                   if (newVisibleCount == std::exchange(typing->visibleCount, newVisibleCount)) return;
                   text->text = std::string(typing->content.GetText(newVisibleCount));
               })
        .SetEase(Ease::Linear);
}

int AnimationExtensions::GetTypewriterCharacterCount(std::string_view content, bool richText) {
    // Splits the text just as DOTypewriter does, so both agree on the count if `richText` equals
    // the label's `tags`.
    return TypewriterContent(content, richText).CharacterCount();
}
