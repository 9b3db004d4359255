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

// What a child may say to the layout above it.
class LayoutItem final : public Component {
public:
    Value<float> width{this, "width", -1};  // fixed; below 0: as it needs
    Value<float> height{this, "height", -1};
    Value<float> grow{this, "grow", 0};           // its share of the room that is left over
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
    // The layouts above this node have something to do in this frame.
    static void Mark(const Node* node);

    void OnValue() override { Mark(GetNode()); }
    void OnEnable() override { Mark(GetNode()); }

protected:
    virtual void Place() = 0;  // gives the children their place and size
    std::vector<RectTransform*> Items() const;

private:
    friend class LayoutPass;
    bool marked_ = true;
};

// Row and Column share their rules; only the direction differs.
class Line : public Layout {
public:
    Value<Align> align;   // along the line, when room is left over and nobody grows
    Value<Align> across;  // Stretch: as wide as the line, but for those with a fixed size, which stand in the middle

    float WantedWidth() override;
    float WantedHeight(float width) override;

protected:
    explicit Line(bool vertical);
    void Place() override;

private:
    std::vector<float> Shares(const std::vector<RectTransform*>& items, float room, float acrossRoom) const;
    const bool vertical_;
};

class Row final : public Line {  // from left to right
public:
    Row() : Line(false) {}
};
class Column final : public Line {  // from top to bottom
public:
    Column() : Line(true) {}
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
};
