#include "engine/canvas/Layout.h"

#include <algorithm>

#include "engine/scene/Scene.h"

namespace {
bool marked = false;  // true when any layout must run again

SizedContent* FindSizedContent(const Node* node) {
    for (Component* component : node->Components()) {
        if (!component->Enabled()) continue;
        if (auto* measured = dynamic_cast<SizedContent*>(component)) return measured;
    }
    return nullptr;
}

float AlignmentOffset(Align align, float room) {
    if (align == Align::Start) return 0;
    return align == Align::End ? room : room / 2;
}
}  // namespace

void LayoutItem::OnValueChanged() { Layout::Mark(GetNode()); }

// ── what all layouts share ──
void Layout::Mark(const Node* node) {
    for (const Node* above = node; above; above = above->Parent()) {
        auto* layout = above->Get<Layout>();
        if (!layout && above != node) break;  // without a layout, a node's size doesn't depend on its children
        if (!layout) continue;
        marked = true;
        if (layout->marked_) break;  // the layouts above will run already
        layout->marked_ = true;
    }
}

std::vector<RectTransform*> Layout::Items() const {
    std::vector<RectTransform*> items;
    for (Node* child : GetNode()->Children()) {
        if (!child->ActiveSelf()) continue;
        const auto* item = child->Get<LayoutItem>();
        if (!item || !item->ignored) items.push_back(RectTransform::Of(child));
    }
    return items;
}

std::size_t Layout::HashSizes() const {
    std::size_t seen = 0;
    const auto add = [&seen](std::size_t value) { seen = (seen ^ value) * 0x9E3779B97F4A7C15u; };
    const auto addSize = [&add](const RectTransform* rect) {
        const Vec2 size = rect->Size();
        add(std::hash<float>()(size.x));
        add(std::hash<float>()(size.y));
    };
    addSize(RectTransform::Of(GetNode()));
    for (Node* child : GetNode()->Children()) {
        if (!child->ActiveSelf()) continue;
        add(reinterpret_cast<std::size_t>(child));
        addSize(RectTransform::Of(child));
    }
    return seen;
}

Vec2 Layout::InnerSize() const {
    const Insets& edge = padding;
    return RectTransform::Of(GetNode())->Size() - Vec2{edge.left + edge.right, edge.top + edge.bottom};
}

void Layout::Put(RectTransform* item, Vec2 place, Vec2 size) const {
    item->SetAnchors({0, 1}, {0, 1});
    item->SetSizeDelta(size);
    const Vec2 pivot = item->Pivot();
    item->SetAnchoredPosition(
        {padding->left + place.x + pivot.x * size.x, -padding->top - place.y - (1 - pivot.y) * size.y});
}

void Layout::Run() {
    marked_ = false;
    const Node* parent = GetNode()->Parent();
    const auto* item = GetNode()->Get<LayoutItem>();
    const bool free = !parent || !parent->Get<Layout>() || (item && item->ignored);  // no layout above sets its size
    RectTransform* rect = RectTransform::Of(GetNode());
    if (free && fitWidth) rect->SetWidth(RequestedWidth());
    if (free && fitHeight) rect->SetHeight(RequestedHeight(rect->Width()));
    Place();
    seen_ = HashSizes();
}

void Layout::Now(Node* node) {
    for (Layout* layout : node->GetAllInChildren<Layout>(true)) layout->Run();
}

void Layout::RunPendingAbove(Node* node) {
    Node* highest = nullptr;
    for (Node* above = node; above; above = above->Parent()) {
        const auto* layout = above->Get<Layout>();
        if (layout && (layout->marked_ || layout->HashSizes() != layout->seen_)) highest = above;
    }
    if (highest) Now(highest);
}

void Layout::Refresh(const std::vector<Layout*>& layouts) {
    static unsigned tree = 0, rects = 0;
    if (!marked && tree == Scene::Version() && rects == RectTransform::Changes()) return;
    for (Layout* layout : layouts) {
        if (!layout->marked_ && layout->HashSizes() != layout->seen_) Mark(layout->GetNode());
    }
    for (Layout* layout : layouts) {
        if (layout->marked_ || layout->HashSizes() != layout->seen_) layout->Run();
    }
    marked = false;
    tree = Scene::Version();
    rects = RectTransform::Changes();
}

// ── row and column ──
struct Line::Slot {
    RectTransform* rect = nullptr;
    SizedContent* content = nullptr;
    float width = -1, height = -1;  // fixed sizes; below 0: none
    float grow = 0;
    bool keepsWidth = false;  // true: not stretched, because its own layout has fitWidth
    Vec2 size;

    float NaturalWidth(bool stretched) const {
        if (width >= 0) return width;
        if (content) return content->RequestedWidth();
        return stretched ? 0 : rect->Width();
    }
    float NaturalHeight(bool stretched) const {
        if (height >= 0) return height;
        if (content) return content->RequestedHeight(size.x);
        return stretched ? 0 : rect->Height();
    }
};

Line::Line(bool vertical, Align across)
    : align(this, "align", Align::Start), across(this, "across", across), vertical_(vertical) {}

std::vector<Line::Slot> Line::Slots() const {
    std::vector<Slot> slots;
    for (RectTransform* rect : Items()) {
        Slot slot;
        slot.rect = rect;
        slot.content = FindSizedContent(rect->GetNode());
        if (const auto* item = rect->GetNode()->Get<LayoutItem>()) {
            slot.width = item->width;
            slot.height = item->height;
            slot.grow = item->grow;
        }
        const auto* layout = dynamic_cast<Layout*>(slot.content);
        slot.keepsWidth = layout && layout->fitWidth;
        slots.push_back(slot);
    }
    return slots;
}

// The children with the sizes that they get in this space. `room.y` is below 0 while the height is not known yet.
std::vector<Line::Slot> Line::Measure(Vec2 room) const {
    auto slots = Slots();
    const bool stretch = across == Align::Stretch;
    float growing = 0;
    for (const Slot& slot : slots) growing += slot.grow;
    float left = (vertical_ ? room.y : room.x) - gap * static_cast<float>(std::max<std::size_t>(slots.size(), 1) - 1);

    if (!vertical_) {
        float soft = 0;  // width of the texts and layouts, which may become narrower than they request
        for (Slot& slot : slots) {
            slot.size.x = slot.grow > 0 && slot.width < 0 ? 0 : slot.NaturalWidth(false);
            left -= slot.size.x;
            if (slot.width < 0 && slot.content) soft += slot.size.x;
        }
        for (Slot& slot : slots) {
            if (left > 0 && slot.grow > 0) slot.size.x += left * slot.grow / growing;
            if (left < 0 && slot.width < 0 && slot.content && soft > 0) {
                slot.size.x = std::max(0.0f, slot.size.x + left * slot.size.x / soft);
            }
        }
        for (Slot& slot : slots) {
            const bool whole = stretch && slot.height < 0 && room.y >= 0;
            slot.size.y = whole ? room.y : slot.NaturalHeight(stretch);
        }
        return slots;
    }
    for (Slot& slot : slots) {
        const bool whole = stretch && slot.width < 0 && !slot.keepsWidth;
        slot.size.x = whole ? room.x : slot.NaturalWidth(false);
        if (slot.width < 0) slot.size.x = std::min(slot.size.x, room.x);
        const bool grows = slot.grow > 0 && slot.height < 0;
        slot.size.y = grows && room.y >= 0 ? 0 : slot.NaturalHeight(grows);
        left -= slot.size.y;
    }
    for (Slot& slot : slots) {
        if (left > 0 && room.y >= 0 && slot.grow > 0) slot.size.y += left * slot.grow / growing;
    }
    return slots;
}

float Line::RequestedWidth() {
    float sum = 0, most = 0;
    const auto slots = Slots();
    for (const Slot& slot : slots) {
        const float width = slot.NaturalWidth(vertical_ ? across == Align::Stretch : slot.grow > 0);
        sum += width;
        most = std::max(most, width);
    }
    if (!slots.empty()) sum += gap * static_cast<float>(slots.size() - 1);
    return padding->left + padding->right + (vertical_ ? most : sum);
}

float Line::RequestedHeight(float width) {
    float sum = 0, most = 0;
    const auto slots = Measure({width - padding->left - padding->right, -1});
    for (const Slot& slot : slots) {
        sum += slot.size.y;
        most = std::max(most, slot.size.y);
    }
    if (!slots.empty()) sum += gap * static_cast<float>(slots.size() - 1);
    return padding->top + padding->bottom + (vertical_ ? sum : most);
}

void Line::Place() {
    const Vec2 room = InnerSize();
    const auto slots = Measure({std::max(room.x, 0.0f), std::max(room.y, 0.0f)});
    float used = 0;
    for (const Slot& slot : slots) used += (vertical_ ? slot.size.y : slot.size.x) + gap;
    const float left = (vertical_ ? room.y : room.x) - used + gap;
    float along = left > 0 ? AlignmentOffset(align == Align::Stretch ? Align::Start : align.Get(), left) : 0;
    for (const Slot& slot : slots) {
        const float aside = AlignmentOffset(across, vertical_ ? room.x - slot.size.x : room.y - slot.size.y);
        Put(slot.rect, vertical_ ? Vec2{aside, along} : Vec2{along, aside}, slot.size);
        along += (vertical_ ? slot.size.y : slot.size.x) + gap;
    }
}

// ── grid ──
int Grid::Columns(float width) const {
    if (columns > 0) return columns;
    const float step = cell->x + gap;
    return step <= 0 ? 1 : std::max(1, static_cast<int>((width + gap + 0.01f) / step));
}

float Grid::RequestedWidth() {
    const int count = static_cast<int>(Items().size());
    const auto across = static_cast<float>(columns > 0 ? columns : count);
    return padding->left + padding->right + std::max(0.0f, across * (cell->x + gap) - gap);
}

float Grid::RequestedHeight(float width) {
    const int count = static_cast<int>(Items().size()), across = Columns(width - padding->left - padding->right);
    const auto rows = static_cast<float>((count + across - 1) / across);
    return padding->top + padding->bottom + std::max(0.0f, rows * (cell->y + RowGap()) - RowGap());
}

void Grid::Place() {
    const float room = InnerSize().x;
    const int across = Columns(room);
    const float gaps = gap * static_cast<float>(across - 1);
    const Vec2 size{cell->x > 0 ? cell->x : (room - gaps) / static_cast<float>(across), cell->y};
    const float start = AlignmentOffset(align, room - size.x * static_cast<float>(across) - gaps);
    int index = 0;
    for (RectTransform* item : Items()) {
        const auto column = static_cast<float>(index % across), row = static_cast<float>(index / across);
        Put(item, {start + column * (size.x + gap), row * (size.y + RowGap())}, size);
        ++index;
    }
}
