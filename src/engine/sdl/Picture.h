// Pictures in memory and, if there is one, on the graphics card. Colours are premultiplied with their alpha: otherwise
// the mean of opaque and transparent pixels would have a wrong colour. For this folder only.
#pragma once

#include <SDL.h>

#include <array>
#include <cstdint>
#include <future>
#include <map>
#include <memory>
#include <span>
#include <string>

#include "engine/canvas/Sprites.h"

struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, SurfaceDeleter>;
struct TextureDeleter {
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
};
using SdlTexturePtr = std::unique_ptr<SDL_Texture, TextureDeleter>;

SurfacePtr MakeSurface(int width, int height);          // transparent; pixels are 0xAARRGGBB
SurfacePtr ConvertToPremultiplied(SDL_Surface* plain);  // converts from any format
SurfacePtr LoadPicture(const std::string& file);        // null when missing or damaged
// True if the part is small and has a single colour. The middle of most boxes is stretched from such a part.
bool IsSingleColor(SDL_Surface* pixels, const SDL_Rect& part);
inline std::uint32_t* PixelRow(SDL_Surface* surface, int y) {
    return reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
}

struct CachedSurface {
    SurfacePtr pixels;
    SdlTexturePtr cardTexture;
    bool isWhiteText = false;        // white letters, drawn in the colour of the tint
    std::int64_t lastUsedFrame = 0;  // the last frame that needed it; lies in the future after Preload
    std::size_t Bytes() const { return pixels ? std::size_t{4} * pixels->w * pixels->h : 0; }
};

// A picture from files is read when its pixels are needed, and dropped when memory is short. The second file has the
// double size. All coordinates are those of the normal size.
class Picture final : public Texture {
public:
    Picture(std::string file, std::string doubleFile, int width, int height);
    explicit Picture(SurfacePtr pixels);
    ~Picture() override;

    float AlphaAt(int x, int y) override;
    int Version() override;
    std::span<std::uint32_t> WritablePixels();  // only for pictures that were made from pixels
    void Preload(float pixelsPerUnit);          // reads the file now, so that no frame has to wait for it

    struct Part {
        CachedSurface* surface;
        SDL_Rect area;  // position in the sheet
    };
    // Returns the pixels from which to draw a part, already shrunk, greyed and lit as needed. `drawnSize`: in pixels;
    // `scale`: drawn pixels per pixel of the picture; `grey` and `glow` as in Paint.
    Part PreparePart(const Box& part, float scale, SDL_Point drawnSize, float grey, float glow);

    static void SetWaitsForFiles(bool waitForFiles);  // true: the frame waits for all files that it needs
    static void DropUnused();                         // frees what was not drawn for a while and can be made again

private:
    int ChooseSizeFactor(float scale);
    CachedSurface& LoadAtSizeFactor(int sizeFactor);

    std::array<std::string, 2> files_;
    std::array<CachedSurface, 2> surfaces_;
    std::future<SurfacePtr> pendingDoubleSize_;  // the pixels in double size, while they are being read
    int version_ = 0;
    std::map<std::array<int, 9>, CachedSurface> adjustedParts_;  // parts that are smaller, grey or lit
};
