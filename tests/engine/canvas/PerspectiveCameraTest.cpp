/*
 * Checks a camera that turns points into picture coordinates and back into rays, and that cuts
 * shapes at its near plane. Picture coordinates have their centre at 0.5 and grow to the right and
 * upwards.
 */
#include "engine/canvas/PerspectiveCamera.h"

#include <gmock/gmock.h>

#include "engine/base/Vectors.h"

TEST(PerspectiveCamera, RayThroughProjectedPointLeadsBackToThePoint) {
    // A camera 3 m above the ground that looks down by 30 degrees.
    const PerspectiveCamera camera{
        .position = {1, 3, -2}, .forward = {0, -0.5f, 0.8660254f}, .up = {0, 0.8660254f, 0.5f}, .aspect = 0.5f};
    for (const Vec3 point : {Vec3{1, 0, 5}, {-1, 0, 4}, {2, 1, 9}}) {
        const Vec3 projected = camera.Project(point);
        EXPECT_GT(projected.z, 0);
        const Vec3 direction = camera.RayDirection({projected.x, projected.y});
        // This finds the point only if the direction has length 1.
        const Vec3 found = camera.position + direction * Length(point - camera.position);
        EXPECT_NEAR(Length(found - point), 0, 1e-4) << point.x;
    }
    EXPECT_GT(camera.Project({2, 0, 5}).x, 0.5f);
    EXPECT_GT(camera.Project({1, 1, 5}).y, camera.Project({1, 0, 5}).y);
}

TEST(PerspectiveCamera, ShapesAreClippedAtTheNearPlane) {
    const PerspectiveCamera camera{.nearClip = 1};
    std::vector<Vec2> corners;
    // A floor below the camera, from behind it to 4 ahead. Its rear corners must be cut at depth
    // 1: divided by a negative depth, they would land above the centre.
    camera.AddProjected(corners, std::vector<Vec3>{{-1, -1, -4}, {1, -1, -4}, {1, -1, 4}, {-1, -1, 4}});
    ASSERT_EQ(corners.size(), 4u);
    for (const Vec2 corner : corners) EXPECT_LT(corner.y, 0.5f);
    corners.clear();
    camera.AddProjected(corners, std::vector<Vec3>{{0, 0, -1}, {1, 0, 0.5f}, {0, 1, 0}});
    EXPECT_TRUE(corners.empty());
}
