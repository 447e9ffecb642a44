/*
 * Checks the arithmetic of vectors, rectangles and integer positions with small numbers, above all
 * where rounding, limits or tolerance decide the result.
 */
#include "foundation/geometry/geometry.h"

#include <gtest/gtest.h>

namespace Diza {
namespace {

TEST(VectorUtilityTest, TurnsAndMeasures) {
    Vec2 flat{1, 0};
    VectorUtility::Orient(flat);
    // A quarter turn maps (x, y) to (y, -x) and leaves z alone.
    EXPECT_EQ(flat, Vec2(0, -1));
    Vec3 deep{0, 1, 5};
    VectorUtility::Orient(deep);
    EXPECT_EQ(deep, Vec3(1, 0, 5));
    // Height is ignored: 3 across and 4 deep give 5.
    EXPECT_EQ(VectorUtility::GroundDistance2D({0, 50, 0}, {3, -9, 4}), 5);
    EXPECT_EQ(VectorUtility::GetMidPoint({1, 2}, {3, 8}), Vec2(2, 5));
    // Only lines along an axis count, so a diagonal is refused. A difference of 0.0005 is
    // tolerated, and the third point may lie beyond the other two.
    EXPECT_FALSE(VectorUtility::ArePointsInLine({0, 0}, {1, 1}, Vec3(2, 2)));
    EXPECT_TRUE(VectorUtility::ArePointsInLine({3, 0}, {3.0005f, 5}, Vec3(3, 9)));
    EXPECT_TRUE(VectorUtility::ArePointsInLine(IntVector2(0, 4), IntVector2(9, 4), IntVector2(2, 4)));
    EXPECT_EQ(VectorUtility::GetDistanceManhattan(IntVector2(1, 5), IntVector2(4, 3)), 5);
    EXPECT_EQ(VectorUtility::ToString({{1, 2.25f}, {-3, 0}}), "(1.0, 2.3)(-3.0, 0.0)");
}

TEST(RectUtilityTest, MeasuresAndClamps) {
    EXPECT_EQ(RectUtility::GetDistance(3, 4), 5);
    EXPECT_THROW(RectUtility::GetDistance(100, 0), GameError);
    EXPECT_THROW(RectUtility::GetDistance(0, -1), GameError);
    // The rectangle starts at 0 and is 5 wide, so 4 is the last column inside it.
    EXPECT_EQ(RectUtility::ClampXYInRect(10, -2, 0, 0, 5, 5), IntVector2(4, 0));
    EXPECT_EQ(RectUtility::ClampPointInRect({2, 3}, 1, 1, 5, 5), IntVector2(2, 3));
}

TEST(IntegerVectorsTest, CutFractions) {
    EXPECT_EQ(IntVector2(1, 2).ToString(), "(1,2)");
    // Equal hashes are allowed for different vectors, so equality has to compare the coordinates.
    EXPECT_EQ(IntVector2(1, 2).GetHashCode(), IntVector2(2, 1).GetHashCode());
    EXPECT_NE(IntVector2(1, 2), IntVector2(2, 1));
    EXPECT_EQ(Position3(5, -5, 7) * 0.5f, Position3(2, -2, 3));
    EXPECT_EQ(-Position3(5, -5, 7) / 2.0f, Position3(-2, 2, -3));
    EXPECT_EQ(Position3(1, 2, -8).GetHashCode(), 1 ^ 8 ^ -2);
}

}  // namespace
}  // namespace Diza
