// A painter that also draws in headless runs: every frame, unless `isWindowVisible` or `skipsUnchangedFrames` says
// otherwise.
#pragma once

#include <SDL.h>

#include <vector>

#include "app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/sdl/PixmanPainter.h"
#include "engine/sdl/Platform.h"

// With `isRecording` it also records boxes, texts and those pictures that are not rotated: where each one is, and the
// alpha of its pixels.
class BenchmarkPainter final : public Painter {
public:
    PixmanPainter pixmanPainter{nullptr};
    bool isWindowVisible = true, isRecording = false;
    bool skipsUnchangedFrames = false;  // true: frames that look like the last one are not drawn, as in a window
    struct RecordedBox {
        SDL_Rect box;
        std::vector<std::uint32_t> pixels;
    };
    std::vector<RecordedBox> recordedBoxes;

    bool IsWindowVisible() const override {
        if (!skipsUnchangedFrames) Canvas::SetWindowSize(Canvas::Camera().Width(), Canvas::Camera().Height());
        return isWindowVisible;
    }
    void Begin(int width, int height, bool picture) override { pixmanPainter.Begin(width, height, picture); }
    void End() override { pixmanPainter.End(); }
    void BeginRedraw(const Box& box) override { pixmanPainter.BeginRedraw(box); }
    void DrawPicture(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) override {
        RecordBox(target, [&](float x, float y) {
            return texture->AlphaAt(static_cast<int>(source.x + x * source.width),
                                    static_cast<int>(source.y + y * source.height)) *
                   paint.tint.a;
        });
        pixmanPainter.DrawPicture(texture, source, target, paint);
    }
    void Fill(const Box& target, Color color) override {
        RecordBox(target, [&](float, float) { return color.a; });
        pixmanPainter.Fill(target, color);
    }
    void DrawPolygon(std::span<const Vec2> corners, Color color) override { pixmanPainter.DrawPolygon(corners, color); }
    void DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                       const Paint& paint) override {
        pixmanPainter.DrawTriangles(texture, vertices, indices, paint);
    }
    void DrawTextRun(const TextRun& run, Vec2 baseline, float scale, const Affine* transform) override {
        float above = 0;
        if (const TexturePtr letters = isRecording ? pixmanPainter.MakeTextTexture(run, scale, above) : nullptr) {
            const auto width = static_cast<float>(letters->width), height = static_cast<float>(letters->height);
            RecordBox({baseline.x, baseline.y - above, width, height}, [&](float x, float y) {
                return letters->AlphaAt(static_cast<int>(x * width), static_cast<int>(y * height)) * run.color.a;
            });
        }
        pixmanPainter.DrawTextRun(run, baseline, scale, transform);
    }
    TexturePtr MakeTextTexture(const TextRun& run, float scale, float& ascent) override {
        return pixmanPainter.MakeTextTexture(run, scale, ascent);
    }
    void PushClip(const Box& box) override { pixmanPainter.PushClip(box); }
    void PopClip() override { pixmanPainter.PopClip(); }
    void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) override {
        pixmanPainter.PushMask(box, shape, radius, inverse);
    }
    void PopMask() override { pixmanPainter.PopMask(); }
    TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) override {
        return pixmanPainter.MakeTexture(width, height, pixels);
    }
    std::span<std::uint32_t> WritablePixels(const TexturePtr& texture) override {
        return pixmanPainter.WritablePixels(texture);
    }
    TexturePtr Snapshot() override { return pixmanPainter.Snapshot(); }
    bool SavePng(const std::string& file) override { return pixmanPainter.SavePng(file); }

private:
    // If `isRecording`, records where the box is and the alpha of its pixels. `alpha` is called with the position of a
    // pixel within the box, from 0 to 1 in both directions.
    template <class Alpha>
    void RecordBox(const Box& box, const Alpha& alpha) {
        const SDL_Rect rect{static_cast<int>(box.x), static_cast<int>(box.y), static_cast<int>(box.width),
                            static_cast<int>(box.height)};
        if (!isRecording || rect.w <= 0 || rect.h <= 0) return;
        std::vector<std::uint32_t> pixels;
        pixels.reserve(static_cast<std::size_t>(rect.w) * rect.h);
        for (int i = 0; i < rect.w * rect.h; ++i) {
            const float x = (static_cast<float>(i % rect.w) + 0.5f) / static_cast<float>(rect.w);
            const float y = (static_cast<float>(i / rect.w) + 0.5f) / static_cast<float>(rect.h);
            pixels.push_back(static_cast<std::uint32_t>(alpha(x, y) * 255) << 24 | 0x808080);
        }
        recordedBoxes.push_back({rect, std::move(pixels)});
    }
};

// Starts the game with such a painter, but doesn't show a screen yet.
inline std::shared_ptr<BenchmarkPainter> StartGameWithPainter() {
    Log::SetQuiet(true);
    Clock::Simulate();
    Platform::StartHeadless();
    auto painter = std::make_shared<BenchmarkPainter>();
    CanvasBackend::Set(std::shared_ptr<Painter>(painter));
    Canvas::SetWindowSize(720, 1280);
    App::Initialize();
    return painter;
}
