// Texts: one or more lines in a rectangle.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Field.h"

NAMED_ENUM(TextFit,
           Shrink,  // never wraps; when a line is too long, the text shrinks down to 80 %, then ends in an ellipsis
           Wrap,    // as many lines as needed; shrinks down to 80 % when they are too high or a word is too long
           RunOver  // never wraps or shrinks, for tickers and while the player types
);

class Text final : public Graphic, public Measured {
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
    Value<float> lineHeight{this, "lineHeight", 1};      // 1: that of the font
    Value<bool> tags{this, "tags", true};                // false: <b> is shown as written
    Value<float> outlineWidth{this, "outlineWidth", 0};  // units
    Value<Color> outlineColor{this, "outlineColor", {0, 0, 0, 1}};

    // Up to date as soon as a value is set, also on a hidden node.
    float PreferredWidth() const;              // of the longest line when nothing has to wrap
    float PreferredHeight() const;             // at the present width
    float PreferredHeight(float width) const;  // when wrapped to this width

    // "was cut short", "breaks within a word", "leaves its rectangle", or empty. Printed when a picture is saved.
    std::string_view Trouble() const;
    float ShownSize() const;  // of its smallest letters, after shrinking

    void Draw(Brush& brush) override;
    void OnValue() override;
    float WantedWidth() override { return PreferredWidth(); }
    float WantedHeight(float width) override { return PreferredHeight(width); }

    // Call this when the fonts have changed, as with the language: all texts are measured again.
    static void FontsChanged();

private:
    struct Lines;
    struct Cache;
    Cache& Fresh() const;
    void DrawMesh(Brush& brush, const TextRun& run, Vec2 baseline) const;
    const Lines& Laid() const;  // in the present rectangle
    mutable std::unique_ptr<Cache> cache_;
};

// Instantiated once, in Text.cpp.
extern template class Field<Text>;
extern template class FieldList<Text>;
