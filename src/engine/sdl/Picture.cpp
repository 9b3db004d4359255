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
constexpr int kLevels = 32;                             // of grey and glow
constexpr std::size_t kPixelMemory = 64 * 1024 * 1024;  // bytes
constexpr std::int64_t kKept = 120, kReadAhead = 7200;  // frames
bool isExact = false;                                   // this frame is drawn for Snapshot or Save

std::unordered_set<Picture*>& AllPictures() {
    static auto& pictures = *new std::unordered_set<Picture*>;
    return pictures;
}

bool IsLarge(float scale) { return scale > 1.05f; }  // the single size would look blurred

int ToLevel(float part) { return static_cast<int>(std::lround(std::clamp(part, 0.f, 1.f) * kLevels)); }

// Shrinks a part: each new pixel is the mean of all that it covers.
SurfacePtr Resized(SDL_Surface* from, const SDL_Rect& part, SDL_Point size) {
    SurfacePtr resized = MakeSurface(size.x, size.y);
    const PixmanPtr picture = View(from, part);
    if (size.x != part.w || size.y != part.h) {
        pixman_transform_t places;
        pixman_transform_init_scale(&places, pixman_double_to_fixed(static_cast<double>(part.w) / size.x),
                                    pixman_double_to_fixed(static_cast<double>(part.h) / size.y));
        pixman_image_set_transform(picture.get(), &places);
        constexpr pixman_kernel_t kMean = PIXMAN_KERNEL_BOX;
        constexpr int kBits = 4;  // positions are exact to 1/16 pixel
        int count = 0;
        pixman_fixed_t* const filter = pixman_filter_create_separable_convolution(
            &count, places.matrix[0][0], places.matrix[1][1], kMean, kMean, kMean, kMean, kBits, kBits);
        pixman_image_set_filter(picture.get(), PIXMAN_FILTER_SEPARABLE_CONVOLUTION, filter, count);
        std::free(filter);
        pixman_image_set_repeat(picture.get(), PIXMAN_REPEAT_PAD);
    }
    pixman_image_composite32(PIXMAN_OP_SRC, picture.get(), nullptr, View(resized.get()).get(), 0, 0, 0, 0, 0, 0, size.x,
                             size.y);
    return resized;
}

void Light(SDL_Surface* pixels, int greyLevel, int glowLevel) {
    const float grey = static_cast<float>(greyLevel) / kLevels, glow = static_cast<float>(glowLevel) / kLevels;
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

bool IsPlain(SDL_Surface* pixels, const SDL_Rect& part) {
    constexpr int kFew = 64;
    if (part.w * part.h > kFew) return false;
    const std::uint32_t color = PixelRow(pixels, part.y)[part.x];
    for (int y = part.y; y < part.y + part.h; ++y) {
        const std::uint32_t* const row = PixelRow(pixels, y) + part.x;
        if (std::any_of(row, row + part.w, [color](std::uint32_t pixel) { return pixel != color; })) return false;
    }
    return true;
}

SurfacePtr ToPixels(SDL_Surface* plain) {
    SurfacePtr pixels = MakeSurface(plain->w, plain->h);
    SDL_SetSurfaceBlendMode(plain, SDL_BLENDMODE_NONE);
    SDL_BlitSurface(plain, nullptr, pixels.get(), nullptr);
    SDL_PremultiplyAlpha(pixels->w, pixels->h, SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch,
                         SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch);
    return pixels;
}

SurfacePtr LoadPicture(const std::string& file) {
    const SurfacePtr loaded(IMG_Load(file.c_str()));
    return loaded ? ToPixels(loaded.get()) : nullptr;
}

Picture::Picture(std::string file, std::string doubleFile, int w, int h)
    : files_{std::move(file), std::move(doubleFile)} {
    width = w;
    height = h;
    AllPictures().insert(this);
}

Picture::Picture(SurfacePtr pixels) : Picture("", "", pixels->w, pixels->h) { sheets_[0].pixels = std::move(pixels); }

Picture::~Picture() { AllPictures().erase(this); }

// Returns 1 or 2, the size to draw from. Reading the double size takes longer than a frame. Meanwhile it is 1, unless
// this frame is exact or the single size would have to be read as well.
int Picture::SizeFor(float scale) {
    if (!IsLarge(scale) || files_[1].empty()) return 1;
    if (sheets_[1].pixels) return 2;
    const bool waits = isExact || !sheets_[0].pixels;
    if (!waits && !coming_.valid()) {
        const auto read = std::make_shared<std::promise<SurfacePtr>>();
        coming_ = read->get_future();
        DiskQueue::Ask([read, file = files_[1]] { read->set_value(LoadPicture(file)); });
    }
    return waits && Whole(2).pixels ? 2 : 1;
}

int Picture::Version() {
    for (Sheet& sheet : sheets_) sheet.used = std::max(sheet.used, Clock::Frame());
    if (coming_.valid() && coming_.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Whole(2);
    return version_;
}

// The picture in size 1 or 2. In size 2 its pixels are null when that file is missing or damaged.
Sheet& Picture::Whole(int size) {
    Sheet& sheet = sheets_[size - 1];
    std::string& file = files_[size - 1];
    sheet.used = Clock::Frame();
    if (sheet.pixels || file.empty()) return sheet;
    sheet.pixels = size == 2 && coming_.valid() ? coming_.get() : LoadPicture(file);
    if (size == 2 && sheets_[0].pixels) ++version_;  // the single size may be visible: draw it again
    if (sheet.pixels && sheet.pixels->w == width * size && sheet.pixels->h == height * size) return sheet;
    Log::Warning("Missing or damaged picture: " + file);
    file.clear();
    sheet.pixels = nullptr;
    if (size == 2) return sheet;  // the single one is good enough
    sheet.pixels = MakeSurface(width, height);
    const SurfacePtr instead = LoadPicture(Resources::Find("Icons/default", ResourceKind::Sprite));
    if (instead) SDL_BlitScaled(instead.get(), nullptr, sheet.pixels.get(), nullptr);
    return sheet;
}

float Picture::Alpha(int x, int y) {
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    return static_cast<float>(PixelRow(Whole(1).pixels.get(), y)[x] >> 24) / 255;
}

void Picture::ReadAhead(float pixelsPerUnit) { Whole(SizeFor(pixelsPerUnit)).used = Clock::Frame() + kReadAhead; }

Picture::Part Picture::Look(const Box& part, float scale, SDL_Point pixels, float grey, float glow) {
    // Pixels. A part this small, such as the stretched middle of a box, looks the same in both sizes.
    constexpr float kFew = 64;
    const int size = part.width * part.height > kFew ? SizeFor(scale) : 1;
    const auto range = [size](float from, float to, int length) {
        const auto rounded = [size](float value) {
            return static_cast<int>(std::lround(value * static_cast<float>(size)));
        };
        const int first = std::clamp(rounded(from), 0, length * size - 1);
        return std::pair(first, std::clamp(rounded(to) - first, 1, length * size - first));
    };
    const auto [x, w] = range(part.x, part.Right(), width);
    const auto [y, h] = range(part.y, part.Top(), height);
    // Painters mix four pixels at most. A part that is drawn at less than half its size is shrunk beforehand.
    const auto fitting = [](int length, int drawn) { return drawn * 2 < length ? std::max(drawn, 1) : length; };
    const SDL_Point fit{fitting(w, pixels.x), fitting(h, pixels.y)};
    const int greyLevel = ToLevel(grey), glowLevel = ToLevel(glow);
    if (fit.x == w && fit.y == h && greyLevel == 0 && glowLevel == 0) return {&Whole(size), {x, y, w, h}};

    Sheet& changed = changed_[{x, y, w, h, size, fit.x, fit.y, greyLevel, glowLevel}];
    changed.used = Clock::Frame();
    if (!changed.pixels) {
        changed.pixels = Resized(Whole(size).pixels.get(), {x, y, w, h}, fit);
        if (greyLevel > 0 || glowLevel > 0) Light(changed.pixels.get(), greyLevel, glowLevel);
    }
    return {&changed, {0, 0, fit.x, fit.y}};
}

void Picture::BeginFrame(bool exact) { isExact = exact; }

void Picture::DropOld() {
    static std::int64_t nextLook = 0;
    const std::int64_t now = Clock::Frame();
    if (now < nextLook) return;
    nextLook = now + 64;
    std::size_t held = 0;
    for (Picture* const picture : AllPictures()) {
        std::erase_if(picture->changed_, [now](const auto& entry) { return entry.second.used + kKept < now; });
        for (const Sheet& sheet : picture->sheets_) held += sheet.Bytes();
    }
    // Reading a file again would hold up a frame the longest. So files are dropped only when memory is short, those
    // first that were not drawn for the longest time. Large windows show the double size and need more.
    const std::size_t room = IsLarge(Canvas::Camera().PixelsPerUnit()) ? 3 * kPixelMemory : kPixelMemory;
    for (std::int64_t age = kKept * 64; held > room && age >= kKept; age /= 2) {
        for (Picture* const picture : AllPictures()) {
            for (int i = 0; i < 2; ++i) {
                Sheet& sheet = picture->sheets_[i];
                if (picture->files_[i].empty() || sheet.used + age >= now) continue;
                held -= sheet.Bytes();
                sheet = {};
            }
        }
    }
}
