/*
 * Keeps rows for the part of the list in view and moves one content node to scroll. A change of
 * items, view size or offset brings the line geometry up to date with ComputeLineStarts where it
 * is affected, clamps scrollOffset_, then calls Update, which picks the range of items, reuses or
 * makes rows, places them and binds the stale ones. The order matters, since both the clamp and
 * the range are computed from the line starts. Offsets grow from the start of the list, downwards
 * or to the right. Until content_ exists, Reset and Show just store the count and the bind
 * function.
 */
#include "engine/canvas/List.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/canvas/Layout.h"

namespace {
constexpr float kNoScrollPosition = -999;  // the position of a list that does not scroll
constexpr std::size_t kMaxSpareRows = 2;
}  // namespace

// ── life cycle ──
void List::OnCreate() { AddViewportComponents(GetNode()); }

void List::InitIfNeeded() {
    if (IsReady()) return;
    // The ancestors' layout must run first, or the node size that is read into viewSize_ below
    // could be out of date.
    Layout::RunPendingAncestors(GetNode());
    for (const auto& row : rows) {
        if (row) row->SetActive(false);
    }
    RectTransform* content = RectTransform::Create("Content", GetNode(), {});
    content->SetPivot({0, 1});
    content->SetAnchors({0, 1}, {0, 1});
    // From here on IsReady returns true. Update does nothing without it, so this must come before
    // the first Update.
    content_ = content;
    viewSize_ = RectTransform::Of(GetNode())->Size();
    ComputeLineStarts();
    Update();
}

void List::OnValueChanged() {
    // Line numbers are computed by dividing by columns, so it must be at least 1 before anything
    // else runs.
    if (columns < 1) columns.SetSilently(1);
    if (!IsReady()) return;
    // No row is marked stale here: rows that stay are moved and resized, but not bound again.
    ComputeLineStarts();
    Update();
}

void List::OnLateFrame() {
    const Vec2 size = RectTransform::Of(GetNode())->Size();
    if (!IsReady() || size == viewSize_) return;
    viewSize_ = size;
    // With growTo, line sizes depend on the view size. ScrollToOffset then clamps the offset to
    // the new range, but returns early if it is unchanged, so Update is called separately.
    if (growTo > 0) ComputeLineStarts();
    ScrollToOffset(scrollOffset_);
    Update();
}

// ── items ──
void List::Reset(int count) {
    count_ = std::max(count, 0);
    measuredSizes_.clear();
    if (!IsReady()) return;
    Layout::RunPendingAncestors(GetNode());
    viewSize_ = RectTransform::Of(GetNode())->Size();
    ComputeLineStarts();
    // Needs the new line starts. Without the clamp, a list that became shorter could stay scrolled
    // past its end.
    scrollOffset_ = std::clamp(scrollOffset_, 0.0f, MaxScrollOffset());
    RebindRows();
}

void List::Show(int count, std::function<void(ListRow&)> bind) {
    bind_ = std::move(bind);
    Reset(count);
}

void List::Bind(ListRow& row) {
    if (bind_) bind_(row);
}

void List::RebindRows() {
    for (LiveRow& live : liveRows_) live.stale = true;
    if (IsReady()) Update();
}

// Sets the offset before binding, so that the update picks the rows of the new place. With -999
// the offset stays, but the rows are still bound again. Unlike ScrollToOffset, this raises
// onScroll even if the offset is unchanged.
void List::ScrollAndRebindRows(float normalizedPosition) {
    if (normalizedPosition != kNoScrollPosition)
        scrollOffset_ = std::clamp((1 - normalizedPosition) * MaxScrollOffset(), 0.0f, MaxScrollOffset());
    RebindRows();
    onScroll.Raise();
}

void List::Insert(int index, int count) {
    if (count <= 0) return;
    index = std::clamp(index, 0, count_);
    // The anchor and its distance must be read before indices and count_ change. With item 5 first
    // in view, Insert(3, 2) makes it item 7, and OnItemsChanged scrolls so that item 7 has the
    // distance item 5 had.
    const int first = FirstVisibleItem();
    const float offset = OffsetInView(first);
    for (LiveRow& live : liveRows_) {
        if (live.row->index >= index) live.row->index += count;
    }
    // A size of 0 means not measured yet, so new items get a size from sizeOf or their template
    // until they are bound.
    if (columns == 1 && !measuredSizes_.empty()) measuredSizes_.insert(measuredSizes_.begin() + index, count, 0);
    count_ += count;
    OnItemsChanged(first >= index ? first + count : first, offset);
}

void List::Remove(int index, int count) {
    // Computed from the unclamped index, so Remove(-2, 5) removes items 0 to 2.
    const int end = std::min(index + count, count_);
    index = std::max(index, 0);
    if (index >= end) return;
    // The first visible row keeps its place, or if it is removed, the next one that remains.
    int anchor = FirstVisibleItem();
    // With 10 items and item 4 first in view, Remove(3, 4) has end 7, so item 7 is the anchor and
    // later becomes item 3. If nothing follows the removed items, the one before them is used, or
    // -1 if none is left.
    if (anchor >= index && anchor < end) anchor = end < count_ ? end : index - 1;
    const float offset = OffsetInView(anchor);
    for (LiveRow& live : liveRows_) {
        int& item = live.row->index;
        if (item >= end) {
            item -= end - index;
        } else if (item >= index) {
            // An index of -1 lies outside every range of visible items, so the next update frees
            // this row for reuse.
            item = -1;
        }
    }
    if (columns == 1 && !measuredSizes_.empty())
        measuredSizes_.erase(measuredSizes_.begin() + index, measuredSizes_.begin() + end);
    count_ -= end - index;
    OnItemsChanged(anchor >= end ? anchor - (end - index) : anchor, offset);
}

void List::OnItemsChanged(int anchor, float offset) {
    // Lines of a grid hold several items, so after an insertion their old sizes would belong to
    // other items.
    if (columns > 1) measuredSizes_.clear();
    if (!IsReady()) return;
    ComputeLineStarts();
    // Solves the formula of OffsetInView for the scroll offset, which puts the anchor back at its
    // old distance.
    if (anchor >= 0) scrollOffset_ = StartPadding() + LineStart(anchor / columns) - offset;
    scrollOffset_ = std::clamp(scrollOffset_, 0.0f, MaxScrollOffset());
    RebindRows();
}

// ── sizes ──
float List::ViewSize() const { return IsVertical() ? viewSize_.y : viewSize_.x; }

float List::ContentSize(int itemCount) const {
    const float end = IsVertical() ? padding->bottom : padding->right;
    // LineStart of the line after the last includes a trailing gap, which is removed here: 3 lines
    // of 100 with gap 10 give 330 - 10 = 320. The max keeps an empty list from getting a negative
    // size.
    return StartPadding() + std::max(LineStart(LinesOf(itemCount)) - gap, 0.0f) + end;
}

float List::MaxScrollOffset() const { return std::max(ContentSize(count_) - ViewSize(), 0.0f); }

float List::FreeSpaceAfter(int itemCount) const {
    return std::max(ViewSize() - ContentSize(itemCount) + scrollOffset_, 0.0f);
}

void List::ComputeLineStarts() {
    std::vector<float> templateSizes;  // sizes of the row templates in the direction of scrolling
    for (const auto& row : rows) {
        const Vec2 size = row ? RectTransform::Of(row.Get())->Size() : Vec2{};
        templateSizes.push_back(rowSize > 0 ? rowSize : IsVertical() ? size.y : size.x);
    }
    const int lines = Lines(), templateCount = static_cast<int>(templateSizes.size());
    if (templateCount == 1 && lines > 0 && growTo > templateSizes[0]) {
        // One gap is added because every line is counted with a gap after it. With a view of 440,
        // no padding, gap 10 and 3 lines, each gets 450 / 3 - 10 = 140, then limited to the range
        // from the template's size to growTo.
        const float available = ViewSize() - StartPadding() - (IsVertical() ? padding->bottom : padding->right) + gap;
        templateSizes[0] = std::clamp<float>(available / static_cast<float>(lines) - gap, templateSizes[0], growTo);
    }
    // Keeps the sizes known so far and adds zeros for new lines.
    measuredSizes_.resize(measured ? lines : 0);
    lineStarts_.clear();
    lineStep_ = std::max(templateSizes.empty() ? 0 : templateSizes[0], 1.0f) + gap;
    // When all lines have one size, lineStarts_ stays empty and positions are computed as line *
    // lineStep_.
    if (!measured && !sizeOf && templateCount <= 1) return;
    lineStarts_.resize(lines + 1);
    float top = 0;
    for (int line = 0; line < lines; ++line) {
        const int item = line * columns;  // the first item of a line sets the line's size
        float size = measured ? measuredSizes_[line] : 0;
        // A measured size comes first, then sizeOf, then the template. A result of 0 or less falls
        // through to the next.
        if (size <= 0 && sizeOf) size = sizeOf(item);
        if (size <= 0 && templateCount > 0)
            size = templateSizes[std::clamp(RowTemplateIndex(item), 0, templateCount - 1)];
        lineStarts_[line] = top;
        top += std::max(size, 1.0f) + gap;
    }
    // The extra last entry is the end of the last line, so LineSize(line) can read line + 1 for
    // every line.
    lineStarts_[lines] = top;
}

int List::LineAt(float offset) const {
    if (lineStarts_.empty()) return std::clamp(static_cast<int>(offset / lineStep_), 0, std::max(Lines() - 1, 0));
    const auto after = std::upper_bound(lineStarts_.begin(), lineStarts_.end() - 1, offset);
    return std::max(static_cast<int>(after - lineStarts_.begin()) - 1, 0);
}

int List::FirstLineFrom(float offset) const {
    // Returns Lines() when no line begins that late, so the result can serve as an exclusive end
    // of a range.
    if (lineStarts_.empty()) return std::clamp(static_cast<int>(std::ceil(offset / lineStep_)), 0, Lines());
    return static_cast<int>(std::lower_bound(lineStarts_.begin(), lineStarts_.end() - 1, offset) - lineStarts_.begin());
}

int List::FirstVisibleItem() const {
    int first = -1;
    for (const LiveRow& live : liveRows_) {
        const int index = live.row->index;
        if (index < 0 || index >= count_ || (first >= 0 && index >= first)) continue;
        // Rows kept for linesAbove end at or above the view's start and are skipped here.
        if (OffsetInView(index) + LineSize(index / columns) > 0) first = index;
    }
    return first;
}

float List::OffsetInView(int index) const {
    return index < 0 || index >= count_ ? 0 : StartPadding() + LineStart(index / columns) - scrollOffset_;
}

// ── rows ──
ListRow* List::FindLiveRow(int index) const {
    for (const LiveRow& live : liveRows_) {
        if (live.row->index == index) return live.row.get();
    }
    return nullptr;
}

// The list still owns these rows. A pointer becomes invalid once its row is dropped from
// spareRows_ or discarded because its node was destroyed.
std::vector<ListRow*> List::VisibleRows() const {
    std::vector<ListRow*> visible;
    for (const LiveRow& live : liveRows_) visible.push_back(live.row.get());
    return visible;
}

// Binding a row may scroll the list or change its items, which calls Update again. Then the rows are updated once more.
void List::Update() {
    if (!IsReady()) return;
    needsUpdate_ = true;
    if (updating_) return;
    updating_ = true;
    // The limit ends the loop even if every Bind scrolls again. The flag is cleared before the
    // pass, so that a request made during it is noticed.
    for (int round = 0; needsUpdate_ && round < 8; ++round) {
        needsUpdate_ = false;
        RunRowUpdatePass();
    }
    updating_ = false;
}

void List::RunRowUpdatePass() {
    const float from = scrollOffset_ - StartPadding(), to = from + ViewSize();
    int first = 0, last = 0;
    if (count_ > 0 && to > from && rows.Count() > 0) {
        first = std::max(LineAt(from) - linesAbove, 0) * columns;
        last = std::min(FirstLineFrom(to) * columns, count_);
    }

    LiveRows free, staying;
    std::vector<bool> hasRow(std::max(last - first, 0));
    for (LiveRow& live : liveRows_) {
        const ListRow& row = *live.row;
        if (!row.root) continue;  // the row's node was destroyed
        // After items were inserted or reset, the same index may need another template, and then
        // the row can't stay.
        const bool stays = row.index >= first && row.index < last && row.templateIndex == RowTemplateIndex(row.index);
        if (stays) hasRow[row.index - first] = true;
        (stays ? staying : free).push_back(std::move(live));
    }
    liveRows_ = std::move(staying);
    for (int index = first; index < last; ++index) {
        if (!hasRow[index - first]) liveRows_.push_back(ReuseOrMakeRow(index, free));
    }
    RecycleRows(free);
    // New rows were appended at the end. VisibleRows and the choice of the anchor in MeasureRows
    // rely on the order of items.
    std::sort(liveRows_.begin(), liveRows_.end(),
              [](const LiveRow& a, const LiveRow& b) { return a.row->index < b.row->index; });

    content_->SetAnchoredPosition(IsVertical() ? Vec2{0, scrollOffset_} : Vec2{-scrollOffset_, 0});
    const float contentSize = ContentSize(count_);
    content_->SetSizeDelta(IsVertical() ? Vec2{viewSize_.x, contentSize} : Vec2{contentSize, viewSize_.y});
    for (const LiveRow& live : liveRows_) PositionRow(*live.row);

    std::vector<ListRow*> boundRows;
    for (std::size_t i = 0; i < liveRows_.size() && !needsUpdate_; ++i) {
        // The mark is cleared before Bind, so a RebindRows inside Bind can set it again. A nested
        // Update returns at once and leaves liveRows_ alone, so `row` stays valid. Rows not
        // reached keep their mark for the next round.
        if (!std::exchange(liveRows_[i].stale, false)) continue;
        ListRow& row = *liveRows_[i].row;
        RunAndLogErrors(ClassName(), [&] { Bind(row); });
        boundRows.push_back(&row);
    }
    if (measured && columns == 1 && !needsUpdate_) MeasureRows(boundRows);
}

// Returns a row for this item: one of the same template from `free` or else from `spareRows_`, otherwise a new one.
List::LiveRow List::ReuseOrMakeRow(int index, LiveRows& free) {
    const int templateIndex = RowTemplateIndex(index);
    for (LiveRows* from : {&free, &spareRows_}) {
        const auto found = std::find_if(from->begin(), from->end(), [templateIndex](const LiveRow& live) {
            return live.row->templateIndex == templateIndex && live.row->root;
        });
        if (found == from->end()) continue;
        LiveRow live = std::move(*found);
        from->erase(found);
        // Must run before the index changes, as the row still has to show its old item.
        RunAndLogErrors(ClassName(), [&] { BeforeReuse(*live.row); });
        live.row->index = index;
        live.stale = true;
        live.row->root->SetActive(true);
        return live;
    }
    LiveRow live{MakeRow(index), true};
    ListRow& row = *live.row;
    row.index = index;
    row.templateIndex = templateIndex;
    // An index out of range uses the nearest template, while row.templateIndex keeps the original
    // value for later comparisons.
    row.root = rows[std::clamp(templateIndex, 0, rows.Count() - 1)]->Copy(content_->GetNode());
    PositionRow(row);
    row.root->SetActive(true);
    RunAndLogErrors(ClassName(), [&] { row.CollectViews(); });
    return live;
}

void List::RecycleRows(LiveRows& free) {
    for (LiveRow& live : free) {
        live.row->root->SetActive(false);
        spareRows_.push_back(std::move(live));
    }
    // The front holds the rows that were put aside first, so the oldest are destroyed.
    while (spareRows_.size() > kMaxSpareRows) {
        if (spareRows_.front().row->root) spareRows_.front().row->root->Destroy();
        spareRows_.erase(spareRows_.begin());
    }
}

void List::PositionRow(const ListRow& row) const {
    RectTransform* rect = RectTransform::Of(row.root.Get());
    const Insets& edge = padding;
    const auto count = static_cast<float>(columns), column = static_cast<float>(row.index % columns);
    const int line = row.index / columns;
    const float crossPadding = IsVertical() ? edge.left : edge.top;
    const float crossSpace =
        (IsVertical() ? viewSize_.x - edge.left - edge.right : viewSize_.y - edge.top - edge.bottom);
    // With a width of 340, padding 10 on both sides, gap 10 and 3 columns, each gets (320 - 20) /
    // 3 = 100, and the last one starts at 10 + 2 * 110 = 230.
    const float crossSize = (crossSpace - gap * (count - 1)) / count;
    const float start = StartPadding() + LineStart(line), crossStart = crossPadding + column * (crossSize + gap);
    const Vec2 size = IsVertical() ? Vec2{crossSize, LineSize(line)} : Vec2{LineSize(line), crossSize};
    const Vec2 position = IsVertical() ? Vec2{crossStart, start} : Vec2{start, crossStart}, pivot = rect->Pivot();
    rect->SetAnchors({0, 1}, {0, 1});
    rect->SetSizeDelta(size);
    // The anchored position is that of the pivot, with y upwards. A 100 by 60 row at (230, 120)
    // with its pivot in the middle goes to (280, -150).
    rect->SetAnchoredPosition({position.x + pivot.x * size.x, -position.y - (1 - pivot.y) * size.y});
}

// Gives newly bound rows the size of their content. The first row that was there before keeps its place in the view.
void List::MeasureRows(const std::vector<ListRow*>& boundRows) {
    bool changed = false;
    const auto isNew = [&](const LiveRow& live) {
        return std::find(boundRows.begin(), boundRows.end(), live.row.get()) != boundRows.end();
    };
    auto anchor = std::find_if_not(liveRows_.begin(), liveRows_.end(), isNew);
    if (anchor == liveRows_.end()) anchor = liveRows_.begin();
    const int anchorItem = anchor == liveRows_.end() ? -1 : anchor->row->index;
    const float offset = OffsetInView(anchorItem);
    for (const ListRow* row : boundRows) {
        if (!row->root || row->index < 0 || row->index >= count_) continue;
        auto* content = row->root->Get<Layout>();
        const float width = RectTransform::Of(row->root.Get())->Width();
        if (!content) continue;
        // PositionRow has already set the width, so a vertical list gets the height for the final
        // width. With one column, the item index is also the line index.
        const float size = IsVertical() ? content->PreferredHeight(width) : content->PreferredWidth();
        changed |= std::abs(size - LineSize(row->index)) > 0.01f;
        measuredSizes_[row->index] = size;
    }
    if (!changed) return;
    ComputeLineStarts();
    // If a row above the anchor grows from 100 to 130, the anchor moves down by 30, and adding 30
    // to the offset brings it back. The next round then places the rows with their new sizes.
    scrollOffset_ = std::clamp(scrollOffset_ + OffsetInView(anchorItem) - offset, 0.0f, MaxScrollOffset());
    needsUpdate_ = true;
}

// ── scrolling ──
float List::ScrollOffsetOf(int index, float anchorInView, float anchorInRow) const {
    if (count_ == 0) return 0;
    const int line = std::clamp(index, 0, count_ - 1) / columns;
    // For a line of size 100 that starts at 550, a view of 500 and anchors (0.5, 0), this gives
    // 550 - 250 = 300 without padding.
    const float offset = StartPadding() + LineStart(line) + anchorInRow * LineSize(line) - anchorInView * ViewSize();
    return std::clamp(offset, 0.0f, MaxScrollOffset());
}

void List::ScrollToOffset(float offset) {
    offset = std::clamp(offset, 0.0f, MaxScrollOffset());
    if (offset == scrollOffset_) return;
    scrollOffset_ = offset;
    // Rows are updated before the signal, so its handlers find the rows of the new position.
    Update();
    onScroll.Raise();
}

// Scrolls in several rounds, because rows that are measured on the way may change what `computeOffset` returns.
template <class ComputeOffset>
void List::JumpUntilStable(ComputeOffset computeOffset) {
    for (int round = 0; round < 8; ++round) {
        const float target = std::clamp(computeOffset(), 0.0f, MaxScrollOffset());
        if (scrollOffset_ == target) break;
        ScrollToOffset(target);
    }
}

void List::JumpTo(int index, float anchorInView, float anchorInRow) {
    if (!IsReady()) return;
    // Otherwise a running tween or inertia would move the list away from the target again.
    Stop();
    JumpUntilStable([&] { return ScrollOffsetOf(index, anchorInView, anchorInRow); });
}

bool List::ScrollTo(int index, float seconds, float anchorInView, float anchorInRow) {
    if (!IsReady() || count_ == 0 || !GetNode()->IsActive()) return false;
    Stop();
    const auto start = std::make_shared<float>(scrollOffset_);
    scrollTween_ = Tweens::Make(
        this, seconds, [this, start] { *start = scrollOffset_; },
        [=, this](float t) {
            // Computed anew at each step, because rows measured on the way can shift the target.
            // The last step uses the end itself, without rounding errors.
            const float end = ScrollOffsetOf(index, anchorInView, anchorInRow);
            ScrollToOffset(t == 1 ? end : *start + (end - *start) * t);
        });
    return true;
}

float List::NormalizedPosition() const { return MaxScrollOffset() <= 0 ? 1 : 1 - scrollOffset_ / MaxScrollOffset(); }

// Doesn't call Stop, so the tween of ScrollToNormalizedPosition can use it for its steps.
void List::SetNormalizedPosition(float normalizedPosition) {
    if (normalizedPosition != kNoScrollPosition && IsReady())
        JumpUntilStable([&] { return (1 - normalizedPosition) * MaxScrollOffset(); });
}

void List::Stop() {
    scrollTween_.Kill();
    inertia_.Stop();
}

float List::GetItemNormalizedPosition(int index, int count, float size, float startSpace, float endSpace) const {
    const Vec2 rect = RectTransform::Of(GetNode())->Size();
    const float view = IsVertical() ? rect.y : rect.x;
    const float range = std::max(static_cast<float>(count) * size + startSpace + endSpace - view, 0.0f);
    if (range <= std::numeric_limits<float>::denorm_min()) return kNoScrollPosition;
    const auto row = static_cast<float>(std::max(0, std::min(index, count - 1)));
    // Centres the row: 25 rows of 100 in a view of 500 have a range of 2000, and row 7 gives 700 +
    // 50 - 250 = 500, so the result is 0.75. The list's own gap and padding are not used.
    const float offset = std::clamp(row * size + startSpace + size / 2 - view / 2, 0.0f, range);
    return 1 - offset / range;
}

// The tween belongs to the caller and is not kept in scrollTween_, so Stop does not end it.
Tween List::ScrollToNormalizedPosition(float position, float seconds) {
    const auto start = std::make_shared<float>(0.0f);
    return Tweens::Make(
        this, seconds, [this, start] { *start = NormalizedPosition(); },
        [=, this](float t) {
            if (position != kNoScrollPosition)
                SetNormalizedPosition(t == 1 ? position : *start + (position - *start) * t);
        });
}

// ── touches ──
void List::OnFrame() {
    const float distance = inertia_.Advance();
    if (distance != 0) ScrollToOffset(scrollOffset_ + distance);
}

// A touch halts the inertia before any drag begins; scrollTween_ runs on until OnDrag.
void List::OnPotentialDrag(Touch&) { inertia_.Stop(); }

void List::OnDrag(Touch& touch) {
    if (!draggable) return;
    scrollTween_.Kill();
    // The content follows the finger: moving up or to the left increases the offset.
    const float distance = IsVertical() ? touch.movement.y : -touch.movement.x;
    inertia_.Drag(distance);
    ScrollToOffset(scrollOffset_ + distance);
}

void List::OnDragEnd(Touch&) { inertia_.Release(draggable); }

void List::OnWheel(Touch&, Vec2 notches) {
    if (!draggable) return;
    Stop();
    // In a horizontal list the vertical wheel scrolls too.
    ScrollToOffset(scrollOffset_ + (IsVertical() ? -notches.y : notches.x - notches.y) * kUnitsPerWheelNotch);
}
