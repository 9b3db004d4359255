// What both painters share: rounding to whole pixels, clips, masks and lines of text. Derived classes draw.
#pragma once

#include <SDL.h>

#include <unordered_map>

#include "engine/canvas/Painter.h"
#include "engine/sdl/Picture.h"

class CommonPainter : public Painter {
public:
    explicit CommonPainter(SDL_Window* window) : window_(window) {}

    bool skipsDrawing = false;  // true: frames are not drawn, so that they run as fast as they can
    bool IsWindowVisible() const override;
    virtual SDL_Point WindowSize() const = 0;  // the window's size in pixels
    void Begin(int width, int height, bool isOffscreen) override;
    void End() override;
    void BeginRedraw(const Box& box) override;
    void DrawPicture(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) override;
    void Fill(const Box& target, Color color) override;
    void DrawPolygon(std::span<const Vec2> corners, Color color) override;
    void DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                       const Paint& paint) override;
    void DrawTextRun(const TextRun& run, Vec2 baseline, float scale, const Affine* transform) override;
    TexturePtr MakeTextTexture(const TextRun& run, float scale, float& ascent) override;
    void PushClip(const Box& box) override;
    void PopClip() override;
    void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) override;
    void PopMask() override;
    TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) override;
    std::span<std::uint32_t> WritablePixels(const TexturePtr& texture) override;
    TexturePtr Snapshot() override;
    bool SavePng(const std::string& file) override;

protected:
    // What CloseLayer does with the layer below: draw the closed layer over it, or keep only the part of it that lies
    // inside or outside of what the closed layer shows.
    enum class LayerBlend { Over, Inside, Outside };

    // Derived classes must not draw outside of visibleArea_. The colours that they get are premultiplied with their
    // alpha.
    virtual void ResizeLayers() = 0;  // width_ and height_ have just been set
    virtual void ClipToVisibleArea() {}
    virtual void DrawBox(const SDL_Rect& box, SDL_Color color) = 0;
    virtual void DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) = 0;
    virtual void DrawSolidPolygon(std::span<const Vec2> corners, SDL_Color color) = 0;
    virtual void DrawMesh(CachedSurface* surface, std::span<const SDL_Vertex> vertices,
                          std::span<const int> indices) = 0;
    virtual void OpenLayer() = 0;  // starts a transparent layer for what is drawn next
    virtual void CloseLayer(LayerBlend blend) = 0;
    // Shows at least these parts of the frame.
    virtual void ShowInWindow(const std::vector<SDL_Rect>& areas) = 0;
    virtual SurfacePtr ReadPixels() = 0;  // the pixels of the frame; null after an error

    SDL_Window* const window_;
    int width_ = 0, height_ = 0;
    SDL_Rect visibleArea_{};

private:
    // A drawn line of text. Its letters are white and get their colour when they are copied.
    struct TextLine {
        CachedSurface letters;
        int ascent = 0;
    };
    struct Mask {
        Box box;
        float radius;
        bool inverse;
    };
    TextLine& GetOrDrawTextLine(const TextRun& run, float scale, int outline);
    void DrawTextLine(TextLine& line, int outline, const Color& color, Vec2 baseline, const Affine* transform);
    void DropOldTextLines();
    void ResetVisibleArea(const SDL_Rect& area);
    void PushIntersectedClip(SDL_Rect clip);

    bool isOffscreen_ = false;
    std::vector<SDL_Rect> redrawnAreas_;  // the parts that this frame draws
    std::vector<SDL_Rect> clips_;
    std::vector<Mask> masks_;
    std::unordered_map<std::string, TextLine> textLines_;
    std::size_t textLineBytes_ = 0;
    std::int64_t frame_ = 0;
    std::string key_;
    std::vector<SDL_Vertex> vertices_;
    std::vector<Vec2> corners_;  // buffer for the corners of a mask
};
