// Draws the interface with a graphics card.
#pragma once

#include "engine/sdl/CommonPainter.h"

class SdlPainter final : public CommonPainter {
public:
    explicit SdlPainter(SDL_Window* window);
    SDL_Renderer* Renderer() const { return renderer_; }  // null when SDL offers none for the window

    SDL_Point WindowSize() const override;

private:
    void ResizeLayers() override;
    void ClipToVisibleArea() override;
    void DrawBox(const SDL_Rect& box, SDL_Color color) override;
    void DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) override;
    void DrawSolidPolygon(std::span<const Vec2> corners, SDL_Color color) override;
    void DrawMesh(CachedSurface* surface, std::span<const SDL_Vertex> vertices, std::span<const int> indices) override;
    void OpenLayer() override;
    void CloseLayer(LayerBlend blend) override;
    void ShowInWindow(const std::vector<SDL_Rect>& parts) override;
    SurfacePtr ReadPixels() override;
    SDL_Texture* UploadedTexture(CachedSurface& surface) const;
    void TargetOpenLayer();

    SDL_Renderer* const renderer_;
    std::vector<SdlTexturePtr> layers_;  // the first one is the frame; the others are for masks and are reused
    std::size_t openLayer_ = 0;
    SDL_Point layerSize_{};              // size of the layers, which only grow
    std::vector<Vec2> distinctCorners_;  // corners of a polygon, without near duplicates
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;
};
