// What the characters of a text are, by Unicode.
#pragma once

#include <string>
#include <string_view>

bool IsUtf8(std::string_view text);
// The end of the whole character that begins at `at`: a letter and the marks on it.
std::size_t CharacterEnd(std::string_view text, std::size_t at);
// Letters and their marks as one, where Unicode has such a letter: some keyboards write "e" and then its accent, and
// what is copied may hold each stroke of a Korean syllable.
std::string Composed(std::string_view text);
bool IsLetterOrDigit(char32_t character);
bool IsInvisible(char32_t character);  // also one that only changes how its neighbours stand; a blank is none

// Joiners bind letters from Arabic to Mongolian, as Persian and Hindi names need it. Anywhere else they are what an
// emoji left behind: nobody sees them.
bool IsJoiner(char32_t character);
bool TakesJoiners(char32_t letter);
std::string WithoutLooseJoiners(std::string_view text);  // only those between two such letters stay
