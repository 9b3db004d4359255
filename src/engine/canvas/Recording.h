// What a frame draws, written down: when it is the same as before, nothing needs to be drawn.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/canvas/Painter.h"

class Recording final : public Painter {
public:
    void Clear();
    bool operator==(const Recording& other) const { return steps_ == other.steps_ && pictures_ == other.pictures_; }
    void Draw(Painter& painter) const;

    bool Seen() const override { return true; }
    void Begin(int, int, bool) override {}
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

    std::vector<std::uint32_t> steps_;
    std::vector<TexturePtr> pictures_;  // in the order of their steps; nobody else gets the place of one meanwhile
};
