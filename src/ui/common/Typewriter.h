// Text that appears as if it were typed, one character at a time. A flag, a letter with accents, an emoji with
// modifiers or an inline picture counts as one character. Other tags don't count. No tag is ever split.
//     const int count = AnimationExtensions::GetTypewriterCharacterCount(words, label->tags);
//     AnimationExtensions::DOTypewriter(label, words, 0.03f * count);
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Tween.h"

class Text;

struct TypewriterUnit {
    int Start = 0;  // `Start` and `Length`: bytes in the full text
    int Length = 0;
    bool IsStyleTag = false;  // false: a character or an inline picture
};

// A text split into units, each of which is typed in one go.
class TypewriterContent {
public:
    TypewriterContent(std::string_view fullText, bool richText);
    int CharacterCount() const { return characterCount_; }
    const std::vector<TypewriterUnit>& Units() const { return units_; }

    // The text to show when this many characters are typed. With tags, the rest is included but transparent: otherwise
    // words would jump to the next line while they are typed.
    std::string_view GetText(int visibleCount);

private:
    void AddText(std::size_t start, std::size_t end);
    std::string fullText_, builder_;
    bool richText_;
    std::vector<TypewriterUnit> units_;
    int characterCount_ = 0;
};

namespace AnimationExtensions {
// The text changes only when the tween first runs, not at the call. Throws std::invalid_argument when `text` is null.
Tween DOTypewriter(Text* text, std::string_view fullText, float duration);
int GetTypewriterCharacterCount(std::string_view content, bool richText);
// The end of the character that begins at `start`. `text` must not contain tags.
std::size_t GetTypewriterElementEnd(std::string_view text, std::size_t start);
}  // namespace AnimationExtensions
