// Drawing without a window, looked at pixel by pixel; damaged files; letters of all languages.
#include <gmock/gmock.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "LogLines.h"
#include "TempFolder.h"
#include "engine/base/Resources.h"
#include "engine/sdl/Fonts.h"
#include "engine/sdl/Ports.h"
#include "engine/sdl/Raster.h"
#include "engine/sdl/SdlPainter.h"

namespace {
constexpr Color kRed{1, 0, 0, 1}, kBlue{0, 0, 1, 1}, kWhite{1, 1, 1, 1};
constexpr int kSize = 64;

class PainterTest : public testing::Test {
protected:
    SdlPainter painter{nullptr};

    void SetUp() override {
        ASSERT_TRUE(painter.Works());
        painter.Begin(kSize, kSize, true);
        painter.Fill({0, 0, kSize, kSize}, kBlue);
    }
    // 0xRRGGBB of what was drawn.
    std::uint32_t At(int x, int y) {
        if (!picture_) {
            painter.End();
            const TempFolder folder;
            const std::string file = folder / "painter.png";
            EXPECT_TRUE(painter.Save(file));
            picture_ = LoadPicture(file);
        }
        return PixelRow(picture_.get(), y)[x] & 0xFFFFFF;
    }

private:
    SurfacePtr picture_;
};

TEST_F(PainterTest, TurnedPicturesMayBeVeryLarge) {
    constexpr int kLarge = 2400;
    const std::vector<std::uint32_t> red(std::size_t{kLarge} * kLarge, 0xFFFF0000);
    SdlPainter window(nullptr);
    window.Begin(1400, 1400, true);
    const Vertex corners[] = {
        {{700, -900}, {}, {0, 0}}, {{2300, 700}, {}, {1, 0}}, {{700, 2300}, {}, {1, 1}}, {{-900, 700}, {}, {0, 1}}};
    const int indices[] = {0, 1, 2, 2, 3, 0};
    window.Triangles(window.MakeTexture(kLarge, kLarge, red), corners, indices, {});
    window.End();
    const TempFolder folder;
    const std::string file = folder / "large.png";
    ASSERT_TRUE(window.Save(file));
    const SurfacePtr drawn = LoadPicture(file);
    for (const int place : {20, 700, 1380}) EXPECT_EQ(PixelRow(drawn.get(), place)[place] & 0xFFFFFF, 0xFF0000u);
}

TEST_F(PainterTest, MasksShowOnlyTheirShape) {
    const struct {
        MaskShape shape;
        bool inverse;
        std::uint32_t middle, corner, outside;
    } rows[] = {{MaskShape::Box, false, 0xFF0000, 0xFF0000, 0x0000FF},
                {MaskShape::Circle, false, 0xFF0000, 0x0000FF, 0x0000FF},
                {MaskShape::Round, false, 0xFF0000, 0x0000FF, 0x0000FF},
                {MaskShape::Circle, true, 0x0000FF, 0xFF0000, 0xFF0000},
                {MaskShape::Box, true, 0x0000FF, 0x0000FF, 0xFF0000}};
    for (const auto& row : rows) {
        SdlPainter own(nullptr);
        own.Begin(kSize, kSize, true);
        own.Fill({0, 0, kSize, kSize}, kBlue);
        own.PushMask({16, 16, 32, 32}, row.shape, 12, row.inverse);
        own.Fill({0, 0, kSize, kSize}, kRed);
        own.PopMask();
        own.End();
        const TempFolder folder;
        const std::string file = folder / "mask.png";
        ASSERT_TRUE(own.Save(file));
        const SurfacePtr picture = LoadPicture(file);
        const auto at = [&](int x, int y) { return PixelRow(picture.get(), y)[x] & 0xFFFFFF; };
        SCOPED_TRACE(std::string(EnumName(row.shape)) + (row.inverse ? " inverse" : ""));
        EXPECT_EQ(at(32, 32), row.middle);
        EXPECT_EQ(at(17, 17), row.corner);
        EXPECT_EQ(at(8, 32), row.outside);
    }
}

// Without a graphics card they are filled row by row, with one they become triangles.
TEST_F(PainterTest, PolygonsLookAlikeInBothForms) {
    const std::vector<Vec2> shapes[] = {{{8.3f, 4}, {55, 20.7f}, {40, 60}, {12, 50}},
                                        {{4, 10}, {60, 12}, {60, 15.5f}, {4, 13.5f}},
                                        {{-30, 32}, {32, -20}, {90, 32}, {32, 90}}};
    const SurfacePtr white(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
    PixelRow(white.get(), 0)[0] = 0xFFFFFFFF;
    for (const auto& shape : shapes) {
        SdlPainter own(nullptr);
        own.Begin(kSize, kSize, true);
        own.Polygon(shape, kWhite);
        own.End();
        const TempFolder folder;
        const std::string file = folder / "rows.png";
        ASSERT_TRUE(own.Save(file));
        const SurfacePtr rows = LoadPicture(file);
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
        AddPolygon(shape, {255, 255, 255, 255}, vertices, indices);
        const SurfacePtr triangles = DrawTriangles(white.get(), vertices, indices, {0, 0, kSize, kSize}, 0, 0);
        for (int y = 0; y < kSize; ++y) {
            for (int x = 0; x < kSize; ++x) {
                const int covered = static_cast<int>(PixelRow(triangles.get(), y)[x] >> 24);
                EXPECT_NEAR(PixelRow(rows.get(), y)[x] & 255, covered, 255 / 4) << x << " " << y;
            }
        }
    }
}

// What turns from frame to frame is drawn in a quick way of its own. Its quarters are red, green, white and clear.
TEST_F(PainterTest, WhatTurnsLiesWhereItsCornersSay) {
    constexpr int kSide = 120, kWindow = 200;
    constexpr std::uint32_t kQuarters[] = {0xFFFF0000, 0xFF00FF00, 0xFFFFFFFF, 0}, kGround = 0x0000FF;
    std::vector<std::uint32_t> pixels;
    for (int i = 0; i < kSide * kSide; ++i)
        pixels.push_back(kQuarters[i / (kSide * kSide / 2) * 2 + i % kSide / (kSide / 2)]);
    const TempFolder folder;
    for (const float angle : {0.f, 0.2f, 1.5707964f, 2.f, 3.1415927f, -1.f}) {
        for (const Vec2 middle : {Vec2{100, 100}, Vec2{45, 160}}) {  // the second one juts out of the window
            const auto place = [&](float x, float y) {
                return middle +
                       Vec2{x * std::cos(angle) - y * std::sin(angle), x * std::sin(angle) + y * std::cos(angle)};
            };
            std::vector<Vertex> corners;
            for (const float side : {kSide, kSide + 2}) {  // the box and its rim
                for (const Vec2 uv : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}})
                    corners.push_back({place((uv.x - 0.5f) * side, (uv.y - 0.5f) * side), {}, uv});
            }
            SdlPainter window(nullptr);
            window.Begin(kWindow, kWindow, false);
            window.Fill({0, 0, kWindow, kWindow}, kBlue);
            window.Triangles(window.MakeTexture(kSide, kSide, pixels), corners, std::array{0, 1, 2, 2, 3, 0}, {});
            window.End();
            ASSERT_TRUE(window.Save(folder / "turning.png"));
            const SurfacePtr drawn = LoadPicture(folder / "turning.png");
            for (const float x : {-63.f, -57.f, -3.f, 3.f, 57.f, 63.f}) {
                for (const float y : {-63.f, -57.f, -3.f, 3.f, 57.f, 63.f}) {
                    const Vec2 at = place(x, y);
                    if (!Box{0, 0, kWindow, kWindow}.Contains(at)) continue;
                    const bool isInside = std::max(std::abs(x), std::abs(y)) < kSide / 2;
                    const std::uint32_t quarter = isInside ? kQuarters[(y > 0) * 2 + (x > 0)] : 0;
                    EXPECT_EQ(PixelRow(drawn.get(), static_cast<int>(at.y))[static_cast<int>(at.x)] & 0xFFFFFF,
                              quarter ? quarter & 0xFFFFFF : kGround)
                        << "at " << x << ", " << y << ", turned by " << angle;
                }
            }
        }
    }
}

// Boxes that lie over all of their rows hide only these, not what lies between them and a polygon.
TEST_F(PainterTest, RowsBetweenPolygonsStay) {
    painter.Polygon(std::vector<Vec2>{{0, 28}, {kSize, 28}, {kSize, 32}, {0, 32}}, kRed);
    painter.Fill({0, 50, kSize, 4}, kWhite);
    painter.Fill({0, 4, kSize, 4}, kWhite);
    for (const int y : {0, 20, 40, 60}) EXPECT_EQ(At(32, y), 0x0000FFu) << y;
    for (const int y : {6, 52}) EXPECT_EQ(At(32, y), 0xFFFFFFu) << y;
}

// Clear and half clear things inside a mask must look as they do without one.
TEST_F(PainterTest, MaskedContentMixesWithWhatLiesBelow) {
    painter.PushMask({0, 0, kSize, kSize}, MaskShape::Round, 8, false);
    painter.Fill({0, 0, 32, kSize}, {1, 0, 0, 0.5f});
    painter.PopMask();
    EXPECT_NEAR(At(16, 32) >> 16, 128, 2);
    EXPECT_NEAR(At(16, 32) & 255, 127, 2);
    EXPECT_EQ(At(48, 32), 0x0000FFu);
}

// A box's plain middle is filled, not copied: nobody may see the difference.
TEST_F(PainterTest, BoxesKeepTheirCornersAndShadow) {
    const SpritePtr card = MakeSpriteSource()->FromAtlas("SpriteAtlas/ui", "card");
    ASSERT_TRUE(card);
    EXPECT_EQ(card->slice, (Insets{18, 18, 18, 22}));
    const Box& from = card->source;
    painter.Copy(card->texture, {from.x + 18, from.y + 18, 4, 4}, {18, 18, 28, 20}, {});
    painter.Copy(card->texture, {from.x + 18, from.y + 22, 4, 22}, {18, 38, 28, 22}, {});
    painter.Copy(card->texture, {from.x, from.y, 18, 18}, {0, 0, 18, 18}, {});
    EXPECT_EQ(At(30, 30), 0xF6F1E4u);
    EXPECT_EQ(At(30, 55), 0xF6F1E4u);
    EXPECT_NEAR(At(30, 57) & 255, 196, 3);  // the shadow darkens what lies below
    EXPECT_EQ(At(0, 0), 0x0000FFu);
    EXPECT_EQ(At(17, 17), 0xF6F1E4u);
}

TEST_F(PainterTest, GreyAndGlowChangeThePicture) {
    const std::vector<std::uint32_t> pixels = {0xFFFF0000, 0xFF00FF00, 0xFFFF0000, 0x00000000};
    const TexturePtr texture = painter.MakeTexture(2, 2, pixels);
    painter.Copy(texture, {0, 0, 2, 2}, {0, 0, 2, 2}, {kWhite, 1, 0});
    painter.Copy(texture, {0, 0, 2, 2}, {10, 0, 2, 2}, {kWhite, 0, 1});
    painter.Copy(texture, {0, 0, 2, 2}, {22, 0, -2, 2}, {});
    const std::uint32_t grey = At(0, 0);
    EXPECT_EQ(grey >> 16, grey & 255);
    EXPECT_GT(grey, 0u);
    EXPECT_EQ(At(10, 0), 0xFFFFFFu);
    EXPECT_EQ(At(11, 1), 0x0000FFu) << "clear pixels stay clear";
    EXPECT_EQ(At(20, 0), 0x00FF00u) << "mirrored";
}

TEST(Pictures, DamagedOnesAreNamedOnceAndReplaced) {
    const TempFolder own;
    const std::string folder = own / "damaged";
    std::filesystem::create_directories(folder + "/Icons");
    const auto roots = Resources::Roots();
    const std::string sound = Resources::Find("Icons/default", ResourceKind::Sprite);
    std::filesystem::copy_file(sound, folder + "/Icons/cut.png", std::filesystem::copy_options::overwrite_existing);
    std::filesystem::resize_file(folder + "/Icons/cut.png", 300);  // size known, pixels missing
    std::ofstream(folder + "/Icons/text.png") << "no picture";
    Resources::SetRoots({folder, roots.front()});

    LogLines log;
    const auto sprites = MakeSpriteSource();
    EXPECT_FALSE(sprites->Icon("Icons/text"));
    EXPECT_FALSE(sprites->Icon("Icons/text"));
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("text.png")));
    EXPECT_FALSE(sprites->Icon("Icons/missing"));
    const SpritePtr cut = sprites->Icon("Icons/cut");
    ASSERT_TRUE(cut);
    EXPECT_GT(cut->texture->Alpha(32, 32), 0.9f) << "the default picture shows in its place";
    EXPECT_GT(cut->texture->Alpha(30, 32), 0.9f);
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("cut.png")));
    Resources::SetRoots(roots);
}

TEST(Letters, ExistInAllLanguages) {
    for (const char* text : {"Größe", "façade", "coração", "ñandú", "città", "ลูกกอล์ฟที่หลุม", "小白球滾向球洞", "골프공이",
                             "ゴルフボール", "★ ▲ → −"}) {
        for (const bool bold : {false, true}) {
            for (const Fonts::Piece& piece : Fonts::Split(text, bold)) {
                TTF_Font* const font = Fonts::Open(piece.face, Fonts::StyleOf(26, bold));
                ASSERT_TRUE(font);
                for (std::size_t at = 0; at < piece.text.size();) {
                    // Each first byte of a character; the others count with it.
                    std::uint32_t letter = static_cast<unsigned char>(piece.text[at]);
                    const int more = letter >= 0xF0 ? 3 : letter >= 0xE0 ? 2 : letter >= 0xC0 ? 1 : 0;
                    if (more > 0) letter &= 0x3F >> more;
                    for (int i = 1; i <= more; ++i) letter = letter << 6 | (piece.text[at + i] & 0x3F);
                    at += 1 + more;
                    EXPECT_TRUE(TTF_GlyphIsProvided32(font, letter)) << text << " " << std::hex << letter;
                }
            }
        }
    }
}

TEST(Letters, WordsAddUpToTheirLine) {
    const auto meter = MakeFontMeter();
    const float line = meter->Width("Heron Lake and its five holes", 24, false);
    float words = 0;
    for (const char* word : {"Heron", " ", "Lake", " ", "and", " ", "its", " ", "five", " ", "holes"}) {
        words += meter->Width(word, 24, false);
    }
    EXPECT_NEAR(words, line, 1.5);
}
}  // namespace
