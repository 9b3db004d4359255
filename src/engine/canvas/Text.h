// Texts: one or more lines in a rectangle.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Field.h"

NAMED_ENUM(TextFit,
           Shrink,  // one line that shrinks to 80 % and then ends in an ellipsis
           Wrap,    // as many lines as it needs; shrinks to 80 % when that is too high or a word is longer than a line
           RunOver  // one line as long as it is, for tickers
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
    Value<float> lineHeight{this, "lineHeight", 1};      // 1: as the font wants it
    Value<bool> tags{this, "tags", true};                // else <b> is shown as written
    Value<float> outlineWidth{this, "outlineWidth", 0};  // units
    Value<Color> outlineColor{this, "outlineColor", {0, 0, 0, 1}};

    // Known at once after setting, also on a hidden node.
    float PreferredWidth() const;              // of the longest line when nothing has to wrap
    float PreferredHeight() const;             // at the present width
    float PreferredHeight(float width) const;  // when wrapped to this width

    // "was cut short", "breaks within a word", "leaves its rectangle", or blank: named when a picture is taken.
    std::string_view Trouble() const;
    float ShownSize() const;  // of its smallest letters, after shrinking

    void Draw(Brush& brush) override;
    void OnValue() override;
    float WantedWidth() override { return PreferredWidth(); }
    float WantedHeight(float width) override { return PreferredHeight(width); }

    // Other fonts, as after a change of language: all texts are measured again.
    static void FontsChanged();

private:
    struct Lines;
    struct Cache;
    Cache& Fresh() const;
    void DrawMesh(Brush& brush, const TextRun& run, Vec2 baseline) const;
    const Lines& Laid() const;  // in the present rectangle
    mutable std::unique_ptr<Cache> cache_;
};

// Made once, in Text.cpp.
extern template class Field<Text>;
extern template class FieldList<Text>;
