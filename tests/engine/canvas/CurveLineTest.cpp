#include "engine/canvas/CurveLine.h"

#include <cmath>

#include "CanvasFixture.h"
#include "FakePainter.h"

namespace {
class CurveLineTest : public CanvasTest {
protected:
    CurveLine* Line(const std::vector<Vec2>& knots) {
        auto* line = RectTransform::Create("Line", page->GetNode(), {})->GetNode()->Add<CurveLine>();
        line->SetKnots(knots);
        return line;
    }
};

TEST_F(CurveLineTest, RunsThroughItsKnotsWithoutLoops) {
    const std::vector<Vec2> knots{{0, 0}, {30, 200}, {30, 200}, {34, 210}, {10, 500}};
    const CurveLine& line = *Line(knots);
    EXPECT_GT(line.Length(), 500);
    EXPECT_LT(line.Length(), 520);
    for (const Vec2 knot : knots) {
        float nearest = 1000, before = -1;
        for (float part = 0; part <= 1; part += 0.001f) {
            const Vec2 place = line.At(part);
            EXPECT_GE(place.y, before);
            before = place.y;
            nearest = std::min(nearest, std::hypot(place.x - knot.x, place.y - knot.y));
        }
        EXPECT_LT(nearest, 1);
    }
    EXPECT_EQ(line.At(0), knots.front());
    EXPECT_EQ(line.At(1), knots.back());
}

TEST_F(CurveLineTest, StartImageFollowsTheLine) {
    CurveLine& line = *Line({{0, 0}, {0, 300}});
    line.startImage.Set(RectTransform::Create("Ball", line.GetNode(), {20, 20}));
    line.startOffset = 0.5f;
    EXPECT_EQ(line.startImage->LocalPosition(), (Vec3{0, 150, 0}));
    line.SetKnots({{0, 0}, {100, 0}});
    EXPECT_EQ(line.startImage->LocalPosition(), (Vec3{50, 0, 0}));
}

TEST_F(CurveLineTest, EmptyOrFullyClippedLineDrawsNothing) {
    const auto painter = std::make_shared<FakePainter>();
    CanvasPorts::Set(std::shared_ptr<Painter>(painter));
    const auto drawn = [&] {
        Scene::RunFrame(0.02);
        return !painter->calls.empty();
    };
    CurveLine& line = *Line({});
    EXPECT_FALSE(drawn());
    line.SetKnots({{5, 5}, {5, 5}});
    EXPECT_FALSE(drawn());
    line.SetKnots({{0, 0}, {0, 300}});
    EXPECT_TRUE(drawn());
    line.clip = Vec2{0.5f, 0.5f};
    EXPECT_FALSE(drawn());
    line.clip = Vec2{0.2f, 0.5f};
    EXPECT_TRUE(drawn());
    CanvasPorts::Set(std::shared_ptr<Painter>());
}
}  // namespace
