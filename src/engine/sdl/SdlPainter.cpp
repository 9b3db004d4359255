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
    float area = 0, around = 0;
    for (int i = 0; i < count; ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % count];
        area += (a.x * b.y - b.x * a.y) / 2;
        around += Length(b - a);
    }
    if (area == 0) return;
    const float side = area > 0 ? 1.f : -1.f;
    // The soft edge reaches half a pixel inwards, or less in thin shapes. It makes thin shapes wider, so they are drawn
    // paler.
    const float inward = std::min(0.5f, std::abs(area) / around);
    const auto paler = [whole = 4 * inward / (1 + 2 * inward)](Uint8 value) {
        return static_cast<Uint8>(std::lround(static_cast<float>(value) * whole));
    };
    color = {paler(color.r), paler(color.g), paler(color.b), paler(color.a)};
    const auto outside = [side](Vec2 from, Vec2 to) {
        const Vec2 along = Normalized(to - from);
        return Vec2{along.y * side, -along.x * side};
    };
    const int first = static_cast<int>(vertices.size());
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = corners[i];
        const Vec2 before = outside(corners[(i + count - 1) % count], corner);
        const Vec2 after = outside(corner, corners[(i + 1) % count]);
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

SDL_Point SdlPainter::Size() const {
    SDL_Point size{};
    // Not from the renderer: while a layer is open, it returns the layer's size.
    SDL_GetWindowSizeInPixels(window_, &size.x, &size.y);
    return size;
}

void SdlPainter::PrepareLayers() {
    if (width_ > room_.x || height_ > room_.y) {
        // Layers grow in large steps: SDL keeps some memory for each size that a target ever had, and dragging the
        // window's edge goes through hundreds.
        const auto grown = [](int room, int wanted) {
            constexpr int kStep = 512;
            return wanted <= room ? room : room == 0 ? wanted : (wanted + kStep - 1) / kStep * kStep;
        };
        room_ = {grown(room_.x, width_), grown(room_.y, height_)};
        layers_.clear();
    }
    open_ = 0;
    SetRenderTargetToOpenLayer();
}

void SdlPainter::SetRenderTargetToOpenLayer() {
    if (open_ == layers_.size()) {
        layers_.emplace_back(
            SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, room_.x, room_.y));
    }
    SDL_SetRenderTarget(renderer_, layers_[open_].get());
    ClipToVisibleArea();
}

void SdlPainter::ClipToVisibleArea() { SDL_RenderSetClipRect(renderer_, &seen_); }

SDL_Texture* SdlPainter::UploadedTexture(CachedSurface& sheet) const {
    if (sheet.cardTexture) return sheet.cardTexture.get();
    sheet.cardTexture.reset(SDL_CreateTextureFromSurface(renderer_, sheet.pixels.get()));
    // Set this only once for each texture. With OpenGL, SDL would otherwise draw the pictures that come next with this
    // texture's pixels.
    SDL_SetTextureScaleMode(sheet.cardTexture.get(), SDL_ScaleModeLinear);
    SDL_SetTextureBlendMode(sheet.cardTexture.get(), kOverBlend);
    return sheet.cardTexture.get();
}

void SdlPainter::DrawBox(const SDL_Rect& box, SDL_Color color) {
    SDL_SetRenderDrawBlendMode(renderer_, kOverBlend);
    SDL_SetRenderDrawColor(renderer_, color.r, color.g, color.b, color.a);
    SDL_RenderFillRect(renderer_, &box);
}

void SdlPainter::DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) {
    SDL_Texture* const drawn = UploadedTexture(*part.sheet);
    SDL_SetTextureColorMod(drawn, tint.r, tint.g, tint.b);
    SDL_SetTextureAlphaMod(drawn, tint.a);
    SDL_RenderCopyEx(renderer_, drawn, &part.place, &to, 0, nullptr, flip);
}

void SdlPainter::DrawPolygon(std::span<const Vec2> corners, SDL_Color color) {
    // Corners this close would make the soft edges cross.
    const auto isNear = [](Vec2 a, Vec2 b) { return Length(a - b) < 0.3f; };
    apart_.clear();
    std::ranges::unique_copy(corners, std::back_inserter(apart_), isNear);
    while (apart_.size() > 1 && isNear(apart_.front(), apart_.back())) apart_.pop_back();
    vertices_.clear();
    indices_.clear();
    AddPolygon(apart_, color, vertices_, indices_);
    if (!indices_.empty()) DrawMesh(nullptr, vertices_, indices_);
}

void SdlPainter::DrawMesh(CachedSurface* sheet, std::span<const SDL_Vertex> vertices, std::span<const int> indices) {
    SDL_Texture* const picture = sheet ? UploadedTexture(*sheet) : nullptr;
    // The card has refused the texture. Without one it would fill the triangles with plain colour.
    if (sheet && !picture) return;
    SDL_SetRenderDrawBlendMode(renderer_, kOverBlend);
    SDL_RenderGeometry(renderer_, picture, vertices.data(), static_cast<int>(vertices.size()), indices.data(),
                       static_cast<int>(indices.size()));
}

void SdlPainter::OpenLayer() {
    ++open_;
    SetRenderTargetToOpenLayer();
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 0);
    SDL_RenderFillRect(renderer_, &seen_);
}

void SdlPainter::CloseLayer(LayerBlend mix) {
    static const SDL_BlendMode inside = MakeBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA),
                               outside = MakeBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
    SDL_Texture* const above = layers_[open_--].get();
    SetRenderTargetToOpenLayer();
    SDL_SetTextureBlendMode(above, mix == LayerBlend::Over ? kOverBlend : mix == LayerBlend::Inside ? inside : outside);
    SDL_RenderCopy(renderer_, above, &seen_, &seen_);
}

void SdlPainter::Show(const std::vector<SDL_Rect>&) {
    const SDL_Rect drawn{0, 0, width_, height_};
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_SetTextureBlendMode(layers_.front().get(), SDL_BLENDMODE_NONE);
    SDL_RenderCopy(renderer_, layers_.front().get(), &drawn, nullptr);
    SDL_RenderPresent(renderer_);
}

SurfacePtr SdlPainter::Read() {
    SurfacePtr pixels = MakeSurface(width_, height_);
    const SDL_Rect drawn{0, 0, width_, height_};
    SDL_SetRenderTarget(renderer_, layers_.front().get());
    const bool good =
        SDL_RenderReadPixels(renderer_, &drawn, SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch) == 0;
    return good ? std::move(pixels) : nullptr;
}
