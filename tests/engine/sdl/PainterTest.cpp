// Drawings without a visible window, checked pixel by pixel; damaged pictures; letters of all languages.
#include <gmock/gmock.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "LogCapture.h"
#include "TempFolder.h"
#include "engine/base/Resources.h"
#include "engine/sdl/Backends.h"
#include "engine/sdl/Fonts.h"
#include "engine/sdl/PixmanPainter.h"
#include "engine/sdl/SdlPainter.h"

// The graphics driver leaks some memory when it is unloaded. These two exist only with the leak sanitizer.
extern "C" void __lsan_disable() __attribute__((weak));
// Being weak, their addresses are null in a build without the sanitizer, so each call must first
// test the address.
extern "C" void __lsan_enable() __attribute__((weak));

namespace {
constexpr Color kRed{1, 0, 0, 1}, kBlue{0, 0, 1, 1}, kWhite{1, 1, 1, 1};
// Side of the test window and of the usual drawing, in pixels.
constexpr int kSize = 64;

// All painters must draw the same. The one for graphics cards gets an invisible window and a software driver.
class PainterTest : public testing::TestWithParam<const char*> {
protected:
    std::unique_ptr<CommonPainter> painter;

    // Leaves an open frame filled with blue, so a test can draw at once and any pixel it doesn't
    // touch reads 0x0000FF.
    void SetUp() override {
        if (std::string_view(GetParam()) == "Pixman") {
            painter = std::make_unique<PixmanPainter>(nullptr);
        } else {
            // Must be set before SDL starts its video part, which is when the driver is chosen.
            SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
            SDL_setenv("LP_NUM_THREADS", "0", 1);  // draws in this thread, however many cores there are
            if (__lsan_disable) __lsan_disable();
            ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
            window_ = SDL_CreateWindow("Test", 0, 0, kSize, kSize, 0);
            auto card = std::make_unique<SdlPainter>(window_);
            SDL_RendererInfo info{};
            // Skipping leaves SetUp early, with a window but no painter. TearDown still runs,
            // which is why it tests the two separately.
            if (SDL_GetRendererInfo(card->Renderer(), &info) != 0 || (info.flags & SDL_RENDERER_SOFTWARE))
                GTEST_SKIP() << "This machine has nothing that draws like a graphics card.";
            painter = std::move(card);
        }
        // Has to come before the first Begin, as this is the only time the painter has no frame.
        EXPECT_FALSE(painter->SavePng(TempFolder() / "early.png")) << "there is no frame yet";
        Begin(kSize);
    }
    void TearDown() override {
        // Some tests draw pictures of 200 or 1400 pixels, yet the window must still report 64.
        if (painter && window_)
            EXPECT_EQ(painter->WindowSize().x, kSize) << "the size of the window, not of the drawing";
        // Taken down in reverse order of creation: the painter, then the renderer it drew with,
        // the window, and last SDL's video part.
        painter = nullptr;
        if (!window_) return;
        SDL_DestroyRenderer(SDL_GetRenderer(window_));
        SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        // Only after the driver is gone, so that its leaks stay within the span that is not
        // tracked.
        if (__lsan_enable) __lsan_enable();
    }

    void Begin(int size) {
        // Forgets the picture read from the previous frame; otherwise ColorAt would go on
        // answering from it.
        picture_ = nullptr;
        painter->Begin(size, size, true);
        painter->Fill({0, 0, static_cast<float>(size), static_cast<float>(size)}, kBlue);
    }
    // The colour that was drawn there, as 0xRRGGBB.
    std::uint32_t ColorAt(int x, int y) {
        // The first question ends the frame, saves it and loads it again; later ones reuse that
        // picture. Whatever is drawn after the first question is not seen until a new Begin.
        if (!picture_) {
            painter->End();
            const TempFolder folder;
            const std::string file = folder / "painter.png";
            EXPECT_TRUE(painter->SavePng(file));
            picture_ = LoadPicture(file);
        }
        // Drops the alpha byte, so expected values are written as 0xRRGGBB.
        return PixelRow(picture_.get(), y)[x] & 0xFFFFFF;
    }

private:
    SDL_Window* window_ = nullptr;
    SurfacePtr picture_;
};
// The parameter is also the end of the test name, so it may contain only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(, PainterTest, testing::Values("Pixman", "Sdl"), [](const auto& test) { return test.param; });

TEST_P(PainterTest, VeryLargePicturesCanBeRotated) {
    constexpr int kLarge = 2400;
    const std::vector<std::uint32_t> red(std::size_t{kLarge} * kLarge, 0xFFFF0000);
    Begin(1400);
    // A square turned by 45 degrees around (700, 700), its corners 1600 away from the middle. The
    // corners of the frame lie within it (700 + 700 is less than 1600), so the whole frame must be
    // red.
    const Vertex corners[] = {
        {{700, -900}, {}, {0, 0}}, {{2300, 700}, {}, {1, 0}}, {{700, 2300}, {}, {1, 1}}, {{-900, 700}, {}, {0, 1}}};
    // Two triangles that share the edge from corner 0 to corner 2. This edge runs along x = 700,
    // so the middle one of the three tested places is right at the seam.
    const int indices[] = {0, 1, 2, 2, 3, 0};
    painter->DrawTriangles(painter->MakeTexture(kLarge, kLarge, red), corners, indices, {});
    for (const int position : {20, 700, 1380}) EXPECT_EQ(ColorAt(position, position), 0xFF0000u);
}

TEST_P(PainterTest, MasksShowOnlyTheirShape) {
    const struct {
        MaskShape shape;
        bool inverse;
        // Expected at (32, 32), at (17, 17) just inside the corner of the mask's box, and at (8,
        // 32) beside it. The circle has radius 16, and (17, 17) is about 20 from its middle, so it
        // is cut off; so it is by the round corner of radius 12.
        std::uint32_t middle, corner, outside;
    } rows[] = {{MaskShape::Box, false, 0xFF0000, 0xFF0000, 0x0000FF},
                {MaskShape::Circle, false, 0xFF0000, 0x0000FF, 0x0000FF},
                {MaskShape::Round, false, 0xFF0000, 0x0000FF, 0x0000FF},
                {MaskShape::Circle, true, 0x0000FF, 0xFF0000, 0xFF0000},
                {MaskShape::Box, true, 0x0000FF, 0x0000FF, 0xFF0000}};
    for (const auto& row : rows) {
        Begin(kSize);
        painter->PushMask({16, 16, 32, 32}, row.shape, 12, row.inverse);
        // Covers the whole frame, so the mask alone decides where red appears.
        painter->Fill({0, 0, kSize, kSize}, kRed);
        painter->PopMask();
        SCOPED_TRACE(std::string(EnumName(row.shape)) + (row.inverse ? " inverse" : ""));
        EXPECT_EQ(ColorAt(32, 32), row.middle);
        EXPECT_EQ(ColorAt(17, 17), row.corner);
        EXPECT_EQ(ColorAt(8, 32), row.outside);
    }
}

TEST_P(PainterTest, PolygonCoversExactlyTheAreaInsideIt) {
    // Awkward cases: two corners almost in the same place, thin strips, one of them only 0.4
    // pixels high, a very short edge at a sharp tip, and a shape that reaches beyond the frame on
    // all sides.
    const std::vector<Vec2> shapes[] = {{{8.3f, 4}, {55, 20.7f}, {55, 20.7001f}, {40, 60}, {12, 50}},
                                        {{4, 10}, {60, 12}, {60, 15.5f}, {4, 13.5f}},
                                        {{5, 50}, {35, 26}, {62, 28}, {61.8f, 28.2f}},
                                        {{4, 20}, {60, 22}, {60, 22.4f}, {4, 20.4f}},
                                        {{-30, 32}, {32, -20}, {90, 32}, {32, 90}}};
    for (const auto& shape : shapes) {
        // A place is inside if it is on the same side of each edge. This only works for convex
        // shapes with corners listed clockwise as seen on the screen, where y grows downwards.
        const auto isInside = [&shape](Vec2 place) {
            for (std::size_t i = 0; i < shape.size(); ++i) {
                const Vec2 from = shape[i], along = shape[(i + 1) % shape.size()] - from, to = place - from;
                if (along.x * to.y < along.y * to.x) return false;
            }
            return true;
        };
        Begin(kSize);
        painter->DrawPolygon(shape, kWhite);
        for (int i = 0; i < kSize * kSize; ++i) {
            constexpr int kSamplesPerSide = 8;  // per side of a pixel
            int covered = 0;
            for (int sample = 0; sample < kSamplesPerSide * kSamplesPerSide; ++sample) {
                // Counts in eighths of a pixel. Pixel 65 is at (1, 1); its sample 9 is in column 1
                // and row 1, so x is 9, and its middle is (9 + 0.5) / 8 = 1.1875.
                const int x = i % kSize * kSamplesPerSide + sample % kSamplesPerSide,
                          y = i / kSize * kSamplesPerSide + sample / kSamplesPerSide;
                covered += isInside(Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f} *
                                    (1.f / kSamplesPerSide));
            }
            // White over blue changes red and green only, so red shows the coverage: 32 of 64
            // samples give 127. A quarter of the full range is allowed as a difference, since
            // painters may smooth edges differently.
            EXPECT_NEAR(ColorAt(i % kSize, i / kSize) >> 16, 255 * covered / kSamplesPerSide / kSamplesPerSide, 255 / 4)
                << i % kSize << " " << i / kSize;
        }
    }
}

// Rotates a picture whose quarters are red, green, white and transparent.
TEST_P(PainterTest, RotatedPictureCoversExactlyItsRectangle) {
    constexpr int kSide = 120, kWindowSize = 200;
    constexpr std::uint32_t kQuarterColors[] = {0xFFFF0000, 0xFF00FF00, 0xFFFFFFFF, 0}, kBackground = 0x0000FF;
    std::vector<std::uint32_t> pixels;
    // The first part of the index selects the upper or lower half, the second the left or right.
    // Pixel 60 is in the first row, right half, so it is green; pixel 7200 begins the lower half
    // and is white.
    for (int i = 0; i < kSide * kSide; ++i)
        pixels.push_back(kQuarterColors[i / (kSide * kSide / 2) * 2 + i % kSide / (kSide / 2)]);
    for (const float angle : {0.f, 0.2f, 1.5707964f, 2.f, 3.1415927f, -1.f}) {
        for (const Vec2 middle : {Vec2{100, 100}, Vec2{45, 160}}) {  // the second one juts out of the window
            // Turns an offset from the middle of the picture into a place in the window. Corners
            // and tested places both go through it, so they can't disagree about the rotation.
            const auto position = [&](float x, float y) {
                return middle +
                       Vec2{x * std::cos(angle) - y * std::sin(angle), x * std::sin(angle) + y * std::cos(angle)};
            };
            std::vector<Vertex> corners;
            for (const float side : {kSide, kSide + 2}) {  // the box and its rim
                for (const Vec2 uv : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}})
                    corners.push_back({position((uv.x - 0.5f) * side, (uv.y - 0.5f) * side), {}, uv});
            }
            Begin(kWindowSize);
            painter->DrawTriangles(painter->MakeTexture(kSide, kSide, pixels), corners, std::array{0, 1, 2, 2, 3, 0},
                                   {});
            // The outline is 60 from the middle and the quarters meet at 0. Each tested place
            // keeps 3 pixels away from both, so rounding and smoothed edges don't matter.
            for (const float x : {-63.f, -57.f, -3.f, 3.f, 57.f, 63.f}) {
                for (const float y : {-63.f, -57.f, -3.f, 3.f, 57.f, 63.f}) {
                    const Vec2 at = position(x, y);
                    // With the second middle, part of the picture is outside the window, where
                    // there is no pixel to read.
                    if (!Box{0, 0, kWindowSize, kWindowSize}.Contains(at)) continue;
                    const bool isInside = std::max(std::abs(x), std::abs(y)) < kSide / 2;
                    // Same order as the table of colours: the lower half adds 2, the right half
                    // adds 1. The transparent quarter and places outside both give 0, which stands
                    // for the background.
                    const std::uint32_t quarter = isInside ? kQuarterColors[(y > 0) * 2 + (x > 0)] : 0;
                    EXPECT_EQ(ColorAt(static_cast<int>(at.x), static_cast<int>(at.y)),
                              quarter ? quarter & 0xFFFFFF : kBackground)
                        << "at " << x << ", " << y << ", rotated by " << angle;
                }
            }
        }
    }
}

TEST_P(PainterTest, PixelsBetweenDrawnBoxesStayUnchanged) {
    painter->DrawPolygon(std::vector<Vec2>{{0, 28}, {kSize, 28}, {kSize, 32}, {0, 32}}, kRed);
    // The shapes cover rows 4 to 7, 28 to 31 and 50 to 53 and are not drawn from top to bottom.
    // Rows 20 and 40 lie in the gaps, so they would change if a painter filled the whole area
    // between the shapes.
    painter->Fill({0, 50, kSize, 4}, kWhite);
    painter->Fill({0, 4, kSize, 4}, kWhite);
    for (const int y : {0, 20, 40, 60}) EXPECT_EQ(ColorAt(32, y), 0x0000FFu) << y;
    for (const int y : {6, 52}) EXPECT_EQ(ColorAt(32, y), 0xFFFFFFu) << y;
}

// Transparent and half-transparent content must look the same in a mask as without one.
TEST_P(PainterTest, TransparentMaskedContentBlendsWithTheBackground) {
    painter->PushMask({0, 0, kSize, kSize}, MaskShape::Round, 8, false);
    painter->Fill({0, 0, 32, kSize}, {1, 0, 0, 0.5f});
    painter->PopMask();
    // Half red over blue gives about 128 red and 127 blue. Had the content been blended with its
    // own empty layer as well, the values would be off.
    EXPECT_NEAR(ColorAt(16, 32) >> 16, 128, 2);
    EXPECT_NEAR(ColorAt(16, 32) & 255, 127, 2);
    // Inside the mask, but nothing was drawn here, so the blue below must show through unchanged.
    EXPECT_EQ(ColorAt(48, 32), 0x0000FFu);
}

// The content of a mask is drawn separately and then added. The same picture must look right in both places.
TEST_P(PainterTest, PictureLooksTheSameInsideAndOutsideAMask) {
    const TexturePtr red = painter->MakeTexture(1, 1, std::array{0xFFFF0000u});
    const TexturePtr white = painter->MakeTexture(1, 1, std::array{0xFFFFFFFFu});
    // In the second frame the same textures have already been drawn, both outside and inside a
    // mask.
    for (int frame = 0; frame < 2; ++frame) {
        Begin(kSize);
        painter->DrawPicture(red, {0, 0, 1, 1}, {0, 0, 8, 8}, {});
        painter->PushMask({16, 16, 32, 32}, MaskShape::Circle, 0, false);
        painter->DrawPicture(red, {0, 0, 1, 1}, {16, 16, 32, 32}, {});
        painter->DrawPicture(white, {0, 0, 1, 1}, {30, 30, 4, 4}, {});
        painter->PopMask();
        // Inside the circle around (32, 32) but beside the small white square, so the red picture
        // must show.
        EXPECT_EQ(ColorAt(24, 32), 0xFF0000u);
    }
}

// The plain middle of a box is filled instead of copied, which must look the same.
TEST_P(PainterTest, StretchedBoxesKeepTheirCornersAndShadow) {
    const SpritePtr card = MakeSpriteSource()->FindInAtlas("SpriteAtlas/ui", "card");
    ASSERT_TRUE(card);
    EXPECT_EQ(card->slice, (Insets{18, 18, 18, 22}));
    const Box& from = card->source;
    // Stretches 4 by 4 plain pixels from the middle of the card to 28 by 20.
    painter->DrawPicture(card->texture, {from.x + 18, from.y + 18, 4, 4}, {18, 18, 28, 20}, {});
    // The lower edge is stretched in width only: its 22 rows keep their height and land on rows 38
    // to 59. Row 55 is still plain card, while row 57 is already in the shadow.
    painter->DrawPicture(card->texture, {from.x + 18, from.y + 22, 4, 22}, {18, 38, 28, 22}, {});
    painter->DrawPicture(card->texture, {from.x, from.y, 18, 18}, {0, 0, 18, 18}, {});
    EXPECT_EQ(ColorAt(30, 30), 0xF6F1E4u);
    EXPECT_EQ(ColorAt(30, 55), 0xF6F1E4u);
    EXPECT_NEAR(ColorAt(30, 57) & 255, 196, 3);  // the shadow darkens what lies below
    // The outermost pixel of the rounded corner is transparent, so the background stays.
    EXPECT_EQ(ColorAt(0, 0), 0x0000FFu);
    // The last pixel of the copied corner, right where it meets the stretched middle; both must
    // have the same colour.
    EXPECT_EQ(ColorAt(17, 17), 0xF6F1E4u);
}

TEST_P(PainterTest, GreyAndGlowChangeThePicture) {
    const std::vector<std::uint32_t> pixels = {0xFFFF0000, 0xFF00FF00, 0xFFFF0000, 0x00000000};
    const TexturePtr texture = painter->MakeTexture(2, 2, pixels);
    // The values after the colour are grey and glow: here full grey, in the next call full glow,
    // which turns visible pixels white.
    painter->DrawPicture(texture, {0, 0, 2, 2}, {0, 0, 2, 2}, {kWhite, 1, 0});
    painter->DrawPicture(texture, {0, 0, 2, 2}, {10, 0, 2, 2}, {kWhite, 0, 1});
    // A negative width mirrors the picture: it reaches from x = 22 back to x = 20, so the green
    // pixel on the right of the upper row lands at x = 20.
    painter->DrawPicture(texture, {0, 0, 2, 2}, {22, 0, -2, 2}, {});
    const std::uint32_t grey = ColorAt(0, 0);
    EXPECT_EQ(grey >> 16, grey & 255);
    // Black has equal red and blue as well, so it must be ruled out.
    EXPECT_GT(grey, 0u);
    EXPECT_EQ(ColorAt(10, 0), 0xFFFFFFu);
    EXPECT_EQ(ColorAt(11, 1), 0x0000FFu) << "transparent pixels stay transparent";
    EXPECT_EQ(ColorAt(20, 0), 0x00FF00u) << "mirrored";
}

// The colour of transparent pixels must not show at the edges of resized and rotated pictures.
TEST_P(PainterTest, ResizedPicturesHaveNoDarkEdges) {
    constexpr int kSide = 24;
    std::vector<std::uint32_t> pixels(kSide * kSide);
    // The transparent half is black underneath. On a white ground, any pixel that isn't pure white
    // shows that this black was mixed in.
    for (int i = 0; i < kSide * kSide; ++i) pixels[i] = i % kSide < kSide / 2 ? 0xFFFFFFFF : 0;
    const TexturePtr texture = painter->MakeTexture(kSide, kSide, pixels);
    painter->Fill({0, 0, kSize, kSize}, kWhite);
    // One size far below 24, one a little below and one above; each also serves as the position,
    // so the three lie along the diagonal.
    for (const float size : {7.f, 17.f, 31.f})
        painter->DrawPicture(texture, {0, 0, kSide, kSide}, {size, size, size, size}, {});
    const Vertex corners[] = {{{32, 0}, {}, {0, 0}}, {{60, 12}, {}, {1, 0}}, {{48, 40}, {}, {1, 1}}};
    painter->DrawTriangles(texture, corners, std::array{0, 1, 2}, {});
    // ASSERT stops at the first wrong pixel, where EXPECT could report thousands.
    for (int i = 0; i < kSize * kSize; ++i) ASSERT_EQ(ColorAt(i % kSize, i / kSize), 0xFFFFFFu) << i;
}

TEST_P(PainterTest, ChangedPixelsAreDrawn) {
    constexpr int kSide = 12;
    const TexturePtr texture = painter->MakeTexture(kSide, kSide, std::vector<std::uint32_t>(kSide * kSide));
    for (const std::uint32_t color : {0xFF0000u, 0x00FF00u}) {
        Begin(kSize);
        // In the second round the texture has already been drawn once, so a painter that keeps its
        // own copy of the pixels must renew it.
        std::ranges::fill(painter->WritablePixels(texture), 0xFF000000 | color);
        painter->DrawPicture(texture, {0, 0, kSide, kSide}, {0, 0, kSide, kSide}, {});
        EXPECT_EQ(ColorAt(4, 4), color);
    }
}

// At a third of the size, a black line that was three pixels wide is one pixel wide and still black.
TEST_P(PainterTest, OutlinesOfSmallPicturesKeepTheirColor) {
    constexpr int kSide = 60;
    std::vector<std::uint32_t> pixels(kSide * kSide, 0xFFFFFFFF);
    // The upper three rows of 60 pixels.
    for (int i = 0; i < kSide * 3; ++i) pixels[i] = 0xFF000000;
    painter->DrawPicture(painter->MakeTexture(kSide, kSide, pixels), {0, 0, kSide, kSide}, {0, 0, kSide / 3, kSide / 3},
                         {});
    EXPECT_LT(ColorAt(10, 0) & 255, 8u);
    // The line must not spread either: the row below it is pure white.
    EXPECT_EQ(ColorAt(10, 1), 0xFFFFFFu);
}

TEST_P(PainterTest, SnapshotEqualsWhatWasDrawn) {
    painter->Fill({0, 0, 32, kSize}, kRed);
    // Taken while the frame is still open, so it must contain what was drawn up to here.
    const TexturePtr picture = painter->Snapshot();
    painter->End();
    // Starts over in blue, so red can only come from the snapshot.
    Begin(kSize);
    painter->DrawPicture(picture, {0, 0, kSize, kSize}, {0, 0, kSize, kSize}, {});
    EXPECT_EQ(ColorAt(31, 5), 0xFF0000u);
    EXPECT_EQ(ColorAt(32, 5), 0x0000FFu);
}

TEST(Pictures, DamagedPicturesAreLoggedOnceAndReplaced) {
    const TempFolder tempFolder;
    const std::string folder = tempFolder / "damaged";
    std::filesystem::create_directories(folder + "/Icons");
    // The roots are shared by the whole program, so they are kept here and put back at the end.
    const auto roots = Resources::Roots();
    // Has to be looked up before the roots change.
    const std::string intactFile = Resources::Find("Icons/default", ResourceKind::Sprite);
    std::filesystem::copy_file(intactFile, folder + "/Icons/cut.png",
                               std::filesystem::copy_options::overwrite_existing);
    std::filesystem::resize_file(folder + "/Icons/cut.png", 300);  // size known, pixels missing
    std::ofstream(folder + "/Icons/text.png") << "no picture";
    // The damaged folder is searched along with the first normal root, which still supplies the
    // default picture.
    Resources::SetRoots({folder, roots.front()});

    LogCapture log;
    const auto sprites = MakeSpriteSource();
    EXPECT_FALSE(sprites->FindIcon("Icons/text"));
    // Asked twice, yet only one line may be logged: the failure is remembered.
    EXPECT_FALSE(sprites->FindIcon("Icons/text"));
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(testing::HasSubstr("text.png")));
    // A file that doesn't exist is no damage. It logs nothing, as the next TakeLines shows only
    // "cut.png".
    EXPECT_FALSE(sprites->FindIcon("Icons/missing"));
    // Unlike "text", this file still tells its size, so there is a sprite, with the default
    // picture's pixels.
    const SpritePtr cut = sprites->FindIcon("Icons/cut");
    ASSERT_TRUE(cut);
    EXPECT_GT(cut->texture->AlphaAt(32, 32), 0.9f) << "the default picture shows in its place";
    EXPECT_GT(cut->texture->AlphaAt(30, 32), 0.9f);
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(testing::HasSubstr("cut.png")));

    // When the sharper version of a picture can't be read, the normal one is used.
    std::filesystem::create_directories(folder + "/x2/Icons");
    std::filesystem::copy_file(intactFile, folder + "/Icons/sound.png");
    // The normal file is intact, while the one under x2 is cut short.
    std::filesystem::copy_file(folder + "/Icons/cut.png", folder + "/x2/Icons/sound.png");
    const TexturePtr picture = sprites->FindIcon("Icons/sound")->texture;
    PixmanPainter painter(nullptr);
    const auto draw = [&] {
        painter.Begin(kSize, kSize, true);
        // Enlarges 32 units to 48 pixels, so the sharper version is the one asked for.
        painter.DrawPicture(picture, {0, 0, 32, 32}, {0, 0, 48, 48}, {});
        painter.End();
        EXPECT_TRUE(painter.SavePng(tempFolder / "drawn.png"));
        return PixelRow(LoadPicture(tempFolder / "drawn.png").get(), 46)[46] & 0xFFFFFF;
    };
    EXPECT_NE(draw(), 0u);
    // Drawing again must work without another line in the log.
    EXPECT_NE(draw(), 0u);
    EXPECT_THAT(log.TakeLines(), testing::ElementsAre(testing::HasSubstr("x2/Icons/sound.png")));
    Resources::SetRoots(roots);
}

TEST(Fonts, ContainTheLettersOfAllLanguages) {
    for (const char* text : {"Größe", "façade", "coração", "ñandú", "città", "ลูกกอล์ฟที่หลุม", "小白球滾向球洞", "골프공이",
                             "ゴルフボール", "★ ▲ → −"}) {
        for (const bool bold : {false, true}) {
            // A text may need several fonts, so it is split into pieces that one face each can
            // draw, and each piece is checked against its own font.
            for (const Fonts::Piece& piece : Fonts::SplitByFace(text, bold)) {
                TTF_Font* const font = Fonts::Open(piece.face, Fonts::MakeStyle(26, bold));
                ASSERT_TRUE(font);
                for (std::size_t at = 0; at < piece.text.size();) {
                    // Decodes a character: its first byte tells how many more belong to it.
                    std::uint32_t letter = static_cast<unsigned char>(piece.text[at]);
                    const int more = letter >= 0xF0 ? 3 : letter >= 0xE0 ? 2 : letter >= 0xC0 ? 1 : 0;
                    // Keeps only the bits of the first byte that belong to the character. "ö" is
                    // C3 B6: one more byte, C3 & 1F is 3, and 3 << 6 | 36 gives F6.
                    if (more > 0) letter &= 0x3F >> more;
                    for (int i = 1; i <= more; ++i) letter = letter << 6 | (piece.text[at + i] & 0x3F);
                    at += 1 + more;
                    EXPECT_TRUE(TTF_GlyphIsProvided32(font, letter)) << text << " " << std::hex << letter;
                }
            }
        }
    }
}

TEST(Fonts, OutlineRemainsNextToLettersOfAnotherFont) {
    // Adds up the alpha of all pixels. A missing outline would lower the sum clearly, while a
    // space adds no visible pixels, so both texts should give nearly the same; 1000 is about four
    // opaque pixels.
    const auto sumAlpha = [](const char* text) {
        int ascent = 0;
        const SurfacePtr drawn(Fonts::Draw(text, Fonts::MakeStyle(26, true, false, 3), {255, 255, 255, 255}, ascent));
        int sum = 0;
        for (int y = 0; y < drawn->h; ++y) {
            for (int x = 0; x < drawn->w; ++x) sum += PixelRow(drawn.get(), y)[x] >> 24;
        }
        return sum;
    };
    EXPECT_NEAR(sumAlpha("공 "), sumAlpha("공"), 1000) << "the space is in another font, and must not cost the outline";
}

TEST(Fonts, WordWidthsAddUpToTheLineWidth) {
    const auto metrics = MakeFontMetrics();
    const float lineWidth = metrics->Width("Heron Lake and its five holes", 24, false);
    float wordWidths = 0;
    for (const char* word : {"Heron", " ", "Lake", " ", "and", " ", "its", " ", "five", " ", "holes"}) {
        wordWidths += metrics->Width(word, 24, false);
    }
    // Eleven pieces may differ by only 1.5 together. Widths rounded to whole pixels could be off
    // by up to 5.5.
    EXPECT_NEAR(wordWidths, lineWidth, 1.5);
}
}  // namespace
