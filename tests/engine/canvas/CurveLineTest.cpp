/*
 * Builds lines from lists of knots and samples them to check their shape, lets an image follow
 * them, and looks for draw calls where nothing should be visible.
 */
#include "engine/canvas/CurveLine.h"

#include <cmath>

#include "CanvasFixture.h"
#include "FakePainter.h"

namespace {
class CurveLineTest : public CanvasTest {
protected:
    CurveLine* MakeLine(const std::vector<Vec2>& knots) {
        auto* line = RectTransform::Create("Line", page->GetNode(), {})->GetNode()->Add<CurveLine>();
        line->SetKnots(knots);
        return line;
    }
};

TEST_F(CurveLineTest, RunsThroughItsKnotsWithoutLoops) {
    const std::vector<Vec2> knots{{0, 0}, {30, 200}, {30, 200}, {34, 210}, {10, 500}};
    const CurveLine& line = *MakeLine(knots);
    // Straight pieces between the knots add up to about 504, so 520 leaves little room for
    // detours.
    EXPECT_GT(line.Length(), 500);
    EXPECT_LT(line.Length(), 520);
    for (const Vec2 knot : knots) {
        float minDistance = 1000, previousY = -1;
        for (float fraction = 0; fraction <= 1; fraction += 0.001f) {
            const Vec2 position = line.PointAt(fraction);
            EXPECT_GE(position.y, previousY);
            previousY = position.y;
            // The samples are about 0.5 units apart, so one falls within 1 unit of each knot that
            // the line meets.
            minDistance = std::min(minDistance, std::hypot(position.x - knot.x, position.y - knot.y));
        }
        EXPECT_LT(minDistance, 1);
    }
    EXPECT_EQ(line.PointAt(0), knots.front());
    EXPECT_EQ(line.PointAt(1), knots.back());
}

TEST_F(CurveLineTest, ImageStaysOnTheLineWhenItsKnotsChange) {
    CurveLine& line = *MakeLine({{0, 0}, {0, 300}});
    line.startImage.Set(RectTransform::Create("Ball", line.GetNode(), {20, 20}));
    line.startOffset = 0.5f;
    EXPECT_EQ(line.startImage->LocalPosition(), (Vec3{0, 150, 0}));
    // No frame runs before the next check, so the image's place must be right at once: half of 100
    // is 50.
    line.SetKnots({{0, 0}, {100, 0}});
    EXPECT_EQ(line.startImage->LocalPosition(), (Vec3{50, 0, 0}));
}

TEST_F(CurveLineTest, EmptyOrFullyClippedLineDrawsNothing) {
    const auto painter = std::make_shared<FakePainter>();
    CanvasBackend::Set(std::shared_ptr<Painter>(painter));
    const auto drawsAnything = [&] {
        Scene::RunFrame(0.02);
        // The painter empties its list when a redraw begins, so after a visible line the answer
        // turns false only if changing `clip` causes a redraw.
        return !painter->calls.empty();
    };
    CurveLine& line = *MakeLine({});
    EXPECT_FALSE(drawsAnything());
    line.SetKnots({{5, 5}, {5, 5}});
    EXPECT_FALSE(drawsAnything());
    line.SetKnots({{0, 0}, {0, 300}});
    EXPECT_TRUE(drawsAnything());
    line.clip = Vec2{0.5f, 0.5f};
    EXPECT_FALSE(drawsAnything());
    line.clip = Vec2{0.2f, 0.5f};
    EXPECT_TRUE(drawsAnything());
    // The fixture has no TearDown that takes the painter out, so the test does it.
    CanvasBackend::Set(std::shared_ptr<Painter>());
}
}  // namespace
