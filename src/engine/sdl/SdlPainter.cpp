#include "engine/sdl/SdlPainter.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/base/Vectors.h"

namespace {
// A blend mode: factors for the premultiplied colours that are drawn, and for those below them.
SDL_BlendMode MakeBlendMode(SDL_BlendFactor above, SDL_BlendFactor below) {
    return SDL_ComposeCustomBlendMode(above, below, SDL_BLENDOPERATION_ADD, above, below, SDL_BLENDOPERATION_ADD);
}
const SDL_BlendMode kOverBlend = MakeBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);

// Triangles that fade over the pixel on which the polygon's edge lies.
void AddPolygon(std::span<const Vec2> corners, SDL_Color color, std::vector<SDL_Vertex>& vertices,
                std::vector<int>& indices) {
    const int count = static_cast<int>(corners.size());
    if (count < 3) return;
    float area = 0, perimeter = 0;
    for (int i = 0; i < count; ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % count];
        area += (a.x * b.y - b.x * a.y) / 2;
        perimeter += Length(b - a);
    }
    if (area == 0) return;
    const float side = area > 0 ? 1.f : -1.f;
    // The soft edge reaches half a pixel inwards, or less in thin shapes. It makes thin shapes wider, so they are drawn
    // paler.
    const float inward = std::min(0.5f, std::abs(area) / perimeter);
    const auto paler = [whole = 4 * inward / (1 + 2 * inward)](Uint8 value) {
        return static_cast<Uint8>(std::lround(static_cast<float>(value) * whole));
    };
    color = {paler(color.r), paler(color.g), paler(color.b), paler(color.a)};
    const auto outwardNormal = [side](Vec2 from, Vec2 to) {
        const Vec2 along = Normalized(to - from);
        return Vec2{along.y * side, -along.x * side};
    };
    const int first = static_cast<int>(vertices.size());
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = corners[i];
        const Vec2 before = outwardNormal(corners[(i + count - 1) % count], corner);
        const Vec2 after = outwardNormal(corner, corners[(i + 1) % count]);
        const Vec2 inner = corner - (before + after) * (inward / std::max(1 + Dot(before, after), 0.001f));
        vertices.push_back({{inner.x, inner.y}, color, {}});
        for (const Vec2 out : {before, after})  // an outer point for each edge: both stay equally soft up to the corner
            vertices.push_back({{corner.x + out.x / 2, corner.y + out.y / 2}, {0, 0, 0, 0}, {}});
    }
    for (int i = 0; i < count; ++i) {
        const int here = first + i * 3, next = first + (i + 1) % count * 3;
        if (i > 0 && i + 1 < count) indices.insert(indices.end(), {first, here, next});
        indices.insert(indices.end(), {here, here + 1, here + 2, here, here + 2, next + 1, next + 1, next, here});
    }
}
}  // namespace

SdlPainter::SdlPainter(SDL_Window* window)
    : CommonPainter(window),
      renderer_(SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE | SDL_RENDERER_PRESENTVSYNC)) {}

SDL_Point SdlPainter::WindowSize() const {
    SDL_Point size{};
    // Not from the renderer: while a layer is open, it returns the layer's size.
    SDL_GetWindowSizeInPixels(window_, &size.x, &size.y);
    return size;
}

void SdlPainter::ResizeLayers() {
    if (width_ > layerSize_.x || height_ > layerSize_.y) {
        // Layers grow in large steps: SDL keeps some memory for each size that a target ever had, and dragging the
        // window's edge goes through hundreds.
        const auto growToFit = [](int current, int needed) {
            constexpr int kStep = 512;
            return needed <= current ? current : current == 0 ? needed : (needed + kStep - 1) / kStep * kStep;
        };
        layerSize_ = {growToFit(layerSize_.x, width_), growToFit(layerSize_.y, height_)};
        layers_.clear();
    }
    openLayer_ = 0;
    TargetOpenLayer();
}

void SdlPainter::TargetOpenLayer() {
    if (openLayer_ == layers_.size()) {
        layers_.emplace_back(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                                               layerSize_.x, layerSize_.y));
    }
    SDL_SetRenderTarget(renderer_, layers_[openLayer_].get());
    ClipToVisibleArea();
}

void SdlPainter::ClipToVisibleArea() { SDL_RenderSetClipRect(renderer_, &visibleArea_); }

SDL_Texture* SdlPainter::UploadedTexture(CachedSurface& surface) const {
    if (surface.cardTexture) return surface.cardTexture.get();
    surface.cardTexture.reset(SDL_CreateTextureFromSurface(renderer_, surface.pixels.get()));
    // Set this only once for each texture. With OpenGL, SDL would otherwise draw the pictures that come next with this
    // texture's pixels.
    SDL_SetTextureScaleMode(surface.cardTexture.get(), SDL_ScaleModeLinear);
    SDL_SetTextureBlendMode(surface.cardTexture.get(), kOverBlend);
    return surface.cardTexture.get();
}

void SdlPainter::DrawBox(const SDL_Rect& box, SDL_Color color) {
    SDL_SetRenderDrawBlendMode(renderer_, kOverBlend);
    SDL_SetRenderDrawColor(renderer_, color.r, color.g, color.b, color.a);
    SDL_RenderFillRect(renderer_, &box);
}

void SdlPainter::DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) {
    SDL_Texture* const drawn = UploadedTexture(*part.surface);
    SDL_SetTextureColorMod(drawn, tint.r, tint.g, tint.b);
    SDL_SetTextureAlphaMod(drawn, tint.a);
    SDL_RenderCopyEx(renderer_, drawn, &part.area, &to, 0, nullptr, flip);
}

void SdlPainter::DrawSolidPolygon(std::span<const Vec2> corners, SDL_Color color) {
    // Corners this close would make the soft edges cross.
    const auto isNear = [](Vec2 a, Vec2 b) { return Length(a - b) < 0.3f; };
    distinctCorners_.clear();
    std::ranges::unique_copy(corners, std::back_inserter(distinctCorners_), isNear);
    while (distinctCorners_.size() > 1 && isNear(distinctCorners_.front(), distinctCorners_.back()))
        distinctCorners_.pop_back();
    vertices_.clear();
    indices_.clear();
    AddPolygon(distinctCorners_, color, vertices_, indices_);
    if (!indices_.empty()) DrawMesh(nullptr, vertices_, indices_);
}

void SdlPainter::DrawMesh(CachedSurface* surface, std::span<const SDL_Vertex> vertices, std::span<const int> indices) {
    SDL_Texture* const picture = surface ? UploadedTexture(*surface) : nullptr;
    // The card has refused the texture. Without one it would fill the triangles with plain colour.
    if (surface && !picture) return;
    SDL_SetRenderDrawBlendMode(renderer_, kOverBlend);
    SDL_RenderGeometry(renderer_, picture, vertices.data(), static_cast<int>(vertices.size()), indices.data(),
                       static_cast<int>(indices.size()));
}

void SdlPainter::OpenLayer() {
    ++openLayer_;
    TargetOpenLayer();
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 0);
    SDL_RenderFillRect(renderer_, &visibleArea_);
}

void SdlPainter::CloseLayer(LayerBlend blend) {
    static const SDL_BlendMode inside = MakeBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA),
                               outside = MakeBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
    SDL_Texture* const above = layers_[openLayer_--].get();
    TargetOpenLayer();
    SDL_SetTextureBlendMode(above, blend == LayerBlend::Over     ? kOverBlend
                                   : blend == LayerBlend::Inside ? inside
                                                                 : outside);
    SDL_RenderCopy(renderer_, above, &visibleArea_, &visibleArea_);
}

void SdlPainter::ShowInWindow(const std::vector<SDL_Rect>&) {
    const SDL_Rect drawn{0, 0, width_, height_};
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_SetTextureBlendMode(layers_.front().get(), SDL_BLENDMODE_NONE);
    SDL_RenderCopy(renderer_, layers_.front().get(), &drawn, nullptr);
    SDL_RenderPresent(renderer_);
}

SurfacePtr SdlPainter::ReadPixels() {
    SurfacePtr pixels = MakeSurface(width_, height_);
    const SDL_Rect drawn{0, 0, width_, height_};
    SDL_SetRenderTarget(renderer_, layers_.front().get());
    const bool isRead =
        SDL_RenderReadPixels(renderer_, &drawn, SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch) == 0;
    return isRead ? std::move(pixels) : nullptr;
}
