// Draws the interface without a graphics card: into a window's pixels, or only into memory.
#pragma once

#include "engine/sdl/CommonPainter.h"

class PixmanPainter final : public CommonPainter {
public:
    explicit PixmanPainter(SDL_Window* window) : CommonPainter(window) {}  // null: memory only

    SDL_Point WindowSize() const override;

private:
    void ResizeLayers() override;
    void DrawBox(const SDL_Rect& box, SDL_Color color) override;
    void DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) override;
    void DrawSolidPolygon(std::span<const Vec2> corners, SDL_Color color) override;
    void DrawMesh(CachedSurface* surface, std::span<const SDL_Vertex> vertices, std::span<const int> indices) override;
    void OpenLayer() override;
    void CloseLayer(LayerBlend blend) override;
    void ShowInWindow(const std::vector<SDL_Rect>& areas) override;
    SurfacePtr ReadPixels() override;
    SDL_Surface* Layer(std::size_t index);
    SDL_Surface* Target() { return Layer(openLayer_); }

    std::vector<SurfacePtr> layers_;  // the first one is the frame; the others are for masks and tinted pictures
    std::size_t openLayer_ = 0;
};
