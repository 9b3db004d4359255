// Pictures in memory and, with a graphics card, there. Colours are multiplied with their alpha: only then a mean of
// pixels looks right where some are clear. Inside this room only.
#pragma once

#include <SDL.h>

#include <array>
#include <cstdint>
#include <future>
#include <map>
#include <memory>
#include <string>

#include "engine/canvas/Painter.h"

struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, SurfaceDeleter>;
struct TextureDeleter {
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
};
using SdlTexturePtr = std::unique_ptr<SDL_Texture, TextureDeleter>;

SurfacePtr MakeSurface(int width, int height);    // clear, 0xAARRGGBB
SurfacePtr ToPixels(SDL_Surface* plain);          // from whatever form a library gave
SurfacePtr LoadPicture(const std::string& file);  // null when missing or damaged
// A few pixels that look alike, as those from which the middle of most boxes is stretched.
bool IsPlain(SDL_Surface* pixels, const SDL_Rect& part);
inline std::uint32_t* PixelRow(SDL_Surface* surface, int y) {
    return reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
}

struct Sheet {
    SurfacePtr pixels;
    SdlTexturePtr onCard;
    bool white = false;     // letters, which a colour fills
    std::int64_t used = 0;  // the last frame that drew it
    std::size_t Bytes() const { return pixels ? std::size_t{4} * pixels->w * pixels->h : 0; }
};

// A picture that comes from files is read when its pixels are needed, and again when they were not for a while. The
// file of double size has the same places with all numbers doubled; places are always given in the single size.
class Picture final : public Texture {
public:
    Picture(std::string file, std::string doubleFile, int width, int height);
    explicit Picture(SurfacePtr pixels);
    ~Picture() override;

    float Alpha(int x, int y) override;
    int Version() override;
    void ReadAhead(float pixelsPerUnit);  // the file, which the first frame that needs it would wait for

    struct Part {
        Sheet* sheet;
        SDL_Rect place;  // in the sheet
    };
    // What to draw a part from that takes so many pixels, and `scale` for each of its own. Grey and glow as in Paint.
    Part Look(const Box& part, float scale, SDL_Point pixels, float grey, float glow);

    static void BeginFrame(bool exact);  // exact: whatever it needs is read, however long that takes
    static void DropOld();               // what can be made again and was not seen for a while

private:
    int SizeFor(float scale);
    Sheet& Whole(int size);

    std::array<std::string, 2> files_;
    std::array<Sheet, 2> sheets_;
    std::future<SurfacePtr> coming_;  // the double size
    int version_ = 0;
    std::map<std::array<int, 9>, Sheet> changed_;  // parts that are smaller, grey or lit
};
