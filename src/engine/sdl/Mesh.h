// Draws triangles and polygons without a graphics card. All colours are premultiplied with their alpha.
#pragma once

#include <SDL.h>

#include <span>

#include "engine/base/Types.h"

// Draws triangles like a graphics card: a pixel belongs to the triangle in which its centre lies, and colours and
// texture coordinates are interpolated between the corners. Edges are only as soft as the mesh makes them. Without a
// picture the triangles have just the colours of their corners.
void DrawTriangles(SDL_Surface* target, const SDL_Rect& clip, SDL_Surface* picture,
                   std::span<const SDL_Vertex> vertices, std::span<const int> indices);

// Fills a convex polygon with soft edges, row by row. Several times faster than drawing its triangles.
void FillPolygon(SDL_Surface* target, const SDL_Rect& clip, std::span<const Vec2> corners, SDL_Color color);
