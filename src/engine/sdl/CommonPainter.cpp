/*
 * Turns boxes, pictures, triangles and text into whole pixels and premultiplied colours, and
 * passes them to drawing steps such as DrawPart, DrawMesh and DrawSolidPolygon. A frame runs from
 * Begin to End; BeginRedraw in between clears one area and limits drawing to it, and End shows
 * those areas in the window. visibleArea_ follows the top of clips_, so pushes and pops of clips
 * and masks must pair up. The frame number that Begin advances decides which cached text lines End
 * may drop.
 */
#include "engine/sdl/CommonPainter.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Files.h"
#include "engine/canvas/RectTransform.h"
#include "engine/sdl/Fonts.h"

namespace {
// Not a hard limit: DropOldTextLines starts to clear at this size, but keeps lines in recent use
// even if they need more.
constexpr std::size_t kMaxTextCacheBytes = 6 * 1024 * 1024;
constexpr SDL_Color kBackgroundColor{0, 0, 0, 255}, kOpaqueWhite{255, 255, 255, 255};

// Many edges lie at half a pixel, and two calculations of the same edge may differ by a tiny error. The small offset
// makes both round in the same direction.
int Round(float value) { return static_cast<int>(std::floor(value + 0.5f + 1 / 300.f)); }

// Both edges are rounded, not the size: boxes that touch still touch, without a gap.
SDL_Rect RoundToPixels(const Box& box) {
    // A mirrored box has a negative size: x = 10 with width -4 covers 6 to 10. Sorting the edges
    // gives SDL a size that is not negative.
    const float left = std::min(box.x, box.x + box.width), right = std::max(box.x, box.x + box.width);
    const float top = std::min(box.y, box.y + box.height), bottom = std::max(box.y, box.y + box.height);
    const int x = Round(left), y = Round(top);
    return {x, y, Round(right) - x, Round(bottom) - y};
}

// Callers also use this as their test for visibility: an alpha below about 0.002 rounds to 0, and
// nothing is drawn.
Uint8 ToByte(float value) { return static_cast<Uint8>(std::lround(std::clamp(value, 0.f, 1.f) * 255)); }

// Multiplies before rounding, so that each channel is rounded only once: (1, 0.5, 0) with alpha
// 0.5 becomes 128, 64, 0, 128.
SDL_Color Premultiply(const Color& color) {
    return {ToByte(color.r * color.a), ToByte(color.g * color.a), ToByte(color.b * color.a), ToByte(color.a)};
}
}  // namespace

bool CommonPainter::IsWindowVisible() const {
    return window_ && !skipsDrawing && !(SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED);
}

void CommonPainter::Begin(int width, int height, bool isOffscreen) {
    width_ = width;
    height_ = height;
    isOffscreen_ = isOffscreen;
    // Text lines are stamped with this number when used, so it must advance before anything is
    // drawn.
    ++frame_;
    Picture::SetWaitsForFiles(isOffscreen);
    masks_.clear();
    redrawnAreas_.clear();
    // Needs the new width_ and height_, and comes before the first clip and the first drawing of
    // the frame.
    ResizeLayers();
    ResetVisibleArea({0, 0, width, height});
    // A window frame is not cleared here, because BeginRedraw clears just the areas that change.
    if (isOffscreen) DrawBox(visibleArea_, kBackgroundColor);
}

void CommonPainter::ResetVisibleArea(const SDL_Rect& area) {
    // This bottom entry stays while pushes and pops are paired, so PopClip finds an area to return
    // to. Any clips still open are dropped.
    clips_ = {area};
    visibleArea_ = area;
    ClipToVisibleArea();
}

void CommonPainter::BeginRedraw(const Box& box) {
    const SDL_Rect rounded = RoundToPixels(box), all{0, 0, width_, height_};
    SDL_Rect area;
    // A box wholly outside the frame gives an empty area, so that what is drawn for it next is
    // clipped away.
    if (!SDL_IntersectRect(&rounded, &all, &area)) area = {};
    redrawnAreas_.push_back(area);
    ResetVisibleArea(area);
    DrawBox(area, kBackgroundColor);
}

void CommonPainter::End() {
    DropOldTextLines();
    Picture::DropUnused();
    if (!isOffscreen_ && window_) ShowInWindow(redrawnAreas_);
}

void CommonPainter::Fill(const Box& target, Color color) {
    if (ToByte(color.a) > 0) DrawBox(RoundToPixels(target), Premultiply(color));
}

void CommonPainter::DrawPicture(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) {
    auto* const picture = static_cast<Picture*>(texture.get());
    const SDL_Rect to = RoundToPixels(target);
    if (!picture || ToByte(paint.tint.a) == 0 || !SDL_HasIntersection(&to, &visibleArea_)) return;
    // The smaller of the two ratios counts: a source of 200 x 100 drawn at 100 x 25 gives min(0.5,
    // 0.25) = 0.25. The signs are removed here, since a negative target size only means mirroring,
    // which `flip` handles.
    const float scale = std::min(std::abs(target.width / source.width), std::abs(target.height / source.height));
    const int flip = (target.width < 0 ? SDL_FLIP_HORIZONTAL : 0) | (target.height < 0 ? SDL_FLIP_VERTICAL : 0);
    DrawPart(picture->PreparePart(source, scale, {to.w, to.h}, paint.grey, paint.glow), to,
             static_cast<SDL_RendererFlip>(flip), Premultiply(paint.tint));
}

void CommonPainter::DrawPolygon(std::span<const Vec2> corners, Color color) {
    if (ToByte(color.a) > 0) DrawSolidPolygon(corners, Premultiply(color));
}

void CommonPainter::DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices,
                                  std::span<const int> indices, const Paint& paint) {
    if (vertices.empty() || indices.empty() || ToByte(paint.tint.a) == 0) return;
    auto* const picture = static_cast<Picture*>(texture.get());
    vertices_.clear();
    for (const Vertex& vertex : vertices) {
        const Color &c = vertex.color, &t = paint.tint;
        vertices_.push_back({{vertex.position.x, vertex.position.y},
                             Premultiply({c.r * t.r, c.g * t.g, c.b * t.b, c.a * t.a}),
                             {std::clamp(vertex.uv.x, 0.f, 1.f), std::clamp(vertex.uv.y, 0.f, 1.f)}});
    }
    // Without a picture the triangles are still drawn, in their plain vertex colours; DrawPicture
    // draws nothing in that case.
    if (!picture) return DrawMesh(nullptr, vertices_, indices);

    const auto toVec2 = [](SDL_Point pixels) {
        return Vec2{static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
    };
    const Vec2 pictureSize = toVec2({picture->width, picture->height});
    // The first edge stands for the whole mesh when the scale is estimated. If it spans 100 pixels
    // of the picture and is drawn 50 long, the scale is 0.5. If both ends have the same uv, the
    // scale is 1.
    const Vec2 drawnEdge = vertices[1].position - vertices[0].position, uvEdge = vertices[1].uv - vertices[0].uv;
    const float length = std::hypot(uvEdge.x * pictureSize.x, uvEdge.y * pictureSize.y);
    // Starts at the far corner of the picture, so that the first vertex already pulls it back.
    Vec2 first = pictureSize, last;  // range of whole pixels that the vertices use
    for (const SDL_Vertex& vertex : vertices_) {
        const float x = vertex.tex_coord.x * pictureSize.x, y = vertex.tex_coord.y * pictureSize.y;
        first = {std::min(first.x, std::floor(x)), std::min(first.y, std::floor(y))};
        last = {std::max(last.x, std::ceil(x)), std::max(last.y, std::ceil(y))};
    }
    // At least one pixel in each direction, even if all vertices share one uv; the mapping below
    // divides by this size.
    const Box used{first.x, first.y, std::max(last.x - first.x, 1.f), std::max(last.y - first.y, 1.f)};
    const float scale = length > 0 ? std::hypot(drawnEdge.x, drawnEdge.y) / length : 1;
    const SDL_Point pixels{Round(used.width * scale), Round(used.height * scale)};
    const auto [sheet, place] = picture->PreparePart(used, scale, pixels, paint.grey, paint.glow);
    const Vec2 from = toVec2({place.x, place.y}), within = toVec2({place.w, place.h}),
               surfaceSize = toVec2({sheet->pixels->w, sheet->pixels->h});
    for (SDL_Vertex& vertex : vertices_) {
        SDL_FPoint& uv = vertex.tex_coord;
        // Maps uv from the whole picture to the prepared part on its sheet. Example: picture 200
        // wide, used part from 50 with width 100, uv 0.5. That is pixel 100, halfway through the
        // part. If the part lies at 10 with width 50 on a sheet 100 wide, the result is (10 + 25)
        // / 100 = 0.35.
        uv = {(from.x + (uv.x * pictureSize.x - used.x) / used.width * within.x) / surfaceSize.x,
              (from.y + (uv.y * pictureSize.y - used.y) / used.height * within.y) / surfaceSize.y};
    }
    DrawMesh(sheet, vertices_, indices);
}

// ── texts: a line is drawn once and then copied in its colour ──

CommonPainter::TextLine& CommonPainter::GetOrDrawTextLine(const TextRun& run, float scale, int outline) {
    const Fonts::Style style = Fonts::MakeStyle(run.size * scale, run.bold, run.italic, outline);
    // Packs the rest of the style into one number; cjkForm must stay within 0 to 3 to keep clear
    // of the outline. Outline 1, form 2, bold and not italic give (4 + 2) * 4 + 2 = 26. The colour
    // is left out on purpose: lines are stored white and tinted when drawn, so one entry serves
    // every colour.
    const int head[] = {style.quarterPixels, (outline * 4 + style.cjkForm) * 4 + style.bold * 2 + style.italic};
    key_.assign(reinterpret_cast<const char*>(head), sizeof head);
    key_ += run.text;
    const auto [known, added] = textLines_.try_emplace(key_);
    TextLine& line = known->second;
    line.letters.lastUsedFrame = frame_;
    if (!added) return line;
    const SurfacePtr drawn(Fonts::Draw(run.text, style, {255, 255, 255, 255}, line.ascent));
    // The entry stays without pixels, so a text that could not be drawn is not tried again while
    // it is cached. DrawTextLine skips it.
    if (!drawn) return line;
    line.letters.pixels = ConvertToPremultiplied(drawn.get());
    line.letters.isWhiteText = true;
    textLineBytes_ += line.letters.Bytes();
    return line;
}

void CommonPainter::DrawTextLine(TextLine& line, int outline, const Color& color, Vec2 baseline,
                                 const Affine* transform) {
    const SDL_Surface* const pixels = line.letters.pixels.get();
    if (!pixels) return;
    // An outlined line starts further left by its outline, so that its letters line up with the
    // fill that is drawn over it.
    const SDL_Rect to{Round(baseline.x) - outline, Round(baseline.y) - line.ascent, pixels->w, pixels->h};
    if (!transform) {
        // Only tested without a transform: the untransformed rectangle does not tell where the
        // transformed one ends up.
        if (SDL_HasIntersection(&to, &visibleArea_))
            DrawPart({&line.letters, {0, 0, to.w, to.h}}, to, SDL_FLIP_NONE, Premultiply(color));
        return;
    }
    SDL_Vertex corners[4];
    for (int i = 0; i < 4; ++i) {
        // Corners run left to right, then down: 0 and 1 are one horizontal edge, 2 and 3 the
        // other. The two triangles below share the diagonal from 1 to 2.
        const int right = i % 2, down = i / 2;
        const Vec2 position =
            (*transform)({static_cast<float>(to.x + right * to.w), static_cast<float>(to.y + down * to.h)});
        corners[i] = {
            {position.x, position.y}, Premultiply(color), {static_cast<float>(right), static_cast<float>(down)}};
    }
    DrawMesh(&line.letters, corners, std::array{0, 1, 2, 2, 1, 3});
}

void CommonPainter::DrawTextRun(const TextRun& run, Vec2 baseline, float scale, const Affine* transform) {
    if (run.text.empty() || run.size * scale < 1) return;
    if (run.outlineWidth > 0 && run.outline.a > 0) {
        // A thin outline does not vanish at small scales: 0.3 pixels would round to 0, but becomes
        // 1. A 0 would also share its cache entry with the fill.
        const int outline = std::max(1, Round(run.outlineWidth * scale));
        Color color = run.outline;
        // The outline fades together with its text. It is drawn first, so that the fill covers its
        // inner part.
        color.a *= run.color.a;
        DrawTextLine(GetOrDrawTextLine(run, scale, outline), outline, color, baseline, transform);
    }
    if (run.color.a > 0) DrawTextLine(GetOrDrawTextLine(run, scale, 0), 0, run.color, baseline, transform);
}

TexturePtr CommonPainter::MakeTextTexture(const TextRun& run, float scale, float& ascent) {
    int ascentPixels = 0;
    const Fonts::Style style = Fonts::MakeStyle(run.size * scale, run.bold, run.italic, 0);
    // Not premultiplied here, because ConvertToPremultiplied does that to the finished surface.
    // Unlike the cached lines, this texture has its colour built in.
    const SDL_Color color{ToByte(run.color.r), ToByte(run.color.g), ToByte(run.color.b), ToByte(run.color.a)};
    const SurfacePtr drawn(Fonts::Draw(run.text, style, color, ascentPixels));
    ascent = static_cast<float>(ascentPixels);
    return drawn ? std::make_shared<Picture>(ConvertToPremultiplied(drawn.get())) : nullptr;
}

void CommonPainter::DropOldTextLines() {
    if (textLineBytes_ < kMaxTextCacheBytes) return;
    textLineBytes_ = 0;
    std::erase_if(textLines_, [this](const auto& entry) {
        const TextLine& line = entry.second;
        // Keeps lines of this frame and the previous one: in frame 10, those last used in 9 or 10
        // stay and those from 8 go. The byte count is rebuilt from what stays.
        const bool isOld = line.letters.lastUsedFrame + 1 < frame_;
        if (!isOld) textLineBytes_ += line.letters.Bytes();
        return isOld;
    });
}

// ── clips and masks ──

void CommonPainter::PushIntersectedClip(SDL_Rect clip) {
    // Clips can only shrink: a nested clip never shows more than the one around it. Without
    // overlap it is empty, but is still pushed, so that its PopClip matches.
    if (!SDL_IntersectRect(&clip, &clips_.back(), &clip)) clip = {};
    clips_.push_back(clip);
    visibleArea_ = clip;
    ClipToVisibleArea();
}
void CommonPainter::PushClip(const Box& box) { PushIntersectedClip(RoundToPixels(box)); }

void CommonPainter::PopClip() {
    clips_.pop_back();
    visibleArea_ = clips_.back();
    ClipToVisibleArea();
}

void CommonPainter::PushMask(const Box& box, MaskShape shape, float radius, bool inverse) {
    // The largest radius that fits: a box of 40 x 20 allows 10. A circle uses it and ignores
    // `radius`; other shapes than Circle and Round get sharp corners.
    const float maxRadius = std::min(box.width, box.height) / 2;
    masks_.push_back({box,
                      shape == MaskShape::Circle  ? maxRadius
                      : shape == MaskShape::Round ? std::min(radius, maxRadius)
                                                  : 0,
                      inverse});
    // Half a pixel larger on each side: pixels on the edge of the shape are partly visible.
    PushIntersectedClip(inverse ? visibleArea_
                                : RoundToPixels({box.x - 0.5f, box.y - 0.5f, box.width + 1, box.height + 1}));
    // What is drawn from here on collects in this layer until PopMask cuts it to shape. An inverse
    // mask keeps the whole visible area, since its content lies outside the box.
    OpenLayer();
}

void CommonPainter::PopMask() {
    const auto [box, radius, inverse] = masks_.back();
    masks_.pop_back();
    corners_.clear();
    // Larger curves get more corners: radius 16 gives 2 + 8 = 10 steps, so 11 corners per quarter.
    // Radius 0 gives one corner per quarter, which makes a plain rectangle.
    const int steps = radius > 0 ? 2 + static_cast<int>(std::sqrt(radius) * 2) : 0;  // corners per quarter of a circle
    for (int quarter = 0; quarter < 4; ++quarter) {
        const Vec2 middle{quarter % 3 == 0 ? box.Right() - radius : box.x + radius,
                          quarter < 2 ? box.Top() - radius : box.y + radius};
        for (int i = 0; i <= steps; ++i) {
            const float angle =
                (static_cast<float>(quarter) + static_cast<float>(i) / static_cast<float>(std::max(steps, 1))) *
                std::numbers::pi_v<float> / 2;
            corners_.push_back(middle + Vec2{std::cos(angle), std::sin(angle)} * radius);
        }
    }
    // The shape gets a layer of its own above the content. Closing it cuts the content to the
    // inside or outside of the shape; closing the content layer then puts the result over the
    // picture below. Only then may the clip of PushMask go.
    OpenLayer();
    DrawSolidPolygon(corners_, kOpaqueWhite);
    CloseLayer(inverse ? LayerBlend::Outside : LayerBlend::Inside);
    CloseLayer(LayerBlend::Over);
    PopClip();
}

// ── pictures ──

TexturePtr CommonPainter::MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) {
    // Rows must follow each other without gaps, as the pitch of width * 4 says. The cast to size_t
    // keeps the product from overflowing int for huge sizes.
    if (width < 1 || height < 1 || pixels.size() < std::size_t(width) * height) return nullptr;
    const SurfacePtr plain(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(pixels.data()), width, height,
                                                              32, width * 4, SDL_PIXELFORMAT_ARGB8888));
    return std::make_shared<Picture>(ConvertToPremultiplied(plain.get()));
}

// The texture must not be null and must be a Picture, since the cast does not check it.
std::span<std::uint32_t> CommonPainter::WritablePixels(const TexturePtr& texture) {
    return static_cast<Picture*>(texture.get())->WritablePixels();
}

TexturePtr CommonPainter::Snapshot() {
    SurfacePtr drawn = ReadPixels();
    // Taken over without ConvertToPremultiplied: the colours were already premultiplied when they
    // were drawn.
    return drawn ? std::make_shared<Picture>(std::move(drawn)) : nullptr;
}

bool CommonPainter::SavePng(const std::string& file) {
    const SurfacePtr drawn = width_ > 0 ? ReadPixels() : nullptr;  // nothing can be read before the first frame
    const SurfacePtr pixels(drawn ? SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGB24, 0) : nullptr);
    if (!pixels) return false;
    // The PNG is made in memory first: the library does not notice when the disk is full.
    std::string bytes(static_cast<std::size_t>(pixels->pitch) * height_ * 2 + 4096, '\0');
    SDL_RWops* const memory = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    const bool isEncoded = memory && IMG_SavePNG_RW(pixels.get(), memory, 0) == 0;
    // The position after writing is the length of the PNG. It must be read before the stream is
    // closed, which is why the 0 above tells the library not to close it.
    if (isEncoded) bytes.resize(static_cast<std::size_t>(SDL_RWtell(memory)));
    if (memory) SDL_RWclose(memory);
    return isEncoded && Files::TheDisk().Write(file, bytes, false);
}
