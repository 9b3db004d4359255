// Convex polygons of one colour with soft edges, in both forms that a renderer may want.
#pragma once

#include <SDL.h>

#include <array>
#include <span>
#include <vector>

#include "engine/base/Types.h"

// Boxes of pixels by how much of them the shape covers. Keeps its memory.
class PolygonRows {
public:
    static constexpr int kLevels = 8;
    void Cover(std::span<const Vec2> corners, const SDL_Rect& clip);
    const std::vector<SDL_Rect>& At(int level) const { return boxes_[level]; }  // eighths, from 1 on

private:
    struct Reach {
        float left, right;
    };
    void Add(int level, int from, int to, int y);
    void AddEdge(const Reach* lines, int from, int to, int y);

    std::array<std::vector<SDL_Rect>, kLevels + 1> boxes_;
    std::vector<Reach> lines_;  // a few for each row
};

// Appends triangles that fade over the pixel on which the edge lies.
void AddPolygon(std::span<const Vec2> corners, SDL_Color color, std::vector<SDL_Vertex>& vertices,
                std::vector<int>& indices);
