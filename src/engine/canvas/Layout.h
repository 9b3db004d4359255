// Arranges the active children of a node in a row, a column or a grid. In rows and columns, a child's size comes from
// its LayoutItem, else from its content (texts, layouts), else it keeps its present size.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Field.h"

NAMED_ENUM(Align, Start, Middle, End, Stretch);  // Start: left or top

// A component that knows how large it wants to be.
class SizedContent {
public:
    virtual ~SizedContent() = default;
    virtual float PreferredWidth() const = 0;
    virtual float PreferredHeight(float width) const = 0;
};

// Tells the layout above how to treat this child. In a template, a child's width, height and grow set these values.
class LayoutItem final : public Component {
public:
    Value<float> width{this, "width", -1};  // fixed; below 0: as its content needs
    Value<float> height{this, "height", -1};
    Value<float> grow{this, "grow", 0};           // its share of the space that is left over
    Value<bool> ignored{this, "ignored", false};  // the layout doesn't place this child

    void OnValueChanged() override;
};

class Layout : public Component, public SizedContent {
public:
    Value<Insets> padding{this, "padding"};
    Value<float> gap{this, "gap", 0};
    Value<bool> fitWidth{this, "fitWidth", false};  // the node's width follows its content
    Value<bool> fitHeight{this, "fitHeight", false};

    // Lays out everything on the node and below it immediately, inactive nodes too. Then even a text that was just set
    // has its right size.
    static void RunNow(Node* node);
    // Call this when the node's content may need another size: the layouts above it run again in this frame.
    static void Invalidate(const Node* node);
    // Immediately runs the layouts above this node that would run later in this frame, so that its size is right.
    static void RunPendingAncestors(Node* node);
    // The canvas calls this in each frame with all layouts, parents first. It runs only those affected by a change.
    static void Refresh(const std::vector<Layout*>& layouts);

    void OnValueChanged() override { Invalidate(GetNode()); }

protected:
    virtual void ArrangeChildren() = 0;  // sets the children's positions and sizes
    std::vector<RectTransform*> ArrangedChildren() const;
    Vec2 InnerSize() const;  // the size without the padding
    // `position` is measured from the top-left corner inside the padding, y down.
    void PlaceChild(RectTransform* item, Vec2 position, Vec2 size) const;

private:
    void Run();
    std::size_t HashSizes() const;  // a hash of the node's size, its children and their sizes
    std::size_t lastHash_ = 0;
    bool needsLayout_ = true;
};

// The rules that Row and Column share. The two differ only in their direction and in the default of `across`.
class LinearLayout : public Layout {
public:
    Value<Align> align;   // along the line, when space is left over and no child grows
    Value<Align> across;  // across the line. Stretch: children fill it; those of a fixed size are centred

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

protected:
    LinearLayout(bool vertical, Align across);
    void ArrangeChildren() override;

private:
    struct Slot;
    std::vector<Slot> MakeUnmeasuredSlots() const;
    std::vector<Slot> MeasureSlots(Vec2 available) const;
    const bool vertical_;
};

class Row final : public LinearLayout {  // from left to right
public:
    Row() : LinearLayout(false, Align::Middle) {}
};
class Column final : public LinearLayout {  // from top to bottom
public:
    Column() : LinearLayout(true, Align::Stretch) {}
};

// Cells of one size, row by row from the top-left corner.
class Grid final : public Layout {
public:
    Value<Vec2> cell{this, "cell", {100, 100}};       // width or height 0: the columns or rows share the space
    Value<float> rowGap{this, "rowGap", -1};          // below 0: the value of `gap`
    Value<int> columns{this, "columns", 0};           // 0: as many as fit
    Value<Align> align{this, "align", Align::Start};  // aligns the columns when they leave space

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

protected:
    void ArrangeChildren() override;

private:
    int ColumnCount(float width) const;
    float RowGap() const { return rowGap < 0 ? gap : rowGap; }
};
