#include "engine/sdl/PixmanPainter.h"

#include "engine/sdl/Mesh.h"
#include "engine/sdl/Pixman.h"

namespace {
pixman_color_t ToPixman(SDL_Color color) {
    const auto wide = [](Uint8 value) { return static_cast<std::uint16_t>(value * 257); };
    return {wide(color.r), wide(color.g), wide(color.b), wide(color.a)};
}

// Stretches or shrinks the picture from the size of `from` to that of `to`.
void Resize(pixman_image_t* picture, const SDL_Rect& from, const SDL_Rect& to, SDL_RendererFlip flip) {
    const auto along = [](int length, int room, bool mirrored, pixman_fixed_t& step, pixman_fixed_t& start) {
        step = pixman_double_to_fixed(static_cast<double>(length) / room);
        if (mirrored) step = -step, start = pixman_int_to_fixed(length);
    };
    pixman_transform_t places{};
    along(from.w, to.w, flip & SDL_FLIP_HORIZONTAL, places.matrix[0][0], places.matrix[0][2]);
    along(from.h, to.h, flip & SDL_FLIP_VERTICAL, places.matrix[1][1], places.matrix[1][2]);
    places.matrix[2][2] = pixman_fixed_1;
    pixman_image_set_transform(picture, &places);
    pixman_image_set_filter(picture, PIXMAN_FILTER_BILINEAR, nullptr, 0);
    pixman_image_set_repeat(picture, PIXMAN_REPEAT_PAD);
}
}  // namespace

SDL_Point PixmanPainter::Size() const {
    const SDL_Surface* const shown = SDL_GetWindowSurface(window_);
    return shown ? SDL_Point{shown->w, shown->h} : SDL_Point{};
}

void PixmanPainter::PrepareLayers() {
    open_ = 0;
    if (Target()->w != width_ || Target()->h != height_) layers_.clear();
}

SDL_Surface* PixmanPainter::Layer(std::size_t index) {
    while (index >= layers_.size()) layers_.push_back(MakeSurface(width_, height_));
    return layers_[index].get();
}

void PixmanPainter::DrawBox(const SDL_Rect& box, SDL_Color color) {
    SDL_Rect place;
    if (!SDL_IntersectRect(&box, &seen_, &place)) return;
    const pixman_color_t drawn = ToPixman(color);
    const pixman_box32_t corners{place.x, place.y, place.x + place.w, place.y + place.h};
    pixman_image_fill_boxes(PIXMAN_OP_OVER, View(Target()).get(), &drawn, 1, &corners);
}

void PixmanPainter::DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) {
    SDL_Rect place;
    if (!SDL_IntersectRect(&to, &seen_, &place)) return;
    SDL_Surface* const pixels = part.sheet->pixels.get();
    if (IsSingleColor(pixels, part.place)) {  // a fill takes a tenth of the time
        const std::uint32_t color = PixelRow(pixels, part.place.y)[part.place.x];
        const auto mixed = [color](int shift, Uint8 by) {
            return static_cast<Uint8>((color >> shift & 255) * by / 255);
        };
        return DrawBox(to, {mixed(16, tint.r), mixed(8, tint.g), mixed(0, tint.b), mixed(24, tint.a)});
    }
    const PixmanPtr picture = View(pixels, part.place), target = View(Target());
    if (part.place.w != to.w || part.place.h != to.h || flip != SDL_FLIP_NONE)
        Resize(picture.get(), part.place, to, flip);
    const auto draw = [&place](pixman_op_t how, const PixmanPtr& from, SDL_Point start, pixman_image_t* mask,
                               const PixmanPtr& onto) {
        pixman_image_composite32(how, from.get(), mask, onto.get(), start.x, start.y, start.x, start.y, place.x,
                                 place.y, place.w, place.h);
    };
    const SDL_Point start{place.x - to.x, place.y - to.y}, same{place.x, place.y};
    const pixman_color_t drawn = ToPixman(tint);
    const PixmanPtr color(pixman_image_create_solid_fill(&drawn));
    if (part.sheet->isWhiteText) {
        pixman_image_set_component_alpha(picture.get(), true);
        return draw(PIXMAN_OP_OVER, color, start, picture.get(), target);
    }
    if (tint.r == tint.a && tint.g == tint.a && tint.b == tint.a)
        return draw(PIXMAN_OP_OVER, picture, start, tint.a < 255 ? color.get() : nullptr, target);
    // In two steps: the library takes ten times as long to resize and tint a picture in one step.
    const PixmanPtr aside = View(Layer(open_ + 1));
    pixman_image_set_component_alpha(color.get(), true);
    draw(PIXMAN_OP_SRC, picture, start, nullptr, aside);
    draw(PIXMAN_OP_SRC, aside, same, color.get(), aside);
    draw(PIXMAN_OP_OVER, aside, same, nullptr, target);
}

void PixmanPainter::DrawPolygon(std::span<const Vec2> corners, SDL_Color color) {
    FillPolygon(Target(), seen_, corners, color);
}

void PixmanPainter::DrawMesh(CachedSurface* sheet, std::span<const SDL_Vertex> vertices, std::span<const int> indices) {
    DrawTriangles(Target(), seen_, sheet ? sheet->pixels.get() : nullptr, vertices, indices);
}

void PixmanPainter::OpenLayer() {
    ++open_;
    SDL_FillRect(Target(), &seen_, 0);
}

void PixmanPainter::CloseLayer(LayerBlend mix) {
    const PixmanPtr above = View(Target());
    --open_;
    const pixman_op_t how = mix == LayerBlend::Over     ? PIXMAN_OP_OVER
                            : mix == LayerBlend::Inside ? PIXMAN_OP_IN_REVERSE
                                                        : PIXMAN_OP_OUT_REVERSE;
    pixman_image_composite32(how, above.get(), nullptr, View(Target()).get(), seen_.x, seen_.y, 0, 0, seen_.x, seen_.y,
                             seen_.w, seen_.h);
}

void PixmanPainter::Show(const std::vector<SDL_Rect>& parts) {
    SDL_Surface* const shown = SDL_GetWindowSurface(window_);
    if (!shown) return;
    for (const SDL_Rect& part : parts) {
        SDL_Rect to = part;
        SDL_BlitSurface(Target(), &part, shown, &to);
    }
    SDL_UpdateWindowSurfaceRects(window_, parts.data(), static_cast<int>(parts.size()));
}

SurfacePtr PixmanPainter::Read() { return SurfacePtr(SDL_DuplicateSurface(Layer(0))); }
