// Places the children of a node: in a row, a column or a grid. Inactive children take no part. Sizes come from what a
// child says in its LayoutItem, else from what it needs (texts, layouts), else from its present size.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/scene/Field.h"

NAMED_ENUM(Align, Start, Middle, End, Stretch);  // Start is left or top

// Who knows how large it wants to be.
class Measured {
public:
    virtual ~Measured() = default;
    virtual float WantedWidth() = 0;
    virtual float WantedHeight(float width) = 0;
};

// What a child may say to the layout above it. A template's width and height mean these.
class LayoutItem final : public Component {
public:
    Value<float> width{this, "width", -1};  // fixed; below 0: as it needs
    Value<float> height{this, "height", -1};
    Value<float> grow{this, "grow", 0};           // its share of the room that the others leave
    Value<bool> ignored{this, "ignored", false};  // the layout leaves it alone

    void OnValue() override;
};

class Layout : public Component, public Measured {
public:
    Value<Insets> padding{this, "padding"};
    Value<float> gap{this, "gap", 0};
    Value<bool> fitWidth{this, "fitWidth", false};  // its own width follows its content
    Value<bool> fitHeight{this, "fitHeight", false};

    // Measures and places everything on the node and below it at once: also for a text set a line earlier, and on an
    // inactive node.
    static void Now(Node* node);
    // What lies on this node wants another size: the layouts above it work in this frame.
    static void Mark(const Node* node);
    // Does at once what the layouts above this node would do in this frame, so that its size is right.
    static void Settle(Node* node);
    // The canvas, once a frame: only what has changed is placed again. Those above come first.
    static void Refresh(const std::vector<Layout*>& layouts);

    void OnValue() override { Mark(GetNode()); }

protected:
    virtual void Place() = 0;  // gives the children their place and size
    std::vector<RectTransform*> Items() const;
    Vec2 Room() const;  // inside of the padding
    // Counts from the left-top corner of the padding.
    void Put(RectTransform* item, Vec2 place, Vec2 size) const;

private:
    void Run();
    std::size_t Seen() const;  // a number for what it found: its own size, its children and theirs
    std::size_t seen_ = 0;
    bool marked_ = true;
};

// Row and Column share their rules; only the direction differs.
class Line : public Layout {
public:
    Value<Align> align;   // along the line, when room is left over and nobody grows
    Value<Align> across;  // Stretch: as wide as the line; those with a fixed size stand in its middle

    float WantedWidth() override;
    float WantedHeight(float width) override;

protected:
    Line(bool vertical, Align across);
    void Place() override;

private:
    struct Slot;
    std::vector<Slot> Slots() const;
    std::vector<Slot> Measure(Vec2 room) const;
    const bool vertical_;
};

class Row final : public Line {  // from left to right
public:
    Row() : Line(false, Align::Middle) {}
};
class Column final : public Line {  // from top to bottom
public:
    Column() : Line(true, Align::Stretch) {}
};

// Cells of one size, row by row from the left-top corner.
class Grid final : public Layout {
public:
    Value<Vec2> cell{this, "cell", {100, 100}};       // a width of 0 shares the room among the columns
    Value<float> rowGap{this, "rowGap", -1};          // below 0: as `gap`
    Value<int> columns{this, "columns", 0};           // 0: as many as fit
    Value<Align> align{this, "align", Align::Start};  // of the cells in the width

    float WantedWidth() override;
    float WantedHeight(float width) override;

protected:
    void Place() override;

private:
    int Columns(float width) const;
    float RowGap() const { return rowGap < 0 ? gap : rowGap; }
};
