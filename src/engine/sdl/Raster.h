// Pixels made here because the software renderer makes them badly: its turned and its scaled pictures are not smooth.
#pragma once

#include <span>

#include "engine/sdl/Picture.h"

// The triangles alone, as they look in `area` of the target, with clear pixels around them. Texture places count from 0
// to 1 over the picture; without one, only the corners' colours count.
SurfacePtr DrawTriangles(SDL_Surface* picture, std::span<const SDL_Vertex> vertices, std::span<const int> indices,
                         const SDL_Rect& area, float grey, float glow);

// A part of the picture at another size; grey and glow as in Paint.
SurfacePtr Resize(SDL_Surface* picture, const SDL_Rect& part, SDL_Point size, float grey, float glow);
