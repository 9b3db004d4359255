#include "league/play/HoleLand.h"

#include <gtest/gtest.h>

namespace {
// The hole is 300 m to the right of the tee on the map, with a pond halfway.
constexpr const char* kLand = R"(area #1C5138
outline -9000 -9000 9000 -9000 9000 9000 -9000 9000
area #3D7EA6
outline 140 20 160 20 160 40 140 40
)";

TEST(HoleLand, PondLiesOnItsSideFromEachLie) {
    const HoleLand land = ReadHoleLand(kLand);
    const Vector2Double hole{0, 300};
    struct {
        Vector2Double ball;
        bool isPondOnRight;
    } const lies[] = {{{0, 0}, true}, {{60, 100}, false}};
    for (const auto& [ball, isPondOnRight] : lies) {
        const LandView view(ball, hole, {720, 665});
        const LandPicture picture = PaintLand(land, view, 1);
        const Vec2 pond = view.ToPicture(view.FromBall({150, 30}));
        EXPECT_EQ(pond.x > 0, isPondOnRight);
        const auto isWater = [&](float x) {
            const std::uint32_t pixel =
                picture.pixels[static_cast<std::size_t>(pond.y) * picture.width + static_cast<std::size_t>(360 + x)];
            return (pixel & 0xFF) > (pixel >> 8 & 0xFF);
        };
        EXPECT_TRUE(isWater(pond.x));
        EXPECT_FALSE(isWater(-pond.x));
        const Vec2 flag = view.ToPicture(view.FromBall({300, 0}));
        EXPECT_NEAR(flag.x, 0, 0.01);
        EXPECT_NEAR(flag.y, LandView::kHole * view.Size().y, 0.01);
    }
}
}  // namespace
