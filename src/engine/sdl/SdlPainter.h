// Draws the interface with a graphics card.
#pragma once

#include "engine/sdl/CommonPainter.h"

class SdlPainter final : public CommonPainter {
public:
    explicit SdlPainter(SDL_Window* window);
    SDL_Renderer* Renderer() const { return renderer_; }  // null when SDL offers none for the window

    SDL_Point Size() const override;

private:
    void PrepareLayers() override;
    void ClipToVisibleArea() override;
    void DrawBox(const SDL_Rect& box, SDL_Color color) override;
    void DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) override;
    void DrawPolygon(std::span<const Vec2> corners, SDL_Color color) override;
    void DrawMesh(CachedSurface* sheet, std::span<const SDL_Vertex> vertices, std::span<const int> indices) override;
    void OpenLayer() override;
    void CloseLayer(LayerBlend mix) override;
    void Show(const std::vector<SDL_Rect>& parts) override;
    SurfacePtr Read() override;
    SDL_Texture* UploadedTexture(CachedSurface& sheet) const;
    void SetRenderTargetToOpenLayer();

    SDL_Renderer* const renderer_;
    std::vector<SdlTexturePtr> layers_;  // the first one is the frame; the others are for masks and are reused
    std::size_t open_ = 0;
    SDL_Point room_{};         // size of the layers, which only grow
    std::vector<Vec2> apart_;  // corners of a polygon, without near duplicates
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;
};
