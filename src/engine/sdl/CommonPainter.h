// What both painters share: rounding to whole pixels, clips, masks and lines of text. Derived classes draw.
#pragma once

#include <SDL.h>

#include <unordered_map>

#include "engine/canvas/Painter.h"
#include "engine/sdl/Picture.h"

class CommonPainter : public Painter {
public:
    explicit CommonPainter(SDL_Window* window) : window_(window) {}

    bool rests = false;  // true: frames are not drawn, so that they run as fast as they can
    bool Seen() const override;
    virtual SDL_Point Size() const = 0;  // the window's, in pixels
    void Begin(int width, int height, bool picture) override;
    void End() override;
    void Part(const Box& box) override;
    void Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) override;
    void Fill(const Box& target, Color color) override;
    void Polygon(std::span<const Vec2> corners, Color color) override;
    void Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                   const Paint& paint) override;
    void Text(const TextRun& run, Vec2 baseline, float scale, const Affine* turn) override;
    TexturePtr Letters(const TextRun& run, float scale, float& ascent) override;
    void PushClip(const Box& box) override;
    void PopClip() override;
    void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) override;
    void PopMask() override;
    TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) override;
    TexturePtr Snapshot() override;
    bool Save(const std::string& file) override;

protected:
    // Closing a layer draws it Over the one below, or keeps of that one only what is Inside or Outside of the layer.
    enum class Mix { Over, Inside, Outside };

    // Colours are premultiplied with their alpha. Nothing is drawn outside of seen_.
    virtual void UseSize() = 0;  // width_ and height_ have just been set
    virtual void UseSeen() {}
    virtual void DrawBox(const SDL_Rect& box, SDL_Color color) = 0;
    virtual void DrawPart(const Picture::Part& part, const SDL_Rect& to, SDL_RendererFlip flip, SDL_Color tint) = 0;
    virtual void DrawPolygon(std::span<const Vec2> corners, SDL_Color color) = 0;
    virtual void DrawMesh(Sheet* sheet, std::span<const SDL_Vertex> vertices, std::span<const int> indices) = 0;
    virtual void OpenLayer() = 0;  // starts a transparent layer for what is drawn next
    virtual void CloseLayer(Mix mix) = 0;
    virtual void Show(const std::vector<SDL_Rect>& parts) = 0;  // in the window
    virtual SurfacePtr Read() = 0;                              // what was drawn

    SDL_Window* const window_;
    int width_ = 0, height_ = 0;
    SDL_Rect seen_{};

private:
    // A drawn line of text. Its letters are white and get their colour when they are copied.
    struct Line {
        Sheet letters;
        int ascent = 0;
    };
    struct Mask {
        Box box;
        float radius;
        bool inverse;
    };
    Line& FindLine(const TextRun& run, float scale, int outline);
    void DrawLine(Line& line, int outline, const Color& color, Vec2 baseline, const Affine* turn);
    void DropOldLines();
    void StartPart(const SDL_Rect& part);
    void AddClip(SDL_Rect clip);

    bool picture_ = false;
    std::vector<SDL_Rect> parts_;  // of this frame
    std::vector<SDL_Rect> clips_;
    std::vector<Mask> masks_;
    std::unordered_map<std::string, Line> lines_;
    std::size_t lineBytes_ = 0;
    std::int64_t frame_ = 0;
    std::string key_;
    std::vector<SDL_Vertex> vertices_;
    std::vector<Vec2> corners_;  // of a mask
};
