#include "engine/sdl/Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <unordered_set>

#include "engine/base/Clock.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/sdl/Pixman.h"

namespace {
constexpr int kToneLevels = 32;  // steps of grey and glow
constexpr std::size_t kMaxPictureBytes = 64 * 1024 * 1024;
constexpr std::int64_t kMaxUnusedFrames = 120, kMinPreloadedFrames = 7200;  // frames
bool waitsForFiles = false;  // true for offscreen frames, such as screenshots: they wait for all files that they need

std::unordered_set<Picture*>& AllPictures() {
    static auto& pictures = *new std::unordered_set<Picture*>;
    return pictures;
}

bool ShouldUseDoubleSize(float scale) { return scale > 1.05f; }  // the normal size would look blurred

int ToLevel(float share) { return static_cast<int>(std::lround(std::clamp(share, 0.f, 1.f) * kToneLevels)); }

// Shrinks a part: each new pixel is the mean of all that it covers.
SurfacePtr ShrinkPart(SDL_Surface* from, const SDL_Rect& part, SDL_Point size) {
    SurfacePtr resized = MakeSurface(size.x, size.y);
    const PixmanPtr picture = MakePixmanView(from, part);
    if (size.x != part.w || size.y != part.h) {
        pixman_transform_t transform;
        pixman_transform_init_scale(&transform, pixman_double_to_fixed(static_cast<double>(part.w) / size.x),
                                    pixman_double_to_fixed(static_cast<double>(part.h) / size.y));
        pixman_image_set_transform(picture.get(), &transform);
        constexpr pixman_kernel_t kMean = PIXMAN_KERNEL_BOX;
        constexpr int kSubpixelBits = 4;  // positions are exact to 1/16 pixel
        int count = 0;
        pixman_fixed_t* const filter =
            pixman_filter_create_separable_convolution(&count, transform.matrix[0][0], transform.matrix[1][1], kMean,
                                                       kMean, kMean, kMean, kSubpixelBits, kSubpixelBits);
        pixman_image_set_filter(picture.get(), PIXMAN_FILTER_SEPARABLE_CONVOLUTION, filter, count);
        std::free(filter);
        pixman_image_set_repeat(picture.get(), PIXMAN_REPEAT_PAD);
    }
    pixman_image_composite32(PIXMAN_OP_SRC, picture.get(), nullptr, MakePixmanView(resized.get()).get(), 0, 0, 0, 0, 0,
                             0, size.x, size.y);
    return resized;
}

void ApplyGreyAndGlow(SDL_Surface* pixels, int greyLevel, int glowLevel) {
    const float grey = static_cast<float>(greyLevel) / kToneLevels, glow = static_cast<float>(glowLevel) / kToneLevels;
    for (int y = 0; y < pixels->h; ++y) {
        std::uint32_t* const row = PixelRow(pixels, y);
        std::transform(row, row + pixels->w, row, [=](std::uint32_t pixel) {
            const auto a = static_cast<float>(pixel >> 24), r = static_cast<float>(pixel >> 16 & 255),
                       g = static_cast<float>(pixel >> 8 & 255), b = static_cast<float>(pixel & 255);
            const float light = r * 0.3f + g * 0.59f + b * 0.11f;
            const auto mixed = [&](float value) {
                value += (light - value) * grey;
                return static_cast<std::uint32_t>(value + (a - value) * glow + 0.5f);
            };
            return (pixel & 0xFF000000) | mixed(r) << 16 | mixed(g) << 8 | mixed(b);
        });
    }
}
}  // namespace

SurfacePtr MakeSurface(int width, int height) {
    SurfacePtr surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    SDL_SetSurfaceBlendMode(surface.get(), SDL_BLENDMODE_NONE);
    return surface;
}

bool IsSingleColor(SDL_Surface* pixels, const SDL_Rect& part) {
    constexpr int kMaxPlainPixels = 64;
    if (part.w * part.h > kMaxPlainPixels) return false;
    const std::uint32_t color = PixelRow(pixels, part.y)[part.x];
    for (int y = part.y; y < part.y + part.h; ++y) {
        const std::uint32_t* const row = PixelRow(pixels, y) + part.x;
        if (std::any_of(row, row + part.w, [color](std::uint32_t pixel) { return pixel != color; })) return false;
    }
    return true;
}

SurfacePtr ConvertToPremultiplied(SDL_Surface* plain) {
    SurfacePtr pixels = MakeSurface(plain->w, plain->h);
    SDL_SetSurfaceBlendMode(plain, SDL_BLENDMODE_NONE);
    SDL_BlitSurface(plain, nullptr, pixels.get(), nullptr);
    SDL_PremultiplyAlpha(pixels->w, pixels->h, SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch,
                         SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch);
    return pixels;
}

SurfacePtr LoadPicture(const std::string& file) {
    const SurfacePtr loaded(IMG_Load(file.c_str()));
    return loaded ? ConvertToPremultiplied(loaded.get()) : nullptr;
}

Picture::Picture(std::string file, std::string doubleFile, int w, int h)
    : files_{std::move(file), std::move(doubleFile)} {
    width = w;
    height = h;
    AllPictures().insert(this);
}

Picture::Picture(SurfacePtr pixels) : Picture("", "", pixels->w, pixels->h) { surfaces_[0].pixels = std::move(pixels); }

Picture::~Picture() { AllPictures().erase(this); }

// Returns 1 or 2: whether to draw from the normal or the double size. Reading the double size may take longer than a
// frame, so it is 1 until that is done. Offscreen frames wait for the double size; so do others if the normal size
// hasn't been read either.
int Picture::ChooseSizeFactor(float scale) {
    if (!ShouldUseDoubleSize(scale) || files_[1].empty()) return 1;
    if (surfaces_[1].pixels) return 2;
    const bool shouldWait = waitsForFiles || !surfaces_[0].pixels;
    if (!shouldWait && !pendingDoubleSize_.valid()) {
        const auto loaded = std::make_shared<std::promise<SurfacePtr>>();
        pendingDoubleSize_ = loaded->get_future();
        DiskQueue::DoAwaitedTask([loaded, file = files_[1]] { loaded->set_value(LoadPicture(file)); });
    }
    return shouldWait && LoadAtSizeFactor(2).pixels ? 2 : 1;
}

int Picture::Version() {
    for (CachedSurface& surface : surfaces_)
        surface.lastUsedFrame = std::max(surface.lastUsedFrame, Clock::FrameCount());
    if (pendingDoubleSize_.valid() && pendingDoubleSize_.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        LoadAtSizeFactor(2);
    return version_;
}

// Returns the picture in normal (1) or double size (2). The pixels are null if the double size can't be read.
CachedSurface& Picture::LoadAtSizeFactor(int sizeFactor) {
    CachedSurface& surface = surfaces_[sizeFactor - 1];
    std::string& file = files_[sizeFactor - 1];
    surface.lastUsedFrame = Clock::FrameCount();
    if (surface.pixels || file.empty()) return surface;
    surface.pixels = sizeFactor == 2 && pendingDoubleSize_.valid() ? pendingDoubleSize_.get() : LoadPicture(file);
    // Makes the canvas draw the picture again, which may be visible in normal size.
    if (sizeFactor == 2 && surfaces_[0].pixels) ++version_;
    if (surface.pixels && surface.pixels->w == width * sizeFactor && surface.pixels->h == height * sizeFactor)
        return surface;
    Log::Warning("Missing or damaged picture: " + file);
    file.clear();
    surface.pixels = nullptr;
    if (sizeFactor == 2) return surface;  // the normal size is drawn instead
    surface.pixels = MakeSurface(width, height);
    const SurfacePtr defaultIcon = LoadPicture(Resources::Find("Icons/default", ResourceKind::Sprite));
    if (defaultIcon) SDL_BlitScaled(defaultIcon.get(), nullptr, surface.pixels.get(), nullptr);
    return surface;
}

float Picture::AlphaAt(int x, int y) {
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    return static_cast<float>(PixelRow(LoadAtSizeFactor(1).pixels.get(), y)[x] >> 24) / 255;
}

std::span<std::uint32_t> Picture::WritablePixels() {
    ++version_;
    adjustedParts_.clear();
    surfaces_[0].cardTexture = nullptr;
    return {PixelRow(surfaces_[0].pixels.get(), 0), static_cast<std::size_t>(width) * height};
}

void Picture::Preload(float pixelsPerUnit) {
    LoadAtSizeFactor(ChooseSizeFactor(pixelsPerUnit)).lastUsedFrame = Clock::FrameCount() + kMinPreloadedFrames;
}

Picture::Part Picture::PreparePart(const Box& part, float scale, SDL_Point drawnSize, float grey, float glow) {
    // Pixels. A part this small, such as the stretched middle of a box, looks the same in both sizes.
    constexpr float kMaxSmallPartPixels = 64;
    const int sizeFactor = part.width * part.height > kMaxSmallPartPixels ? ChooseSizeFactor(scale) : 1;
    const auto range = [sizeFactor](float from, float to, int length) {
        const auto rounded = [sizeFactor](float value) {
            return static_cast<int>(std::lround(value * static_cast<float>(sizeFactor)));
        };
        const int first = std::clamp(rounded(from), 0, length * sizeFactor - 1);
        return std::pair(first, std::clamp(rounded(to) - first, 1, length * sizeFactor - first));
    };
    const auto [x, w] = range(part.x, part.Right(), width);
    const auto [y, h] = range(part.y, part.Top(), height);
    // Painters mix four pixels at most. A part that is drawn at less than half its size is shrunk beforehand.
    const auto fitting = [](int length, int drawn) { return drawn * 2 < length ? std::max(drawn, 1) : length; };
    const SDL_Point fit{fitting(w, drawnSize.x), fitting(h, drawnSize.y)};
    const int greyLevel = ToLevel(grey), glowLevel = ToLevel(glow);
    if (fit.x == w && fit.y == h && greyLevel == 0 && glowLevel == 0)
        return {&LoadAtSizeFactor(sizeFactor), {x, y, w, h}};

    CachedSurface& adjusted = adjustedParts_[{x, y, w, h, sizeFactor, fit.x, fit.y, greyLevel, glowLevel}];
    adjusted.lastUsedFrame = Clock::FrameCount();
    if (!adjusted.pixels) {
        adjusted.pixels = ShrinkPart(LoadAtSizeFactor(sizeFactor).pixels.get(), {x, y, w, h}, fit);
        if (greyLevel > 0 || glowLevel > 0) ApplyGreyAndGlow(adjusted.pixels.get(), greyLevel, glowLevel);
    }
    return {&adjusted, {0, 0, fit.x, fit.y}};
}

void Picture::SetWaitsForFiles(bool waitForFiles) { waitsForFiles = waitForFiles; }

void Picture::DropUnused() {
    static std::int64_t nextCheckFrame = 0;
    const std::int64_t now = Clock::FrameCount();
    if (now < nextCheckFrame) return;
    nextCheckFrame = now + 64;
    std::size_t usedBytes = 0;
    for (Picture* const picture : AllPictures()) {
        std::erase_if(picture->adjustedParts_,
                      [now](const auto& entry) { return entry.second.lastUsedFrame + kMaxUnusedFrames < now; });
        for (const CachedSurface& surface : picture->surfaces_) usedBytes += surface.Bytes();
    }
    // Files are dropped only when memory is short, because reading them again would delay a frame. Those that were not
    // drawn for the longest time go first. Large windows show the double size and need more.
    const std::size_t maxBytes =
        ShouldUseDoubleSize(Canvas::Camera().PixelsPerUnit()) ? 3 * kMaxPictureBytes : kMaxPictureBytes;
    for (std::int64_t age = kMaxUnusedFrames * 64; usedBytes > maxBytes && age >= kMaxUnusedFrames; age /= 2) {
        for (Picture* const picture : AllPictures()) {
            for (int i = 0; i < 2; ++i) {
                CachedSurface& surface = picture->surfaces_[i];
                if (picture->files_[i].empty() || surface.lastUsedFrame + age >= now) continue;
                usedBytes -= surface.Bytes();
                surface = {};
            }
        }
    }
}
