// Draws the interface with SDL: into a window, or into memory when there is none. All is drawn into a target that
// is at least as large; further ones hold what lies below open masks.
#pragma once

#include <SDL.h>

#include <optional>

#include "engine/canvas/Painter.h"
#include "engine/sdl/Picture.h"
#include "engine/sdl/Polygons.h"

class SdlPainter final : public Painter {
public:
    explicit SdlPainter(SDL_Window* window);  // null: memory only
    bool Works() const { return renderer_; }
    SDL_Renderer* Renderer() const { return renderer_; }

    bool rests = false;  // frames run without a picture, as quickly as they can
    bool Seen() const override;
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

private:
    struct Line {
        SdlTexturePtr texture;
        SurfacePtr pixels;  // of the software renderer, for turned texts
        int width = 0, height = 0, ascent = 0;
        std::int64_t frame = 0;  // last used
        std::size_t Bytes() const { return std::size_t{4} * width * height * (pixels ? 2 : 1); }
    };
    struct Made {                // what the software renderer drew in the last frame
        SdlTexturePtr texture;   // none yet in the first frame that asks for it
        std::int64_t first = 0;  // that frame
        std::int64_t frame = 0;  // last used
        std::size_t bytes = 0;
    };
    struct Covered {  // how much of what lies below a mask shows in the end, in eighths
        SDL_Rect box;
        int level;
    };
    struct Mask {
        SDL_Rect region;  // all that can change
        Box box;
        float radius;
        bool inverse, shaped;  // a plain box is only a clip
        std::vector<Covered> covered;
    };
    struct Span {  // the same in a row of pixels
        int from, to, level;
        bool operator==(const Span&) const = default;
    };
    SDL_Rect Drawn() const { return {0, 0, width_, height_}; }  // of each target
    void UseTarget();
    void UseClip();
    SDL_Texture* Target(std::size_t index);
    void Ground();
    bool Veil(const SDL_Rect& target, SDL_Color color);
    bool IsQuick(const Region& region, bool whole) const;
    // What is made is worth it from the second frame on that looks the same, and while there is room. Null: not now.
    Made* WorthMaking(const SDL_Rect& area, bool atOnce, bool always);
    bool CopyMade(SDL_Texture* drawn, const SDL_Rect& from, const SDL_Rect& to, SDL_RendererFlip flip,
                  const Color& tint);
    void CopyMoving(SDL_Surface* pixels, SDL_Rect part, SDL_Rect to, const Color& tint);
    bool DrawTurning(SDL_Surface* pixels, const Paint& paint);  // the box in vertices_
    void FillBox(const SDL_Rect& target, std::uint32_t color, const Color& tint);
    void FillRuns(const std::vector<Region::Run>& runs, int length, bool rows, bool mirrored, const SDL_Rect& target,
                  const Color& tint);
    const Line* FindLine(const TextRun& run, float scale, int outline, const Color& color, bool turned);
    void DrawLine(const Line* line, int outline, float alpha, Vec2 baseline, const Affine* turn);
    void Fade(std::span<const int> indices);  // of vertices_
    // Through DrawTriangles, also without a picture; false when the renderer does it better. key_ is begun.
    bool DrawSmoothly(SDL_Surface* pixels, std::span<const SDL_Vertex> vertices, std::span<const int> indices,
                      const Paint& paint, bool fades);
    void DropOldLines();
    static void Spans(const Mask& mask, int y, std::vector<Span>& spans);
    static void FindCovered(Mask& mask);

    SDL_Renderer* renderer_ = nullptr;
    SDL_Window* window_ = nullptr;
    int width_ = 0, height_ = 0;  // of what is drawn
    SDL_Point room_{};            // of the targets: they only grow
    bool picture_ = false, software_ = false, blank_ = false;
    std::vector<SdlTexturePtr> targets_;
    std::size_t kept_ = 0;         // those that hold what lies below open masks
    std::vector<SDL_Rect> parts_;  // of this frame
    SDL_Rect part_{};              // nothing is drawn outside of it, but all is prepared as if it were
    std::vector<SDL_Rect> clips_;
    SDL_Rect seen_{};  // the last of them, as far as it lies in the part
    std::vector<Mask> masks_;
    std::unordered_map<std::string, Line> lines_;
    std::unordered_map<std::string, Made> made_;
    SdlTexturePtr resized_;  // for one picture after the other
    std::size_t madeBytes_ = 0;
    std::string key_;
    std::size_t lineBytes_ = 0;
    std::int64_t frame_ = 0;
    std::int64_t nextLook_ = 0;  // for old lines
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;
    std::optional<PolygonRows> rows_;               // of the software renderer
    std::array<std::vector<SDL_Rect>, 256> fades_;  // by alpha
};
