// Properties of characters, as Unicode defines them.
#pragma once

#include <string>
#include <string_view>

bool IsUtf8(std::string_view text);
// The end of the whole character that begins at `at`: a letter with its accents and other marks.
std::size_t CharacterEnd(std::string_view text, std::size_t at);
// Replaces each letter and its marks by a single character where Unicode has one. Some keyboards write "e" and then its
// accent, and copied Korean may come as separate parts of a syllable.
std::string NormalizeToNfc(std::string_view text);
bool IsLetterOrDigit(char32_t character);
// Also true for joiners and direction marks, which only affect their neighbours. False for a space.
bool IsInvisible(char32_t character);

// Joiners (U+200C and U+200D) change how the letters beside them connect. Persian and Hindi names need them, so letters
// of the scripts from Arabic to Mongolian take them. Elsewhere they are invisible remains of an emoji.
bool IsJoiner(char32_t character);
bool CanTakeJoiners(char32_t letter);
// Keeps joiners only between two letters that take them.
std::string RemoveStrayJoiners(std::string_view text);
