// Textures: pixels in memory, and what the renderer made of them. Inside this room only.
#pragma once

#include <SDL.h>

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/canvas/Painter.h"

struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, SurfaceDeleter>;
struct TextureDeleter {
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
};
using SdlTexturePtr = std::unique_ptr<SDL_Texture, TextureDeleter>;

// ARGB8888 whatever the file holds: other forms blend ten times slower. Null when missing or damaged.
SurfacePtr LoadPicture(const std::string& file);
inline std::uint32_t* PixelRow(SDL_Surface* surface, int y) {
    return reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
}

// What can be said of a part of a picture without looking at it again.
struct Region {
    struct Run {
        int start, end;  // pixels of the part
        std::uint32_t color;
    };
    bool opaque = false;
    // Each row, or each column, has one colour: the part is drawn as plain boxes, which is several times faster.
    std::vector<Run> rows, columns;
};

// A picture that comes from files is read when its pixels are needed, and again when they were not for a while. The
// file of double size has the same places with all numbers doubled; places are always given in the single size.
class Picture final : public Texture {
public:
    Picture(std::string file, std::string doubleFile, int width, int height);
    explicit Picture(SurfacePtr pixels);
    explicit Picture(SdlTexturePtr drawn);  // a target that was drawn into
    ~Picture() override;

    float Alpha(int x, int y) const override;

    // 1 or 2: the smaller one that is sharp when a unit takes this many pixels.
    int SizeFor(float pixelsPerUnit) const { return pixelsPerUnit > 1.05f && !pages_[1].file.empty() ? 2 : 1; }
    SDL_Surface* Pixels(int size) const;
    void ReadAhead(int size);                           // its file, which the first frame that needs it would wait for
    SDL_Surface* Part(const SDL_Rect& part, int size);  // a copy of its pixels, which outlives those of the whole
    SDL_Texture* Drawn(SDL_Renderer* renderer, int size);
    const Region& Look(const SDL_Rect& part, int size);
    static constexpr int kUntinted = -1;  // white, as 0xAARRGGBB
    // What the last frame did with a part: one that moves is not worth much time.
    struct Before {
        bool rests = false;   // it had the same size in pixels and the same tint
        bool stands = false;  // and the very same place
    };
    Before Ask(const SDL_Rect& part, int size, SDL_Point pixels, int tint, const Box& place);
    // The double size would have to be read, or was so in this frame, of which all parts shall look alike. Only what
    // stands is worth that: whatever comes to rest is drawn once more.
    bool OnlySingle() const;
    bool HasChanged(const SDL_Rect& part, int size, SDL_Point pixels, int tint) const;
    // The part at this size in pixels, below 0 mirrored, without its colours, or with white over them, both 0 to 1,
    // then tinted. Kept as long as it is wanted now and then.
    SDL_Texture* Changed(SDL_Renderer* renderer, const SDL_Rect& part, int size, SDL_Point pixels, float grey,
                         float glow, int tint);

    static void NextFrame();  // the painter, before it draws one
    // And after it: what was not seen for a while is made again when it is.
    static void DropOld();

private:
    struct Asked {
        std::int64_t frame = -2;  // the last one that wanted this size
        bool rests = false;
        std::vector<Box> places, before;  // in that frame and in the one before it
    };
    struct Copy {
        SdlTexturePtr texture;
        SurfacePtr pixels;  // of a part
        std::int64_t used = 0;
    };
    struct Hash {
        template <std::size_t N>
        std::size_t operator()(const std::array<int, N>& key) const {
            return std::hash<std::string_view>()({reinterpret_cast<const char*>(key.data()), sizeof key});
        }
    };
    struct Page {
        std::string file;
        SurfacePtr pixels;
        std::int64_t read = 0;   // the frame that did it
        std::int64_t used = 0;   // the last one that needed them
        std::int64_t until = 0;  // so long they wait for the first one
        SdlTexturePtr drawn;
        std::int64_t shown = 0;  // the last frame that drew it
        std::unordered_map<std::uint64_t, Region> regions;
        std::unordered_map<std::array<int, 9>, Copy, Hash> changed;
        std::unordered_map<std::uint64_t, Copy> parts;
    };
    mutable Page pages_[2];
    std::unordered_map<std::array<int, 8>, Asked, Hash> asked_;
    mutable std::vector<std::uint8_t> alpha_;  // of each pixel, once a finger asked
};
