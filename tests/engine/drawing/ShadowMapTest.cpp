/*
 * Checks when a shadow map keeps its matrix and when it makes a new one, by covering a series of
 * camera views and caster bounds with the same map. The steps build on each other, as each is
 * compared with the matrix left by the one before.
 */
#include "engine/drawing/ShadowMap.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

Matrix ViewFrom(const Vec3& place) {
    return Matrix::Perspective(40, 1.5f, 0.1f, 100) *
           Matrix::TRS(place, Quat::LookRotation(Vec3(0, -1, 0.5f)), Vec3::One).Inverse();
}

}  // namespace

// Each change of the map draws all shadows anew, which takes as long as a whole picture.
TEST(ShadowMap, StaysWhileItShowsAllThatIsSeen) {
    ShadowMap shadows;
    const auto coverAnew = [&](const Matrix& view, const Bounds& casters) {
        // A copy, since Cover may change the map's own matrix.
        const Matrix before = shadows.ToMap();
        EXPECT_TRUE(shadows.Cover(view, casters));
        return !std::ranges::equal(before.m, shadows.ToMap().m);
    };
    const Matrix view = ViewFrom({0, 10, 0});
    const Bounds ground({0, 0, 5}, {40, 1, 40});
    EXPECT_TRUE(coverAnew(view, ground));
    // The bounds grow by 0.8 on one side: x now runs from -20 to 20.8.
    EXPECT_FALSE(coverAnew(view, Bounds({0.4f, 0, 5}, {40.8f, 1, 40}))) << "something appears beside the picture";
    EXPECT_FALSE(coverAnew(ViewFrom({0.1f, 10, 0}), Bounds({0.8f, 0, 5}, {41.6f, 1, 40}))) << "the camera moves a bit";
    EXPECT_TRUE(coverAnew(ViewFrom({9, 10, 0}), ground)) << "the camera looks elsewhere";

    EXPECT_TRUE(coverAnew(view, Bounds({0, 3, 5}, {40, 7, 40}))) << "a tower rises";
    // Bounds take a centre and a full size, so the tower ends at 3 + 3.5 = 6.5. Its top must fall
    // within -1 to 1 on each axis.
    const Vec3 top = shadows.ToMap().Project({0, 6.5f, 5});
    EXPECT_TRUE(Bounds({}, Vec3::One * 2).Contains(top)) << "the map shows its top";
}
