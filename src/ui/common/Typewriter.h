// Text that is typed, one character at a time as a reader counts them: a flag, a letter with its accents and an emoji
// with its parts are one. Tags are never typed and never cut.
//     const int count = AnimationExtensions::GetTypewriterCharacterCount(words, label->tags);
//     AnimationExtensions::DOTypewriter(label, words, 0.03f * count);
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Tween.h"

class Text;

struct TypewriterUnit {
    int Start = 0;  // bytes in the full text
    int Length = 0;
    bool IsStyleTag = false;  // else a character or an inline picture
};

// A text cut into what is typed at once.
class TypewriterContent {
public:
    TypewriterContent(std::string_view fullText, bool richText);
    int CharacterCount() const { return characterCount_; }
    const std::vector<TypewriterUnit>& Units() const { return units_; }

    // What the text element shows when this many are typed. With tags the rest is there, but transparent, so that no
    // line jumps.
    std::string_view GetText(int visibleCount);

private:
    void AddText(std::size_t start, std::size_t end);
    std::string fullText_, builder_;
    bool richText_;
    std::vector<TypewriterUnit> units_;
    int characterCount_ = 0;
};

namespace AnimationExtensions {
// Begins with its first step, not at the call. std::invalid_argument without a text element.
Tween DOTypewriter(Text* text, std::string_view fullText, float duration);
int GetTypewriterCharacterCount(std::string_view content, bool richText);
// Where the character that starts there ends; `text` is a plain stretch.
std::size_t GetTypewriterElementEnd(std::string_view text, std::size_t start);
}  // namespace AnimationExtensions
