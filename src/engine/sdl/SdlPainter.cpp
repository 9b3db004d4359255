#include "engine/sdl/SdlPainter.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/RectTransform.h"
#include "engine/sdl/Fonts.h"
#include "engine/sdl/Raster.h"

namespace {
constexpr int kEdgeLevels = 8;                        // of a mask's edge
constexpr std::size_t kLineMemory = 6 * 1024 * 1024;  // bytes of drawn texts that are kept

constexpr std::size_t kFewRuns = 12;  // more boxes than this cost more than a copy
constexpr int kStretched = 8;
constexpr int kLargeVeil = 1 << 15;                    // pixels
constexpr int kLargeCopy = 100'000;                    // pixels
constexpr int kSmoothPixels = 600'000;                 // more than this would take too long
constexpr int kSmoothShapes = 1'200'000;               // the same for what lies aslant: it is made once
constexpr int kSmoothTurning = 8'000;                  // the same for what turns: it is drawn anew in each frame
constexpr std::size_t kMadeMemory = 64 * 1024 * 1024;  // bytes of made pictures that are kept

// Two ways of reckoning the same edge differ by a hair, and many edges lie at half a pixel: there both go the same way.
int Round(float value) { return static_cast<int>(std::floor(value + 0.5f + 1 / 300.f)); }

// Both edges are rounded, not the size: boxes that touch still touch, without a gap.
SDL_Rect Rounded(const Box& box) {
    const float left = std::min(box.x, box.x + box.width), right = std::max(box.x, box.x + box.width);
    const float top = std::min(box.y, box.y + box.height), bottom = std::max(box.y, box.y + box.height);
    const int x = Round(left), y = Round(top);
    return {x, y, Round(right) - x, Round(bottom) - y};
}

Uint8 Byte(float value) { return static_cast<Uint8>(std::lround(std::clamp(value, 0.f, 1.f) * 255)); }

SDL_Color ToSdl(const Color& color) { return {Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)}; }

int ToPixel(SDL_Color c) {
    return static_cast<int>(std::uint32_t{c.a} << 24 | std::uint32_t{c.r} << 16 | std::uint32_t{c.g} << 8 | c.b);
}

template <class Values>
void AddTo(std::string& key, const Values& values) {
    key.append(reinterpret_cast<const char*>(std::data(values)), std::size(values) * sizeof *std::data(values));
}

// Of what is made from a picture, whatever size of that is read in the end.
template <class Places>
void StartKey(std::string& key, const void* picture, const Places& places) {
    key.clear();
    AddTo(key, std::array{picture});
    AddTo(key, places);
}

void SetPaint(SDL_Texture* texture, const Color& tint, bool opaque) {
    SDL_SetTextureColorMod(texture, Byte(tint.r), Byte(tint.g), Byte(tint.b));
    SDL_SetTextureAlphaMod(texture, Byte(tint.a));
    SDL_SetTextureBlendMode(texture, opaque && Byte(tint.a) == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
}
}  // namespace

SdlPainter::SdlPainter(SDL_Window* window) : window_(window) {
    if (window) {
        renderer_ = SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE | SDL_RENDERER_PRESENTVSYNC);
        if (!renderer_) renderer_ = SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
    } else {
        // Everything goes into targets of their own; the renderer only wants something to stand on. All painters share
        // it, since pictures keep their textures longer than a painter may live.
        static SDL_Renderer* const memory =
            SDL_CreateSoftwareRenderer(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
        renderer_ = memory;
    }
    SDL_RendererInfo info{};
    if (!renderer_) Log::Error(std::string("No picture can be drawn: ") + SDL_GetError());
    software_ = renderer_ && SDL_GetRendererInfo(renderer_, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
    if (software_) rows_.emplace(renderer_);
}

bool SdlPainter::Seen() const { return window_ && !rests && !(SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED); }

SDL_Texture* SdlPainter::Target(std::size_t index) {
    while (targets_.size() <= index) {
        targets_.emplace_back(
            SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, room_.x, room_.y));
        SDL_SetTextureBlendMode(targets_.back().get(), SDL_BLENDMODE_NONE);
    }
    return targets_[index].get();
}

void SdlPainter::UseTarget() {
    SDL_SetRenderTarget(renderer_, Target(0));
    UseClip();
}

void SdlPainter::UseClip() {
    if (!SDL_IntersectRect(&clips_.back(), &part_, &seen_)) seen_ = {};
    SDL_RenderSetClipRect(renderer_, &seen_);
}

void SdlPainter::Begin(int width, int height, bool picture) {
    if (width > room_.x || height > room_.y) {
        // SDL keeps something of each size that a target ever had, and an edge that is dragged goes through hundreds.
        const auto grown = [](int room, int wanted) {
            constexpr int kStep = 512;
            return wanted <= room ? room : room == 0 ? wanted : (wanted + kStep - 1) / kStep * kStep;
        };
        room_ = {grown(room_.x, width), grown(room_.y, height)};
        targets_.clear();
    }
    width_ = width;
    height_ = height;
    if (rows_) rows_->Begin(width, height);
    picture_ = picture;
    frame_ = std::max(frame_ + 1, Clock::Frame());  // not each one is drawn
    Picture::NextFrame();
    masks_.clear();
    kept_ = 0;
    clips_ = {Drawn()};
    part_ = Drawn();
    parts_.clear();
    UseTarget();
    blank_ = true;
}

void SdlPainter::Part(const Box& box) {
    if (!parts_.empty()) Ground();  // the one before may have stayed blank
    const SDL_Rect part = Rounded(box), drawn = Drawn();
    if (!SDL_IntersectRect(&part, &drawn, &part_)) part_ = {};
    parts_.push_back(part_);
    if (rows_) rows_->Part(part_);
    UseClip();
    blank_ = true;
}

// Before anything is drawn: polygons that were filled aside come back, and black lies below all, but for a picture that
// leaves none of it.
void SdlPainter::Ground() {
    if (rows_) rows_->PutBack();
    if (!std::exchange(blank_, false)) return;
    SDL_RenderSetClipRect(renderer_, &part_);
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderFillRect(renderer_, &part_);
    UseClip();
}

void SdlPainter::End() {
    UseTarget();
    Ground();
    DropOldLines();
    madeBytes_ = 0;
    std::erase_if(made_, [this](const auto& entry) {
        const bool isOld = entry.second.frame < frame_;
        if (!isOld) madeBytes_ += entry.second.bytes;
        return isOld;
    });
    Picture::DropOld();
    if (picture_ || !window_) return;
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_SetTextureBlendMode(Target(0), SDL_BLENDMODE_NONE);
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    if (software_ && width == width_ && height == height_) {  // the window, too, keeps the rest
        for (const SDL_Rect& part : parts_) SDL_RenderCopy(renderer_, Target(0), &part, &part);
        SDL_RenderFlush(renderer_);
        SDL_UpdateWindowSurfaceRects(window_, parts_.data(), static_cast<int>(parts_.size()));
        return;
    }
    const SDL_Rect drawn = Drawn();
    SDL_RenderCopy(renderer_, Target(0), &drawn, nullptr);
    SDL_RenderPresent(renderer_);
}

void SdlPainter::FillBox(const SDL_Rect& target, std::uint32_t color, const Color& tint) {
    const auto mixed = [&](int shift, float part) {
        return Byte(static_cast<float>(color >> shift & 255) / 255 * part);
    };
    const Uint8 alpha = mixed(24, tint.a);
    if (alpha == 0 || target.w <= 0 || target.h <= 0) return;
    Ground();
    if (software_ && alpha < 255 && target.w * target.h > kLargeVeil &&
        Veil(target, {mixed(16, tint.r), mixed(8, tint.g), mixed(0, tint.b), alpha})) {
        return;
    }
    SDL_SetRenderDrawBlendMode(renderer_, alpha == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(renderer_, mixed(16, tint.r), mixed(8, tint.g), mixed(0, tint.b), alpha);
    SDL_RenderFillRect(renderer_, &target);
}

// The software renderer copies clear pixels quicker than it mixes them. False for a colour that is new: it may be
// another one in the next frame.
bool SdlPainter::Veil(const SDL_Rect& target, SDL_Color color) {
    constexpr int kRows = 32;
    SDL_Rect place;
    if (!SDL_IntersectRect(&target, &clips_.back(), &place)) return true;
    const int key[] = {ToPixel(color), place.w};
    const auto [known, isNew] = made_.try_emplace(std::string(reinterpret_cast<const char*>(key), sizeof key));
    Made& strip = known->second;
    strip.frame = frame_;
    if (isNew) strip.first = frame_;
    if (isNew || (strip.first == frame_ && !picture_)) return false;  // all parts of a frame look alike
    if (!strip.texture) {
        const SurfacePtr pixels(SDL_CreateRGBSurfaceWithFormat(0, place.w, kRows, 32, SDL_PIXELFORMAT_ARGB8888));
        if (!pixels) return false;
        SDL_FillRect(pixels.get(), nullptr, static_cast<Uint32>(ToPixel(color)));
        strip.texture.reset(SDL_CreateTextureFromSurface(renderer_, pixels.get()));
        SDL_SetTextureBlendMode(strip.texture.get(), SDL_BLENDMODE_BLEND);
    }
    for (const int bottom = place.y + place.h; place.y < bottom; place.y += kRows) {
        const SDL_Rect from{0, 0, place.w, std::min(kRows, bottom - place.y)}, to{place.x, place.y, from.w, from.h};
        SDL_RenderCopy(renderer_, strip.texture.get(), &from, &to);
    }
    return true;
}

void SdlPainter::FillRuns(const std::vector<Region::Run>& runs, int length, bool rows, bool mirrored,
                          const SDL_Rect& target, const Color& tint) {
    const int room = rows ? target.h : target.w;
    for (const Region::Run& run : runs) {
        int from = (run.start * room * 2 + length) / (length * 2), to = (run.end * room * 2 + length) / (length * 2);
        if (mirrored) std::tie(from, to) = std::make_pair(room - to, room - from);
        FillBox(rows ? SDL_Rect{target.x, target.y + from, target.w, to - from}
                     : SDL_Rect{target.x + from, target.y, to - from, target.h},
                run.color, tint);
    }
}

// Without a graphics card many boxes, or one that is partly clear, take longer than a copy of all.
bool SdlPainter::IsQuick(const Region& region, bool whole) const {
    return !software_ || (region.opaque && whole && (region.rows.size() == 1 || region.columns.size() == 1));
}

void SdlPainter::Fill(const Box& target, Color color) {
    if (rows_ && rows_->Open()) return rows_->Fill(Rounded(target), clips_.back(), ToSdl(color));
    FillBox(Rounded(target), 0xFFFFFFFF, color);
}

namespace {
// While a picture moves nobody notices that its pixels lie half a pixel aside.
void CutToWindow(SDL_Rect& part, SDL_Rect& to, const SDL_Rect& window) {
    const auto cut = [](int& from, int& length, int& place, int& room, int first, int end) {
        const double step = static_cast<double>(length) / room;
        const int left = std::max(0, static_cast<int>((first - place) * step) - 1);
        const int right = std::min(length, static_cast<int>((end - place) * step) + 2);
        const int shift = static_cast<int>(std::lround(left / step));
        room = static_cast<int>(std::lround(right / step)) - shift;
        place += shift;
        from += left;
        length = right - left;
    };
    cut(part.x, part.w, to.x, to.w, window.x, window.x + window.w);
    cut(part.y, part.h, to.y, to.h, window.y, window.y + window.h);
}
}  // namespace

void SdlPainter::Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) {
    auto* const picture = static_cast<Picture*>(texture.get());
    const SDL_Rect to = Rounded(target);
    if (!picture || Byte(paint.tint.a) == 0 || !SDL_HasIntersection(&to, &clips_.back())) return;
    const auto partOf = [&](int size) {
        const auto factor = static_cast<float>(size);
        SDL_Rect part = Rounded({source.x * factor, source.y * factor, source.width * factor, source.height * factor});
        part.w = std::max(part.w, 1);
        part.h = std::max(part.h, 1);
        const SDL_Rect whole{0, 0, picture->width * size, picture->height * size};
        SDL_IntersectRect(&part, &whole, &part);
        return part;
    };
    const SDL_Rect single = partOf(1);
    if (single.w <= 0 || single.h <= 0) return;
    const bool changed = paint.grey > 0 || paint.glow > 0;
    const bool mirrorX = target.width < 0, mirrorY = target.height < 0;
    const bool whole = Byte(paint.tint.a) == 255;
    const int tint = ToPixel(ToSdl(paint.tint));
    const SDL_Point seen{mirrorX ? -to.w : to.w, mirrorY ? -to.h : to.h};
    int size =
        picture->SizeFor(std::min(std::abs(target.width / source.width), std::abs(target.height / source.height)));
    SDL_Rect part = partOf(size);
    if (size == 2) {
        const Region& region = picture->Look(single, 1);
        const bool isPlain = region.rows.size() == 1;  // like the large middle of a box: it needs no sharper picture
        if (isPlain && !changed && IsQuick(region, whole)) return FillBox(to, region.rows.front().color, paint.tint);
        const bool isStretched = isPlain && picture->SizeFor(Canvas::Camera().PixelsPerUnit()) == 1;
        const bool stands = picture->Ask(part, size, seen, tint, target).stands || picture_;
        if (isStretched || (!stands && picture->OnlySingle() && !picture->HasChanged(part, size, seen, tint))) {
            size = 1;
            part = single;
        }
    }
    const Region& region = picture->Look(part, size);
    const auto fillBoxes = [&] {
        const auto few = [&](const std::vector<Region::Run>& runs, int length, int drawn) {
            return !runs.empty() && (runs.size() <= kFewRuns || (software_ && drawn > length * kStretched));
        };
        const bool rows = few(region.rows, part.w, to.w), columns = !rows && few(region.columns, part.h, to.h);
        if (rows) FillRuns(region.rows, part.h, true, mirrorY, to, paint.tint);
        if (columns) FillRuns(region.columns, part.w, false, mirrorX, to, paint.tint);
        return rows || columns;
    };
    if (!changed && IsQuick(region, whole) && fillBoxes()) return;

    // The software renderer resizes badly and tints slowly: what it draws again and again is copied once as it looks.
    const bool sized = to.w != part.w || to.h != part.h || mirrorX || mirrorY;
    // A large one is worth it only where it stands: a creeping camera keeps its size for a few frames.
    const auto rests = [&] {
        const Picture::Before before = picture->Ask(part, size, seen, tint, target);
        return to.w * to.h > kLargeCopy ? before.stands : before.rests;
    };
    const bool kept = software_ && (sized || tint != Picture::kUntinted) && to.w * to.h <= kSmoothPixels &&
                      (picture_ || changed || picture->HasChanged(part, size, seen, tint) || rests());
    if (!changed && !kept && fillBoxes()) return;
    const SDL_Point pixels = kept ? seen : SDL_Point{part.w, part.h};
    const auto flip =
        static_cast<SDL_RendererFlip>((mirrorX ? SDL_FLIP_HORIZONTAL : 0) | (mirrorY ? SDL_FLIP_VERTICAL : 0));
    const bool resized = software_ && !changed && !kept && sized;
    const bool isLarge = resized && to.w * to.h > kSmoothPixels;
    const bool isMoving = resized && !picture_ && flip == SDL_FLIP_NONE;  // and drawn from the pixels themselves
    const bool needsTexture = !isMoving || isLarge || !picture->Pixels(size);
    SDL_Texture* const drawn = changed || kept ? picture->Changed(renderer_, part, size, pixels, paint.grey, paint.glow,
                                                                  kept ? tint : Picture::kUntinted)
                               : needsTexture  ? picture->Drawn(renderer_, size)
                                               : nullptr;
    if (!drawn && needsTexture) return;
    const SDL_Rect* const from = changed || kept ? nullptr : &part;
    if (region.opaque && whole && to.x <= part_.x && to.y <= part_.y && to.x + to.w >= part_.x + part_.w &&
        to.y + to.h >= part_.y + part_.h) {
        blank_ &= clips_.size() > 1;
    }
    Ground();
    if (isLarge) {  // known by the very place: a creeping camera keeps its pixels for a few frames
        StartKey(key_, picture, std::array{source, target});
        if (CopyMade(drawn, part, to, flip, paint.tint)) return;
    }
    if (!SDL_HasIntersection(&to, &seen_)) return;
    if (SDL_Surface* const all = isMoving ? picture->Pixels(size) : nullptr)
        return CopyMoving(all, part, to, paint.tint);
    SetPaint(drawn, kept ? Color{} : paint.tint, region.opaque && whole);
    if (!kept && flip != SDL_FLIP_NONE) {
        SDL_RenderCopyEx(renderer_, drawn, from, &to, 0, nullptr, flip);
    } else {
        SDL_RenderCopy(renderer_, drawn, from, &to);
    }
}

namespace {
// The software renderer multiplies a place in the texture with eight times the triangle's area in 32 bits; beyond that
// it reads outside of the picture. Larger triangles are cut into four until they are small enough.
std::vector<int> CutLarge(std::vector<SDL_Vertex>& vertices, std::span<const int> indices, int textureSize) {
    const float largest = 0x7FFFFFFF / 10.0f / static_cast<float>(textureSize);
    std::vector<int> waiting(indices.begin(), indices.end()), cut;
    const auto middle = [&vertices](int from, int to) {
        const SDL_Vertex a = vertices[from], b = vertices[to];
        const auto mean = [](Uint8 x, Uint8 y) { return static_cast<Uint8>((x + y) / 2); };
        vertices.push_back({{(a.position.x + b.position.x) / 2, (a.position.y + b.position.y) / 2},
                            {mean(a.color.r, b.color.r), mean(a.color.g, b.color.g), mean(a.color.b, b.color.b),
                             mean(a.color.a, b.color.a)},
                            {(a.tex_coord.x + b.tex_coord.x) / 2, (a.tex_coord.y + b.tex_coord.y) / 2}});
        return static_cast<int>(vertices.size()) - 1;
    };
    while (waiting.size() >= 3) {
        const int c = waiting.back(), b = waiting[waiting.size() - 2], a = waiting[waiting.size() - 3];
        waiting.resize(waiting.size() - 3);
        const SDL_FPoint p = vertices[a].position, q = vertices[b].position, r = vertices[c].position;
        if (std::abs((q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x)) / 2 <= largest) {
            cut.insert(cut.end(), {a, b, c});
        } else {
            const int ab = middle(a, b), bc = middle(b, c), ca = middle(c, a);
            waiting.insert(waiting.end(), {a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca});
        }
    }
    return cut;
}

// It also takes an upright box for a copy, and where the picture lies in it turned by a quarter, it copies the mirrored
// one. Leaning by a hair's breadth, all is well.
void AvoidQuarterTurn(std::span<SDL_Vertex> vertices) {
    const SDL_Vertex &a = vertices[0], &b = vertices[1];
    const bool across = a.position.x != b.position.x, down = a.position.y != b.position.y;
    if (across == down || across == (a.tex_coord.x != b.tex_coord.x)) return;
    for (SDL_Vertex& vertex : vertices) vertex.position.x += vertex.position.y * 3e-5f;
}
}  // namespace

namespace {
// The upright box around them, as far as it is seen.
SDL_Rect AreaOf(std::span<const SDL_Vertex> vertices, const SDL_Rect& clip) {
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    for (const SDL_Vertex& vertex : vertices) {
        left = std::min(left, vertex.position.x);
        right = std::max(right, vertex.position.x);
        top = std::min(top, vertex.position.y);
        bottom = std::max(bottom, vertex.position.y);
    }
    const int x = static_cast<int>(std::floor(left)), y = static_cast<int>(std::floor(top));
    SDL_Rect area{x, y, static_cast<int>(std::ceil(right)) - x, static_cast<int>(std::ceil(bottom)) - y};
    return SDL_IntersectRect(&area, &clip, &area) ? area : SDL_Rect{};
}
}  // namespace

SdlPainter::Made* SdlPainter::WorthMaking(const SDL_Rect& area, bool atOnce, bool always) {
    const auto [known, isNew] = made_.try_emplace(key_);
    Made& made = known->second;
    made.frame = frame_;
    if (isNew) made.first = frame_;
    if (made.texture) return &made;
    const std::size_t bytes = std::size_t{4} * area.w * area.h;
    if ((!atOnce && made.first == frame_) || (!always && madeBytes_ + bytes > kMadeMemory)) return nullptr;
    madeBytes_ += made.bytes = bytes;
    return &made;
}

bool SdlPainter::DrawSmoothly(SDL_Surface* pixels, std::span<const SDL_Vertex> vertices, std::span<const int> indices,
                              const Paint& paint, bool fades) {
    if (!software_) return false;
    const SDL_Rect area = AreaOf(vertices, clips_.back());
    if (SDL_RectEmpty(&area)) return true;
    if (pixels && area.w * area.h > kSmoothShapes) return false;
    const bool isQuick = area.w * area.h <= kSmoothTurning, atOnce = isQuick || picture_;
    AddTo(key_, std::array{isQuick ? pixels : nullptr});  // it is made while it moves, maybe from the smaller size
    AddTo(key_, std::array{area});
    AddTo(key_, std::array{paint.grey, paint.glow});
    AddTo(key_, indices);
    Made* const made = WorthMaking(area, atOnce || (!pixels && !fades), atOnce || !pixels);
    if (!made) return false;
    if (!made->texture) {
        const SurfacePtr drawn = DrawTriangles(pixels, vertices, indices, area, paint.grey, paint.glow);
        if (drawn) made->texture.reset(SDL_CreateTextureFromSurface(renderer_, drawn.get()));
    }
    if (!made->texture) return false;
    SetPaint(made->texture.get(), {1, 1, 1, paint.tint.a}, false);
    SDL_RenderCopy(renderer_, made->texture.get(), nullptr, &area);
    return true;
}

// The software renderer resizes a large picture anew each time: here its own result is kept.
bool SdlPainter::CopyMade(SDL_Texture* drawn, const SDL_Rect& from, const SDL_Rect& to, SDL_RendererFlip flip,
                          const Color& tint) {
    SDL_Rect area;
    if (picture_ || !SDL_IntersectRect(&to, &clips_.back(), &area)) return false;
    AddTo(key_, std::array{area});
    AddTo(key_, std::array{static_cast<int>(flip), ToPixel(ToSdl(tint))});
    Made* const made = WorthMaking(area, false, false);
    if (!made) return false;
    if (!made->texture) {
        made->texture.reset(
            SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, area.w, area.h));
        if (!made->texture) return false;
        SDL_SetRenderTarget(renderer_, made->texture.get());
        SetPaint(drawn, tint, false);
        SDL_SetTextureBlendMode(drawn, SDL_BLENDMODE_NONE);
        const SDL_Rect place{to.x - area.x, to.y - area.y, to.w, to.h};
        SDL_RenderCopyEx(renderer_, drawn, &from, &place, 0, nullptr, flip);
        UseTarget();
    }
    SDL_SetTextureBlendMode(made->texture.get(), SDL_BLENDMODE_BLEND);
    SDL_RenderCopy(renderer_, made->texture.get(), nullptr, &area);
    return true;
}

// The software renderer would resize all of it, however little is seen, and take fresh memory for that in each frame.
void SdlPainter::CopyMoving(SDL_Surface* pixels, SDL_Rect part, SDL_Rect to, const Color& tint) {
    CutToWindow(part, to, Drawn());
    if (SDL_RectEmpty(&part) || SDL_RectEmpty(&to)) return;
    int width = 0, height = 0;
    if (resized_) SDL_QueryTexture(resized_.get(), nullptr, nullptr, &width, &height);
    if (to.w > width || to.h > height) {
        resized_.reset(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                         std::max(to.w, width), std::max(to.h, height)));
    }
    const SDL_Rect area{0, 0, to.w, to.h};
    void* memory = nullptr;
    int pitch = 0;
    if (SDL_LockTexture(resized_.get(), &area, &memory, &pitch) != 0) return;
    const SurfacePtr seen(SDL_CreateRGBSurfaceWithFormatFrom(memory, to.w, to.h, 32, pitch, SDL_PIXELFORMAT_ARGB8888));
    SDL_SoftStretchLinear(pixels, &part, seen.get(), nullptr);
    Color left = tint;
    if (std::min({tint.r, tint.g, tint.b}) == 1) {  // it would mix them slowly with an alpha of their own
        const std::uint32_t alpha = Byte(std::exchange(left.a, 1.f));
        for (int y = 0; alpha < 255 && y < to.h; ++y) {
            std::uint32_t* const row = PixelRow(seen.get(), y);
            std::for_each(row, row + to.w, [alpha](std::uint32_t& pixel) {
                pixel = (pixel & 0xFFFFFF) | ((pixel >> 24) * alpha + 127) / 255 << 24;
            });
        }
    }
    SDL_UnlockTexture(resized_.get());
    SetPaint(resized_.get(), left, false);
    SDL_RenderCopy(renderer_, resized_.get(), &area, &to);
}

// A large one that turns is different in each frame, and the software renderer would take longer than a frame for it.
bool SdlPainter::DrawTurning(SDL_Surface* pixels, const Paint& paint) {
    constexpr std::size_t kBoxWithRim = 8;
    if (picture_ || vertices_.size() != kBoxWithRim || paint.grey > 0 || paint.glow > 0) return false;
    const SDL_Color color = vertices_.front().color;
    if ((color.r & color.g & color.b) != 255) return false;
    rows_->Picture(pixels, std::span(vertices_).first<3>(), AreaOf(vertices_, clips_.back()));
    return true;
}

void SdlPainter::Polygon(std::span<const Vec2> corners, Color color) {
    const SDL_Color drawn = ToSdl(color);
    if (drawn.a == 0) return;
    if (blank_) Ground();
    if (rows_) return rows_->Polygon(corners, clips_.back(), drawn);
    vertices_.clear();
    indices_.clear();
    AddPolygon(corners, drawn, vertices_, indices_);
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
    SDL_RenderGeometry(renderer_, nullptr, vertices_.data(), static_cast<int>(vertices_.size()), indices_.data(),
                       static_cast<int>(indices_.size()));
}

namespace {
bool IsOneColor(std::span<const SDL_Vertex> vertices) {
    const SDL_Color first = vertices.front().color;
    return std::ranges::all_of(vertices, [first](const SDL_Vertex& vertex) {
        const SDL_Color c = vertex.color;
        return c.r == first.r && c.g == first.g && c.b == first.b;
    });
}
}  // namespace

// The software renderer mixes the corners' colours anew for each pixel. Where only their alpha differs, whole runs of
// pixels look alike, and in one colour their order does not matter.
void SdlPainter::Fade(std::span<const int> indices) {
    for (auto& runs : fades_) runs.clear();
    const SDL_Rect& clip = clips_.back();
    const auto firstCentre = [](float place, int from, int to) {
        return std::clamp(static_cast<int>(std::ceil(std::clamp(place, -1e6f, 1e6f) - 0.5f)), from, to);
    };
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        std::array<SDL_Vertex, 3> v = {vertices_[indices[i]], vertices_[indices[i + 1]], vertices_[indices[i + 2]]};
        std::ranges::sort(v, {}, [](const SDL_Vertex& vertex) { return vertex.position.y; });
        const SDL_FPoint a = v[0].position, b = v[1].position, c = v[2].position;
        const float size = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
        if (size == 0) continue;
        const auto alpha = [&](int corner) { return static_cast<float>(v[corner].color.a); };
        const float toB = alpha(1) - alpha(0), toC = alpha(2) - alpha(0);
        const float across = (toB * (c.y - a.y) - toC * (b.y - a.y)) / size;
        const float down = (toC * (b.x - a.x) - toB * (c.x - a.x)) / size;
        const int bottom = firstCentre(c.y, seen_.y, seen_.y + seen_.h);
        for (int y = firstCentre(a.y, seen_.y, seen_.y + seen_.h); y < bottom; ++y) {
            const float at = static_cast<float>(y) + 0.5f;
            const auto edge = [at](SDL_FPoint from, SDL_FPoint to) {
                return from.x + (to.x - from.x) * (at - from.y) / (to.y - from.y);
            };
            const auto [left, right] = std::minmax({edge(a, c), at < b.y ? edge(a, b) : edge(b, c)});
            const int end = firstCentre(right, clip.x, clip.x + clip.w);
            for (int x = firstCentre(left, clip.x, clip.x + clip.w), next; x < end; x = next) {
                const float here = alpha(0) + across * (static_cast<float>(x) + 0.5f - a.x) + down * (at - a.y);
                const int level = std::clamp(Round(here), 0, 255);
                const float run = (static_cast<float>(level) + (across > 0 ? 0.5f : -0.5f) - here) / across;
                next =
                    across == 0 || run > 1e6f ? end : std::min(end, x + std::max(1, static_cast<int>(std::ceil(run))));
                fades_[level].push_back({x, y, next - x, 1});
            }
        }
    }
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
    const SDL_Color color = vertices_.front().color;
    for (int level = 1; level < 256; ++level) {
        if (fades_[level].empty()) continue;
        SDL_SetRenderDrawColor(renderer_, color.r, color.g, color.b, static_cast<Uint8>(level));
        SDL_RenderFillRects(renderer_, fades_[level].data(), static_cast<int>(fades_[level].size()));
    }
}

void SdlPainter::Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                           const Paint& paint) {
    if (vertices.empty() || indices.empty() || Byte(paint.tint.a) == 0) return;
    Ground();
    auto* const picture = static_cast<Picture*>(texture.get());
    vertices_.clear();
    float left = 1, top = 1, right = 0, bottom = 0;  // of the texture
    for (const Vertex& vertex : vertices) {
        const Color& c = vertex.color;
        const Color& t = paint.tint;
        // A place outside of the texture would draw nothing at all.
        const SDL_FPoint uv{std::clamp(vertex.uv.x, 0.f, 1.f), std::clamp(vertex.uv.y, 0.f, 1.f)};
        vertices_.push_back(
            {{vertex.place.x, vertex.place.y}, ToSdl({c.r * t.r, c.g * t.g, c.b * t.b, c.a * t.a}), uv});
        left = std::min(left, uv.x);
        right = std::max(right, uv.x);
        top = std::min(top, uv.y);
        bottom = std::max(bottom, uv.y);
    }
    if (!picture && software_) {
        if (IsOneColor(vertices_)) return Fade(indices);
        Paint whole{{}, paint.grey, paint.glow};  // the vertices have their tint already
        StartKey(key_, nullptr, vertices_);
        if (DrawSmoothly(nullptr, vertices_, indices, whole, paint.tint.a < 1)) return;
        // It fades: what was made of it is drawn in another alpha, until that rests.
        for (std::size_t i = 0; i < vertices_.size(); ++i) vertices_[i].color.a = Byte(vertices[i].color.a);
        whole.tint.a = paint.tint.a;
        StartKey(key_, nullptr, vertices_);
        if (DrawSmoothly(nullptr, vertices_, indices, whole, false)) return;
    }
    SDL_Texture* drawn = nullptr;
    if (picture) {
        const float across = (right - left) * static_cast<float>(picture->width);
        const float shown =
            std::hypot(vertices[1].place.x - vertices[0].place.x, vertices[1].place.y - vertices[0].place.y);
        const float taken = std::hypot((vertices[1].uv.x - vertices[0].uv.x) * static_cast<float>(picture->width),
                                       (vertices[1].uv.y - vertices[0].uv.y) * static_cast<float>(picture->height));
        int size = picture->SizeFor(taken > 0 && across > 0 ? shown / taken : 1);
        if (size == 2 && !picture_) {
            const Vec2 first = vertices.front().place, last = vertices.back().place;
            const auto x = static_cast<float>(picture->width), y = static_cast<float>(picture->height);
            const SDL_Rect single = Rounded({left * x, top * y, (right - left) * x, (bottom - top) * y});
            const bool stands = picture->Ask(single, size, {}, 0, {first.x, first.y, last.x, last.y}).stands;
            if (!stands && picture->OnlySingle()) size = 1;
        }
        const auto w = static_cast<float>(picture->width * size), h = static_cast<float>(picture->height * size);
        const SDL_Rect whole{0, 0, picture->width * size, picture->height * size};
        SDL_Rect part = Rounded({left * w, top * h, (right - left) * w, (bottom - top) * h});
        const auto onlyPart = [&] {  // what is drawn from holds no more of the picture
            for (SDL_Vertex& vertex : vertices_) {
                SDL_FPoint& uv = vertex.tex_coord;
                uv.x = std::clamp((uv.x * w - static_cast<float>(part.x)) / static_cast<float>(part.w), 0.f, 1.f);
                uv.y = std::clamp((uv.y * h - static_cast<float>(part.y)) / static_cast<float>(part.h), 0.f, 1.f);
            }
        };
        if (software_) {
            part = {part.x - 1, part.y - 1, part.w + 2, part.h + 2};  // its edge is smooth, too
            if (!SDL_IntersectRect(&part, &whole, &part)) return;
            const std::vector<SDL_Vertex> kept = vertices_;
            onlyPart();
            StartKey(key_, picture, kept);
            SDL_Surface* const pixels = picture->Part(part, size);
            if (pixels && (DrawSmoothly(pixels, vertices_, indices, {{}, paint.grey, paint.glow}, false) ||
                           DrawTurning(pixels, paint)))
                return;
            vertices_ = kept;
        }
        if (paint.grey > 0 || paint.glow > 0) {
            if (!SDL_IntersectRect(&part, &whole, &part)) return;
            drawn =
                picture->Changed(renderer_, part, size, {part.w, part.h}, paint.grey, paint.glow, Picture::kUntinted);
            onlyPart();
        } else {
            drawn = picture->Drawn(renderer_, size);
        }
        if (!drawn) return;
        SetPaint(drawn, {}, false);
    }
    std::vector<int> cut;
    if (software_ && picture) {
        int width = 0, height = 0;
        SDL_QueryTexture(drawn, nullptr, nullptr, &width, &height);
        // At its very edge it would read a column or row that the texture does not have.
        for (SDL_Vertex& vertex : vertices_) {
            vertex.tex_coord.x = std::min(vertex.tex_coord.x, 1 - 1 / static_cast<float>(width));
            vertex.tex_coord.y = std::min(vertex.tex_coord.y, 1 - 1 / static_cast<float>(height));
        }
        AvoidQuarterTurn(vertices_);
        cut = CutLarge(vertices_, indices, std::max(width, height));
        indices = cut;
    }
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
    SDL_RenderGeometry(renderer_, drawn, vertices_.data(), static_cast<int>(vertices_.size()), indices.data(),
                       static_cast<int>(indices.size()));
}

// ── texts: a line is drawn once in its colour and then copied ──

const SdlPainter::Line* SdlPainter::FindLine(const TextRun& run, float scale, int outline, const Color& color,
                                             bool turned) {
    const Fonts::Style style = Fonts::StyleOf(run.size * scale, run.bold, run.italic, outline);
    const SDL_Color drawn = ToSdl({color.r, color.g, color.b, 1});
    const int head[] = {style.quarters, (outline * 4 + style.cjk) * 4 + style.bold * 2 + style.italic,
                        drawn.r << 16 | drawn.g << 8 | drawn.b};
    key_.assign(reinterpret_cast<const char*>(head), sizeof head);
    key_ += run.text;
    const auto [known, added] = lines_.try_emplace(key_);
    Line& line = known->second;
    line.frame = frame_;
    const bool needsPixels = turned && software_ && !line.pixels;
    if (!added && !needsPixels) return &line;
    SurfacePtr surface(Fonts::Draw(run.text, style, drawn, line.ascent));
    if (!surface) return &line;
    lineBytes_ -= line.Bytes();  // of the one that gets its pixels later
    line.width = surface->w;
    line.height = surface->h;
    if (!line.texture) line.texture.reset(SDL_CreateTextureFromSurface(renderer_, surface.get()));
    if (needsPixels) line.pixels = std::move(surface);
    lineBytes_ += line.Bytes();
    return &line;
}

void SdlPainter::DrawLine(const Line* line, int outline, float alpha, Vec2 baseline, const Affine* turn) {
    if (!line->texture) return;
    Ground();
    const int x = Round(baseline.x) - outline, y = Round(baseline.y) - line->ascent;
    SetPaint(line->texture.get(), {1, 1, 1, alpha}, false);
    if (!turn) {
        const SDL_Rect to{x, y, line->width, line->height};
        if (SDL_HasIntersection(&to, &seen_)) SDL_RenderCopy(renderer_, line->texture.get(), nullptr, &to);
        return;
    }
    SDL_Vertex corners[4];
    for (int i = 0; i < 4; ++i) {
        const auto right = static_cast<float>(i % 2), down = static_cast<float>(i / 2);
        const Vec2 place = (*turn)({static_cast<float>(x) + right * static_cast<float>(line->width),
                                    static_cast<float>(y) + down * static_cast<float>(line->height)});
        corners[i] = {{place.x, place.y}, {255, 255, 255, Byte(alpha)}, {right, down}};
    }
    const int indices[] = {0, 1, 2, 2, 1, 3};
    StartKey(key_, line->pixels.get(), corners);
    if (line->pixels && DrawSmoothly(line->pixels.get(), corners, indices, {}, false)) return;
    SetPaint(line->texture.get(), {}, false);
    SDL_SetTextureScaleMode(line->texture.get(), SDL_ScaleModeLinear);
    if (software_) AvoidQuarterTurn(corners);
    SDL_RenderGeometry(renderer_, line->texture.get(), corners, 4, indices, 6);
}

void SdlPainter::Text(const TextRun& run, Vec2 baseline, float scale, const Affine* turn) {
    if (run.text.empty() || run.size * scale < 1) return;
    if (run.outlineWidth > 0 && run.outline.a > 0) {
        const int outline = std::max(1, Round(run.outlineWidth * scale));
        DrawLine(FindLine(run, scale, outline, run.outline, turn), outline, run.outline.a * run.color.a, baseline,
                 turn);
    }
    if (run.color.a > 0) DrawLine(FindLine(run, scale, 0, run.color, turn), 0, run.color.a, baseline, turn);
}

TexturePtr SdlPainter::Letters(const TextRun& run, float scale, float& ascent) {
    int above = 0;
    const Fonts::Style style = Fonts::StyleOf(run.size * scale, run.bold, run.italic, 0);
    SurfacePtr surface(Fonts::Draw(run.text, style, ToSdl(run.color), above));
    ascent = static_cast<float>(above);
    return surface ? std::make_shared<Picture>(std::move(surface)) : nullptr;
}

void SdlPainter::DropOldLines() {
    if (lineBytes_ < kLineMemory && frame_ < nextLook_) return;
    nextLook_ = frame_ + 512;
    const std::int64_t oldest = frame_ - (lineBytes_ < kLineMemory ? 300 : 1);
    lineBytes_ = 0;
    std::erase_if(lines_, [&](const auto& entry) {
        const Line& line = entry.second;
        if (line.frame >= oldest) lineBytes_ += line.Bytes();
        return line.frame < oldest;
    });
}

// ── clips and masks ──

void SdlPainter::PushClip(const Box& box) {
    SDL_Rect clip = Rounded(box);
    if (!SDL_IntersectRect(&clip, &clips_.back(), &clip)) clip = {0, 0, 0, 0};
    clips_.push_back(clip);
    UseClip();
}

void SdlPainter::PopClip() {
    clips_.pop_back();
    UseClip();
}

void SdlPainter::PushMask(const Box& box, MaskShape shape, float radius, bool inverse) {
    const float least = std::min(box.width, box.height) / 2;
    Mask mask{seen_, box, 0, inverse, inverse || shape != MaskShape::Box, {}};
    if (shape == MaskShape::Circle) mask.radius = least;
    if (shape == MaskShape::Round) mask.radius = std::min(radius, least);
    if (inverse) {
        clips_.push_back(clips_.back());
    } else {
        // A pixel that is half in the shape is half shown.
        PushClip(mask.shaped ? Box{box.x - 0.5f, box.y - 0.5f, box.width + 1, box.height + 1} : box);
        mask.region = seen_;
    }
    if (mask.shaped) FindCovered(mask);
    masks_.push_back(std::move(mask));
    const std::vector<Covered>& covered = masks_.back().covered;
    if (covered.empty()) return;
    Ground();
    // What lies below the mask's edges is kept, and laid over its content in the end.
    SDL_SetRenderTarget(renderer_, Target(++kept_));
    SetPaint(Target(0), {}, true);
    SDL_Rect rows{masks_.back().region.x, covered.front().box.y, masks_.back().region.w, 0};
    for (const Covered& part : covered) {
        if (part.box.y > rows.y + rows.h) {
            SDL_RenderCopy(renderer_, Target(0), &rows, &rows);
            rows.y = part.box.y;
        }
        rows.h = part.box.y + part.box.h - rows.y;
    }
    SDL_RenderCopy(renderer_, Target(0), &rows, &rows);
    UseTarget();
}

void SdlPainter::PopMask() {
    std::vector<Covered> covered = std::move(masks_.back().covered);
    masks_.pop_back();
    PopClip();
    if (covered.empty()) return;
    Ground();
    SDL_Texture* const below = Target(kept_--);
    std::ranges::stable_sort(covered, {}, &Covered::level);  // another alpha takes longer than another place
    for (const Covered& part : covered) {
        SetPaint(below, {1, 1, 1, static_cast<float>(part.level) / kEdgeLevels}, true);
        SDL_RenderCopy(renderer_, below, &part.box, &part.box);
    }
}

void SdlPainter::Spans(const Mask& mask, int y, std::vector<Span>& spans) {
    spans.clear();
    const float halfWidth = mask.box.width / 2, halfHeight = mask.box.height / 2, r = mask.radius;
    const float centre = mask.box.x + halfWidth;
    // How far this row lies beyond the centres of the corners' circles; the shape ends where that reaches the radius.
    const float beyond = std::abs(static_cast<float>(y) + 0.5f - mask.box.y - halfHeight) - (halfHeight - r);
    const auto reach = [&](float radius) {  // half the width of what is inside with this radius; below 0: nothing
        if (beyond >= radius) return -1.f;
        return halfWidth - r + (beyond > 0 ? std::sqrt(radius * radius - beyond * beyond) : radius);
    };
    const float inner = reach(r - 0.5f), outer = reach(r + 0.5f);
    const int left = mask.region.x, right = mask.region.x + mask.region.w;
    const auto add = [&](int from, int to, int level) {
        from = std::max(from, left);
        to = std::min(to, right);
        if (!mask.inverse) level = kEdgeLevels - level;
        if (from >= to || level == 0) return;
        if (!spans.empty() && spans.back().level == level && spans.back().to == from) {
            spans.back().to = to;
        } else {
            spans.push_back({from, to, level});
        }
    };
    const auto edge = [&](int from, int to) {
        for (int x = std::max(from, left); x < std::min(to, right); ++x) {
            const float aside = std::abs(static_cast<float>(x) + 0.5f - centre) - (halfWidth - r);
            const float distance =
                std::hypot(std::max(aside, 0.f), std::max(beyond, 0.f)) + std::min(std::max(aside, beyond), 0.f) - r;
            add(x, x + 1, Round(std::clamp(0.5f - distance, 0.f, 1.f) * kEdgeLevels));
        }
    };
    if (outer < 0) return add(left, right, 0);
    const int outerLeft = static_cast<int>(std::floor(centre - outer)),
              outerRight = static_cast<int>(std::ceil(centre + outer));
    add(left, outerLeft, 0);
    if (inner < 0.5f) {
        edge(outerLeft, outerRight);
    } else {
        const int innerLeft = static_cast<int>(std::ceil(centre - inner)),
                  innerRight = static_cast<int>(std::floor(centre + inner));
        edge(outerLeft, innerLeft);
        add(innerLeft, innerRight, kEdgeLevels);
        edge(std::max(innerLeft, innerRight), outerRight);
    }
    add(outerRight, right, 0);
}

void SdlPainter::FindCovered(Mask& mask) {
    std::vector<Span> spans, next;
    const int bottom = mask.region.y + mask.region.h;
    int top = mask.region.y;
    if (mask.region.w <= 0 || mask.region.h <= 0) return;
    const float middle = mask.box.y + mask.box.height / 2, straight = mask.box.height / 2 - mask.radius;
    const auto isStraight = [&](int y) { return std::abs(static_cast<float>(y) + 0.5f - middle) < straight; };
    Spans(mask, top, spans);
    for (int y = top + 1; y <= bottom; ++y) {  // rows that look alike make one part
        if (y < bottom && isStraight(y) && isStraight(y - 1)) continue;
        if (y < bottom) {
            Spans(mask, y, next);
            if (next == spans) continue;
        }
        for (const Span& span : spans) {
            mask.covered.push_back({{span.from, top, span.to - span.from, y - top}, span.level});
        }
        spans.swap(next);
        top = y;
    }
}

// ── pictures ──

TexturePtr SdlPainter::MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) {
    SurfacePtr surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    if (!surface || pixels.size() < std::size_t(width) * height) return nullptr;
    for (int y = 0; y < height; ++y)
        std::copy_n(pixels.data() + std::size_t(y) * width, width, PixelRow(surface.get(), y));
    return std::make_shared<Picture>(std::move(surface));
}

TexturePtr SdlPainter::Snapshot() {
    if (width_ <= 0 || height_ <= 0) return nullptr;
    Ground();
    SdlTexturePtr copy(
        SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width_, height_));
    if (!copy) return nullptr;
    SDL_Texture* const from = Target(0);
    SDL_SetRenderTarget(renderer_, copy.get());
    SDL_SetTextureBlendMode(from, SDL_BLENDMODE_NONE);
    SDL_SetTextureAlphaMod(from, 255);
    const SDL_Rect drawn = Drawn();
    SDL_RenderCopy(renderer_, from, &drawn, nullptr);
    UseTarget();
    return std::make_shared<Picture>(std::move(copy));
}

bool SdlPainter::Save(const std::string& file) {
    const SurfacePtr pixels(SDL_CreateRGBSurfaceWithFormat(0, width_, height_, 24, SDL_PIXELFORMAT_RGB24));
    if (!pixels) return false;
    SDL_SetRenderTarget(renderer_, Target(0));
    const SDL_Rect drawn = Drawn();
    if (SDL_RenderReadPixels(renderer_, &drawn, SDL_PIXELFORMAT_RGB24, pixels->pixels, pixels->pitch) != 0)
        return false;
    // First into memory: the library does not notice a disk that takes nothing more.
    std::string bytes(static_cast<std::size_t>(pixels->pitch) * height_ * 2 + 4096, '\0');
    SDL_RWops* const memory = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    const bool good = memory && IMG_SavePNG_RW(pixels.get(), memory, 0) == 0;
    if (good) bytes.resize(static_cast<std::size_t>(SDL_RWtell(memory)));
    if (memory) SDL_RWclose(memory);
    return good && Files::TheDisk().Write(file, bytes, false);
}
