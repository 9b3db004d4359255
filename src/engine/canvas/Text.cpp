/*
 * Cuts a text with tags into measured pieces, arranges these into lines for a rectangle, and draws
 * the lines. Layout starts from a snapshot of the values that affect it; `Pieces` turns this into
 * styled pieces with permitted break points, and `Lines` fills lines with them. The results stay
 * in a cache that is compared with the present values on access, so measuring and drawing work in
 * either order and right after a value was set. `LaidOutLines` tries the full size first, then
 * smaller letters, and cuts the text only as a last resort. Drawing walks the finished lines from
 * top to bottom, with y pointing up.
 */
#include "engine/canvas/Text.h"

#include <utf8proc.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>
#include <unordered_map>

#include "engine/base/Unicode.h"
#include "engine/base/Utf8.h"
#include "engine/canvas/Brush.h"
#include "engine/canvas/TextTags.h"
#include "engine/scene/Scene.h"

namespace {
constexpr float kNoLimit = std::numeric_limits<float>::infinity();
constexpr float kMinShrinkFactor = 0.8f;  // how far a text shrinks before it is cut
constexpr std::string_view kEllipsis = "…";
// Part of each `Source`, so raising it makes the cached layouts out of date without visiting them.
unsigned fontVersion = 0;

// `Lines::Append` compares styles to decide whether neighbouring pieces can become one run, so a
// field that changes how letters look belongs in this struct.
struct Style {
    float size = 0;
    bool bold = false, italic = false;
    std::optional<Color> color;  // from a tag; not set: the graphic's colour
    bool operator==(const Style&) const = default;
};

// ── where a line may break ──
bool IsChineseOrJapanese(char32_t c) {
    // Hangul syllables, U+AC00 to U+D7A3, are not in these ranges, so Korean text breaks at its
    // spaces like Latin text.
    return (c >= 0x2E80 && c <= 0x30FF) || (c >= 0x31F0 && c <= 0x31FF) || (c >= 0x3400 && c <= 0x4DBF) ||
           (c >= 0x4E00 && c <= 0x9FFF) || (c >= 0xF900 && c <= 0xFAFF) || (c >= 0xFF00 && c <= 0xFF60) ||
           (c >= 0x20000 && c <= 0x3FFFF);
}

// Katakana spells foreign words, such as ゴルフ (golf), which are hard to read with a line break inside.
bool IsKatakana(char32_t c) { return c >= 0x30A1 && c <= 0x30FC && c != 0x30FB; }

bool IsForbiddenAtLineStart(char32_t c) {
    static constexpr std::u32string_view marks =
        U"、。，．・：；？！゛゜ー々〻ゝゞヽヾ〉》」』】〕）］｝〟〞’”…‥％℃!?,.:;)]}%"
        U"»›ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ～〜";
    return marks.find(c) != marks.npos;
}
bool IsPhraseEnd(char32_t c) {
    return std::u32string_view(U"、。，．：；？！」』）").find(c) != std::u32string_view::npos;
}
bool IsForbiddenAtLineEnd(char32_t c) {
    static constexpr std::u32string_view marks = U"（「『【〔〈《［｛〝“‘([{«‹$¥￥＄";
    return marks.find(c) != marks.npos;
}

// French has a space before some marks and inside its quotes, German has one before %. No line may break there, nor
// between a label's colon and its number.
bool IsSpaceNonBreaking(char32_t before, char32_t after) {
    // `before` is the character in front of the space and `after` the one behind it. In "Prix : 3"
    // neither space may break, the first because of the colon behind it, the second because a
    // colon precedes it and a digit follows.
    static constexpr std::u32string_view marks = U"?!:;%»";
    return before == U'«' || marks.find(after) != marks.npos || (before == U':' && after >= U'0' && after <= U'9');
}

// "Centre-Sud" may break after its hyphen, "3-2" may not.
bool CanBreakAfterHyphen(char32_t before, char32_t hyphen, char32_t after) {
    const auto isLetter = [](char32_t c) {
        const auto kind = utf8proc_category(static_cast<utf8proc_int32_t>(c));
        return kind >= UTF8PROC_CATEGORY_LU && kind <= UTF8PROC_CATEGORY_LO;
    };
    return hyphen == '-' && isLetter(before) && isLetter(after);
}

// ── a text, cut into pieces that stay together ──
struct Piece {
    // A view into the text of the `Source`, which must outlive the piece. It is empty for a
    // newline and for a quad; a quad still has a width.
    std::string_view text;
    int style = 0;
    float width = 0;
    bool blank = false;           // spaces: they take no room at the end of a line
    bool canBreakAfter = false;   // a line may break after it
    bool mustBreakAfter = false;  // a newline in the text
};

// Everything the layout depends on. A new value that changes the layout must be added here and in
// both the comparison and the initialiser of `UpToDateCache`.
struct Source {
    std::string text;
    float size = 0, lineHeight = 1;
    bool bold = false, italic = false, tags = true;
    TextFit fit = TextFit::Shrink;
    bool centred = false;
    bool onlyBetweenPhrases = false;  // true: Chinese and Japanese lines break only at spaces and after punctuation
    unsigned fontVersion = 0;
    bool operator==(const Source&) const = default;
};

// Splits the text at tags, spaces and possible break points. Pieces name their style by its index
// in `styles`, which grows with the tags, so the last entry is the style in force while the text
// is read.
class Pieces {
public:
    Pieces(const Source& source, float factor) : factor_(factor), onlyBetweenPhrases_(source.onlyBetweenPhrases) {
        const std::string_view text = source.text;
        baseStyle_ = {ScaledSize(source.size), source.bold, source.italic, {}};
        styles.push_back(baseStyle_);
        std::size_t from = 0;
        if (source.tags && text.find('<') != text.npos) {
            for (const TextTag& tag : FindTags(text)) {
                AddText(text.substr(from, tag.start - from));
                from = tag.start + tag.length;
                ApplyTag(tag);
            }
        }
        AddText(text.substr(from));
    }

    std::vector<Style> styles;
    std::vector<Piece> all;

private:
    // Shrunk sizes are whole numbers, as the painter needs a separate font for each size.
    float ScaledSize(float size) const {
        // The 0.01 makes up for rounding errors: a size of 26 with the factor 24/26 may come out
        // slightly below 24, and `floor` alone would then return 23. At factor 1 a fractional size
        // is kept.
        return factor_ == 1 ? size : std::max(1.0f, std::floor(size * factor_ + 0.01f));
    }

    void ApplyTag(const TextTag& tag) {
        // A quad is an empty box in the line: it has a width but no text. Without a size of its
        // own it takes that of the surrounding letters.
        if (tag.kind == TextTag::Quad) {
            const float size = tag.size > 0 ? ScaledSize(static_cast<float>(tag.size)) : styles.back().size;
            Piece quad;
            quad.style = static_cast<int>(styles.size()) - 1;
            quad.width = size * tag.width;
            if (!all.empty() && all.back().blank) all.back().canBreakAfter = true;
            all.push_back(quad);
            // The object replacement character stands in for the quad, so that the break rules see
            // a character that is neither a space nor a letter in front of the text that follows.
            previous_ = 0xFFFC;
            return;
        }
        // Dropped without a trace: it takes no room and doesn't change the style.
        if (tag.kind == TextTag::Material) return;
        if (tag.opens) {
            open_.push_back(tag);
        } else {
            // A closing tag ends the latest open tag of its kind, even if others were opened after
            // it. After "<b><i></b>" the text is still italic. One without a partner removes
            // nothing. `std::next(match).base()` is the forward iterator to the element that
            // `match` points to.
            const auto match =
                std::find_if(open_.rbegin(), open_.rend(), [&](auto& open) { return open.kind == tag.kind; });
            if (match != open_.rend()) open_.erase(std::next(match).base());
        }
        // The style is built anew from the tags still open, in the order they were opened, so an
        // inner size or colour wins and the outer one returns when the inner tag is closed.
        Style style = baseStyle_;
        for (const TextTag& open : open_) {
            style.bold |= open.kind == TextTag::Bold;
            style.italic |= open.kind == TextTag::Italic;
            if (open.kind == TextTag::Size) style.size = ScaledSize(static_cast<float>(open.size));
            if (open.kind == TextTag::Tint) style.color = open.color;
        }
        styles.push_back(style);
    }

    // Called for each stretch of text between tags. `previous_` is a member so that the break
    // rules also work across a tag, while `beforeLast` starts anew: a hyphen directly before a tag
    // gives no break.
    void AddText(std::string_view text) {
        std::size_t start = 0, length = 0;
        const auto closePiece = [&](std::size_t end, bool blank) {
            // With nothing to close, `all.back()` is still the piece from before a tag. The
            // callers then mark that one: in "中<b>文</b>" the break is allowed after 中.
            if (end == start) return;
            Piece piece;
            piece.text = text.substr(start, end - start);
            piece.style = static_cast<int>(styles.size()) - 1;
            piece.blank = blank;
            const Style& style = styles.back();
            piece.width = CanvasBackend::TheFontMetrics().Width(piece.text, style.size, style.bold);
            all.push_back(piece);
            start = end;
        };
        bool blank = false;  // the present piece consists of spaces
        char32_t beforeLast = 0;
        for (std::size_t offset = 0; offset < text.size(); offset += length) {
            const char32_t code = CharacterAt(text, offset, length);
            // Left out of the pieces, so "\r\n" acts like "\n".
            if (code == '\r') {
                closePiece(offset, blank);
                start = offset + length;
                continue;
            }
            std::size_t next = 0;
            // A space that must not break counts as an ordinary character and becomes part of the
            // word around it. Only the same stretch is searched for the next character, so a space
            // directly before a tag can always break.
            const bool isBlank = code == '\t' || code == 0x3000 ||
                                 (code == ' ' && !(offset + 1 < text.size() &&
                                                   IsSpaceNonBreaking(previous_, CharacterAt(text, offset + 1, next))));
            // A newline becomes an empty piece of its own, which ends the line. A zero-width space
            // leaves no piece and only permits a break after the one before it. Clearing
            // `previous_` keeps the break rules from pairing characters across either of them.
            if (code == '\n' || code == 0x200B) {
                closePiece(offset, blank);
                start = offset + length;
                if (code == '\n') {
                    Piece end;
                    end.style = static_cast<int>(styles.size()) - 1;
                    end.mustBreakAfter = true;
                    all.push_back(end);
                } else if (!all.empty()) {
                    all.back().canBreakAfter = true;
                }
                previous_ = 0;
                continue;
            }
            // Allows breaks between characters where Chinese or Japanese is involved. In "中文。" one
            // is allowed before 文 but not before 。, which may not start a line, so the pieces are
            // 中 and 文。. Spaces are excluded here because the break after them comes from `blank`
            // below.
            const bool canBreakBefore =
                (previous_ != 0 && !isBlank && previous_ != ' ' &&
                 (IsChineseOrJapanese(code) || IsChineseOrJapanese(previous_)) && !IsForbiddenAtLineStart(code) &&
                 !IsForbiddenAtLineEnd(previous_) && !(IsKatakana(code) && IsKatakana(previous_)) &&
                 (!onlyBetweenPhrases_ || IsPhraseEnd(previous_))) ||
                CanBreakAfterHyphen(beforeLast, previous_, code);
            // A piece also ends where spaces begin or end. The break is allowed after the spaces,
            // not before them, so they stay at the end of the line they follow.
            if (isBlank != blank || canBreakBefore) {
                const bool canBreakAfter = canBreakBefore || blank;
                closePiece(offset, blank);
                if (canBreakAfter && !all.empty()) all.back().canBreakAfter = true;
            }
            blank = isBlank;
            beforeLast = previous_;
            previous_ = isBlank ? U' ' : code;
        }
        closePiece(text.size(), blank);
        // Spaces at the end of the stretch may be followed by a tag and more text, so their break
        // must be noted now.
        if (blank && !all.empty()) all.back().canBreakAfter = true;
    }

    float factor_;
    bool onlyBetweenPhrases_;
    Style baseStyle_;
    std::vector<TextTag> open_;
    char32_t previous_ = 0;
};
}  // namespace

// The result of one layout at one letter size. Its runs own copies of their text, so it stays
// valid after the pieces are gone.
struct Text::Lines {
    struct Run {
        std::string text;
        Style style;
        float x = 0, width = 0;
    };
    struct Line {
        std::vector<Run> runs;
        float width = 0, height = 0, ascent = 0;
        float trailingWidth = 0;  // width of the spaces at the end of the line
    };
    std::vector<Line> lines;
    float width = 0, height = 0;
    bool isTruncated = false;
    bool breaksWord = false;  // a line breaks within a word
    float factor;             // size of the letters; 1: not shrunk

    // Fills lines greedily, word by word. With an infinite `limit` only newlines start a new line.
    Lines(const Source& source, float limit, float factor) : factor(factor) {
        const Pieces pieces(source, factor);
        const auto& all = pieces.all;
        Line line;
        // Spaces at the end don't count towards the line's width, which matters for alignment and
        // for the test whether the text fits. `style` gives the height of a line that has no runs.
        const auto finishLine = [&](int style) {
            line.width -= line.trailingWidth;
            Measure(line, pieces.styles[style], source.lineHeight);
            width = std::max(width, line.width);
            height += line.height;
            lines.push_back(std::move(line));
            line = {};
        };
        for (std::size_t i = 0; i < all.size();) {
            if (all[i].mustBreakAfter) {
                finishLine(all[i].style);
                ++i;
                continue;
            }
            // A word: everything up to the next place where the line may break.
            std::size_t end = i;
            float wordWidth = 0;
            while (end < all.size() && !all[end].mustBreakAfter) {
                // Spaces are not counted, so those after a word may hang over the limit without
                // pushing the word to the next line.
                if (!all[end].blank) wordWidth += all[end].width;
                ++end;
                if (all[end - 1].canBreakAfter) break;
            }
            // `line.width` still includes the spaces before the word. With a limit of 100, a line
            // of 60 that ends in a space of 5 can't take a word of 41; it is finished with a width
            // of 55. The 0.01 absorbs rounding errors.
            if (!line.runs.empty() && line.width + wordWidth > limit + 0.01f) finishLine(all[i].style);
            for (; i < end; ++i) {
                const Style& style = pieces.styles[all[i].style];
                // Spaces and quads are placed whole even where they don't fit, as there is nothing
                // in them to split.
                const bool fitsWhole =
                    all[i].blank || all[i].text.empty() || line.width + all[i].width <= limit + 0.01f;
                if (fitsWhole) {
                    Append(line, all[i].text, style, all[i].width);
                    line.trailingWidth = all[i].blank ? line.trailingWidth + all[i].width : 0;
                    continue;
                }
                // The word is longer than a line: it breaks between two characters.
                breaksWord = true;
                std::string_view remaining = all[i].text;
                while (!remaining.empty()) {
                    std::size_t fittingBytes = CharacterEnd(remaining, 0);
                    float used = WidthOf(remaining.substr(0, fittingBytes), style);
                    // Only a line that already has runs is finished here. An empty one takes at
                    // least one character even if that is too wide; otherwise the loop would never
                    // end.
                    if (line.width + used > limit && !line.runs.empty()) {
                        finishLine(all[i].style);
                        continue;
                    }
                    while (fittingBytes < remaining.size()) {
                        const std::size_t next = CharacterEnd(remaining, fittingBytes);
                        // The beginning of the text is measured as a whole for each further
                        // character, not as a sum of single characters.
                        const float nextWidth = WidthOf(remaining.substr(0, next), style);
                        if (line.width + nextWidth > limit + 0.01f) break;
                        fittingBytes = next;
                        used = nextWidth;
                    }
                    Append(line, remaining.substr(0, fittingBytes), style, used);
                    line.trailingWidth = 0;
                    remaining.remove_prefix(fittingBytes);
                }
            }
        }
        // An empty text still gets one line, so it has a height, and "a\n" gets a second, empty
        // one. `lines.empty()` must be tested before `all.back()`, as `all` may be empty too.
        if (!line.runs.empty() || lines.empty() || all.back().mustBreakAfter)
            finishLine(static_cast<int>(pieces.styles.size()) - 1);
    }

    // Makes centred lines look better without adding any. Chinese and Japanese lines break between phrases if possible.
    // When the last line would be very short, all lines get about the same length.
    static std::unique_ptr<Lines> BalanceLines(std::unique_ptr<Lines> lines, Source source, float limit) {
        // In UTF-8, U+3000 to U+9FFF start with the bytes E3 to E9. Following bytes lie between 80
        // and BF, so they can't be mistaken for them.
        const auto isChinese = [](char byte) { return byte >= '\xE3' && byte <= '\xE9'; };
        if (lines->lines.size() > 1 && std::ranges::any_of(source.text, isChinese)) {
            source.onlyBetweenPhrases = true;
            auto byPhrases = std::make_unique<Lines>(source, limit, lines->factor);
            // The layout by phrases is taken only if it breaks no word and needs no more lines.
            // The flag stays set then, so that the narrower layouts below follow the same rule.
            source.onlyBetweenPhrases = !byPhrases->breaksWord && byPhrases->lines.size() <= lines->lines.size();
            if (source.onlyBetweenPhrases) lines = std::move(byPhrases);
        }
        const float lastWidth = lines->lines.back().width;
        // Lines of 400 and 90 are balanced, as 90 is less than a quarter of 400; with 100 they
        // stay as they are. A last line without width, such as after a final newline, is left
        // alone.
        if (lines->breaksWord || lastWidth == 0 || lastWidth >= lines->width / 4) return lines;
        // Halves the interval until the narrowest width that works is known to 4 units. `limit` is
        // always a width that works. From 400 the search starts between 200 and 400, tries 300
        // first and ends after six layouts.
        for (float minWidth = limit / 2; limit - minWidth > 4;) {
            const float middle = (minWidth + limit) / 2;
            auto narrower = std::make_unique<Lines>(source, middle, lines->factor);
            if (narrower->breaksWord || narrower->lines.size() > lines->lines.size()) {
                minWidth = middle;
            } else {
                limit = middle;
                lines = std::move(narrower);
            }
        }
        return lines;
    }

    void KeepFirstLines(std::size_t count) {
        // Leaves `width` as it was; `TruncateLine`, which follows, computes it again.
        for (; lines.size() > count; lines.pop_back()) height -= lines.back().height;
    }

    // Shortens a line to `limit`, with an ellipsis at its end.
    void TruncateLine(Line& line, float limit) {
        // Works from the last run backwards. With a limit of 100 and an ellipsis of 10, a run that
        // starts at 95 has no room and is removed; one that starts at 40 keeps what fits in 50.
        // The first run is never removed, so at worst the ellipsis stands alone. `line` must be an
        // element of `lines`, whose greatest width is found again at the end.
        isTruncated = true;
        while (!line.runs.empty()) {
            Run& lastRun = line.runs.back();
            const std::string_view text = lastRun.text;
            const float available = limit - lastRun.x - WidthOf(kEllipsis, lastRun.style);
            std::size_t fittingBytes = 0;
            while (fittingBytes < text.size()) {
                const std::size_t next = CharacterEnd(text, fittingBytes);
                if (WidthOf(text.substr(0, next), lastRun.style) > available) break;
                fittingBytes = next;
            }
            if (fittingBytes == 0 && line.runs.size() > 1) {
                line.runs.pop_back();
                continue;
            }
            while (fittingBytes > 0 && text[fittingBytes - 1] == ' ') --fittingBytes;
            lastRun.text = lastRun.text.substr(0, fittingBytes) + std::string(kEllipsis);
            lastRun.width = WidthOf(lastRun.text, lastRun.style);
            line.width = lastRun.x + lastRun.width;
            break;
        }
        width = 0;
        for (const Line& each : lines) width = std::max(width, each.width);
    }

private:
    // Italic is not passed on, so slanted letters are measured like upright ones.
    static float WidthOf(std::string_view text, const Style& style) {
        return CanvasBackend::TheFontMetrics().Width(text, style.size, style.bold);
    }
    static void Append(Line& line, std::string_view text, const Style& style, float width) {
        // Pieces of equal style become one run, which is then drawn in one go. Runs without text
        // are kept apart, as they stand for the room of a quad.
        if (!line.runs.empty() && line.runs.back().style == style && !text.empty() && !line.runs.back().text.empty()) {
            line.runs.back().text += text;
            line.runs.back().width += width;
        } else {
            line.runs.push_back({std::string(text), style, line.width, width});
        }
        line.width += width;
    }
    // All sizes of a line share a baseline; the tallest sets the height.
    static void Measure(Line& line, const Style& emptyLineStyle, float factor) {
        // The line height factor applies to the height but not to the ascent; `Draw` makes up for
        // this by distributing the extra space.
        auto& metrics = CanvasBackend::TheFontMetrics();
        const auto addStyle = [&](const Style& style) {
            line.height = std::max(line.height, metrics.LineHeight(style.size, style.bold) * factor);
            line.ascent = std::max(line.ascent, metrics.Ascent(style.size, style.bold));
        };
        if (line.runs.empty()) addStyle(emptyLineStyle);
        for (const Run& run : line.runs) addStyle(run.style);
    }
};

// Belongs to one state of the values and is replaced as a whole when they change, which also
// discards the pictures.
struct Text::Cache {
    Source source;
    float width = -1;                     // the preferred width; -1: not known yet
    float heightWidth = -1, height = -1;  // the preferred height at the width `heightWidth`
    Vec2 box{-1, -1};
    std::unique_ptr<Lines> lines;  // as laid out in `box`
    struct Picture {
        TexturePtr texture;
        float scale = 0, ascent = 0;
    };
    std::unordered_map<std::string, Picture> pictures;  // letters as textures, for MeshModifiers
};

Text::Text() : Graphic(false) {}
Text::~Text() = default;

// Compares value by value, as building a `Source` for it would copy the text on each call.
// Colours, outline and `alignY` are missing on purpose: they don't move a line break. A call may
// replace the cache, so references into the old one must not be kept after a value was changed.
Text::Cache& Text::UpToDateCache() const {
    const auto isSameSource = [this](const Source& source) {
        return source.text == text.Get() && source.size == size && source.lineHeight == lineHeight &&
               source.bold == bold && source.italic == italic && source.tags == tags && source.fit == fit &&
               source.centred == (align == Align::Middle) && source.fontVersion == fontVersion;
    };
    if (!cache_ || !isSameSource(cache_->source)) {
        cache_ = std::make_unique<Cache>();
        cache_->source = {text, size, lineHeight, bold, italic, tags, fit, align == Align::Middle, false, fontVersion};
    }
    return *cache_;
}

void Text::OnValueChanged() {
    // A new colour, which a tween may set in every frame, needs no new layout.
    const Cache* before = cache_.get();
    // A replaced cache has another address, because the new one is allocated before the old one is
    // freed. Without a cache nothing is known about the earlier state, so the layout is
    // invalidated.
    if (!before || before != &UpToDateCache()) Layout::Invalidate(GetNode());
}

void Text::RemeasureAll() {
    ++fontVersion;
    for (Node* root : Scene::Roots()) {
        for (const Text* each : root->GetAllInChildren<Text>(true)) Layout::Invalidate(each->GetNode());
    }
}

float Text::PreferredWidth() const {
    Cache& cache = UpToDateCache();
    // Rounded up, so that a rectangle of this width has room for the longest line.
    if (cache.width < 0) cache.width = std::ceil(Lines(cache.source, kNoLimit, 1).width);
    return cache.width;
}

float Text::PreferredHeight() const { return PreferredHeight(Rect()->Width()); }

float Text::PreferredHeight(float width) const {
    Cache& cache = UpToDateCache();
    // The other modes never wrap, so their height doesn't depend on the width. Using one fixed
    // value keeps the cached height valid when the width changes.
    if (fit != TextFit::Wrap) width = kNoLimit;
    if (cache.height < 0 || cache.heightWidth != width) {
        cache.height = Lines(cache.source, width, 1).height;
        cache.heightWidth = width;
    }
    return cache.height;
}

// The result is kept until the rectangle's size or a value of the `Source` changes. The returned
// reference is valid only that long.
const Text::Lines& Text::LaidOutLines() const {
    Cache& cache = UpToDateCache();
    const Vec2 box = Rect()->Size();
    if (cache.lines && cache.box == box) return *cache.lines;
    cache.box = box;
    const Source& source = cache.source;
    const float limit = fit == TextFit::Wrap ? box.x : kNoLimit;
    cache.lines = std::make_unique<Lines>(source, limit, 1);
    if (fit == TextFit::RunOver) return *cache.lines;

    // Letters don't fill their line's height: the last line still looks right if a quarter of it leaves the rectangle.
    const auto fitsInBox = [&](const Lines& lines) {
        if (fit == TextFit::Shrink) return lines.width <= box.x + 0.5f;
        // Three lines of 30 fit in a height of 85, as 90 is below 85 + 7.5. A single line passes
        // at any height, so its letters are not shrunk for being too high.
        return lines.lines.size() == 1 || lines.height <= box.y + lines.lines.back().height / 4;
    };
    // Size 26 may shrink to 21, as 20.8 is rounded up, and the first smaller size is 25.
    const float minSize = std::ceil(size * kMinShrinkFactor);
    float nextSize = std::ceil(size) - 1;
    if (fit == TextFit::Shrink && cache.lines->width > 0) {
        // Width grows roughly with size, so the first attempt can skip sizes: a text of 240 at
        // size 26 in a box of 200 starts at 21. The inner `max` keeps the upper bound from falling
        // below the lower one, which `std::clamp` forbids.
        nextSize = std::clamp(std::floor(size * box.x / cache.lines->width), minSize, std::max(minSize, nextSize));
    }
    for (; !fitsInBox(*cache.lines) && nextSize >= minSize; --nextSize) {
        cache.lines = std::make_unique<Lines>(source, limit, nextSize / size);
    }
    // When a word is slightly longer than a line, the text shrinks, as that looks better than a broken word.
    for (; cache.lines->breaksWord && nextSize >= minSize; --nextSize) {
        auto smaller = std::make_unique<Lines>(source, limit, nextSize / size);
        if (!smaller->breaksWord) cache.lines = std::move(smaller);
    }
    Lines& lines = *cache.lines;
    if (fitsInBox(lines)) {
        if (source.centred && fit == TextFit::Wrap)
            cache.lines = Lines::BalanceLines(std::move(cache.lines), source, limit);
        // Balancing may have replaced the object that `lines` refers to, so the cache is read
        // again.
        return *cache.lines;
    }
    if (fit == TextFit::Shrink) {
        for (auto& line : lines.lines) {
            if (line.width > box.x + 0.5f) lines.TruncateLine(line, box.x);
        }
    } else {
        float height = 0;
        std::size_t count = 0;
        // Counts a line if three quarters of it fit, which matches `fitsInBox`. In a height of 70,
        // two lines of 30 are kept: the third would need 82.5.
        while (count < lines.lines.size() && height + lines.lines[count].height * 0.75f <= box.y) {
            height += lines.lines[count++].height;
        }
        lines.KeepFirstLines(std::max<std::size_t>(count, 1));
        // The last line kept gets an ellipsis even if it is short, as the text after it is
        // missing.
        lines.TruncateLine(lines.lines.back(), box.x);
    }
    return lines;
}

std::string_view Text::LayoutProblem() const {
    if (text->empty()) return {};
    const Lines& lines = LaidOutLines();
    if (lines.isTruncated) return "was cut short";
    if (lines.breaksWord) return "breaks within a word";
    const Vec2 box = Rect()->Size();
    // A height of 20 tolerates lines up to 31. This also covers a single wrapped line, whose
    // height the layout doesn't check.
    const bool isOutside = fit != TextFit::RunOver && (lines.width > box.x + 1 || lines.height > box.y * 1.5f + 1);
    return isOutside ? "leaves its rectangle" : "";
}

float Text::SmallestDrawnFontSize() const {
    float smallest = kNoLimit;
    // Without runs, as with an empty text, the result is infinity. Spaces and quads count with the
    // size of their style.
    for (const auto& line : LaidOutLines().lines) {
        for (const auto& run : line.runs) smallest = std::min(smallest, run.style.size);
    }
    return smallest;
}

// Draws the run as a textured box, so that the node's MeshModifier can change it.
void Text::DrawRunAsMesh(Brush& brush, const TextRun& run, Vec2 baseline) const {
    // The letters go into the texture in the default colour; the run's own colour is given to the
    // box of the mesh below.
    TextRun white = run;
    white.color = {};
    // Uses `cache_` directly, so `LaidOutLines` must have been called before, as `Draw` does.
    Cache::Picture& picture = cache_->pictures[std::string(run.text) + std::to_string(run.size) +
                                               (run.bold ? "b" : "") + (run.italic ? "i" : "")];
    // Made again when the scale changes, since the picture has a fixed number of pixels.
    if (!picture.texture || picture.scale != brush.PixelsPerUnit()) {
        picture.scale = brush.PixelsPerUnit();
        picture.texture = brush.MakeTextTexture(white, picture.ascent);
    }
    if (!picture.texture) return;
    const Vec2 size = Vec2{static_cast<float>(picture.texture->width), static_cast<float>(picture.texture->height)} *
                      (1 / picture.scale);
    MeshData mesh;
    // The picture's size and ascent are in pixels and are divided by the scale. At scale 2, a
    // picture 40 high with an ascent of 30 reaches from 5 units below the baseline to 15 above it.
    mesh.AddBox({baseline.x, baseline.y + picture.ascent / picture.scale - size.y, size.x, size.y}, run.color);
    // Only the alpha of the tint stays in force while the mesh is drawn. The tint is put back
    // afterwards for whatever the brush draws next.
    const Color tint = std::exchange(brush.paint.tint, Color{1, 1, 1, brush.paint.tint.a});
    brush.DrawMeshWithModifier(picture.texture, mesh);
    brush.paint.tint = tint;
}

void Text::Draw(Brush& brush) {
    if (text->empty()) return;
    const Lines& lines = LaidOutLines();
    const Box box = Rect()->LocalBox();
    const auto offset = [](Align align, float space) {
        // `space` is negative when the text is larger than the rectangle; centred text then sticks
        // out equally on both sides.
        return align == Align::Start || align == Align::Stretch ? 0 : align == Align::End ? space : space / 2;
    };
    float top = box.Top() - offset(alignY, box.height - lines.height);
    for (const auto& line : lines.lines) {
        const float left = box.x + offset(align, box.width - line.width);
        // Puts half of the extra line height above the letters. With a font height of 30 and
        // `lineHeight` 1.5 the line is 45 high, and 7.5 of the extra 15 go above. The lower bound
        // of 0.1 prevents a division by zero.
        const float spaceAbove = line.height * (1 - 1 / std::max(lineHeight.Get(), 0.1f)) / 2;
        const float baseline = top - spaceAbove - line.ascent;
        for (const auto& run : line.runs) {
            // A quad: its room is already contained in the `x` of the runs after it.
            if (run.text.empty()) continue;
            TextRun drawn;
            drawn.text = run.text;
            drawn.size = run.style.size;
            drawn.bold = run.style.bold;
            drawn.italic = run.style.italic;
            // A colour from a tag brings its own alpha. Otherwise the run gets the graphic's red,
            // green and blue with an alpha of 1.
            drawn.color = run.style.color.value_or(Color{color->r, color->g, color->b, 1});
            if (drawn.color.a == 0) continue;
            if (outlineWidth > 0) {
                drawn.outline = outlineColor;
                // The outline fades with letters that a tag makes transparent.
                drawn.outline.a *= drawn.color.a;
                drawn.outlineWidth = outlineWidth;
            }
            if (brush.meshModifier) {
                DrawRunAsMesh(brush, drawn, {left + run.x, baseline});
            } else {
                brush.DrawTextLine(drawn, {left + run.x, baseline});
            }
        }
        top -= line.height;
    }
}

template class Field<Text>;
template class FieldList<Text>;
