// What a frame draws, written down: only where it differs from the one before anything needs to be drawn.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/canvas/Painter.h"

class Recording final : public Painter {
public:
    void Draw(Painter& painter) const;
    // Boxes that lie apart from each other; outside of them both frames look alike. Each holds all that is seen of
    // whatever differs in it.
    std::vector<Box> Differences(const Recording& last) const;
    static void Join(std::vector<Box>& boxes, Box box);  // to those that it meets or nearly does

    bool Seen() const override { return true; }
    void Begin(int width, int height, bool picture) override;
    void Part(const Box&) override {}
    void End() override {}
    void Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) override;
    void Fill(const Box& target, Color color) override;
    void Polygon(std::span<const Vec2> corners, Color color) override;
    void Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                   const Paint& paint) override;
    void Text(const TextRun& run, Vec2 baseline, float scale, const Affine* turn) override;
    void PushClip(const Box& box) override;
    void PopClip() override;
    void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) override;
    void PopMask() override;
    // Made at once, by the painter of the game.
    TexturePtr Letters(const TextRun& run, float scale, float& ascent) override;
    TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) override;
    TexturePtr Snapshot() override { return nullptr; }
    bool Save(const std::string&) override { return false; }

private:
    // Plain values alone, so that two steps are alike when their bytes are.
    template <class... Values>
    void Add(const Values&... values);
    template <class Value>
    void AddAll(std::span<const Value> values);

    // Alike when they have the same bytes and lie below the same masks.
    using Look = std::uint64_t;
    struct Drawn {  // a step that draws something
        std::size_t step;
        Look look;
        Box clip;
    };
    struct Clip {
        Box box;
        Look look;
    };
    Look LookFrom(std::size_t step, Texture* picture) const;  // to the last one
    void AddDrawn(std::size_t step, Texture* picture = nullptr);
    void AddClip(std::size_t step, const Box& box);
    Box PlaceOf(const Drawn& drawn) const;

    std::vector<Drawn> drawn_;
    std::vector<Clip> clips_;  // the open ones, after the window
    std::vector<std::uint32_t> steps_;
    std::vector<TexturePtr> pictures_;  // in the order of their steps; nobody else gets the place of one meanwhile
};
