/*
 * Composes the picture on the processor, in a stack of equally large surfaces of which layer 0 is
 * the frame. Boxes, pictures, polygons and meshes all go to the open layer, clipped to
 * `visibleArea_`. OpenLayer puts an empty layer on top and CloseLayer merges it into the one
 * below, so the two must be called in pairs. The layer above the open one doubles as scratch space
 * for tinted pictures. ShowInWindow copies from the open layer, which is the frame once all layers
 * are closed.
 */
#include "engine/sdl/PixmanPainter.h"

#include "engine/sdl/Mesh.h"
#include "engine/sdl/Pixman.h"

namespace {
pixman_color_t ToPixman(SDL_Color color) {
    // Spreads 0-255 over 0-65535, so that full stays full: 255 * 257 = 65535.
    const auto wide = [](Uint8 value) { return static_cast<std::uint16_t>(value * 257); };
    return {wide(color.r), wide(color.g), wide(color.b), wide(color.a)};
}

// Stretches or shrinks the picture from the size of `from` to that of `to`.
void Resize(pixman_image_t* picture, const SDL_Rect& from, const SDL_Rect& to, SDL_RendererFlip flip) {
    const auto setAxis = [](int length, int targetLength, bool mirrored, pixman_fixed_t& step, pixman_fixed_t& start) {
        // Pixman maps target positions back to the picture, so this is the number of picture
        // pixels per target pixel: 10 drawn as 20 gives 0.5. Mirrored, it starts at 10 and steps
        // by -0.5: the first centre reads 9.75, the last 0.25.
        step = pixman_double_to_fixed(static_cast<double>(length) / targetLength);
        if (mirrored) step = -step, start = pixman_int_to_fixed(length);
    };
    pixman_transform_t transform{};
    setAxis(from.w, to.w, flip & SDL_FLIP_HORIZONTAL, transform.matrix[0][0], transform.matrix[0][2]);
    setAxis(from.h, to.h, flip & SDL_FLIP_VERTICAL, transform.matrix[1][1], transform.matrix[1][2]);
    transform.matrix[2][2] = pixman_fixed_1;
    pixman_image_set_transform(picture, &transform);
    pixman_image_set_filter(picture, PIXMAN_FILTER_BILINEAR, nullptr, 0);
    // Without this, the filter would mix transparent pixels from beyond the picture into its
    // edges.
    pixman_image_set_repeat(picture, PIXMAN_REPEAT_PAD);
}
}  // namespace

SDL_Point PixmanPainter::WindowSize() const {
    const SDL_Surface* const shown = SDL_GetWindowSurface(window_);
    return shown ? SDL_Point{shown->w, shown->h} : SDL_Point{};
}

void PixmanPainter::ResizeLayers() {
    openLayer_ = 0;
    // All layers go together, so that they keep one size; Layer makes them again on demand.
    if (Target()->w != width_ || Target()->h != height_) layers_.clear();
}

SDL_Surface* PixmanPainter::Layer(std::size_t index) {
    while (index >= layers_.size()) layers_.push_back(MakeSurface(width_, height_));
    return layers_[index].get();
}

void PixmanPainter::DrawBox(const SDL_Rect& box, SDL_Color color) {
    SDL_Rect area;
    if (!SDL_IntersectRect(&box, &visibleArea_, &area)) return;
    const pixman_color_t drawn = ToPixman(color);
    const pixman_box32_t corners{area.x, area.y, area.x + area.w, area.y + area.h};
    pixman_image_fill_boxes(PIXMAN_OP_OVER, MakePixmanView(Target()).get(), &drawn, 1, &corners);
}

void PixmanPainter::DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) {
    SDL_Rect area;
    if (!SDL_IntersectRect(&to, &visibleArea_, &area)) return;
    SDL_Surface* const pixels = part.surface->pixels.get();
    if (IsSingleColor(pixels, part.area)) {  // a fill takes a tenth of the time
        const std::uint32_t color = PixelRow(pixels, part.area.y)[part.area.x];
        const auto mixed = [color](int shift, Uint8 by) {
            return static_cast<Uint8>((color >> shift & 255) * by / 255);
        };
        // Stretching and mirroring cannot change a single colour, so only the tint matters: 128
        // tinted by 128 gives 64.
        return DrawBox(to, {mixed(16, tint.r), mixed(8, tint.g), mixed(0, tint.b), mixed(24, tint.a)});
    }
    const PixmanPtr picture = MakePixmanView(pixels, part.area), target = MakePixmanView(Target());
    if (part.area.w != to.w || part.area.h != to.h || flip != SDL_FLIP_NONE) Resize(picture.get(), part.area, to, flip);
    const auto draw = [&area](pixman_op_t operation, const PixmanPtr& from, SDL_Point start, pixman_image_t* mask,
                              const PixmanPtr& onto) {
        pixman_image_composite32(operation, from.get(), mask, onto.get(), start.x, start.y, start.x, start.y, area.x,
                                 area.y, area.w, area.h);
    };
    // Skips what is clipped away: with `to.x` = -10 and `area.x` = 0, drawing starts at column 10
    // of the resized picture. The scratch layer has the target's coordinates.
    const SDL_Point start{area.x - to.x, area.y - to.y}, same{area.x, area.y};
    const pixman_color_t drawn = ToPixman(tint);
    const PixmanPtr color(pixman_image_create_solid_fill(&drawn));
    if (part.surface->isWhiteText) {
        // Here the tint is the source and the letters are the mask, channel by channel, which
        // needs no scratch layer.
        pixman_image_set_component_alpha(picture.get(), true);
        return draw(PIXMAN_OP_OVER, color, start, picture.get(), target);
    }
    // Equal channels mean white at some opacity, so the tint only fades the picture.
    if (tint.r == tint.a && tint.g == tint.a && tint.b == tint.a)
        return draw(PIXMAN_OP_OVER, picture, start, tint.a < 255 ? color.get() : nullptr, target);
    // In two steps: the library takes ten times as long to resize and tint a picture in one step.
    const PixmanPtr scratch = MakePixmanView(Layer(openLayer_ + 1));
    // Multiplies red by red and so on; otherwise only the tint's alpha would count.
    pixman_image_set_component_alpha(color.get(), true);
    draw(PIXMAN_OP_SRC, picture, start, nullptr, scratch);
    draw(PIXMAN_OP_SRC, scratch, same, color.get(), scratch);
    draw(PIXMAN_OP_OVER, scratch, same, nullptr, target);
}

void PixmanPainter::DrawSolidPolygon(std::span<const Vec2> corners, SDL_Color color) {
    FillPolygon(Target(), visibleArea_, corners, color);
}

void PixmanPainter::DrawMesh(CachedSurface* surface, std::span<const SDL_Vertex> vertices,
                             std::span<const int> indices) {
    ::DrawTriangles(Target(), visibleArea_, surface ? surface->pixels.get() : nullptr, vertices, indices);
}

void PixmanPainter::OpenLayer() {
    ++openLayer_;
    // Removes what earlier layers or tinted pictures left here.
    SDL_FillRect(Target(), &visibleArea_, 0);
}

void PixmanPainter::CloseLayer(LayerBlend blend) {
    const PixmanPtr above = MakePixmanView(Target());
    // Needs an open layer: at 0 the unsigned index would wrap around.
    --openLayer_;
    // Inside keeps the lower layer where the upper one is opaque, the last case where it is
    // transparent: an upper alpha of 25% keeps a quarter or three quarters.
    const pixman_op_t operation = blend == LayerBlend::Over     ? PIXMAN_OP_OVER
                                  : blend == LayerBlend::Inside ? PIXMAN_OP_IN_REVERSE
                                                                : PIXMAN_OP_OUT_REVERSE;
    pixman_image_composite32(operation, above.get(), nullptr, MakePixmanView(Target()).get(), visibleArea_.x,
                             visibleArea_.y, 0, 0, visibleArea_.x, visibleArea_.y, visibleArea_.w, visibleArea_.h);
}

void PixmanPainter::ShowInWindow(const std::vector<SDL_Rect>& areas) {
    SDL_Surface* const shown = SDL_GetWindowSurface(window_);
    if (!shown) return;
    for (const SDL_Rect& area : areas) {
        // The blit writes the clipped rectangle back, so it gets a copy.
        SDL_Rect to = area;
        SDL_BlitSurface(Target(), &area, shown, &to);
    }
    SDL_UpdateWindowSurfaceRects(window_, areas.data(), static_cast<int>(areas.size()));
}

SurfacePtr PixmanPainter::ReadPixels() { return SurfacePtr(SDL_DuplicateSurface(Layer(0))); }
