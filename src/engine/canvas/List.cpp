#include "engine/canvas/List.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/canvas/Layout.h"

namespace {
constexpr float kFits = -999;  // the position of a list that does not scroll
constexpr std::size_t kSpareRows = 2;
}  // namespace

// ── life cycle ──
void List::OnCreate() { MakeViewport(GetNode()); }

void List::MakeReady() {
    if (Ready()) return;
    Layout::Settle(GetNode());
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

void List::OnValue() {
    if (columns < 1) columns.SetSilently(1);
    if (!Ready()) return;
    Measure();
    Update();
}

void List::OnLate() {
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
    own_.clear();
    if (!Ready()) return;
    Layout::Settle(GetNode());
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

void List::RebindAt(float position) {
    if (position != kFits) scrolled_ = std::clamp((1 - position) * Range(), 0.0f, Range());
    Rebind();
    onScroll.Raise();
}

void List::Insert(int index, int count) {
    if (count <= 0) return;
    index = std::clamp(index, 0, count_);
    const int first = FirstSeen();
    const float offset = OffsetOf(first);
    for (Live& live : live_) {
        if (live.row->index >= index) live.row->index += count;
    }
    if (columns == 1 && !own_.empty()) own_.insert(own_.begin() + index, count, 0);
    count_ += count;
    Changed(first >= index ? first + count : first, offset);
}

void List::Remove(int index, int count) {
    const int end = std::min(index + count, count_);
    index = std::max(index, 0);
    if (index >= end) return;
    // The first visible row keeps its place, or if it is removed, the next one that remains.
    int anchor = FirstSeen();
    if (anchor >= index && anchor < end) anchor = end < count_ ? end : index - 1;
    const float offset = OffsetOf(anchor);
    for (Live& live : live_) {
        int& item = live.row->index;
        if (item >= end) {
            item -= end - index;
        } else if (item >= index) {
            item = -1;
        }
    }
    if (columns == 1 && !own_.empty()) own_.erase(own_.begin() + index, own_.begin() + end);
    count_ -= end - index;
    Changed(anchor >= end ? anchor - (end - index) : anchor, offset);
}

void List::Changed(int anchor, float offset) {
    if (columns > 1) own_.clear();
    if (!Ready()) return;
    Measure();
    if (anchor >= 0) scrolled_ = StartSpace() + Top(anchor / columns) - offset;
    scrolled_ = std::clamp(scrolled_, 0.0f, Range());
    Rebind();
}

// ── sizes ──
float List::ViewSize() const { return Upright() ? seenSize_.y : seenSize_.x; }

float List::ContentSize() const {
    const float end = Upright() ? padding->bottom : padding->right;
    return StartSpace() + std::max(Top(Lines()) - gap, 0.0f) + end;
}

float List::Range() const { return std::max(ContentSize() - ViewSize(), 0.0f); }

void List::Measure() {
    std::vector<float> usual;  // of each kind of row
    for (const auto& row : rows) {
        const Vec2 size = row ? RectTransform::Of(row.Get())->Size() : Vec2{};
        usual.push_back(rowSize > 0 ? rowSize : Upright() ? size.y : size.x);
    }
    const int lines = Lines(), kinds = static_cast<int>(usual.size());
    if (kinds == 1 && lines > 0 && growTo > usual[0]) {
        const float room = ViewSize() - StartSpace() - (Upright() ? padding->bottom : padding->right) + gap;
        usual[0] = std::clamp<float>(room / static_cast<float>(lines) - gap, usual[0], growTo);
    }
    own_.resize(measured ? lines : 0);
    tops_.clear();
    step_ = std::max(usual.empty() ? 0 : usual[0], 1.0f) + gap;
    if (!measured && !sizeOf && kinds <= 1) return;
    tops_.resize(lines + 1);
    float top = 0;
    for (int line = 0; line < lines; ++line) {
        const int item = line * columns;  // the first item of a line sets the line's size
        float size = measured ? own_[line] : 0;
        if (size <= 0 && sizeOf) size = sizeOf(item);
        if (size <= 0 && kinds > 0) size = usual[std::clamp(KindOf(item), 0, kinds - 1)];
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

int List::FirstSeen() const {
    int first = -1;
    for (const Live& live : live_) {
        const int index = live.row->index;
        if (index < 0 || index >= count_ || (first >= 0 && index >= first)) continue;
        if (OffsetOf(index) + LineSize(index / columns) > 0) first = index;
    }
    return first;
}

float List::OffsetOf(int index) const {
    return index < 0 || index >= count_ ? 0 : StartSpace() + Top(index / columns) - scrolled_;
}

// ── rows ──
ListRow* List::RowOf(int index) const {
    for (const Live& live : live_) {
        if (live.row->index == index) return live.row.get();
    }
    return nullptr;
}

std::vector<ListRow*> List::SeenRows() const {
    std::vector<ListRow*> seen;
    for (const Live& live : live_) seen.push_back(live.row.get());
    return seen;
}

// Binding a row may scroll the list or change its items. Then everything runs once more.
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
    const float from = scrolled_ - StartSpace(), to = from + ViewSize();
    int first = 0, last = 0;
    if (count_ > 0 && to > from && rows.Count() > 0) {
        first = std::max(LineAt(from) - linesAbove, 0) * columns;
        last = std::min(LineAfter(to) * columns, count_);
    }

    Rows free, kept;
    std::vector<bool> shown(std::max(last - first, 0));
    for (Live& live : live_) {
        const ListRow& row = *live.row;
        if (!row.root) continue;  // its node was destroyed
        const bool stays = row.index >= first && row.index < last && row.kind == KindOf(row.index);
        if (stays) shown[row.index - first] = true;
        (stays ? kept : free).push_back(std::move(live));
    }
    live_ = std::move(kept);
    for (int index = first; index < last; ++index) {
        if (!shown[index - first]) live_.push_back(Take(index, free));
    }
    Dispose(free);
    std::sort(live_.begin(), live_.end(), [](const Live& a, const Live& b) { return a.row->index < b.row->index; });

    content_->SetAnchoredPosition(Upright() ? Vec2{0, scrolled_} : Vec2{-scrolled_, 0});
    content_->SetSizeDelta(Upright() ? Vec2{seenSize_.x, ContentSize()} : Vec2{ContentSize(), seenSize_.y});
    for (const Live& live : live_) Put(*live.row);

    std::vector<ListRow*> bound;
    for (std::size_t i = 0; i < live_.size() && !again_; ++i) {
        if (!std::exchange(live_[i].stale, false)) continue;
        ListRow& row = *live_[i].row;
        Border(ClassName(), [&] { Bind(row); });
        bound.push_back(&row);
    }
    if (measured && columns == 1 && !again_) MeasureRows(bound);
}

// A row for this item: a free or spare one of its kind, else a new one.
List::Live List::Take(int index, Rows& free) {
    const int kind = KindOf(index);
    for (Rows* from : {&free, &spare_}) {
        const auto found = std::find_if(from->begin(), from->end(),
                                        [kind](const Live& live) { return live.row->kind == kind && live.row->root; });
        if (found == from->end()) continue;
        Live live = std::move(*found);
        from->erase(found);
        Border(ClassName(), [&] { BeforeRebind(*live.row); });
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
    Border(ClassName(), [&] { row.CollectViews(); });
    return live;
}

void List::Dispose(Rows& free) {
    for (Live& live : free) {
        live.row->root->SetActive(false);
        spare_.push_back(std::move(live));
    }
    while (spare_.size() > kSpareRows) {
        if (spare_.front().row->root) spare_.front().row->root->Destroy();
        spare_.erase(spare_.begin());
    }
}

void List::Put(const ListRow& row) const {
    RectTransform* rect = RectTransform::Of(row.root.Get());
    const Insets& edge = padding;
    const auto count = static_cast<float>(columns), column = static_cast<float>(row.index % columns);
    const int line = row.index / columns;
    const float aside = Upright() ? edge.left : edge.top;
    const float room = (Upright() ? seenSize_.x - edge.left - edge.right : seenSize_.y - edge.top - edge.bottom);
    const float across = (room - gap * (count - 1)) / count;
    const float start = StartSpace() + Top(line), beside = aside + column * (across + gap);
    const Vec2 size = Upright() ? Vec2{across, LineSize(line)} : Vec2{LineSize(line), across};
    const Vec2 place = Upright() ? Vec2{beside, start} : Vec2{start, beside}, pivot = rect->Pivot();
    rect->SetAnchors({0, 1}, {0, 1});
    rect->SetSizeDelta(size);
    rect->SetAnchoredPosition({place.x + pivot.x * size.x, -place.y - (1 - pivot.y) * size.y});
}

// Gives newly bound rows the size of their content. The first row that was there before keeps its place in the view.
void List::MeasureRows(const std::vector<ListRow*>& bound) {
    bool changed = false;
    const auto isNew = [&](const Live& live) {
        return std::find(bound.begin(), bound.end(), live.row.get()) != bound.end();
    };
    auto anchor = std::find_if_not(live_.begin(), live_.end(), isNew);
    if (anchor == live_.end()) anchor = live_.begin();
    const int held = anchor == live_.end() ? -1 : anchor->row->index;
    const float offset = OffsetOf(held);
    for (const ListRow* row : bound) {
        if (!row->root || row->index < 0 || row->index >= count_) continue;
        auto* content = row->root->Get<Layout>();
        const float width = RectTransform::Of(row->root.Get())->Width();
        if (!content) continue;
        const float size = Upright() ? content->WantedHeight(width) : content->WantedWidth();
        changed |= std::abs(size - LineSize(row->index)) > 0.01f;
        own_[row->index] = size;
    }
    if (!changed) return;
    Measure();
    scrolled_ = std::clamp(scrolled_ + OffsetOf(held) - offset, 0.0f, Range());
    again_ = true;
}

// ── scrolling ──
float List::PlaceOf(int index, float inView, float inRow) const {
    if (count_ == 0) return 0;
    const int line = std::clamp(index, 0, count_ - 1) / columns;
    const float place = StartSpace() + Top(line) + inRow * LineSize(line) - inView * ViewSize();
    return std::clamp(place, 0.0f, Range());
}

void List::Scroll(float scrolled) {
    scrolled = std::clamp(scrolled, 0.0f, Range());
    if (scrolled == scrolled_) return;
    scrolled_ = scrolled;
    Update();
    onScroll.Raise();
}

// Scrolls to a place in several rounds: rows that are measured on the way may move it.
template <class Place>
void List::Reach(Place place) {
    for (int round = 0; round < 8; ++round) {
        const float aim = std::clamp(place(), 0.0f, Range());
        if (scrolled_ == aim) break;
        Scroll(aim);
    }
}

void List::JumpTo(int index, float inView, float inRow) {
    if (!Ready()) return;
    Stop();
    Reach([&] { return PlaceOf(index, inView, inRow); });
}

bool List::ScrollTo(int index, float seconds, float inView, float inRow) {
    if (!Ready() || count_ == 0 || !GetNode()->Active()) return false;
    Stop();
    const auto start = std::make_shared<float>(scrolled_);
    smooth_ = Tweens::Make(
        this, seconds, [this, start] { *start = scrolled_; },
        [=, this](float t) {
            const float end = PlaceOf(index, inView, inRow);
            Scroll(t == 1 ? end : *start + (end - *start) * t);
        });
    return true;
}

float List::Position() const { return Range() <= 0 ? 1 : 1 - scrolled_ / Range(); }

void List::SetPosition(float position) {
    if (position != kFits && Ready()) Reach([&] { return (1 - position) * Range(); });
}

void List::Stop() {
    smooth_.Kill();
    motion_.Stop();
}

float List::GetItemNormalizedPosition(int index, int count, float size, float startSpace, float endSpace) const {
    const Vec2 rect = RectTransform::Of(GetNode())->Size();
    const float view = Upright() ? rect.y : rect.x;
    const float range = std::max(static_cast<float>(count) * size + startSpace + endSpace - view, 0.0f);
    if (range <= std::numeric_limits<float>::denorm_min()) return kFits;
    const auto row = static_cast<float>(std::max(0, std::min(index, count - 1)));
    const float offset = std::clamp(row * size + startSpace + size / 2 - view / 2, 0.0f, range);
    return 1 - offset / range;
}

Tween List::ScrollToNormalizedPosition(float position, float seconds) {
    const auto start = std::make_shared<float>(0.0f);
    return Tweens::Make(
        this, seconds, [this, start] { *start = Position(); },
        [=, this](float t) {
            if (position != kFits) SetPosition(t == 1 ? position : *start + (position - *start) * t);
        });
}

// ── touches ──
void List::OnFrame() {
    const float way = motion_.Run();
    if (way != 0) Scroll(scrolled_ + way);
}

void List::OnTouched(Touch&) { motion_.Stop(); }

void List::OnDrag(Touch& touch) {
    if (!draggable) return;
    smooth_.Kill();
    const float way = Upright() ? touch.moved.y : -touch.moved.x;
    motion_.Drag(way);
    Scroll(scrolled_ + way);
}

void List::OnDragEnd(Touch&) { motion_.Let(draggable); }

void List::OnWheel(Touch&, Vec2 notches) {
    if (!draggable) return;
    Stop();
    Scroll(scrolled_ + (Upright() ? -notches.y : notches.x - notches.y) * kWheelStep);
}
