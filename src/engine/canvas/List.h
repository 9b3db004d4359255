// A scrolling list that has nodes for the visible rows only. As it scrolls, they are reused for other items.
//     class MatchList : public List { void Bind(ListRow& row) override { ... data[row.index] ... } };
// Or without a subclass:  list->Show(count, [&](ListRow& row) { ... });
#pragma once

#include <functional>

#include "engine/base/Signal.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Tween.h"

// A row that has a node at present. Derive from it to store pointers to the row's widgets.
class ListRow {
public:
    virtual ~ListRow() = default;
    virtual void CollectViews() {}  // called once, when the row was made

    Ref<Node> root;
    int index = -1;         // index of the item that it shows
    int templateIndex = 0;  // index of the row template that it was made from
};

NAMED_ENUM(ListDirection, Vertical, Horizontal);

class List : public Component, public DragHandler, public WheelHandler {
public:
    Value<ListDirection> direction{this, "direction", ListDirection::Vertical};
    Value<int> columns{this, "columns", 1};    // 2 or more: a grid
    Value<float> gap{this, "gap", 0};          // units between two rows, and two columns
    Value<Insets> padding{this, "padding"};    // space around all rows; scrolls with them
    Value<float> rowSize{this, "rowSize", 0};  // 0: the size of the row template
    // When the rows don't fill the view, each grows up to this size. Only with a single row template.
    Value<float> growTo{this, "growTo", 0};
    Value<bool> measured{this, "measured", false};  // bound rows are as large as their content; only for one column
    Value<bool> draggable{this, "draggable", true};
    // Number of lines above the view that keep their nodes, for rows that draw below their lower edge.
    Value<int> linesAbove{this, "linesAbove", 0};
    FieldList<Node> rows{this, "rows", kOptional};  // the row templates: inactive nodes, which are copied
    void AddRowTemplate(Node* row) { rows.Bind(row); }

    std::function<float(int)> sizeOf;  // the size of an item along the list; not set: that of its row template

    Signal<void()> onScroll;

    // ── for subclasses to override ──
    // Makes the row object for this item. The list adds its node.
    virtual std::unique_ptr<ListRow> MakeRow(int /*itemIndex*/) { return std::make_unique<ListRow>(); }
    virtual void Bind(ListRow& row);       // shows the item `row.index`
    virtual void BeforeReuse(ListRow&) {}  // called before a row is reused; it still shows its old item
    virtual int RowTemplateIndex(int /*itemIndex*/) const { return 0; }  // index of the row template for an item

    // ── items ──
    bool IsReady() const { return bool(content_); }  // true after OnStart or InitIfNeeded
    void InitIfNeeded();
    int Count() const { return count_; }
    void Reset(int count);  // shows this many items; binds the visible ones immediately, or once the list is ready
    void Show(int count, std::function<void(ListRow&)> bind);
    void Insert(int index, int count = 1);  // the first visible row stays where it is
    void Remove(int index, int count = 1);
    void RebindRows();                                   // binds all visible rows again
    void ScrollAndRebindRows(float normalizedPosition);  // scrolls there first, so that no row is bound twice

    // ── rows that exist ──
    ListRow* FindLiveRow(int index) const;      // null when the item has no row now
    std::vector<ListRow*> VisibleRows() const;  // in the order of the items; includes those kept for `linesAbove`
    // How much of the view is free after its first `itemCount` items and the padding at the end; 0 or more.
    float FreeSpaceAfter(int itemCount) const;

    // ── scrolling; an index out of range is clamped ──
    // Scrolls until the point `anchorInRow` of the row (0: top, 1: bottom) lies at the point `anchorInView` of the
    // view: (i, 0.5, 0) puts the row's top edge in the middle of the view.
    void JumpTo(int index, float anchorInView = 0, float anchorInRow = 0);
    // Like JumpTo, but animated. Returns false when the list is empty, inactive or not ready.
    bool ScrollTo(int index, float seconds, float anchorInView = 0, float anchorInRow = 0);
    // 1 is the start, 0 the end. When all rows fit into the view, it is always 1.
    float NormalizedPosition() const;
    void SetNormalizedPosition(float normalizedPosition);
    void Stop();
    // For rows of one size: the position at which row `index` is in the middle, or -999 when all rows fit the view.
    float GetItemNormalizedPosition(int index, int count, float size, float startSpace, float endSpace) const;
    Tween ScrollToNormalizedPosition(float position, float seconds);  // doesn't scroll for -999 (see above)

    void OnCreate() override;
    void OnStart() override { InitIfNeeded(); }
    void OnDisable() override { inertia_.Stop(); }
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPotentialDrag(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnDragEnd(Touch& touch) override;
    void OnWheel(Touch& touch, Vec2 notches) override;
    bool ShouldPassDragToParent() const override { return !draggable; }
    void OnValueChanged() override;

private:
    struct LiveRow {
        std::unique_ptr<ListRow> row;
        bool stale;  // must be bound again
    };
    using LiveRows = std::vector<LiveRow>;

    bool IsVertical() const { return direction == ListDirection::Vertical; }
    // Rows beside each other are one line.
    int LinesOf(int itemCount) const { return (itemCount + columns - 1) / columns; }
    int Lines() const { return LinesOf(count_); }
    float ViewSize() const;
    float StartPadding() const { return IsVertical() ? padding->top : padding->left; }
    float ContentSize(int itemCount) const;  // size of the first items, with the padding
    float MaxScrollOffset() const;
    float LineStart(int line) const {
        return lineStarts_.empty() ? static_cast<float>(line) * lineStep_ : lineStarts_[line];
    }
    float LineSize(int line) const { return LineStart(line + 1) - LineStart(line) - gap; }
    int LineAt(float offset) const;         // the line at this position
    int FirstLineFrom(float offset) const;  // the first line that begins there or later
    float ScrollOffsetOf(int index, float anchorInView, float anchorInRow) const;
    void ComputeLineStarts();
    void OnItemsChanged(int anchor, float offset);  // called after items were inserted or removed
    int FirstVisibleItem() const;                   // the first item that is at least partly in the view; -1: none
    float OffsetInView(int index) const;            // distance of the item from the view's start
    void ScrollToOffset(float offset);
    template <class ComputeOffset>
    void JumpUntilStable(ComputeOffset computeOffset);
    void Update();
    void RunRowUpdatePass();
    LiveRow ReuseOrMakeRow(int index, LiveRows& free);
    void RecycleRows(LiveRows& free);
    void MeasureRows(const std::vector<ListRow*>& boundRows);
    void PositionRow(const ListRow& row) const;

    int count_ = 0;
    std::function<void(ListRow&)> bind_;
    Ref<RectTransform> content_;        // the parent of the rows; scrolling moves it
    std::vector<float> measuredSizes_;  // measured sizes of the lines; 0: not known yet
    // Where each line begins and the last one ends, with gaps but without padding. Empty when all lines have one size.
    std::vector<float> lineStarts_;
    float lineStep_ = 1;
    float scrollOffset_ = 0;
    Vec2 viewSize_;
    LiveRows liveRows_, spareRows_;  // `spareRows_`: at most two inactive rows, for reuse
    ScrollInertia inertia_;
    Tween scrollTween_;
    bool updating_ = false, needsUpdate_ = false;
};
