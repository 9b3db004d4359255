// Records what would be drawn.
#pragma once

#include <fmt/format.h>

#include "engine/canvas/Painter.h"
#include "engine/canvas/RectTransform.h"

// Turns drawing into text that tests can compare as a whole. Recorded calls become strings in the
// order of drawing, and text is also kept by line and by run. Textures are left out, and of the
// colors just the alpha is written.
class FakePainter : public Painter {
public:
    struct Line {
        float y;  // the baseline, pixels from the top
        std::string text;
    };
    std::vector<std::string> calls;
    std::vector<Line> lines;  // runs of one baseline joined by "|"
    std::vector<TextRun> runs;

    bool IsWindowVisible() const override { return true; }
    void Begin(int, int, bool) override {}
    // With several boxes in one frame, the lists therefore end up with the calls for the last box.
    void BeginRedraw(const Box&) override {  // everything is drawn again for each changed box
        calls.clear();
        lines.clear();
        runs.clear();
    }
    void End() override {}
    void DrawPicture(const TexturePtr&, const Box& source, const Box& target, const Paint& paint) override {
        RecordCall("copy {} to {} alpha {:.2f}", BoxToString(source), BoxToString(target), paint.tint.a);
    }
    void Fill(const Box& target, Color color) override {
        RecordCall("fill {} alpha {:.2f}", BoxToString(target), color.a);
    }
    void DrawPolygon(std::span<const Vec2> corners, Color color) override {
        RecordCall("polygon of {} alpha {:.2f}", corners.size(), color.a);
    }
    void DrawTriangles(const TexturePtr&, std::span<const Vertex>, std::span<const int> indices,
                       const Paint&) override {
        RecordCall("{} triangles", indices.size() / 3);
    }
    void DrawTextRun(const TextRun& run, Vec2 baseline, float, const Affine* transform) override {
        // Compares with the latest line alone and without tolerance. "a" and "b" on one baseline
        // give "a|b", while going back to an earlier baseline starts another entry.
        if (lines.empty() || lines.back().y != baseline.y) {
            lines.push_back({baseline.y, std::string(run.text)});
        } else {
            lines.back().text += "|" + std::string(run.text);
        }
        runs.push_back(run);
        RecordCall("{}text {}", transform ? "turned " : "", run.text);
    }
    TexturePtr MakeTextTexture(const TextRun& run, float scale, float& ascent) override {
        auto texture = std::make_shared<Texture>();
        // "golf" at size 20 and scale 1 becomes 4 x 20 / 2 = 40 wide and 20 high. The ascent is
        // the full height, so nothing lies below the baseline.
        texture->width = static_cast<int>(static_cast<float>(run.text.size()) * run.size * scale / 2);
        texture->height = static_cast<int>(run.size * scale);
        ascent = run.size * scale;
        return texture;
    }
    void PushClip(const Box& box) override { RecordCall("clip {}", BoxToString(box)); }
    void PopClip() override { RecordCall("unclip"); }
    // An inverse circle is recorded as "not Circle", followed by its box.
    void PushMask(const Box& box, MaskShape shape, float, bool inverse) override {
        RecordCall("{}{} {}", inverse ? "not " : "", EnumName(shape), BoxToString(box));
    }
    void PopMask() override { RecordCall("unmask"); }
    TexturePtr MakeTexture(int, int, std::span<const std::uint32_t>) override { return nullptr; }
    std::span<std::uint32_t> WritablePixels(const TexturePtr&) override { return {}; }
    TexturePtr Snapshot() override { return nullptr; }
    bool SavePng(const std::string&) override { return true; }

private:
    static std::string BoxToString(const Box& box) {
        // Whole numbers are written without decimals, so 330.0f becomes "330", which keeps the
        // expected strings short.
        return fmt::format("{} {} {} {}", box.x, box.y, box.width, box.height);
    }
    template <class... Args>
    void RecordCall(fmt::format_string<Args...> format, Args&&... args) {
        calls.push_back(fmt::format(format, std::forward<Args>(args)...));
    }
};
