// The game's typefaces, a fallback chain: each letter comes from the first face that has it. For this folder only.
#pragma once

#include <SDL_ttf.h>

#include <string>
#include <string_view>
#include <vector>

namespace Fonts {
// Chooses the regional forms of Chinese characters: "jp", "kr", "zh-TW" ...
void SetLanguage(std::string_view code);

// Neighbouring letters of a line that have the same direction and the same face.
struct Piece {
    int face;
    std::string text;
    bool isRightToLeft;
};
std::vector<Piece> SplitByFace(std::string_view text, bool bold);  // from left to right
int LatinFace(bool bold);                                          // the face for Latin letters
bool Has(char32_t letter);                                         // false: it is drawn as a box

// Sizes are in quarter pixels, so that a text shrinks smoothly. A TTF_Font has one size at a time; changing it clears
// its drawn letters.
struct Style {
    int quarterPixels = 0;
    bool bold = false, italic = false;
    int outline = 0;  // pixels
    int cjkForm = 0;  // index of the regional form in the file for Chinese, Japanese and Korean
    bool operator==(const Style&) const = default;
};
Style MakeStyle(float pixels, bool bold, bool italic = false, int outline = 0);
TTF_Font* Open(int face, const Style& style);            // null when the file is missing or damaged
TTF_Font* Open(const Piece& piece, const Style& style);  // to draw or measure the piece

// Draws the whole line in one colour on a transparent background. Returns null if there is nothing to draw. The caller
// frees the surface. `ascent` receives the pixels from the top edge to the baseline.
SDL_Surface* Draw(std::string_view text, const Style& style, SDL_Color color, int& ascent);
}  // namespace Fonts
