// Lets the library pixman use the pixels of a surface. For this folder only.
#pragma once

#include <pixman.h>

#include "engine/sdl/Picture.h"

struct PixmanDeleter {
    void operator()(pixman_image_t* image) const { pixman_image_unref(image); }
};
using PixmanPtr = std::unique_ptr<pixman_image_t, PixmanDeleter>;

inline PixmanPtr MakePixmanView(SDL_Surface* pixels, const SDL_Rect& part) {
    return PixmanPtr(pixman_image_create_bits_no_clear(PIXMAN_a8r8g8b8, part.w, part.h,
                                                       PixelRow(pixels, part.y) + part.x, pixels->pitch));
}
inline PixmanPtr MakePixmanView(SDL_Surface* pixels) { return MakePixmanView(pixels, {0, 0, pixels->w, pixels->h}); }
