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

void List::MakeReady() {
    if (Ready()) return;
    Layout::RunPendingAbove(GetNode());
    for (const auto& row : rows) {
        if (row) row->SetActive(false);
    }
    RectTransform* content = RectTransform::Create("Content", GetNode(), {});
    content->SetPivot({0, 1});
    content->SetAnchors({0, 1}, {0, 1});
    content_ = content;
    seenSize_ = RectTransform::Of(GetNode())->Size();
    Measure();
    Update();
}

void List::OnValueChanged() {
    if (columns < 1) columns.SetSilently(1);
    if (!Ready()) return;
    Measure();
    Update();
}

void List::OnLateFrame() {
    const Vec2 size = RectTransform::Of(GetNode())->Size();
    if (!Ready() || size == seenSize_) return;
    seenSize_ = size;
    if (growTo > 0) Measure();
    Scroll(scrolled_);
    Update();
}

// ── items ──
void List::Reset(int count) {
    count_ = std::max(count, 0);
    measuredSizes_.clear();
    if (!Ready()) return;
    Layout::RunPendingAbove(GetNode());
    seenSize_ = RectTransform::Of(GetNode())->Size();
    Measure();
    scrolled_ = std::clamp(scrolled_, 0.0f, Range());
    Rebind();
}

void List::Show(int count, std::function<void(ListRow&)> bind) {
    bind_ = std::move(bind);
    Reset(count);
}

void List::Bind(ListRow& row) {
    if (bind_) bind_(row);
}

void List::Rebind() {
    for (Live& live : live_) live.stale = true;
    if (Ready()) Update();
}

void List::ScrollAndRebind(float position) {
    if (position != kNoScrollPosition) scrolled_ = std::clamp((1 - position) * Range(), 0.0f, Range());
    Rebind();
    onScroll.Raise();
}

void List::Insert(int index, int count) {
    if (count <= 0) return;
    index = std::clamp(index, 0, count_);
    const int first = FirstVisibleItem();
    const float offset = OffsetInView(first);
    for (Live& live : live_) {
        if (live.row->index >= index) live.row->index += count;
    }
    if (columns == 1 && !measuredSizes_.empty()) measuredSizes_.insert(measuredSizes_.begin() + index, count, 0);
    count_ += count;
    Changed(first >= index ? first + count : first, offset);
}

void List::Remove(int index, int count) {
    const int end = std::min(index + count, count_);
    index = std::max(index, 0);
    if (index >= end) return;
    // The first visible row keeps its place, or if it is removed, the next one that remains.
    int anchor = FirstVisibleItem();
    if (anchor >= index && anchor < end) anchor = end < count_ ? end : index - 1;
    const float offset = OffsetInView(anchor);
    for (Live& live : live_) {
        int& item = live.row->index;
        if (item >= end) {
            item -= end - index;
        } else if (item >= index) {
            item = -1;
        }
    }
    if (columns == 1 && !measuredSizes_.empty())
        measuredSizes_.erase(measuredSizes_.begin() + index, measuredSizes_.begin() + end);
    count_ -= end - index;
    Changed(anchor >= end ? anchor - (end - index) : anchor, offset);
}

void List::Changed(int anchor, float offset) {
    if (columns > 1) measuredSizes_.clear();
    if (!Ready()) return;
    Measure();
    if (anchor >= 0) scrolled_ = StartPadding() + Top(anchor / columns) - offset;
    scrolled_ = std::clamp(scrolled_, 0.0f, Range());
    Rebind();
}

// ── sizes ──
float List::ViewSize() const { return IsVertical() ? seenSize_.y : seenSize_.x; }

float List::ContentSize() const {
    const float end = IsVertical() ? padding->bottom : padding->right;
    return StartPadding() + std::max(Top(Lines()) - gap, 0.0f) + end;
}

float List::Range() const { return std::max(ContentSize() - ViewSize(), 0.0f); }

void List::Measure() {
    std::vector<float> usual;  // sizes of the row templates in the direction of scrolling
    for (const auto& row : rows) {
        const Vec2 size = row ? RectTransform::Of(row.Get())->Size() : Vec2{};
        usual.push_back(rowSize > 0 ? rowSize : IsVertical() ? size.y : size.x);
    }
    const int lines = Lines(), kinds = static_cast<int>(usual.size());
    if (kinds == 1 && lines > 0 && growTo > usual[0]) {
        const float room = ViewSize() - StartPadding() - (IsVertical() ? padding->bottom : padding->right) + gap;
        usual[0] = std::clamp<float>(room / static_cast<float>(lines) - gap, usual[0], growTo);
    }
    measuredSizes_.resize(measured ? lines : 0);
    tops_.clear();
    step_ = std::max(usual.empty() ? 0 : usual[0], 1.0f) + gap;
    if (!measured && !sizeOf && kinds <= 1) return;
    tops_.resize(lines + 1);
    float top = 0;
    for (int line = 0; line < lines; ++line) {
        const int item = line * columns;  // the first item of a line sets the line's size
        float size = measured ? measuredSizes_[line] : 0;
        if (size <= 0 && sizeOf) size = sizeOf(item);
        if (size <= 0 && kinds > 0) size = usual[std::clamp(RowTemplateIndex(item), 0, kinds - 1)];
        tops_[line] = top;
        top += std::max(size, 1.0f) + gap;
    }
    tops_[lines] = top;
}

int List::LineAt(float place) const {
    if (tops_.empty()) return std::clamp(static_cast<int>(place / step_), 0, std::max(Lines() - 1, 0));
    const auto after = std::upper_bound(tops_.begin(), tops_.end() - 1, place);
    return std::max(static_cast<int>(after - tops_.begin()) - 1, 0);
}

int List::LineAfter(float place) const {
    if (tops_.empty()) return std::clamp(static_cast<int>(std::ceil(place / step_)), 0, Lines());
    return static_cast<int>(std::lower_bound(tops_.begin(), tops_.end() - 1, place) - tops_.begin());
}

int List::FirstVisibleItem() const {
    int first = -1;
    for (const Live& live : live_) {
        const int index = live.row->index;
        if (index < 0 || index >= count_ || (first >= 0 && index >= first)) continue;
        if (OffsetInView(index) + LineSize(index / columns) > 0) first = index;
    }
    return first;
}

float List::OffsetInView(int index) const {
    return index < 0 || index >= count_ ? 0 : StartPadding() + Top(index / columns) - scrolled_;
}

// ── rows ──
ListRow* List::RowOf(int index) const {
    for (const Live& live : live_) {
        if (live.row->index == index) return live.row.get();
    }
    return nullptr;
}

std::vector<ListRow*> List::VisibleRows() const {
    std::vector<ListRow*> seen;
    for (const Live& live : live_) seen.push_back(live.row.get());
    return seen;
}

// Binding a row may scroll the list or change its items, which calls Update again. Then the rows are updated once more.
void List::Update() {
    if (!Ready()) return;
    again_ = true;
    if (updating_) return;
    updating_ = true;
    for (int round = 0; again_ && round < 8; ++round) {
        again_ = false;
        UpdateOnce();
    }
    updating_ = false;
}

void List::UpdateOnce() {
    const float from = scrolled_ - StartPadding(), to = from + ViewSize();
    int first = 0, last = 0;
    if (count_ > 0 && to > from && rows.Count() > 0) {
        first = std::max(LineAt(from) - linesAbove, 0) * columns;
        last = std::min(LineAfter(to) * columns, count_);
    }

    Rows free, kept;
    std::vector<bool> shown(std::max(last - first, 0));
    for (Live& live : live_) {
        const ListRow& row = *live.row;
        if (!row.root) continue;  // the row's node was destroyed
        const bool stays = row.index >= first && row.index < last && row.kind == RowTemplateIndex(row.index);
        if (stays) shown[row.index - first] = true;
        (stays ? kept : free).push_back(std::move(live));
    }
    live_ = std::move(kept);
    for (int index = first; index < last; ++index) {
        if (!shown[index - first]) live_.push_back(Take(index, free));
    }
    RecycleRows(free);
    std::sort(live_.begin(), live_.end(), [](const Live& a, const Live& b) { return a.row->index < b.row->index; });

    content_->SetAnchoredPosition(IsVertical() ? Vec2{0, scrolled_} : Vec2{-scrolled_, 0});
    content_->SetSizeDelta(IsVertical() ? Vec2{seenSize_.x, ContentSize()} : Vec2{ContentSize(), seenSize_.y});
    for (const Live& live : live_) Put(*live.row);

    std::vector<ListRow*> bound;
    for (std::size_t i = 0; i < live_.size() && !again_; ++i) {
        if (!std::exchange(live_[i].stale, false)) continue;
        ListRow& row = *live_[i].row;
        RunAndLogErrors(ClassName(), [&] { Bind(row); });
        bound.push_back(&row);
    }
    if (measured && columns == 1 && !again_) MeasureRows(bound);
}

// Returns a row for this item: one of the same template from `free` or else from `spare_`, otherwise a new one.
List::Live List::Take(int index, Rows& free) {
    const int kind = RowTemplateIndex(index);
    for (Rows* from : {&free, &spare_}) {
        const auto found = std::find_if(from->begin(), from->end(),
                                        [kind](const Live& live) { return live.row->kind == kind && live.row->root; });
        if (found == from->end()) continue;
        Live live = std::move(*found);
        from->erase(found);
        RunAndLogErrors(ClassName(), [&] { BeforeRebind(*live.row); });
        live.row->index = index;
        live.stale = true;
        live.row->root->SetActive(true);
        return live;
    }
    Live live{MakeRow(index), true};
    ListRow& row = *live.row;
    row.index = index;
    row.kind = kind;
    row.root = rows[std::clamp(kind, 0, rows.Count() - 1)]->Copy(content_->GetNode());
    Put(row);
    row.root->SetActive(true);
    RunAndLogErrors(ClassName(), [&] { row.CollectViews(); });
    return live;
}

void List::RecycleRows(Rows& free) {
    for (Live& live : free) {
        live.row->root->SetActive(false);
        spare_.push_back(std::move(live));
    }
    while (spare_.size() > kMaxSpareRows) {
        if (spare_.front().row->root) spare_.front().row->root->Destroy();
        spare_.erase(spare_.begin());
    }
}

void List::Put(const ListRow& row) const {
    RectTransform* rect = RectTransform::Of(row.root.Get());
    const Insets& edge = padding;
    const auto count = static_cast<float>(columns), column = static_cast<float>(row.index % columns);
    const int line = row.index / columns;
    const float aside = IsVertical() ? edge.left : edge.top;
    const float room = (IsVertical() ? seenSize_.x - edge.left - edge.right : seenSize_.y - edge.top - edge.bottom);
    const float across = (room - gap * (count - 1)) / count;
    const float start = StartPadding() + Top(line), beside = aside + column * (across + gap);
    const Vec2 size = IsVertical() ? Vec2{across, LineSize(line)} : Vec2{LineSize(line), across};
    const Vec2 place = IsVertical() ? Vec2{beside, start} : Vec2{start, beside}, pivot = rect->Pivot();
    rect->SetAnchors({0, 1}, {0, 1});
    rect->SetSizeDelta(size);
    rect->SetAnchoredPosition({place.x + pivot.x * size.x, -place.y - (1 - pivot.y) * size.y});
}

// Gives newly bound rows the size of their content. The first row that was there before keeps its place in the view.
void List::MeasureRows(const std::vector<ListRow*>& boundRows) {
    bool changed = false;
    const auto isNew = [&](const Live& live) {
        return std::find(boundRows.begin(), boundRows.end(), live.row.get()) != boundRows.end();
    };
    auto anchor = std::find_if_not(live_.begin(), live_.end(), isNew);
    if (anchor == live_.end()) anchor = live_.begin();
    const int held = anchor == live_.end() ? -1 : anchor->row->index;
    const float offset = OffsetInView(held);
    for (const ListRow* row : boundRows) {
        if (!row->root || row->index < 0 || row->index >= count_) continue;
        auto* content = row->root->Get<Layout>();
        const float width = RectTransform::Of(row->root.Get())->Width();
        if (!content) continue;
        const float size = IsVertical() ? content->RequestedHeight(width) : content->RequestedWidth();
        changed |= std::abs(size - LineSize(row->index)) > 0.01f;
        measuredSizes_[row->index] = size;
    }
    if (!changed) return;
    Measure();
    scrolled_ = std::clamp(scrolled_ + OffsetInView(held) - offset, 0.0f, Range());
    again_ = true;
}

// ── scrolling ──
float List::ScrollOffsetOf(int index, float anchorInView, float anchorInRow) const {
    if (count_ == 0) return 0;
    const int line = std::clamp(index, 0, count_ - 1) / columns;
    const float place = StartPadding() + Top(line) + anchorInRow * LineSize(line) - anchorInView * ViewSize();
    return std::clamp(place, 0.0f, Range());
}

void List::Scroll(float scrolled) {
    scrolled = std::clamp(scrolled, 0.0f, Range());
    if (scrolled == scrolled_) return;
    scrolled_ = scrolled;
    Update();
    onScroll.Raise();
}

// Scrolls in several rounds, because rows that are measured on the way may move the target.
template <class Place>
void List::JumpToOffset(Place computeOffset) {
    for (int round = 0; round < 8; ++round) {
        const float aim = std::clamp(computeOffset(), 0.0f, Range());
        if (scrolled_ == aim) break;
        Scroll(aim);
    }
}

void List::JumpTo(int index, float anchorInView, float anchorInRow) {
    if (!Ready()) return;
    Stop();
    JumpToOffset([&] { return ScrollOffsetOf(index, anchorInView, anchorInRow); });
}

bool List::ScrollTo(int index, float seconds, float anchorInView, float anchorInRow) {
    if (!Ready() || count_ == 0 || !GetNode()->Active()) return false;
    Stop();
    const auto start = std::make_shared<float>(scrolled_);
    smooth_ = Tweens::Make(
        this, seconds, [this, start] { *start = scrolled_; },
        [=, this](float t) {
            const float end = ScrollOffsetOf(index, anchorInView, anchorInRow);
            Scroll(t == 1 ? end : *start + (end - *start) * t);
        });
    return true;
}

float List::Position() const { return Range() <= 0 ? 1 : 1 - scrolled_ / Range(); }

void List::SetPosition(float normalizedPosition) {
    if (normalizedPosition != kNoScrollPosition && Ready())
        JumpToOffset([&] { return (1 - normalizedPosition) * Range(); });
}

void List::Stop() {
    smooth_.Kill();
    motion_.Stop();
}

float List::GetItemNormalizedPosition(int index, int count, float size, float startSpace, float endSpace) const {
    const Vec2 rect = RectTransform::Of(GetNode())->Size();
    const float view = IsVertical() ? rect.y : rect.x;
    const float range = std::max(static_cast<float>(count) * size + startSpace + endSpace - view, 0.0f);
    if (range <= std::numeric_limits<float>::denorm_min()) return kNoScrollPosition;
    const auto row = static_cast<float>(std::max(0, std::min(index, count - 1)));
    const float offset = std::clamp(row * size + startSpace + size / 2 - view / 2, 0.0f, range);
    return 1 - offset / range;
}

Tween List::ScrollToNormalizedPosition(float position, float seconds) {
    const auto start = std::make_shared<float>(0.0f);
    return Tweens::Make(
        this, seconds, [this, start] { *start = Position(); },
        [=, this](float t) {
            if (position != kNoScrollPosition) SetPosition(t == 1 ? position : *start + (position - *start) * t);
        });
}

// ── touches ──
void List::OnFrame() {
    const float way = motion_.Run();
    if (way != 0) Scroll(scrolled_ + way);
}

void List::OnPotentialDrag(Touch&) { motion_.Stop(); }

void List::OnDrag(Touch& touch) {
    if (!draggable) return;
    smooth_.Kill();
    const float way = IsVertical() ? touch.moved.y : -touch.moved.x;
    motion_.Drag(way);
    Scroll(scrolled_ + way);
}

void List::OnDragEnd(Touch&) { motion_.Release(draggable); }

void List::OnWheel(Touch&, Vec2 notches) {
    if (!draggable) return;
    Stop();
    Scroll(scrolled_ + (IsVertical() ? -notches.y : notches.x - notches.y) * kUnitsPerWheelNotch);
}
