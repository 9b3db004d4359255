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
    PixmanPainter own{nullptr};
    bool isWindowVisible = true, isRecording = false;
    bool skipsUnchangedFrames = false;  // true: frames that look like the last one are not drawn, as in a window
    struct Place {
        SDL_Rect box;
        std::vector<std::uint32_t> pixels;
    };
    std::vector<Place> places;

    bool IsWindowVisible() const override {
        if (!skipsUnchangedFrames) Canvas::SetWindowSize(Canvas::Camera().Width(), Canvas::Camera().Height());
        return isWindowVisible;
    }
    void Begin(int width, int height, bool picture) override { own.Begin(width, height, picture); }
    void End() override { own.End(); }
    void BeginRedraw(const Box& box) override { own.BeginRedraw(box); }
    void Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) override {
        Keep(target, [&](float x, float y) {
            return texture->Alpha(static_cast<int>(source.x + x * source.width),
                                  static_cast<int>(source.y + y * source.height)) *
                   paint.tint.a;
        });
        own.Copy(texture, source, target, paint);
    }
    void Fill(const Box& target, Color color) override {
        Keep(target, [&](float, float) { return color.a; });
        own.Fill(target, color);
    }
    void Polygon(std::span<const Vec2> corners, Color color) override { own.Polygon(corners, color); }
    void Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                   const Paint& paint) override {
        own.Triangles(texture, vertices, indices, paint);
    }
    void Text(const TextRun& run, Vec2 baseline, float scale, const Affine* transform) override {
        float above = 0;
        if (const TexturePtr letters = isRecording ? own.MakeTextTexture(run, scale, above) : nullptr) {
            const auto across = static_cast<float>(letters->width), high = static_cast<float>(letters->height);
            Keep({baseline.x, baseline.y - above, across, high}, [&](float x, float y) {
                return letters->Alpha(static_cast<int>(x * across), static_cast<int>(y * high)) * run.color.a;
            });
        }
        own.Text(run, baseline, scale, transform);
    }
    TexturePtr MakeTextTexture(const TextRun& run, float scale, float& ascent) override {
        return own.MakeTextTexture(run, scale, ascent);
    }
    void PushClip(const Box& box) override { own.PushClip(box); }
    void PopClip() override { own.PopClip(); }
    void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) override {
        own.PushMask(box, shape, radius, inverse);
    }
    void PopMask() override { own.PopMask(); }
    TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) override {
        return own.MakeTexture(width, height, pixels);
    }
    TexturePtr Snapshot() override { return own.Snapshot(); }
    bool Save(const std::string& file) override { return own.Save(file); }

private:
    // If `isRecording`, records where the box is and the alpha of its pixels. `alpha` is called with the position of a
    // pixel within the box, from 0 to 1 in both directions.
    template <class Alpha>
    void Keep(const Box& box, const Alpha& alpha) {
        const SDL_Rect place{static_cast<int>(box.x), static_cast<int>(box.y), static_cast<int>(box.width),
                             static_cast<int>(box.height)};
        if (!isRecording || place.w <= 0 || place.h <= 0) return;
        std::vector<std::uint32_t> pixels;
        pixels.reserve(static_cast<std::size_t>(place.w) * place.h);
        for (int i = 0; i < place.w * place.h; ++i) {
            const float x = (static_cast<float>(i % place.w) + 0.5f) / static_cast<float>(place.w);
            const float y = (static_cast<float>(i / place.w) + 0.5f) / static_cast<float>(place.h);
            pixels.push_back(static_cast<std::uint32_t>(alpha(x, y) * 255) << 24 | 0x808080);
        }
        places.push_back({place, std::move(pixels)});
    }
};

// Starts the game with such a painter, but doesn't show a screen yet.
inline std::shared_ptr<BenchmarkPainter> StartGameWithPainter() {
    Log::SetQuiet(true);
    Clock::Simulate();
    Platform::StartHeadless();
    auto painter = std::make_shared<BenchmarkPainter>();
    CanvasPorts::Set(std::shared_ptr<Painter>(painter));
    Canvas::SetWindowSize(720, 1280);
    App::Start();
    return painter;
}
