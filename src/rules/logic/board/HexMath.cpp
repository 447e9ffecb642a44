#include "rules/logic/board/HexMath.h"
#include "base/numbers.h"
#include "rules/logic/board/Tile.h"
#include <cmath>
#include <cstdlib>

namespace BattleLogic {

CubeCoordinate::CubeCoordinate(float x, float y, float z) {
    double rx = RoundHalfEven(x);
    double ry = RoundHalfEven(y);
    double rz = RoundHalfEven(z);
    const double dx = std::abs(rx - x);
    const double dy = std::abs(ry - y);
    const double dz = std::abs(rz - z);
    // Compute the axis with the largest rounding error from the other two.
    if (dx > dy && dx > dz)
        rx = -ry - rz;
    else if (dy > dz)
        ry = -rx - rz;
    else
        rz = -rx - ry;
    X = Truncate(rx);
    Y = Truncate(ry);
    Z = Truncate(rz);
}

// Every other column is half a tile higher. (x - (x & 1)) / 2 also rounds down for negative values.

CubeCoordinate HexMath::ToCubeCoordinate(AxialCoord axial) {
    const int32_t y = axial.Y - (axial.X - (axial.X & 1)) / 2;
    return {axial.X, y, -axial.X - y};
}

AxialCoord HexMath::ToAxialCoord(const CubeCoordinate& cube) { return {cube.X, cube.Y + (cube.X - (cube.X & 1)) / 2}; }

CubeCoordinate HexMath::GetCoordinate(const ITile& tile) { return ToCubeCoordinate({tile.X(), tile.Y()}); }

int HexMath::Distance(const CubeCoordinate& a, const CubeCoordinate& b) {
    return (std::abs(a.X - b.X) + std::abs(a.Y - b.Y) + std::abs(a.Z - b.Z)) / 2;
}

int HexMath::Distance(const ITile& a, const ITile& b) { return Distance(GetCoordinate(a), GetCoordinate(b)); }

CubeCoordinate HexMath::CubeLerp(const CubeCoordinate& a, const CubeCoordinate& b, float t) {
    const auto between = [t](int32_t from, int32_t to) {
        const float way = static_cast<float>(to - from) * t;
        return way + static_cast<float>(from);
    };
    return {between(a.X, b.X), between(a.Y, b.Y), between(a.Z, b.Z)};
}

}  // namespace BattleLogic
