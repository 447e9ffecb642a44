/*
 * Checks how positions are converted between grid, world and screen, first by plain arithmetic and
 * then with a collider as the ground. The ground arrives through a callback, as a loaded scene
 * object would, and until then the grid isn't initialized.
 */
#include "foundation/geometry/GridUtility.h"

#include "engine/input/Collider.h"
#include "support/SteppedEngine.h"

#include <gtest/gtest.h>

namespace Diza {
namespace {

/// A ground at height 2 that ends at x = 100.
class Ground final : public engine::Collider {
public:
    base::Bounds Bounds() const override { return {}; }
    std::optional<engine::RaycastHit> Raycast(const Ray& ray, float distance) const override {
        // A level ray would divide by zero below, and a rising one is taken as a miss. For a ray
        // straight down from height 12, the way is (2 - 12) / -1 = 10.
        if (ray.direction.y >= 0) return std::nullopt;
        const float way = (2 - ray.origin.y) / ray.direction.y;
        const Vec3 point = ray.At(way);
        if (way > distance || point.x >= 100) return std::nullopt;
        engine::RaycastHit hit;
        hit.point = point;
        return hit;
    }
};

TEST(GridUtilityTest, TheGridRunsAgainstTheWorld) {
    const GridUtility grid;
    // Fractions are cut before the subtraction from 50: 50 - 12 = 38 and 50 + 3 = 53.
    EXPECT_EQ(grid.WorldToGridPosition({12.7f, 5, -3.2f}), Vec2(38, 53));
    int x = 0, y = 0;
    grid.WorldToGridPosition({-0.5f, 0, 0.5f}, x, y);
    EXPECT_TRUE(x == 50 && y == 50);
    EXPECT_EQ(grid.GridToWorldPosition(0, 0), Vec3(50, 1, 50));
    EXPECT_EQ(grid.GridToWorldPosition(100, 100), Vec3(-50, 1, -50));
    EXPECT_EQ(grid.GridToWorldPosition(0.5f, 1.5f), Vec3(49.5f, 1, 48.5f));
    EXPECT_EQ(grid.ScreenToWorldPosition({3, 4}), Vec3(3, 4, 0));
}

TEST(GridUtilityTest, PointsAreCastOntoTheGround) {
    SteppedEngine engine;
    GridUtility grid;
    // Keeps the grid's callback, so the test decides when loading ends.
    std::function<void(engine::SceneObject&)> arrive;
    grid.Initialize([&](auto loaded) { arrive = std::move(loaded); });
    EXPECT_FALSE(grid.IsInitialized());
    arrive(engine.Add<Ground>("Grid").Object());
    EXPECT_TRUE(grid.IsInitialized());
    EXPECT_EQ(grid.ProjectWorldPosOnGrid({7, -5, 8}), Vec3(7, 2, 8));
    // x = 107 is beyond the end of the ground, and a miss gives the zero vector.
    EXPECT_EQ(grid.ProjectWorldPosOnGrid({107, -5, 8}), Vec3::Zero);
    EXPECT_EQ(grid.ScreenToWorldPosition({3, 4}), Vec3::Zero);  // there is no camera
    EXPECT_THROW(grid.WorldToScreenPosition({}), GameError);
}

}  // namespace
}  // namespace Diza
