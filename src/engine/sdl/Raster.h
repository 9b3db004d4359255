// Textured triangles for the software renderer: its own are neither smooth inside nor at their edges.
#pragma once

#include <span>

#include "engine/sdl/Picture.h"

// The triangles alone, as they look in `area` of the target, with clear pixels around them. Texture places count from 0
// to 1 over the picture.
SurfacePtr DrawTriangles(SDL_Surface* picture, std::span<const SDL_Vertex> vertices, std::span<const int> indices,
                         const SDL_Rect& area, float grey, float glow);
