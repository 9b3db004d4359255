/*
 * Turns a line of UTF-8 text into a surface, with a fallback from face to face for each letter.
 * Fonts::Draw gets the pieces of the line from SplitByFace, opens a font for each, renders them
 * one by one and joins them on a common baseline. Open fonts, the face found for a letter and the
 * record of failed files live in one FontState without a lock, so calls must not overlap. That
 * state owns each TTF_Font: a later Fonts::Open may close it or change its size, so fetch it again
 * instead of keeping it.
 */
#include "engine/sdl/Fonts.h"

#include <algorithm>
#include <cmath>
#include <list>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/base/TextDirection.h"
#include "engine/base/Unicode.h"
#include "engine/base/Utf8.h"

namespace {
// A typeface. Only letters from `first` to `last` are looked for in it.
struct Face {
    const char* files[2];  // regular, bold
    char32_t first = 0, last = kInvalidCharacter;
    const char* script = nullptr;  // ISO 15924 code, for scripts whose letters or marks depend on their neighbours
};
// Faces are searched in this order. LatinFace relies on the first entry and kCjkFace on the last,
// so a new face belongs between them.
constexpr Face kFaces[] = {{{"RobotoCondensed-Regular.ttf", "RobotoCondensed-Bold.ttf"}},
                           {{"NotoSansThai-Regular.ttf", "NotoSansThai-Bold.ttf"}, 0x0E00, 0x0E7F, "Thai"},
                           {{"NotoSansHebrew-Regular.ttf", "NotoSansHebrew-Bold.ttf"}, 0x0590, 0x05FF, "Hebr"},
                           {{"NotoSansArabic-Regular.ttf", "NotoSansArabic-Bold.ttf"}, 0x0600, 0x08FF, "Arab"},
                           {{"NotoSansDevanagari-Regular.ttf", "NotoSansDevanagari-Bold.ttf"}, 0x0900, 0x097F, "Deva"},
                           {{"NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc"}}};
constexpr int kFaceCount = std::size(kFaces), kCjkFace = kFaceCount - 1;
constexpr std::size_t kMaxOpenFonts = 32;
constexpr int kMaxOpenCjkFonts = 4;  // each takes a megabyte

struct OpenFont {
    int face;
    Fonts::Style style;
    TTF_Font* font;
};

struct FontState {
    int cjkForm = 0;
    std::list<OpenFont> fonts;  // most recently used first
    // Indexed by bold. A letter that no face has is stored too, as kNoFace, so that it is searched
    // for only once.
    std::unordered_map<char32_t, int> faceOfLetter[2];
    // Set when no root had a usable file and never reset, so the files are not tried again and the
    // warning is not repeated.
    bool broken[kFaceCount][2] = {};
};

FontState& TheFontState() {
    // Never destroyed, so that it stays usable while static objects are destroyed at exit.
    static FontState& state = *new FontState;
    return state;
}

TTF_Font* LoadFont(int face, const Fonts::Style& style) {
    bool& broken = TheFontState().broken[face][style.bold];
    // A failed TTF_Init is not recorded in `broken`, so the next call tries again.
    if (broken || (!TTF_WasInit() && TTF_Init() != 0)) return nullptr;
    TTF_Font* font = nullptr;
    for (const auto& root : Resources::Roots()) {
        const std::string file = root + "/Fonts/" + kFaces[face].files[style.bold];
        // A size of q points at 18 dots an inch is q quarters of a pixel.
        font = TTF_OpenFontIndexDPI(file.c_str(), style.quarterPixels, face == kCjkFace ? style.cjkForm : 0, 18, 18);
        if (font) break;
    }
    if (!font) {
        Log::Warning(std::string("Missing or damaged font: ") + kFaces[face].files[style.bold]);
        broken = true;
        return nullptr;
    }
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
    if (kFaces[face].script) TTF_SetFontScriptName(font, kFaces[face].script);
    if (style.italic) TTF_SetFontStyle(font, TTF_STYLE_ITALIC);
    if (style.outline > 0) TTF_SetFontOutline(font, style.outline);
    return font;
}

constexpr int kNoFace = -1;

int FindFace(char32_t letter, bool bold) {
    if (letter < 0x80) return Fonts::LatinFace(bold);
    // Nothing below adds to this map, so `known` stays valid until the result is written.
    const auto [known, added] = TheFontState().faceOfLetter[bold].try_emplace(letter, 0);
    if (!added) return known->second;
    for (int face = 0; face < kFaceCount; ++face) {
        if (letter < kFaces[face].first || letter > kFaces[face].last) continue;
        // Whether a face has the letter does not depend on the size; using one size lets these
        // searches share a font.
        TTF_Font* const font = Fonts::Open(face, Fonts::MakeStyle(26, bold));
        if (font && TTF_GlyphIsProvided32(font, letter)) return known->second = face;
    }
    return known->second = kNoFace;
}
}  // namespace

// Looks at the regular weight only. ASCII counts as present without a look into the font.
bool Fonts::Has(char32_t letter) {
    return IsJoiner(letter) || IsDirectionalIsolate(letter) || FindFace(letter, false) != kNoFace;
}

// Affects styles made from now on. Fonts::Open compares cjkForm for every face, so after a change
// even fonts without regional forms are opened again.
void Fonts::SetLanguage(std::string_view code) { TheFontState().cjkForm = code == "kr" ? 1 : code == "zh-TW" ? 3 : 0; }

Fonts::Style Fonts::MakeStyle(float pixels, bool bold, bool italic, int outline) {
    return {std::clamp(static_cast<int>(std::lround(pixels * 4)), 4, 4000), bold, italic, outline,
            TheFontState().cjkForm};
}

// Once kMaxOpenCjkFonts CJK fonts are open, gives one of them with the same style another size. That clears its drawn
// letters, but costs less than opening one more.
static TTF_Font* ResizeCjkFont(const Fonts::Style& style) {
    auto& fonts = TheFontState().fonts;
    auto oldest = fonts.end();
    int open = 0;
    // The list begins with the most recently used font, so the last match is the one unused for
    // longest.
    for (auto font = fonts.begin(); font != fonts.end(); ++font) {
        if (font->face != kCjkFace) continue;
        ++open;
        Fonts::Style sized = font->style;
        sized.quarterPixels = style.quarterPixels;
        if (sized == style) oldest = font;
    }
    // Without a match the caller opens another font, so more than kMaxOpenCjkFonts can be open if
    // their styles differ.
    if (open < kMaxOpenCjkFonts || oldest == fonts.end()) return nullptr;
    if (TTF_SetFontSizeDPI(oldest->font, style.quarterPixels, 18, 18) != 0) return nullptr;
    oldest->style = style;
    fonts.splice(fonts.begin(), fonts, oldest);
    return oldest->font;
}

TTF_Font* Fonts::Open(int face, const Style& style) {
    auto& fonts = TheFontState().fonts;
    for (auto open = fonts.begin(); open != fonts.end(); ++open) {
        if (open->face != face || !(open->style == style)) continue;
        fonts.splice(fonts.begin(), fonts, open);
        return open->font;
    }
    if (TTF_Font* const resized = face == kCjkFace ? ResizeCjkFont(style) : nullptr) return resized;
    TTF_Font* const font = LoadFont(face, style);
    if (!font) return nullptr;
    fonts.push_front({face, style, font});
    // The new font is at the front, so the one closed here is never the one returned.
    if (fonts.size() > kMaxOpenFonts) {
        TTF_CloseFont(fonts.back().font);
        fonts.pop_back();
    }
    return font;
}

// If the first font is missing, the last one serves: no other has Latin letters.
int Fonts::LatinFace(bool bold) { return TheFontState().broken[0][bold] ? kCjkFace : 0; }

std::vector<Fonts::Piece> Fonts::SplitByFace(std::string_view text, bool bold) {
    std::vector<Piece> pieces;
    for (const DirectionRun& run : SplitByDirection(text)) {
        const std::size_t first = pieces.size();
        std::size_t length;
        for (std::size_t at = 0; at < run.text.size(); at += length) {
            const char32_t letter = CharacterAt(run.text, at, length);
            // These characters are invisible: one allows a line break, the others enclose names.
            if (letter == 0x200B || IsDirectionalIsolate(letter)) continue;
            int face = FindFace(letter, bold);
            if (face == kNoFace) face = LatinFace(bold);
            const bool isFirst = pieces.size() == first;
            // A joiner stays with the letter before it, so that both are shaped together. Each run
            // starts a new piece even in the same face, because a piece has one direction.
            if (isFirst || (pieces.back().face != face && !IsJoiner(letter))) {
                pieces.push_back({face, {}, run.isRightToLeft});
            }
            pieces.back().text += run.text.substr(at, length);
        }
        // The pieces were added in reading order: A, B, C must stand as C, B, A. Letters within a
        // piece keep their order.
        if (run.isRightToLeft) std::reverse(pieces.begin() + static_cast<std::ptrdiff_t>(first), pieces.end());
    }
    return pieces;
}

TTF_Font* Fonts::Open(const Piece& piece, const Style& style) {
    TTF_Font* const font = Open(piece.face, style);
    // Pieces share the open font, so an earlier one may have left the other direction in it.
    if (font) TTF_SetFontDirection(font, piece.isRightToLeft ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
    return font;
}

SDL_Surface* Fonts::Draw(std::string_view text, const Style& style, SDL_Color color, int& ascent) {
    struct DrawnPiece {
        SDL_Surface* surface;
        int ascent;
    };
    std::vector<DrawnPiece> drawnPieces;
    int width = 0, below = 0;
    ascent = 0;
    for (const Piece& piece : SplitByFace(text, style.bold)) {
        TTF_Font* const font = Open(piece, style);
        SDL_Surface* const surface = font ? TTF_RenderUTF8_Blended(font, piece.text.c_str(), color) : nullptr;
        if (!surface) continue;
        // With an outline, SDL_ttf moves the baseline down by its width, but adds twice that to the ascent.
        drawnPieces.push_back({surface, TTF_FontAscent(font) - style.outline});
        // Neighbours share the outline between them: with an outline of 2, surfaces 54 and 34 wide
        // give 50 + 30 + 4 = 84, and the second starts at 50.
        width += surface->w - 2 * style.outline;
        ascent = std::max(ascent, drawnPieces.back().ascent);
        below = std::max(below, surface->h - drawnPieces.back().ascent);
    }
    if (drawnPieces.size() == 1) return drawnPieces.front().surface;
    if (drawnPieces.empty()) return nullptr;
    // Its transparent pixels get the text's colour instead of black, or half-covered edges would
    // turn dark when blended onto them.
    SDL_Surface* const line =
        SDL_CreateRGBSurfaceWithFormat(0, width + 2 * style.outline, ascent + below, 32, SDL_PIXELFORMAT_ARGB8888);
    // Outlines overlap the next part, so the parts are blended onto a transparent line.
    if (line) SDL_FillRect(line, nullptr, SDL_MapRGBA(line->format, color.r, color.g, color.b, 0));
    int x = 0;
    for (const DrawnPiece& drawnPiece : drawnPieces) {
        // Aligns the baselines: with ascents of 20 and 24, the first piece begins 4 pixels lower.
        SDL_Rect target{x, ascent - drawnPiece.ascent, 0, 0};
        if (line) SDL_BlitSurface(drawnPiece.surface, nullptr, line, &target);
        x += drawnPiece.surface->w - 2 * style.outline;
        SDL_FreeSurface(drawnPiece.surface);
    }
    return line;
}
