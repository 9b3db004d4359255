#include "engine/sdl/Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <unordered_set>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/sdl/Raster.h"

namespace {
constexpr std::size_t kMostChanged = 64, kMostAsked = 4000;
constexpr int kLevels = 32;  // of grey and glow

// Frames that each outlives its last use, by what it costs to make it again. What was read stays longer while there is
// room: files are what a frame waits for the longest.
constexpr std::int64_t kKeptPixels = 120, kKeptCopies = 600, kKeptTextures = 1800, kForever = 1ll << 60;
constexpr std::size_t kPixelMemory = 48 * 1024 * 1024;  // bytes
constexpr std::int64_t kReadAhead = 7200;
std::int64_t now = 0, before = -1;  // this frame, and the one that was drawn before it
std::int64_t nextLook = 0;          // for what is old

std::unordered_set<const Picture*>& Filled() {  // with what could be made again
    static auto& pictures = *new std::unordered_set<const Picture*>;
    return pictures;
}

std::uint64_t KeyOf(const SDL_Rect& part) {
    return std::uint64_t(part.x) << 48 | std::uint64_t(part.y) << 32 | std::uint64_t(part.w) << 16 |
           std::uint64_t(part.h);
}

bool Opaque(SDL_Surface* pixels, const SDL_Rect& part) {
    for (int y = 0; y < part.h; ++y) {
        const std::uint32_t* const row = PixelRow(pixels, part.y + y) + part.x;
        if (!std::all_of(row, row + part.w, [](std::uint32_t pixel) { return pixel >> 24 == 255; })) return false;
    }
    return true;
}

// `at(i, k)` is pixel k of line i. Empty when a line has two colours.
template <class At>
std::vector<Region::Run> Runs(int lines, int length, At at) {
    std::vector<Region::Run> runs;
    for (int i = 0; i < lines; ++i) {
        const std::uint32_t color = at(i, 0);
        for (int k = 1; k < length; ++k) {
            if (at(i, k) != color) return {};
        }
        if (!runs.empty() && runs.back().color == color) {
            runs.back().end = i + 1;
        } else {
            runs.push_back({i, i + 1, color});
        }
    }
    return runs;
}
}  // namespace

SurfacePtr LoadPicture(const std::string& file) {
    const SurfacePtr loaded(IMG_Load(file.c_str()));
    return SurfacePtr(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

Picture::Picture(std::string file, std::string doubleFile, int w, int h) {
    width = w;
    height = h;
    pages_[0].file = std::move(file);
    pages_[1].file = std::move(doubleFile);
}

Picture::Picture(SurfacePtr pixels) {
    width = pixels->w;
    height = pixels->h;
    opaque = Opaque(pixels.get(), {0, 0, width, height});
    pages_[0].pixels = std::move(pixels);
}

Picture::Picture(SdlTexturePtr drawn) {
    SDL_QueryTexture(drawn.get(), nullptr, nullptr, &width, &height);
    opaque = true;
    pages_[0].drawn = std::move(drawn);
}

Picture::~Picture() { Filled().erase(this); }

void Picture::NextFrame() { before = std::exchange(now, std::max(now + 1, Clock::Frame())); }

void Picture::DropOld() {
    if (now < nextLook) return;
    nextLook = now + 64;
    std::vector<Page*> read;
    for (const Picture* picture : Filled()) {
        for (Page& page : picture->pages_) {
            if (page.pixels) read.push_back(&page);
        }
    }
    std::ranges::sort(read, std::greater(), &Page::used);
    std::size_t held = 0;
    for (Page* page : read) {
        held += std::size_t{4} * page->pixels->w * page->pixels->h;
        if (held > kPixelMemory && page->used + kKeptPixels < now && page->until < now) page->pixels = nullptr;
    }
    std::erase_if(Filled(), [](const Picture* picture) {
        bool left = false;
        for (Page& page : picture->pages_) {
            if (page.shown + kKeptTextures < now) page.drawn = nullptr;
            const auto isOld = [](const auto& copy) { return copy.second.used + kKeptCopies < now; };
            std::erase_if(page.changed, isOld);
            std::erase_if(page.parts, isOld);
            left |= page.pixels || page.drawn || !page.changed.empty() || !page.parts.empty();
        }
        return !left;
    });
}

SDL_Surface* Picture::Pixels(int size) const {
    Page& page = pages_[size - 1];
    page.used = std::max(page.used, now);
    page.until = 0;
    if (page.pixels || page.file.empty()) return page.pixels.get();
    page.pixels = LoadPicture(page.file);
    page.read = now;
    Filled().insert(this);
    if (!page.pixels || page.pixels->w != width * size || page.pixels->h != height * size) {
        Log::Warning("Missing or damaged picture: " + page.file);
        page.used = kForever;
        page.pixels.reset(SDL_CreateRGBSurfaceWithFormat(0, width * size, height * size, 32, SDL_PIXELFORMAT_ARGB8888));
        const SurfacePtr instead = LoadPicture(Resources::Find("Icons/default", ResourceKind::Sprite));
        if (instead) SDL_BlitScaled(instead.get(), nullptr, page.pixels.get(), nullptr);
    }
    return page.pixels.get();
}

void Picture::ReadAhead(int size) {
    Page& page = pages_[size - 1];
    if (page.pixels || page.drawn || !Pixels(size)) return;
    page.until = now + kReadAhead;
}

float Picture::Alpha(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    if (alpha_.empty()) {  // kept, since the next finger shall not wait for it
        SDL_Surface* const pixels = Pixels(1);
        if (!pixels) return 1;
        alpha_.reserve(static_cast<std::size_t>(width) * height);
        for (int row = 0; row < height; ++row) {
            const std::uint32_t* const from = PixelRow(pixels, row);
            std::transform(from, from + width, std::back_inserter(alpha_),
                           [](std::uint32_t pixel) { return pixel >> 24; });
        }
    }
    return static_cast<float>(alpha_[static_cast<std::size_t>(y) * width + x]) / 255;
}

SDL_Surface* Picture::Part(const SDL_Rect& part, int size) {
    Copy& copy = pages_[size - 1].parts[KeyOf(part)];
    copy.used = now;
    if (copy.pixels) return copy.pixels.get();
    SDL_Surface* const whole = Pixels(size);
    if (!whole) return nullptr;
    copy.pixels.reset(SDL_CreateRGBSurfaceWithFormat(0, part.w, part.h, 32, SDL_PIXELFORMAT_ARGB8888));
    for (int y = 0; copy.pixels && y < part.h; ++y) {
        std::copy_n(PixelRow(whole, part.y + y) + part.x, part.w, PixelRow(copy.pixels.get(), y));
    }
    return copy.pixels.get();
}

SDL_Texture* Picture::Drawn(SDL_Renderer* renderer, int size) {
    Page& page = pages_[size - 1];
    page.shown = now;
    if (!page.drawn && Pixels(size)) {
        page.drawn.reset(SDL_CreateTextureFromSurface(renderer, page.pixels.get()));
        if (page.drawn) SDL_SetTextureScaleMode(page.drawn.get(), SDL_ScaleModeLinear);
    }
    return page.drawn.get();
}

const Region& Picture::Look(const SDL_Rect& part, int size) {
    const auto [known, added] = pages_[size - 1].regions.try_emplace(KeyOf(part));
    Region& region = known->second;
    if (!added) return region;
    SDL_Surface* const pixels = Pixels(size);
    if (!pixels) {
        region.opaque = opaque;
        return region;
    }
    region.opaque = Opaque(pixels, part);
    region.rows = Runs(part.h, part.w, [&](int y, int x) { return PixelRow(pixels, part.y + y)[part.x + x]; });
    if (region.rows.empty()) {
        region.columns = Runs(part.w, part.h, [&](int x, int y) { return PixelRow(pixels, part.y + y)[part.x + x]; });
    }
    return region;
}

Picture::Before Picture::Ask(const SDL_Rect& part, int size, SDL_Point pixels, int tint, const Box& place) {
    if (asked_.size() >= kMostAsked) std::erase_if(asked_, [](const auto& old) { return old.second.frame < before; });
    Asked& last = asked_[{part.x, part.y, part.w, part.h, size, pixels.x, pixels.y, tint}];
    if (last.frame != now) {
        last.rests = last.frame == before;
        last.frame = now;
        std::swap(last.places, last.before);
        last.places.clear();
    }
    const auto isIn = [&place](const std::vector<Box>& places) {
        return std::ranges::find(places, place) != places.end();
    };
    if (!isIn(last.places)) last.places.push_back(place);
    return {last.rests, last.rests && isIn(last.before)};
}

bool Picture::OnlySingle() const {
    const auto isThere = [](const Page& page) { return page.pixels || page.drawn; };
    return isThere(pages_[0]) && (!isThere(pages_[1]) || pages_[1].read == now);
}

bool Picture::HasChanged(const SDL_Rect& part, int size, SDL_Point pixels, int tint) const {
    return pages_[size - 1].changed.contains({part.x, part.y, part.w, part.h, pixels.x, pixels.y, 0, 0, tint});
}

namespace {
SurfacePtr Tinted(SDL_Surface* from, const SDL_Rect& part, int tint) {
    SurfacePtr copy(SDL_CreateRGBSurfaceWithFormat(0, part.w, part.h, 32, SDL_PIXELFORMAT_ARGB8888));
    SDL_Rect source = part;
    SDL_BlendMode before = SDL_BLENDMODE_BLEND;
    SDL_GetSurfaceBlendMode(from, &before);
    SDL_SetSurfaceBlendMode(from, SDL_BLENDMODE_NONE);
    SDL_SetSurfaceColorMod(from, tint >> 16 & 255, tint >> 8 & 255, tint & 255);
    if (copy) SDL_BlitSurface(from, &source, copy.get(), nullptr);
    SDL_SetSurfaceColorMod(from, 255, 255, 255);
    SDL_SetSurfaceBlendMode(from, before);
    const std::uint32_t alpha = static_cast<std::uint32_t>(tint) >> 24;
    for (int y = 0; copy && alpha < 255 && y < part.h; ++y) {
        std::uint32_t* const row = PixelRow(copy.get(), y);
        std::for_each(row, row + part.w, [alpha](std::uint32_t& pixel) {
            pixel = (pixel & 0xFFFFFF) | ((pixel >> 24) * alpha + 127) / 255 << 24;
        });
    }
    return copy;
}
}  // namespace

SDL_Texture* Picture::Changed(SDL_Renderer* renderer, const SDL_Rect& part, int size, SDL_Point pixels, float grey,
                              float glow, int tint) {
    const int greyLevel = static_cast<int>(std::lround(std::clamp(grey, 0.f, 1.f) * kLevels));
    const int glowLevel = static_cast<int>(std::lround(std::clamp(glow, 0.f, 1.f) * kLevels));
    auto& changed = pages_[size - 1].changed;
    const std::array<int, 9> key = {part.x, part.y, part.w, part.h, pixels.x, pixels.y, greyLevel, glowLevel, tint};
    if (const auto found = changed.find(key); found != changed.end()) {
        found->second.used = now;
        return found->second.texture.get();
    }
    SDL_Surface* const from = Pixels(size);
    if (!from) return nullptr;
    if (changed.size() >= kMostChanged) {  // what the last frame drew is wanted again
        std::erase_if(changed, [](const auto& copy) { return copy.second.used < before; });
    }
    const bool mirrorX = pixels.x < 0, mirrorY = pixels.y < 0;
    pixels = {std::abs(pixels.x), std::abs(pixels.y)};
    SurfacePtr copy;
    if (greyLevel > 0 || glowLevel > 0 || pixels.x != part.w || pixels.y != part.h) {
        copy = Resize(from, part, pixels, static_cast<float>(greyLevel) / kLevels,
                      static_cast<float>(glowLevel) / kLevels);
        if (copy && tint != kUntinted) copy = Tinted(copy.get(), {0, 0, pixels.x, pixels.y}, tint);
    } else {
        copy = Tinted(from, part, tint);
    }
    for (int y = 0; copy && mirrorX && y < pixels.y; ++y) {
        std::reverse(PixelRow(copy.get(), y), PixelRow(copy.get(), y) + pixels.x);
    }
    for (int y = 0; copy && mirrorY && y < pixels.y / 2; ++y) {
        std::uint32_t* const row = PixelRow(copy.get(), y);
        std::swap_ranges(row, row + pixels.x, PixelRow(copy.get(), pixels.y - 1 - y));
    }
    SdlTexturePtr texture(copy ? SDL_CreateTextureFromSurface(renderer, copy.get()) : nullptr);
    if (texture) SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
    return (changed[key] = {std::move(texture), nullptr, now}).texture.get();
}
