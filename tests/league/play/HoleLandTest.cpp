/*
 * Checks that a hole's land, read from text, is painted where a player at the ball would see it.
 * Known map places are projected into the picture and the pixel found there is sorted by colour;
 * broken texts must make the reader throw.
 */
#include <gtest/gtest.h>

#include "league/play/LandPainter.h"

namespace {
// The hole is 300 m to the right of the tee on the map. On the way there are a pond with an island, a bunker, and a
// fairway with a dark half.
constexpr const char* kLand = R"(haze #404040
area #202020
outline -9000 -9000 9000 -9000 9000 9000 -9000 9000
blades #202020 #202020
area #00C000
outline 40 -20 80 -20 80 20 40 20
area #004800
outline 60 -90 99 -90 99 90 60 90
clip 40 -20 80 -20 80 20 40 20
sand #C0C000
outline 200 -60 240 -60 240 -20 200 -20
water #0000FF
outline 120 10 180 10 180 70 120 70
outline 140 30 160 30 160 50 140 50
)";

TEST(HoleLand, AreasLieWhereTheyAreSeenFromEachLie) {
    enum Look { Grass, Fairway, DarkFairway, Sand, Water };
    struct {
        Vec2 place;
        // {90, 0} lies in the dark outline, x 60 to 99, but beyond its clip at 80, so grass shows.
        // {150, 40} is inside the pond's second outline, which cuts out the island. {220, 40}
        // mirrors the bunker and would reveal swapped sides.
        Look look;
    } const places[] = {{{50, 0}, Fairway}, {{70, 0}, DarkFairway}, {{90, 0}, Grass},
                        {{220, -40}, Sand}, {{220, 40}, Grass},     {{130, 40}, Water},
                        {{170, 40}, Water}, {{150, 40}, Grass},     {{150, -40}, Grass}};
    const HoleLand land = ReadHoleLand(kLand);
    // The same hole is {300, 0} on the map, so the map's x is the second coordinate here.
    const Vector2Double hole{0, 300};
    for (const Vector2Double ball : {Vector2Double{0, 0}, Vector2Double{60, 30}}) {
        const LandView view(ball, hole, {720, 665});
        std::vector<std::uint32_t> pixels(720 * 665);
        PaintLand(land, view, 1, 720, pixels);
        for (const auto& [place, look] : places) {
            const Vec2 seen = view.ToPicture(view.OffsetFromBall(place));
            if (std::abs(seen.x) >= 360) continue;
            // Picture x counts from the middle column, hence the added 360, while y counts from
            // the top row.
            const std::uint32_t pixel = pixels[static_cast<int>(seen.y) * 720 + static_cast<int>(360 + seen.x)];
            const int red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
            // Channel differences are compared because a grey tint shifts the channels equally.
            // The dark fairway #004800 has green 72 above red, between the limits 20 and 80.
            EXPECT_EQ(blue > red + 30    ? Water
                      : red > blue + 30  ? Sand
                      : green > red + 80 ? Fairway
                      : green > red + 20 ? DarkFairway
                                         : Grass,
                      look)
                << place.x << " " << place.y << " from " << ball.x << " " << ball.y;
        }
        const Vec2 flag = view.ToPicture(view.OffsetFromBall({300, 0}));
        EXPECT_NEAR(flag.x, 0, 0.01);
        EXPECT_NEAR(flag.y, LandView::kHole * view.Size().y, 0.01);
    }
}

TEST(HoleLand, DamagedFileIsRefused) {
    for (const char* const text :
         {"", "haze #404040\n", "outline 1 2 3 4 5 6\n", "area #202020\noutline 5\n", "area\n"})
        EXPECT_THROW(ReadHoleLand(text), std::exception) << text;
}
}  // namespace
