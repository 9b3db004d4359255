// A list that only keeps the rows that are seen: they are bound to other items as it scrolls.
//     class MatchList : public List { void Bind(ListRow& row) override { ... data[row.index] ... } };
// Or, without a class of its own:  list->Show(count, [&](ListRow& row) { ... });
#pragma once

#include <functional>

#include "engine/base/Signal.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Tween.h"

// One row that exists. Derive from it to keep what was found in the row.
class ListRow {
public:
    virtual ~ListRow() = default;
    virtual void CollectViews() {}  // once, when the row was made

    Ref<Node> root;
    int index = -1;  // of the item that it shows
    int kind = 0;    // which row template it was made from
};

NAMED_ENUM(ListDirection, Vertical, Horizontal);

class List : public Component, public DragHandler, public WheelHandler {
public:
    Value<ListDirection> direction{this, "direction", ListDirection::Vertical};
    Value<int> columns{this, "columns", 1};         // more make a grid: rows beside each other
    Value<float> gap{this, "gap", 0};               // units between two rows, and two columns
    Value<Insets> padding{this, "padding"};         // around all rows; scrolls with them
    Value<float> rowSize{this, "rowSize", 0};       // 0: as the row template
    Value<float> growTo{this, "growTo", 0};         // rows of one kind that leave room share it, up to this size
    Value<bool> measured{this, "measured", false};  // each row is as high as its content after binding
    Value<bool> draggable{this, "draggable", true};
    Value<int> linesAbove{this, "linesAbove", 0};   // that stay above the view: rows that reach below their own place
    FieldList<Node> rows{this, "rows", kOptional};  // the row templates: inactive nodes, which are copied
    void AddRowTemplate(Node* row) { rows.Bind(row); }

    std::function<float(int)> sizeOf;  // an item's own size along the list; none: as its row template

    Signal<void()> onScroll;

    // ── what a list of its own kind overrides ──
    virtual std::unique_ptr<ListRow> MakeRow(int) { return std::make_unique<ListRow>(); }  // for this item
    virtual void Bind(ListRow& row);                                                       // shows the item `row.index`
    virtual void BeforeRebind(ListRow&) {}       // the row still shows its old item
    virtual int KindOf(int) const { return 0; }  // which row template an item wants

    // ── items ──
    bool Ready() const { return bool(content_); }  // from its started hook on, or after this call
    void MakeReady();
    int Count() const { return count_; }
    void Reset(int count);  // shows this many items and binds the seen ones at once
    void Show(int count, std::function<void(ListRow&)> bind);
    void Insert(int index, int count = 1);  // what is seen stays where it is
    void Remove(int index, int count = 1);
    void Rebind();                  // binds all that is seen again
    void RebindAt(float position);  // scrolls there first, so that no row is bound twice

    // ── rows that exist ──
    ListRow* RowOf(int index) const;         // null when it is not seen
    std::vector<ListRow*> SeenRows() const;  // in the order of the items

    // ── scrolling; an index outside is clamped ──
    // Brings a place of the row (0 its top, 1 its bottom) to a place of the view: (i, 0.5, 0) puts the row's top edge
    // in the middle.
    void JumpTo(int index, float inView = 0, float inRow = 0);
    bool ScrollTo(int index, float seconds, float inView = 0, float inRow = 0);  // false when it did not start
    // 1 is the start, 0 the end. A list that fits its view stays where it is.
    float Position() const;
    void SetPosition(float position);
    void Stop();
    // For rows of one size: the position at which row `index` is in the middle, or -999 when all rows fit the view.
    float GetItemNormalizedPosition(int index, int count, float size, float startSpace, float endSpace) const;
    Tween ScrollToNormalizedPosition(float position, float seconds);  // -999 moves nothing

    void OnCreate() override;
    void OnStart() override { MakeReady(); }
    void OnFrame() override;
    void OnLate() override;
    void OnTouched(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnDragEnd(Touch& touch) override;
    void OnWheel(Touch& touch, Vec2 notches) override;
    bool PassesOn() const override { return !draggable; }
    void OnValue() override;

private:
    struct Live {
        std::unique_ptr<ListRow> row;
        bool stale;  // has to be bound again
    };
    using Rows = std::vector<Live>;

    bool Upright() const { return direction == ListDirection::Vertical; }
    int Lines() const { return (count_ + columns - 1) / columns; }  // rows beside each other are one line
    float ViewSize() const;
    float StartSpace() const { return Upright() ? padding->top : padding->left; }
    float ContentSize() const;
    float Range() const;
    float Top(int line) const { return tops_.empty() ? static_cast<float>(line) * step_ : tops_[line]; }
    float LineSize(int line) const { return Top(line + 1) - Top(line) - gap; }
    int LineAt(float place) const;     // the one that covers this place
    int LineAfter(float place) const;  // the first one that begins there or later
    float PlaceOf(int index, float inView, float inRow) const;
    void Measure();
    void Changed(int anchor, float offset);  // after items came or went
    int FirstSeen() const;                   // the first item that is at least partly in the view; -1: none
    float OffsetOf(int index) const;         // from the view's start
    void Scroll(float scrolled);
    template <class Place>
    void Reach(Place place);
    void Update();
    void UpdateOnce();
    Live Take(int index, Rows& free);
    void Dispose(Rows& free);
    void MeasureRows(const std::vector<ListRow*>& bound);
    void Put(const ListRow& row) const;

    int count_ = 0;
    std::function<void(ListRow&)> bind_;
    Ref<RectTransform> content_;  // moves; the rows lie still in it
    std::vector<float> own_;      // measured sizes of the lines; 0: not known yet
    // Where each line begins, and the end; with gaps, without padding. Lines of one size need no table.
    std::vector<float> tops_;
    float step_ = 1;
    float scrolled_ = 0;
    Vec2 seenSize_;
    Rows live_, spare_;  // spare ones are inactive, two at most
    ScrollMotion motion_;
    Tween smooth_;
    bool updating_ = false, again_ = false;
};
