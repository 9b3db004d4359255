#include "engine/canvas/Recording.h"

#include <cstring>
#include <type_traits>

#include "engine/canvas/RectTransform.h"

namespace {
enum class Step : std::uint32_t { Copy, Fill, Polygon, Triangles, Text, PushClip, PopClip, PushMask, PopMask };

constexpr std::size_t WordsOf(std::size_t bytes) { return (bytes + 3) / 4; }

class Reader {
public:
    explicit Reader(const std::vector<std::uint32_t>& steps) : next_(steps.data()), end_(next_ + steps.size()) {}
    bool AtEnd() const { return next_ == end_; }
    template <class Value>
    Value Take() {
        const Value& value = *reinterpret_cast<const Value*>(next_);
        next_ += WordsOf(sizeof value);
        return value;
    }
    template <class Value>
    std::span<const Value> TakeAll() {
        const auto count = Take<std::uint32_t>();
        const auto* const first = reinterpret_cast<const Value*>(next_);
        next_ += WordsOf(count * sizeof(Value));
        return {first, count};
    }

private:
    const std::uint32_t *next_, *end_;
};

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
    steps_.resize(at + WordsOf(values.size_bytes()));
    if (!values.empty()) std::memcpy(&steps_[at], values.data(), values.size_bytes());
}

void Recording::Clear() {
    steps_.clear();
    pictures_.clear();
}

void Recording::Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) {
    pictures_.push_back(texture);
    Add(Step::Copy, source, target, paint);
}
void Recording::Fill(const Box& target, Color color) { Add(Step::Fill, target, color); }
void Recording::Polygon(std::span<const Vec2> corners, Color color) {
    Add(Step::Polygon, color);
    AddAll(corners);
}
void Recording::Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                          const Paint& paint) {
    pictures_.push_back(texture);
    Add(Step::Triangles, paint);
    AddAll(vertices);
    AddAll(indices);
}
void Recording::Text(const TextRun& run, Vec2 baseline, float scale, const Affine* turn) {
    Add(Step::Text, RunStyle{run.size, run.bold, run.italic, run.color, run.outline, run.outlineWidth}, baseline,
        scale);
    AddAll(std::span(turn, turn ? 1 : 0));
    AddAll(std::span(run.text.data(), run.text.size()));
}
void Recording::PushClip(const Box& box) { Add(Step::PushClip, box); }
void Recording::PopClip() { Add(Step::PopClip); }
void Recording::PushMask(const Box& box, MaskShape shape, float radius, bool inverse) {
    Add(Step::PushMask, box, shape, radius, std::uint32_t{inverse});
}
void Recording::PopMask() { Add(Step::PopMask); }

TexturePtr Recording::Letters(const TextRun& run, float scale, float& ascent) {
    return CanvasPorts::ThePainter()->Letters(run, scale, ascent);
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
