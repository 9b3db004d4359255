/*
 * Stores a frame's drawing calls as one flat list of 32-bit words, which Draw plays back into
 * another painter. Steps that draw something also get a hash and the clip around them. Differences
 * compares two recordings by these hashes and decodes a step's words, through BoundsOf, only where
 * the frames differ. Begin has to come before any drawing call, because it sets up the window's
 * clip that the calls read. If a step records something else, Draw and, for steps that draw,
 * BoundsOf must read it in the same order.
 */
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

// Rounds up, so that whatever follows starts on a whole word: 5 bytes take 2 words.
constexpr std::size_t SizeInWords(std::size_t bytes) { return (bytes + 3) / 4; }

// Checks neither types nor bounds, so values have to be read exactly as they were recorded. Arrays
// come back as views into the recording, which its next change may invalidate.
class Reader {
public:
    explicit Reader(const std::vector<std::uint32_t>& steps, std::size_t first = 0)
        : next_(steps.data() + first), end_(steps.data() + steps.size()) {}
    bool AtEnd() const { return next_ == end_; }
    template <class Value>
    Value Read() {
        const Value& value = *reinterpret_cast<const Value*>(next_);
        next_ += SizeInWords(sizeof value);
        return value;
    }
    template <class Value>
    std::span<const Value> ReadArray() {
        const auto count = Read<std::uint32_t>();
        const auto* const first = reinterpret_cast<const Value*>(next_);
        next_ += SizeInWords(count * sizeof(Value));
        return {first, count};
    }

private:
    const std::uint32_t *next_, *end_;
};

// The box in whole pixels, one pixel larger on each side, because painters round positions and draw soft edges.
Box ExpandToPixels(const Box& box) {
    // For example, a box from 10.4 to 15.6 becomes one from 9 to 17.
    const float x = std::floor(box.x) - 1, y = std::floor(box.y) - 1;
    return {x, y, std::ceil(box.Right()) + 1 - x, std::ceil(box.Top()) + 1 - y};
}

// A text run without its text.
struct RunStyle {
    float size;
    // Whole words instead of bools, so that no padding follows them. Padding bytes could differ
    // between equal runs and would then change the hash.
    std::uint32_t bold, italic;
    Color color, outline;
    float outlineWidth;
};
}  // namespace

// Appends the raw bytes of the values in the order of the arguments. The assertion ensures that
// they fill whole words, but it can't see padding inside a type.
template <class... Values>
void Recording::RecordValues(const Values&... values) {
    const auto addValue = [this](const auto& value) {
        static_assert(std::is_trivially_copyable_v<std::decay_t<decltype(value)>> && sizeof value % 4 == 0);
        const std::size_t at = steps_.size();
        steps_.resize(at + sizeof value / 4);
        std::memcpy(&steps_[at], &value, sizeof value);
    };
    (addValue(values), ...);
}

// Writes the number of elements, then the elements. New words start as zero, so the unused bytes
// at the end are the same each time and equal texts get equal hashes: 5 bytes of text take one
// word for the count and two for the text.
template <class Value>
void Recording::RecordArray(std::span<const Value> values) {
    RecordValues(static_cast<std::uint32_t>(values.size()));
    const std::size_t at = steps_.size();
    steps_.resize(at + SizeInWords(values.size_bytes()));
    if (!values.empty()) std::memcpy(&steps_[at], values.data(), values.size_bytes());
}

void Recording::Begin(int width, int height, bool) {
    steps_.clear();
    textures_.clear();
    drawingSteps_.clear();
    // The window is the outermost clip. While pushes and pops are balanced it is never popped, so
    // clips_.back() exists for each step.
    clips_ = {{{0, 0, static_cast<float>(width), static_cast<float>(height)}, 0}};
}

// Has to run when the step is complete and before the next one is recorded. The texture isn't
// among the recorded words, so its address and version are mixed in here. The innermost clip's
// hash already contains those of the clips around it, so a change to an outer clip reaches
// everything drawn inside.
Recording::StepHash Recording::HashStep(std::size_t step, Texture* texture) const {
    const std::string_view bytes(reinterpret_cast<const char*>(&steps_[step]), (steps_.size() - step) * 4);
    constexpr StepHash kHashMultiplier = 0x9E3779B97F4A7C15;
    StepHash hash = std::hash<std::string_view>()(bytes);
    if (texture)
        hash +=
            (reinterpret_cast<std::uintptr_t>(texture) + static_cast<StepHash>(texture->Version())) * kHashMultiplier;
    return (hash ^ clips_.back().hash) * kHashMultiplier;
}
void Recording::AddDrawingStep(std::size_t step, Texture* texture) {
    drawingSteps_.push_back({step, HashStep(step, texture), clips_.back().box});
}
// Both values are worked out from the enclosing clip before the new one is pushed. Clips aren't
// drawing steps: when one changes, the steps inside it get new hashes.
void Recording::AddClipBox(std::size_t step, const Box& box) {
    clips_.push_back({Intersection(ExpandToPixels(box), clips_.back().box), HashStep(step, nullptr)});
}

void Recording::DrawPicture(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) {
    const std::size_t step = steps_.size();
    textures_.push_back(texture);
    RecordValues(Step::Copy, source, target, paint);
    AddDrawingStep(step, texture.get());
}
void Recording::Fill(const Box& target, Color color) {
    const std::size_t step = steps_.size();
    RecordValues(Step::Fill, target, color);
    AddDrawingStep(step);
}
void Recording::DrawPolygon(std::span<const Vec2> corners, Color color) {
    const std::size_t step = steps_.size();
    RecordValues(Step::Polygon, color);
    RecordArray(corners);
    AddDrawingStep(step);
}
void Recording::DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                              const Paint& paint) {
    const std::size_t step = steps_.size();
    // Pushed even when null, because Draw takes one texture for each of these steps.
    textures_.push_back(texture);
    RecordValues(Step::Triangles, paint);
    RecordArray(vertices);
    RecordArray(indices);
    AddDrawingStep(step, texture.get());
}
void Recording::DrawTextRun(const TextRun& run, Vec2 baseline, float scale, const Affine* transform) {
    const std::size_t step = steps_.size();
    RecordValues(Step::Text, RunStyle{run.size, run.bold, run.italic, run.color, run.outline, run.outlineWidth},
                 baseline, scale);
    RecordArray(std::span(transform, transform ? 1 : 0));
    RecordArray(std::span(run.text.data(), run.text.size()));
    AddDrawingStep(step);
}
void Recording::PushClip(const Box& box) {
    const std::size_t step = steps_.size();
    RecordValues(Step::PushClip, box);
    AddClipBox(step, box);
}
void Recording::PopClip() {
    RecordValues(Step::PopClip);
    clips_.pop_back();
}
void Recording::PushMask(const Box& box, MaskShape shape, float radius, bool inverse) {
    const std::size_t step = steps_.size();
    RecordValues(Step::PushMask, box, shape, radius, std::uint32_t{inverse});
    // An inverse mask shows what lies outside its shape, so its box can't limit the steps inside
    // it; they keep the enclosing clip.
    AddClipBox(step, inverse ? clips_.back().box : box);
}
void Recording::PopMask() {
    RecordValues(Step::PopMask);
    clips_.pop_back();
}

// The pixels that a step may have drawn. For text this is an estimate: no letter should be wider than the font size, or
// stick out of its line by more than the font size.
Box Recording::BoundsOf(const DrawingStep& drawn) const {
    const auto boundingBox = [](const auto& points, auto getPosition) {
        constexpr float kFar = 1e9f;
        float left = kFar, top = kFar, right = -kFar, bottom = -kFar;
        for (const auto& point : points) {
            const Vec2 at = std::invoke(getPosition, point);
            left = std::min(left, at.x);
            top = std::min(top, at.y);
            right = std::max(right, at.x);
            bottom = std::max(bottom, at.y);
        }
        return Box{left, top, right - left, bottom - top};
    };
    Box box;
    Reader step(steps_, drawn.step);
    switch (step.Read<Step>()) {
        case Step::Copy: step.Read<Box>(); [[fallthrough]];
        case Step::Fill: box = BoundingBox({}, step.Read<Box>()); break;
        case Step::Polygon:
            step.Read<Color>();
            box = boundingBox(step.ReadArray<Vec2>(), std::identity());
            break;
        case Step::Triangles:
            step.Read<Paint>();
            box = boundingBox(step.ReadArray<Vertex>(), &Vertex::position);
            break;
        case Step::Text: {
            const auto style = step.Read<RunStyle>();
            const auto baseline = step.Read<Vec2>();
            const auto scale = step.Read<float>();
            const auto transform = step.ReadArray<Affine>();
            const auto text = step.ReadArray<char>();
            const float letterSize = (style.size + style.outlineWidth) * scale;
            const std::size_t letterCount = CharacterCount({text.data(), text.size()});
            // Leaves one letter size free on the left and right, two above the baseline and one
            // below. With size 26, no outline, scale 1 and 3 letters at (100, 200), the box spans
            // 74 to 204 across and 148 to 226 down.
            box = BoundingBox(transform.empty() ? Affine() : transform.front(),
                              {baseline.x - letterSize, baseline.y - 2 * letterSize,
                               static_cast<float>(letterCount + 2) * letterSize, 3 * letterSize});
            break;
        }
        default: break;
    }
    return Intersection(ExpandToPixels(box), drawn.clip);
}

// Boxes that overlap are always joined, others only if the extra pixels cost no more than another
// redraw. Two boxes of 100 x 100 with a gap of 100 become one, as 30,000 is below 20,000 + 50,000.
// With a gap of 1,000 the joined box would have 120,000 pixels, so they stay apart.
void Recording::MergeBox(std::vector<Box>& boxes, Box box) {
    // Redrawing a box goes through all recorded steps once more, which takes as long as drawing this many pixels.
    constexpr float kBoxOverheadPixels = 50'000;
    if (box.width <= 0 || box.height <= 0) return;
    const auto areaOf = [](const Box& box) { return box.width * box.height; };
    for (auto other = boxes.begin(); other != boxes.end();) {
        const Box merged = Union(box, *other);
        if (!Overlaps(box, *other) && areaOf(merged) > areaOf(box) + areaOf(*other) + kBoxOverheadPixels) {
            ++other;
            continue;
        }
        box = merged;
        boxes.erase(other);
        other = boxes.begin();  // the larger box may touch earlier ones
    }
    boxes.push_back(box);
}

// Walks through both frames in drawing order, and nextOld only moves forward. If the last frame
// drew A B C D and this one draws A C X D, then C matches after B is passed over and X isn't
// found, so the boxes of B and X are added. Steps that swap places count as changed too, since
// their order decides which covers the other.
std::vector<Box> Recording::Differences(const Recording& last) const {
    // Up to this many steps in a row may be missing from the new frame. After a longer gap, everything counts as new.
    constexpr std::ptrdiff_t kMaxMissingSteps = 100;
    std::vector<Box> boxes;
    auto nextOld = last.drawingSteps_.begin();
    const auto end = last.drawingSteps_.end();
    for (const DrawingStep& drawn : drawingSteps_) {
        const auto searchEnd = nextOld + std::min(kMaxMissingSteps, end - nextOld);
        const auto match =
            std::find_if(nextOld, searchEnd, [&drawn](const DrawingStep& other) { return other.hash == drawn.hash; });
        if (match == searchEnd) {
            MergeBox(boxes, BoundsOf(drawn));
            continue;
        }
        for (; nextOld != match; ++nextOld) MergeBox(boxes, last.BoundsOf(*nextOld));
        ++nextOld;
    }
    // Old steps that are left over are gone from this frame, so what they covered has to be
    // redrawn.
    for (; nextOld != end; ++nextOld) MergeBox(boxes, last.BoundsOf(*nextOld));
    return boxes;
}

// This and the next two methods need a painter in CanvasBackend. It must not be this recording, or
// the call would repeat without end.
TexturePtr Recording::MakeTextTexture(const TextRun& run, float scale, float& ascent) {
    return CanvasBackend::ThePainter()->MakeTextTexture(run, scale, ascent);
}
TexturePtr Recording::MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) {
    return CanvasBackend::ThePainter()->MakeTexture(width, height, pixels);
}
std::span<std::uint32_t> Recording::WritablePixels(const TexturePtr& texture) {
    return CanvasBackend::ThePainter()->WritablePixels(texture);
}

// Calls neither Begin nor End on the painter, so the caller has to open and close the drawing.
void Recording::Draw(Painter& painter) const {
    auto texture = textures_.begin();
    for (Reader steps(steps_); !steps.AtEnd();) {
        switch (steps.Read<Step>()) {
            case Step::Copy: {
                // Read before the call, because the order in which a call's arguments are
                // evaluated is unspecified. For the same reason, no call below has more than one
                // read among its arguments.
                const auto source = steps.Read<Box>(), target = steps.Read<Box>();
                painter.DrawPicture(*texture++, source, target, steps.Read<Paint>());
                break;
            }
            case Step::Fill: {
                const auto target = steps.Read<Box>();
                painter.Fill(target, steps.Read<Color>());
                break;
            }
            case Step::Polygon: {
                const auto color = steps.Read<Color>();
                painter.DrawPolygon(steps.ReadArray<Vec2>(), color);
                break;
            }
            case Step::Triangles: {
                const auto paint = steps.Read<Paint>();
                const auto vertices = steps.ReadArray<Vertex>();
                painter.DrawTriangles(*texture++, vertices, steps.ReadArray<int>(), paint);
                break;
            }
            case Step::Text: {
                const auto style = steps.Read<RunStyle>();
                const auto baseline = steps.Read<Vec2>();
                const auto scale = steps.Read<float>();
                const auto transform = steps.ReadArray<Affine>();
                const auto text = steps.ReadArray<char>();
                // The text and the matrix stay in the recording; the painter only gets views of
                // them.
                painter.DrawTextRun({std::string_view(text.data(), text.size()), style.size, style.bold != 0,
                                     style.italic != 0, style.color, style.outline, style.outlineWidth},
                                    baseline, scale, transform.empty() ? nullptr : transform.data());
                break;
            }
            case Step::PushClip: painter.PushClip(steps.Read<Box>()); break;
            case Step::PopClip: painter.PopClip(); break;
            case Step::PushMask: {
                const auto box = steps.Read<Box>();
                const auto shape = steps.Read<MaskShape>();
                const auto radius = steps.Read<float>();
                painter.PushMask(box, shape, radius, steps.Read<std::uint32_t>() != 0);
                break;
            }
            case Step::PopMask: painter.PopMask(); break;
        }
    }
}
