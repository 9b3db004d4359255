// Texts: one or more lines in a rectangle.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Field.h"

struct TextRun;

NAMED_ENUM(TextFit,
           Shrink,  // never wraps; when a line is too long, the text shrinks down to 80 %, then ends in an ellipsis
           Wrap,    // as many lines as needed; shrinks down to 80 % when they are too high or a word is too long
           RunOver  // never wraps or shrinks, for tickers and while the player types
);

class Text final : public Graphic, public SizedContent {
public:
    Text();
    ~Text() override;

    Value<std::string> text{this, "text"};  // UTF-8
    Value<float> size{this, "size", 26};    // units
    Value<bool> bold{this, "bold", false};
    Value<bool> italic{this, "italic", false};
    Value<TextFit> fit{this, "fit", TextFit::Shrink};
    Value<Align> align{this, "align", Align::Start};     // Start: left
    Value<Align> alignY{this, "alignY", Align::Middle};  // Start: top
    Value<float> lineHeight{this, "lineHeight", 1};      // 1: the font's line height
    Value<bool> tags{this, "tags", true};                // false: <b> is shown as written
    Value<float> outlineWidth{this, "outlineWidth", 0};  // units
    Value<Color> outlineColor{this, "outlineColor", {0, 0, 0, 1}};

    // These are correct immediately after a value was set, even on a hidden node.
    float PreferredWidth() const override;              // width of the longest line without wrapping
    float PreferredHeight() const;                      // at the present width
    float PreferredHeight(float width) const override;  // when wrapped to this width

    // Returns "was cut short", "breaks within a word", "leaves its rectangle", or empty. Printed when a picture is
    // saved.
    std::string_view LayoutProblem() const;
    float SmallestDrawnFontSize() const;  // size of the smallest letters, after shrinking

    void Draw(Brush& brush) override;
    void OnValueChanged() override;

    // Call this when the fonts have changed, for example with the language: all texts are measured again.
    static void RemeasureAll();

private:
    struct Lines;
    struct Cache;
    Cache& UpToDateCache() const;
    void DrawRunAsMesh(Brush& brush, const TextRun& run, Vec2 baseline) const;
    const Lines& LaidOutLines() const;  // the lines in the present rectangle
    mutable std::unique_ptr<Cache> cache_;
};

// Instantiated once, in Text.cpp.
extern template class Field<Text>;
extern template class FieldList<Text>;
