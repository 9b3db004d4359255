// Triangles and polygons without a graphics card. All colours are multiplied with their alpha.
#pragma once

#include <SDL.h>

#include <span>

#include "engine/base/Types.h"

// As a card draws them: a pixel belongs to the triangle in which its middle lies, and colours and texture places change
// evenly between the corners. Edges are as soft as the mesh makes them. Without a picture the corners' colours are
// drawn alone.
void DrawTriangles(SDL_Surface* target, const SDL_Rect& clip, SDL_Surface* picture,
                   std::span<const SDL_Vertex> vertices, std::span<const int> indices);

// A convex one with soft edges, row by row: several times quicker than its triangles.
void FillPolygon(SDL_Surface* target, const SDL_Rect& clip, std::span<const Vec2> corners, SDL_Color color);
