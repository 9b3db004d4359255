// Records what a frame draws, so that only the places where it differs from the last frame need to be drawn.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/canvas/Painter.h"

class Recording final : public Painter {
public:
    void Draw(Painter& painter) const;
    // The boxes in which this frame differs from `last`. They don't overlap, and the visible part of each thing that
    // has changed lies wholly in one of them.
    std::vector<Box> Differences(const Recording& last) const;
    static void MergeBox(std::vector<Box>& boxes, Box box);  // adds `box` and merges it with boxes close to it

    bool IsWindowVisible() const override { return true; }
    void Begin(int width, int height, bool isOffscreen) override;
    void BeginRedraw(const Box&) override {}
    void End() override {}
    void DrawPicture(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) override;
    void Fill(const Box& target, Color color) override;
    void DrawPolygon(std::span<const Vec2> corners, Color color) override;
    void DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                       const Paint& paint) override;
    void DrawTextRun(const TextRun& run, Vec2 baseline, float scale, const Affine* transform) override;
    void PushClip(const Box& box) override;
    void PopClip() override;
    void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) override;
    void PopMask() override;
    // Not recorded: the game's painter makes these textures immediately.
    TexturePtr MakeTextTexture(const TextRun& run, float scale, float& ascent) override;
    TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) override;
    std::span<std::uint32_t> WritablePixels(const TexturePtr& texture) override;
    TexturePtr Snapshot() override { return nullptr; }
    bool SavePng(const std::string&) override { return false; }

private:
    // Records values. They must be plain, because steps are compared by their bytes.
    template <class... Values>
    void RecordValues(const Values&... values);
    template <class Value>
    void RecordArray(std::span<const Value> values);

    // A hash of a step's bytes, its texture and the clips around it: steps with the same hash look the same.
    using StepHash = std::uint64_t;
    struct DrawingStep {  // a step that draws something
        std::size_t step;
        StepHash hash;
        Box clip;
    };
    struct Clip {
        Box box;
        StepHash hash;
    };
    StepHash HashStep(std::size_t step, Texture* texture) const;  // hashes everything recorded from this step on
    void AddDrawingStep(std::size_t step, Texture* texture = nullptr);
    void AddClipBox(std::size_t step, const Box& box);
    Box BoundsOf(const DrawingStep& drawn) const;

    std::vector<DrawingStep> drawingSteps_;
    std::vector<Clip> clips_;  // the window, then the open clips and masks
    std::vector<std::uint32_t> steps_;
    // The textures of the steps, in order. They are kept alive, because a new texture at the address of an old one
    // would seem to be the same.
    std::vector<TexturePtr> textures_;
};
