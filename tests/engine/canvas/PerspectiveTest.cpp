/*
 * Checks that Seen and Through undo each other and that Add keeps only the part of a shape that is
 * at least `nearest` ahead. A positive z from Seen means that the point is in front.
 */
#include "engine/canvas/Perspective.h"

#include <gmock/gmock.h>

#include "engine/base/Vectors.h"

TEST(Perspective, APlaceIsFoundAgainThroughItsPicture) {
    // A camera 3 m above the ground that looks down by 30 degrees.
    const Perspective camera{
        .place = {1, 3, -2}, .ahead = {0, -0.5f, 0.8660254f}, .up = {0, 0.8660254f, 0.5f}, .aspect = 0.5f};
    for (const Vec3 point : {Vec3{1, 0, 5}, {-1, 0, 4}, {2, 1, 9}}) {
        const Vec3 seen = camera.Seen(point);
        EXPECT_GT(seen.z, 0);
        const Vec3 way = camera.Through({seen.x, seen.y});
        // Through must give a direction of length 1, or the distance would lead to another point.
        const Vec3 found = camera.place + way * Length(point - camera.place);
        EXPECT_NEAR(Length(found - point), 0, 1e-4) << point.x;
    }
    EXPECT_GT(camera.Seen({2, 0, 5}).x, 0.5f);
    EXPECT_GT(camera.Seen({1, 1, 5}).y, camera.Seen({1, 0, 5}).y);
}

TEST(Perspective, ShapesAreCutOffInFrontOfTheCamera) {
    const Perspective camera{.nearest = 1};
    std::vector<Vec2> corners;
    camera.Add(corners, std::vector<Vec3>{{-1, -1, -4}, {1, -1, -4}, {1, -1, 4}, {-1, -1, 4}});
    ASSERT_EQ(corners.size(), 4u);
    for (const Vec2 corner : corners) EXPECT_LT(corner.y, 0.5f);
    corners.clear();
    // The depths -1, 0.5 and 0 are all below 1, so no corner is left.
    camera.Add(corners, std::vector<Vec3>{{0, 0, -1}, {1, 0, 0.5f}, {0, 1, 0}});
    EXPECT_TRUE(corners.empty());
}
