#include "engine/canvas/Recording.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>
#include <type_traits>

#include "engine/base/Utf8.h"
#include "engine/canvas/Boxes.h"

namespace {
enum class Step : std::uint32_t { Copy, Fill, Polygon, Triangles, Text, PushClip, PopClip, PushMask, PopMask };

constexpr std::size_t SizeInWords(std::size_t bytes) { return (bytes + 3) / 4; }

class Reader {
public:
    explicit Reader(const std::vector<std::uint32_t>& steps, std::size_t first = 0)
        : next_(steps.data() + first), end_(steps.data() + steps.size()) {}
    bool AtEnd() const { return next_ == end_; }
    template <class Value>
    Value Take() {
        const Value& value = *reinterpret_cast<const Value*>(next_);
        next_ += SizeInWords(sizeof value);
        return value;
    }
    template <class Value>
    std::span<const Value> TakeAll() {
        const auto count = Take<std::uint32_t>();
        const auto* const first = reinterpret_cast<const Value*>(next_);
        next_ += SizeInWords(count * sizeof(Value));
        return {first, count};
    }

private:
    const std::uint32_t *next_, *end_;
};

// The box in whole pixels, one pixel larger on each side, because painters round positions and draw soft edges.
Box Pixels(const Box& box) {
    const float x = std::floor(box.x) - 1, y = std::floor(box.y) - 1;
    return {x, y, std::ceil(box.Right()) + 1 - x, std::ceil(box.Top()) + 1 - y};
}

// A text run without its text.
struct RunStyle {
    float size;
    std::uint32_t bold, italic;
    Color color, outline;
    float outlineWidth;
};
}  // namespace

template <class... Values>
void Recording::Add(const Values&... values) {
    const auto add = [this](const auto& value) {
        static_assert(std::is_trivially_copyable_v<std::decay_t<decltype(value)>> && sizeof value % 4 == 0);
        const std::size_t at = steps_.size();
        steps_.resize(at + sizeof value / 4);
        std::memcpy(&steps_[at], &value, sizeof value);
    };
    (add(values), ...);
}

template <class Value>
void Recording::AddAll(std::span<const Value> values) {
    Add(static_cast<std::uint32_t>(values.size()));
    const std::size_t at = steps_.size();
    steps_.resize(at + SizeInWords(values.size_bytes()));
    if (!values.empty()) std::memcpy(&steps_[at], values.data(), values.size_bytes());
}

void Recording::Begin(int width, int height, bool) {
    steps_.clear();
    pictures_.clear();
    drawn_.clear();
    clips_ = {{{0, 0, static_cast<float>(width), static_cast<float>(height)}, 0}};
}

Recording::StepHash Recording::HashFrom(std::size_t step, Texture* picture) const {
    const std::string_view bytes(reinterpret_cast<const char*>(&steps_[step]), (steps_.size() - step) * 4);
    constexpr StepHash kHashMultiplier = 0x9E3779B97F4A7C15;
    StepHash hash = std::hash<std::string_view>()(bytes);
    if (picture)
        hash +=
            (reinterpret_cast<std::uintptr_t>(picture) + static_cast<StepHash>(picture->Version())) * kHashMultiplier;
    return (hash ^ clips_.back().hash) * kHashMultiplier;
}
void Recording::AddDrawnStep(std::size_t step, Texture* picture) {
    drawn_.push_back({step, HashFrom(step, picture), clips_.back().box});
}
void Recording::AddClip(std::size_t step, const Box& box) {
    clips_.push_back({Common(Pixels(box), clips_.back().box), HashFrom(step, nullptr)});
}

void Recording::Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) {
    const std::size_t step = steps_.size();
    pictures_.push_back(texture);
    Add(Step::Copy, source, target, paint);
    AddDrawnStep(step, texture.get());
}
void Recording::Fill(const Box& target, Color color) {
    const std::size_t step = steps_.size();
    Add(Step::Fill, target, color);
    AddDrawnStep(step);
}
void Recording::Polygon(std::span<const Vec2> corners, Color color) {
    const std::size_t step = steps_.size();
    Add(Step::Polygon, color);
    AddAll(corners);
    AddDrawnStep(step);
}
void Recording::Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                          const Paint& paint) {
    const std::size_t step = steps_.size();
    pictures_.push_back(texture);
    Add(Step::Triangles, paint);
    AddAll(vertices);
    AddAll(indices);
    AddDrawnStep(step, texture.get());
}
void Recording::Text(const TextRun& run, Vec2 baseline, float scale, const Affine* transform) {
    const std::size_t step = steps_.size();
    Add(Step::Text, RunStyle{run.size, run.bold, run.italic, run.color, run.outline, run.outlineWidth}, baseline,
        scale);
    AddAll(std::span(transform, transform ? 1 : 0));
    AddAll(std::span(run.text.data(), run.text.size()));
    AddDrawnStep(step);
}
void Recording::PushClip(const Box& box) {
    const std::size_t step = steps_.size();
    Add(Step::PushClip, box);
    AddClip(step, box);
}
void Recording::PopClip() {
    Add(Step::PopClip);
    clips_.pop_back();
}
void Recording::PushMask(const Box& box, MaskShape shape, float radius, bool inverse) {
    const std::size_t step = steps_.size();
    Add(Step::PushMask, box, shape, radius, std::uint32_t{inverse});
    AddClip(step, inverse ? clips_.back().box : box);
}
void Recording::PopMask() {
    Add(Step::PopMask);
    clips_.pop_back();
}

// The pixels that a step may have drawn. For text this is an estimate: no letter should be wider than the font size, or
// stick out of its line by more than the font size.
Box Recording::BoundsOf(const Drawn& drawn) const {
    const auto among = [](const auto& points, auto place) {
        constexpr float kFar = 1e9f;
        float left = kFar, top = kFar, right = -kFar, bottom = -kFar;
        for (const auto& point : points) {
            const Vec2 at = std::invoke(place, point);
            left = std::min(left, at.x);
            top = std::min(top, at.y);
            right = std::max(right, at.x);
            bottom = std::max(bottom, at.y);
        }
        return Box{left, top, right - left, bottom - top};
    };
    Box box;
    Reader step(steps_, drawn.step);
    switch (step.Take<Step>()) {
        case Step::Copy: step.Take<Box>(); [[fallthrough]];
        case Step::Fill: box = Around({}, step.Take<Box>()); break;
        case Step::Polygon:
            step.Take<Color>();
            box = among(step.TakeAll<Vec2>(), std::identity());
            break;
        case Step::Triangles:
            step.Take<Paint>();
            box = among(step.TakeAll<Vertex>(), &Vertex::position);
            break;
        case Step::Text: {
            const auto style = step.Take<RunStyle>();
            const auto baseline = step.Take<Vec2>();
            const auto scale = step.Take<float>();
            const auto turn = step.TakeAll<Affine>();
            const auto text = step.TakeAll<char>();
            const float spare = (style.size + style.outlineWidth) * scale;
            const std::size_t letters = CharacterCount({text.data(), text.size()});
            box = Around(turn.empty() ? Affine() : turn.front(), {baseline.x - spare, baseline.y - 2 * spare,
                                                                  static_cast<float>(letters + 2) * spare, 3 * spare});
            break;
        }
        default: break;
    }
    return Common(Pixels(box), drawn.clip);
}

void Recording::MergeBox(std::vector<Box>& boxes, Box box) {
    // Each box means going through all steps once more, which takes as long as drawing this many pixels.
    constexpr float kBoxOverheadPixels = 50'000;
    if (box.width <= 0 || box.height <= 0) return;
    const auto size = [](const Box& box) { return box.width * box.height; };
    for (auto other = boxes.begin(); other != boxes.end();) {
        const Box both = Union(box, *other);
        if (!Overlaps(box, *other) && size(both) > size(box) + size(*other) + kBoxOverheadPixels) {
            ++other;
            continue;
        }
        box = both;
        boxes.erase(other);
        other = boxes.begin();  // the larger box may touch earlier ones
    }
    boxes.push_back(box);
}

std::vector<Box> Recording::Differences(const Recording& last) const {
    // Up to this many steps in a row may be missing from the new frame. After a longer gap, everything counts as new.
    constexpr std::ptrdiff_t kMaxMissingSteps = 100;
    std::vector<Box> boxes;
    auto before = last.drawn_.begin();
    const auto end = last.drawn_.end();
    for (const Drawn& drawn : drawn_) {
        const auto until = before + std::min(kMaxMissingSteps, end - before);
        const auto same =
            std::find_if(before, until, [&drawn](const Drawn& other) { return other.hash == drawn.hash; });
        if (same == until) {
            MergeBox(boxes, BoundsOf(drawn));
            continue;
        }
        for (; before != same; ++before) MergeBox(boxes, last.BoundsOf(*before));
        ++before;
    }
    for (; before != end; ++before) MergeBox(boxes, last.BoundsOf(*before));
    return boxes;
}

TexturePtr Recording::MakeTextTexture(const TextRun& run, float scale, float& ascent) {
    return CanvasPorts::ThePainter()->MakeTextTexture(run, scale, ascent);
}
TexturePtr Recording::MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) {
    return CanvasPorts::ThePainter()->MakeTexture(width, height, pixels);
}

void Recording::Draw(Painter& painter) const {
    auto picture = pictures_.begin();
    for (Reader steps(steps_); !steps.AtEnd();) {
        switch (steps.Take<Step>()) {
            case Step::Copy: {
                const auto source = steps.Take<Box>(), target = steps.Take<Box>();
                painter.Copy(*picture++, source, target, steps.Take<Paint>());
                break;
            }
            case Step::Fill: {
                const auto target = steps.Take<Box>();
                painter.Fill(target, steps.Take<Color>());
                break;
            }
            case Step::Polygon: {
                const auto color = steps.Take<Color>();
                painter.Polygon(steps.TakeAll<Vec2>(), color);
                break;
            }
            case Step::Triangles: {
                const auto paint = steps.Take<Paint>();
                const auto vertices = steps.TakeAll<Vertex>();
                painter.Triangles(*picture++, vertices, steps.TakeAll<int>(), paint);
                break;
            }
            case Step::Text: {
                const auto style = steps.Take<RunStyle>();
                const auto baseline = steps.Take<Vec2>();
                const auto scale = steps.Take<float>();
                const auto turn = steps.TakeAll<Affine>();
                const auto text = steps.TakeAll<char>();
                painter.Text({std::string_view(text.data(), text.size()), style.size, style.bold != 0,
                              style.italic != 0, style.color, style.outline, style.outlineWidth},
                             baseline, scale, turn.empty() ? nullptr : turn.data());
                break;
            }
            case Step::PushClip: painter.PushClip(steps.Take<Box>()); break;
            case Step::PopClip: painter.PopClip(); break;
            case Step::PushMask: {
                const auto box = steps.Take<Box>();
                const auto shape = steps.Take<MaskShape>();
                const auto radius = steps.Take<float>();
                painter.PushMask(box, shape, radius, steps.Take<std::uint32_t>() != 0);
                break;
            }
            case Step::PopMask: painter.PopMask(); break;
        }
    }
}
