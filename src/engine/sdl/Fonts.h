// The game's faces, each the next in the chain when the ones before lack a letter. Inside this room only.
#pragma once

#include <SDL_ttf.h>

#include <string>
#include <string_view>
#include <vector>

namespace Fonts {
// "jp", "kr", "zh-TW" ...: Chinese characters are drawn as that language wants them.
void SetLanguage(std::string_view code);

// Letters of a line that stand beside each other, run one way and come from one face.
struct Piece {
    int face;
    std::string text;
    bool leftward;
};
std::vector<Piece> Split(std::string_view text, bool bold);  // from left to right
int FirstFace(bool bold);                                    // of plain letters
bool Has(char32_t letter);                                   // else it is drawn as a box

// Pixel sizes count in quarters, so that a text shrinks evenly. A font object serves one size: changing it empties its
// letters.
struct Style {
    int quarters = 0;
    bool bold = false, italic = false;
    int outline = 0;  // pixels
    int cjk = 0;      // the face in the file of Chinese, Japanese and Korean letters
    bool operator==(const Style&) const = default;
};
Style StyleOf(float pixels, bool bold, bool italic = false, int outline = 0);
TTF_Font* Open(int face, const Style& style);            // null when the file is missing or damaged
TTF_Font* Open(const Piece& piece, const Style& style);  // to draw or measure it

// The whole line in one colour, black or clear around it; null for a line without a letter. `ascent` is the baseline's
// distance from its top edge.
SDL_Surface* Draw(std::string_view text, const Style& style, SDL_Color color, int& ascent);
}  // namespace Fonts
