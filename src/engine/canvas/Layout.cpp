/*
 * Gives the children of rows, columns and grids their sizes and positions, working from the outer
 * layouts to the inner ones. Changes travel upwards: Invalidate marks a layout and the unbroken
 * chain of layouts above it, and a hash of sizes finds changes that nobody announced. Refresh then
 * runs the affected layouts, each of which sets its own size if no layout above does, arranges its
 * children and stores a new hash. Rows and columns measure their children in temporary slots
 * first, while a grid calculates one cell size for all.
 */
#include "engine/canvas/Layout.h"

#include <algorithm>

#include "engine/scene/Scene.h"

namespace {
// Lets Refresh return without hashing anything. Invalidate sets it and Refresh clears it.
bool anyNeedsLayout = false;

// Takes the first enabled component that can measure itself. Layouts are such components too, so a
// nested layout is measured like a text. Null means that the child has only its present size.
SizedContent* FindSizedContent(const Node* node) {
    for (Component* component : node->Components()) {
        if (!component->IsEnabled()) continue;
        if (auto* measured = dynamic_cast<SizedContent*>(component)) return measured;
    }
    return nullptr;
}

// Middle and Stretch both halve the space, so a child 40 wide in 100 starts at 30. If `available`
// is negative, a centred child sticks out equally on both sides.
float AlignmentOffset(Align align, float available) {
    if (align == Align::Start) return 0;
    return align == Align::End ? available : available / 2;
}
}  // namespace

void LayoutItem::OnValueChanged() { Layout::Invalidate(GetNode()); }

// ── what all layouts share ──
void Layout::Invalidate(const Node* node) {
    for (const Node* ancestor = node; ancestor; ancestor = ancestor->Parent()) {
        auto* layout = ancestor->Get<Layout>();
        if (!layout && ancestor != node) break;  // without a layout, a node's size doesn't depend on its children
        if (!layout) continue;
        // Set even if the layout is already marked: needsLayout_ starts as true, so a new layout
        // may be marked while this flag is still false.
        anyNeedsLayout = true;
        if (layout->needsLayout_) break;  // the layouts above are already marked
        layout->needsLayout_ = true;
    }
}

std::vector<RectTransform*> Layout::ArrangedChildren() const {
    std::vector<RectTransform*> items;
    for (Node* child : GetNode()->Children()) {
        // Looks at the child's own state, so the children of an inactive node can be arranged
        // before it is shown.
        if (!child->IsActiveSelf()) continue;
        const auto* item = child->Get<LayoutItem>();
        if (!item || !item->ignored) items.push_back(RectTransform::Of(child));
    }
    return items;
}

std::size_t Layout::HashSizes() const {
    std::size_t hash = 0;
    // Multiplying after each step makes the order count, so two children that swap places change
    // the hash.
    const auto add = [&hash](std::size_t value) { hash = (hash ^ value) * 0x9E3779B97F4A7C15u; };
    const auto addSize = [&add](const RectTransform* rect) {
        const Vec2 size = rect->Size();
        add(std::hash<float>()(size.x));
        add(std::hash<float>()(size.y));
    };
    addSize(RectTransform::Of(GetNode()));
    for (Node* child : GetNode()->Children()) {
        if (!child->IsActiveSelf()) continue;
        // The address reveals a child that was replaced by another of the same size.
        add(reinterpret_cast<std::size_t>(child));
        addSize(RectTransform::Of(child));
    }
    return hash;
}

Vec2 Layout::InnerSize() const {
    const Insets& edge = padding;
    return RectTransform::Of(GetNode())->Size() - Vec2{edge.left + edge.right, edge.top + edge.bottom};
}

// `position` leads to the child's top-left corner, but the rect is placed by its pivot and with y
// up. With a padding of 10 left and 5 top, position (20, 0), size (100, 40) and a centred pivot,
// the result is (80, -25).
void Layout::PlaceChild(RectTransform* item, Vec2 position, Vec2 size) const {
    item->SetAnchors({0, 1}, {0, 1});
    item->SetSizeDelta(size);
    const Vec2 pivot = item->Pivot();
    item->SetAnchoredPosition(
        {padding->left + position.x + pivot.x * size.x, -padding->top - position.y - (1 - pivot.y) * size.y});
}

void Layout::Run() {
    needsLayout_ = false;
    const Node* parent = GetNode()->Parent();
    const auto* item = GetNode()->Get<LayoutItem>();
    // Below another layout, that layout has already included this one's preferred size in its own
    // arrangement. Setting it here as well would override the result.
    const bool controlsItsSize =
        !parent || !parent->Get<Layout>() || (item && item->ignored);  // no layout above sets its size
    RectTransform* rect = RectTransform::Of(GetNode());
    if (controlsItsSize && fitWidth) rect->SetWidth(PreferredWidth());
    // The width must be final first, because the height of wrapped content depends on it.
    if (controlsItsSize && fitHeight) rect->SetHeight(PreferredHeight(rect->Width()));
    ArrangeChildren();
    // Taken after arranging, so the sizes that this run has set don't count as a change.
    lastHash_ = HashSizes();
}

// Runs the layouts whether marked or not. A parent has to come before its children, since they
// arrange themselves in the size that it gives them.
void Layout::RunNow(Node* node) {
    for (Layout* layout : node->GetAllInChildren<Layout>(true)) layout->Run();
}

void Layout::RunPendingAncestors(Node* node) {
    Node* highest = nullptr;
    for (Node* ancestor = node; ancestor; ancestor = ancestor->Parent()) {
        const auto* layout = ancestor->Get<Layout>();
        // Keeps climbing after a match, because a pending layout further up can still change the
        // size of everything below it.
        if (layout && (layout->needsLayout_ || layout->HashSizes() != layout->lastHash_)) highest = ancestor;
    }
    if (highest) RunNow(highest);
}

void Layout::Refresh(const std::vector<Layout*>& layouts) {
    static unsigned lastSceneVersion = 0, lastResizeCount = 0;
    if (!anyNeedsLayout && lastSceneVersion == Scene::Version() && lastResizeCount == RectTransform::TotalResizeCount())
        return;
    // Marks before anything runs. A parent comes earlier in the list than the child whose size has
    // changed, so it would otherwise be passed over before the change is found.
    for (Layout* layout : layouts) {
        if (!layout->needsLayout_ && layout->HashSizes() != layout->lastHash_) Invalidate(layout->GetNode());
    }
    for (Layout* layout : layouts) {
        // Hashes again, because a parent that has just run may have resized this layout. With
        // parents first, one pass carries the new sizes down.
        if (layout->needsLayout_ || layout->HashSizes() != layout->lastHash_) layout->Run();
    }
    anyNeedsLayout = false;
    // Read after the runs, so that the resizes made here don't start another round in the next
    // frame.
    lastSceneVersion = Scene::Version();
    lastResizeCount = RectTransform::TotalResizeCount();
}

// ── row and column ──
struct LinearLayout::Slot {
    RectTransform* rect = nullptr;
    SizedContent* content = nullptr;
    float width = -1, height = -1;  // fixed sizes; below 0: none
    float grow = 0;
    bool keepsWidth = false;  // true: not stretched, because its own layout has fitWidth
    Vec2 size;

    // A stretched child without content counts as 0. Its present width only comes from an earlier
    // stretch, and counting it would keep a layout with fitWidth from ever getting narrower.
    float NaturalWidth(bool stretched) const {
        if (width >= 0) return width;
        if (content) return content->PreferredWidth();
        return stretched ? 0 : rect->Width();
    }
    float NaturalHeight(bool stretched) const {
        if (height >= 0) return height;
        // Needs the final size.x, so the width must be set before this is called.
        if (content) return content->PreferredHeight(size.x);
        return stretched ? 0 : rect->Height();
    }
};

LinearLayout::LinearLayout(bool vertical, Align across)
    : align(this, "align", Align::Start), across(this, "across", across), vertical_(vertical) {}

std::vector<LinearLayout::Slot> LinearLayout::MakeUnmeasuredSlots() const {
    std::vector<Slot> slots;
    for (RectTransform* rect : ArrangedChildren()) {
        Slot slot;
        slot.rect = rect;
        slot.content = FindSizedContent(rect->GetNode());
        if (const auto* item = rect->GetNode()->Get<LayoutItem>()) {
            slot.width = item->width;
            slot.height = item->height;
            slot.grow = item->grow;
        }
        // Without content the cast gives null, and keepsWidth stays false.
        const auto* layout = dynamic_cast<Layout*>(slot.content);
        slot.keepsWidth = layout && layout->fitWidth;
        slots.push_back(slot);
    }
    return slots;
}

// The children with the sizes that they get in this space. `available.y` is below 0 while the height is not known yet.
std::vector<LinearLayout::Slot> LinearLayout::MeasureSlots(Vec2 available) const {
    auto slots = MakeUnmeasuredSlots();
    const bool stretch = across == Align::Stretch;
    float growing = 0;
    for (const Slot& slot : slots) growing += slot.grow;
    // There is one gap fewer than children. The maximum keeps the unsigned subtraction from
    // wrapping when there are none.
    float remaining =
        (vertical_ ? available.y : available.x) - gap * static_cast<float>(std::max<std::size_t>(slots.size(), 1) - 1);

    if (!vertical_) {
        float shrinkableWidth = 0;  // width of the texts and layouts, which may become narrower than they request
        for (Slot& slot : slots) {
            // A growing child without a fixed width starts at 0 and lives from its share. With a
            // fixed width, it gets the share on top.
            slot.size.x = slot.grow > 0 && slot.width < 0 ? 0 : slot.NaturalWidth(false);
            remaining -= slot.size.x;
            if (slot.width < 0 && slot.content) shrinkableWidth += slot.size.x;
        }
        for (Slot& slot : slots) {
            // `remaining` stays the same in this loop, so the shares add up to it: 200 left over
            // for grow 1 and grow 3 gives 50 and 150.
            if (remaining > 0 && slot.grow > 0) slot.size.x += remaining * slot.grow / growing;
            // Texts and layouts give way in proportion to their width: 200 and 100 with 60 missing
            // become 160 and 80. Fixed children and those without content keep their size, so the
            // row can still run over.
            if (remaining < 0 && slot.width < 0 && slot.content && shrinkableWidth > 0) {
                slot.size.x = std::max(0.0f, slot.size.x + remaining * slot.size.x / shrinkableWidth);
            }
        }
        // Heights need a second pass, since the width of each child is final only after sharing.
        for (Slot& slot : slots) {
            const bool fillsLine = stretch && slot.height < 0 && available.y >= 0;
            slot.size.y = fillsLine ? available.y : slot.NaturalHeight(stretch);
        }
        return slots;
    }
    for (Slot& slot : slots) {
        const bool fillsLine = stretch && slot.width < 0 && !slot.keepsWidth;
        slot.size.x = fillsLine ? available.x : slot.NaturalWidth(false);
        // Keeps a long text inside the column, where its height is then measured for the narrower
        // width. A fixed width may stick out.
        if (slot.width < 0) slot.size.x = std::min(slot.size.x, available.x);
        const bool grows = slot.grow > 0 && slot.height < 0;
        // While the height is unknown there is nothing to share, so a growing child counts with
        // the height of its content. Once it is known, the child starts at 0.
        slot.size.y = grows && available.y >= 0 ? 0 : slot.NaturalHeight(grows);
        remaining -= slot.size.y;
    }
    for (Slot& slot : slots) {
        if (remaining > 0 && available.y >= 0 && slot.grow > 0) slot.size.y += remaining * slot.grow / growing;
    }
    return slots;
}

float LinearLayout::PreferredWidth() const {
    float sum = 0, largest = 0;
    // Without measuring, because the space that MeasureSlots needs depends on this very width.
    const auto slots = MakeUnmeasuredSlots();
    for (const Slot& slot : slots) {
        const float width = slot.NaturalWidth(vertical_ ? across == Align::Stretch : slot.grow > 0);
        sum += width;
        largest = std::max(largest, width);
    }
    if (!slots.empty()) sum += gap * static_cast<float>(slots.size() - 1);
    return padding->left + padding->right + (vertical_ ? largest : sum);
}

float LinearLayout::PreferredHeight(float width) const {
    float sum = 0, largest = 0;
    // The -1 stands for a height that is not known yet. Three children 20 high with a gap of 5 and
    // a padding of 10 need 90 in a column and 40 in a row.
    const auto slots = MeasureSlots({width - padding->left - padding->right, -1});
    for (const Slot& slot : slots) {
        sum += slot.size.y;
        largest = std::max(largest, slot.size.y);
    }
    if (!slots.empty()) sum += gap * static_cast<float>(slots.size() - 1);
    return padding->top + padding->bottom + (vertical_ ? sum : largest);
}

void LinearLayout::ArrangeChildren() {
    const Vec2 available = InnerSize();
    // A padding larger than the node makes the inner height negative, which MeasureSlots would
    // take for unknown.
    const auto slots = MeasureSlots({std::max(available.x, 0.0f), std::max(available.y, 0.0f)});
    float used = 0;
    for (const Slot& slot : slots) used += (vertical_ ? slot.size.y : slot.size.x) + gap;
    // `used` has a gap after the last child too, so one is added back. If the children don't fit,
    // they begin at the start and run over the end.
    const float remaining = (vertical_ ? available.y : available.x) - used + gap;
    float position =
        remaining > 0 ? AlignmentOffset(align == Align::Stretch ? Align::Start : align.Get(), remaining) : 0;
    for (const Slot& slot : slots) {
        const float crossPosition =
            AlignmentOffset(across, vertical_ ? available.x - slot.size.x : available.y - slot.size.y);
        PlaceChild(slot.rect, vertical_ ? Vec2{crossPosition, position} : Vec2{position, crossPosition}, slot.size);
        position += (vertical_ ? slot.size.y : slot.size.x) + gap;
    }
}

// ── grid ──
int Grid::ColumnCount(float width) const {
    if (columns > 0) return columns;
    const float columnStep = cell->x + gap;
    // n columns need only n - 1 gaps, so one gap is added to the width: (320 + 10) / 110 gives 3
    // columns of 100. The 0.01 absorbs rounding errors. The result is at least 1 here, because the
    // callers divide by it.
    return columnStep <= 0 ? 1 : std::max(1, static_cast<int>((width + gap + 0.01f) / columnStep));
}

float Grid::PreferredWidth() const {
    const int count = static_cast<int>(ArrangedChildren().size());
    // The width is what is being asked for, so without a fixed number of columns all cells count
    // as one row.
    const auto columnCount = static_cast<float>(columns > 0 ? columns : count);
    return padding->left + padding->right + std::max(0.0f, columnCount * (cell->x + gap) - gap);
}

float Grid::PreferredHeight(float width) const {
    const int count = static_cast<int>(ArrangedChildren().size()),
              columnCount = ColumnCount(width - padding->left - padding->right);
    // Rounds up: 7 children in 3 columns need 3 rows. With cells 50 high and a row gap of 10, that
    // makes 170.
    const auto rows = static_cast<float>((count + columnCount - 1) / columnCount);
    return padding->top + padding->bottom + std::max(0.0f, rows * (cell->y + RowGap()) - RowGap());
}

void Grid::ArrangeChildren() {
    const auto items = ArrangedChildren();
    const Vec2 available = InnerSize();
    const int columnCount = ColumnCount(available.x);
    // At least one row even without children, because `share` divides by this number.
    const int rowCount = std::max(1, (static_cast<int>(items.size()) + columnCount - 1) / columnCount);
    const auto share = [](float space, float gap, int count) {
        return (space - gap * static_cast<float>(count - 1)) / static_cast<float>(count);
    };
    // A cell side of 0 takes an equal part of the space without the gaps: 320 with a gap of 10 and
    // 3 columns gives 100.
    const Vec2 size{cell->x > 0 ? cell->x : share(available.x, gap, columnCount),
                    cell->y > 0 ? cell->y : share(available.y, RowGap(), rowCount)};
    const float rowWidth = (size.x + gap) * static_cast<float>(columnCount) - gap;
    // Calculated from the full number of columns, so an incomplete last row starts at the same
    // left edge as the others.
    const float start = AlignmentOffset(align, available.x - rowWidth);
    int index = 0;
    for (RectTransform* item : items) {
        // In 3 columns, index 7 goes to column 1 of row 2, both counted from 0.
        const auto column = static_cast<float>(index % columnCount), row = static_cast<float>(index / columnCount);
        PlaceChild(item, {start + column * (size.x + gap), row * (size.y + RowGap())}, size);
        ++index;
    }
}
