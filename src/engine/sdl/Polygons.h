// Convex polygons of one colour with soft edges, in both forms that a renderer may want.
#pragma once

#include <SDL.h>

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/Types.h"

// Without a graphics card they are filled here, in a copy of the target's rows that goes back before anything else is
// drawn: to the software renderer each row of each shape would be a command of its own. Keeps its memory.
class PolygonRows {
public:
    explicit PolygonRows(SDL_Renderer* renderer) : renderer_(renderer) {}

    void Begin(int width, int height);                 // of what is drawn; the target may be larger
    void Part(const SDL_Rect& part) { part_ = part; }  // from here on only its pixels change
    void Polygon(std::span<const Vec2> corners, const SDL_Rect& clip, SDL_Color color);
    void Fill(const SDL_Rect& box, const SDL_Rect& clip, SDL_Color color);
    // A turned picture, quickly and not smoothly: three corners of its box say where it lies. The first one's alpha
    // holds. `area` is the upright box around it, as far as that is seen.
    void Picture(SDL_Surface* pixels, std::span<const SDL_Vertex, 3> corners, const SDL_Rect& area);
    bool Open() const { return open_; }  // shapes may be waiting here
    void PutBack();

private:
    struct Reach {
        float left, right;
    };
    std::uint32_t* Row(int y) { return &pixels_[static_cast<std::size_t>(y) * width_]; }
    void Take(int from, int to, bool hidden);  // `hidden`: all of them will be painted over
    void FillRow(int y, int from, int to, SDL_Color color);

    SDL_Renderer* renderer_;
    std::unique_ptr<std::uint32_t[]> pixels_;  // of the rows those from `top_` on are here
    int width_ = 0, height_ = 0, top_ = 0, bottom_ = 0;
    SDL_Rect part_{};
    bool open_ = false;
    std::vector<Reach> lines_;          // a few for each row
    std::vector<std::uint32_t> plain_;  // a row of one colour
};

// Appends triangles that fade over the pixel on which the edge lies.
void AddPolygon(std::span<const Vec2> corners, SDL_Color color, std::vector<SDL_Vertex>& vertices,
                std::vector<int>& indices);
