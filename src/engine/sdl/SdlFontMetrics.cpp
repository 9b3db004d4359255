/*
 * Measures text with SDL_ttf, in the fonts that Fonts opens. Width measures enlarged letters,
 * scales the result back and remembers it; the two heights come from the Latin face without
 * enlargement, or from the size itself when no font opens.
 */
#include <unordered_map>

#include "engine/sdl/Backends.h"
#include "engine/sdl/Fonts.h"

namespace {
constexpr std::size_t kMaxCachedWidths = 20'000;
// Words are measured one by one, but drawn as a line: errors of less than a pixel would add up to several. Letters that
// are this much larger give the width in fractions of a pixel.
constexpr int kMeasuringScale = 8;

class SdlFontMetrics final : public FontMetrics {
public:
    float Width(std::string_view text, float size, bool bold) override {
        Fonts::Style style = Fonts::MakeStyle(size, bold);
        style.quarterPixels *= kMeasuringScale;
        // The style byte and the raw size have a fixed length and stand before the text, so
        // different requests cannot form the same key. The key is a member to reuse its memory.
        key_.assign(1, static_cast<char>(style.cjkForm * 2 + bold));
        key_.append(reinterpret_cast<const char*>(&style.quarterPixels), sizeof style.quarterPixels);
        key_ += text;
        const auto known = widths_.find(key_);
        if (known != widths_.end()) return known->second;
        int width = 0;
        for (const Fonts::Piece& piece : Fonts::SplitByFace(text, bold)) {
            TTF_Font* const font = Fonts::Open(piece, style);
            int pieceWidth = 0;
            // A piece without a font, or one that cannot be measured, adds no width. A total of 83
            // is returned as 10.375.
            if (font && TTF_SizeUTF8(font, piece.text.c_str(), &pieceWidth, nullptr) == 0) width += pieceWidth;
        }
        // Starting afresh bounds the memory without tracking which widths are still in use.
        if (widths_.size() >= kMaxCachedWidths) widths_.clear();
        return widths_[key_] = static_cast<float>(width) / kMeasuringScale;
    }

    float Ascent(float size, bool bold) override {
        TTF_Font* const font = Fonts::Open(Fonts::LatinFace(bold), Fonts::MakeStyle(size, bold));
        return font ? static_cast<float>(TTF_FontAscent(font)) : size;
    }

    float LineHeight(float size, bool bold) override {
        TTF_Font* const font = Fonts::Open(Fonts::LatinFace(bold), Fonts::MakeStyle(size, bold));
        return font ? static_cast<float>(TTF_FontLineSkip(font)) : size * 1.2f;
    }

    bool HasGlyph(char32_t letter) override { return Fonts::Has(letter); }

private:
    std::unordered_map<std::string, float> widths_;
    std::string key_;
};
}  // namespace

std::shared_ptr<FontMetrics> MakeFontMetrics() { return std::make_shared<SdlFontMetrics>(); }
