#pragma once
#include <cstdint>

namespace BattleLogic {

class ITile;

/// A column and a row of the board.
struct AxialCoord {
    int32_t X = 0;
    int32_t Y = 0;
    friend bool operator==(const AxialCoord&, const AxialCoord&) = default;
};

/// The three axes of a hex grid. Their sum is always 0.
struct CubeCoordinate {
    int32_t X = 0;
    int32_t Y = 0;
    int32_t Z = 0;

    CubeCoordinate() = default;
    CubeCoordinate(int32_t x, int32_t y, int32_t z) : X(x), Y(y), Z(z) {}
    /// Rounds to the nearest hex.
    CubeCoordinate(float x, float y, float z);
    friend bool operator==(const CubeCoordinate&, const CubeCoordinate&) = default;
};

/// Distances and lines on the hex board.
struct HexMath {
    static CubeCoordinate ToCubeCoordinate(AxialCoord axial);
    static AxialCoord ToAxialCoord(const CubeCoordinate& cube);
    static CubeCoordinate GetCoordinate(const ITile& tile);
    static int Distance(const CubeCoordinate& a, const CubeCoordinate& b);
    static int Distance(const ITile& a, const ITile& b);
    static CubeCoordinate CubeLerp(const CubeCoordinate& a, const CubeCoordinate& b, float t);
};

}  // namespace BattleLogic
