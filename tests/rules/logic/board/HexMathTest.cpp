/*
 * Checks the conversion between board places and cube coordinates, the distances built on it, and
 * the rounding of points that lie between hexes.
 */
#include "rules/logic/board/HexMath.h"
#include <gtest/gtest.h>

namespace BattleLogic {
namespace {

TEST(HexMath, ColumnsAndRowsHaveTheirHex) {
    EXPECT_EQ(HexMath::ToCubeCoordinate({0, 0}), CubeCoordinate(0, 0, 0));
    EXPECT_EQ(HexMath::ToCubeCoordinate({1, 0}), CubeCoordinate(1, 0, -1));
    EXPECT_EQ(HexMath::ToCubeCoordinate({2, 0}), CubeCoordinate(2, -1, -1));
    // The second coordinate is the row minus half the column, rounded down: 5 - 1 = 4. The third
    // makes the sum 0: -3 - 4 = -7.
    EXPECT_EQ(HexMath::ToCubeCoordinate({3, 5}), CubeCoordinate(3, 4, -7));
    // Half of -1 must round down to -1, not towards zero, which gives 0 + 1 = 1.
    EXPECT_EQ(HexMath::ToCubeCoordinate({-1, 0}), CubeCoordinate(-1, 1, 0));
    for (int x = -5; x <= 5; ++x)
        for (int y = -5; y <= 5; ++y)
            EXPECT_EQ(HexMath::ToAxialCoord(HexMath::ToCubeCoordinate({x, y})), (AxialCoord{x, y}));
}

TEST(HexMath, DistancesCountSteps) {
    const auto distance = [](AxialCoord a, AxialCoord b) {
        return HexMath::Distance(HexMath::ToCubeCoordinate(a), HexMath::ToCubeCoordinate(b));
    };
    EXPECT_EQ(distance({3, 3}, {3, 3}), 0);
    EXPECT_EQ(distance({0, 0}, {1, 0}), 1);
    // (1, 0, -1) and (0, 1, -1) differ by at most 1 in each coordinate, so they are neighbours.
    EXPECT_EQ(distance({1, 0}, {0, 1}), 1);
    EXPECT_EQ(distance({0, 0}, {2, 0}), 2);
    EXPECT_EQ(distance({0, 0}, {0, 6}), 6);
}

TEST(HexMath, PointsBetweenHexesGoToTheNearest) {
    // Both 0.5 and -0.5 become 0 here. Rounding halves away from zero would give the hex (1, -1,
    // 0).
    EXPECT_EQ(CubeCoordinate(0.5f, -0.5f, 0.0f), CubeCoordinate(0, 0, 0));
    EXPECT_EQ(CubeCoordinate(1.4f, -0.4f, -1.0f), CubeCoordinate(1, 0, -1));
    EXPECT_EQ(HexMath::CubeLerp({0, 0, 0}, {4, 0, -4}, 0.5f), CubeCoordinate(2, 0, -2));
}

}  // namespace
}  // namespace BattleLogic
