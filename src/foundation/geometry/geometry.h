#pragma once
#include "base/vectors.h"
#include <functional>
#include <string>
#include <vector>

namespace Diza {

struct IntVector2 {
    int X = 0;
    int Y = 0;

    constexpr IntVector2() = default;
    constexpr IntVector2(int x, int y) : X(x), Y(y) {}

    friend bool operator==(const IntVector2&, const IntVector2&) = default;
    int GetHashCode() const { return X + Y; }
    /// "(1,2)"
    std::string ToString() const;
};

/// Whole coordinates; fractions are cut off towards zero.
struct Position3 {
    int x = 0;
    int y = 0;
    int z = 0;

    constexpr Position3() = default;
    constexpr Position3(int x, int y, int z) : x(x), y(y), z(z) {}
    Position3(float x, float y, float z);

    friend bool operator==(const Position3&, const Position3&) = default;
    int GetHashCode() const { return x ^ (y << 2) ^ (z >> 2); }

    Position3 operator-() const { return {-x, -y, -z}; }
};
inline Position3 operator+(const Position3& a, const Position3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
inline Position3 operator-(const Position3& a, const Position3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
Position3 operator*(const Position3& position, float factor);
inline Position3 operator*(float factor, const Position3& position) { return position * factor; }
Position3 operator/(const Position3& position, float divisor);

struct VectorUtility {
    /// Counter-clockwise in the x-y plane, in radians.
    static void RotateZ(Vec2& vector, float angle);
    static void RotateZ(Vec3& vector, float angle);
    /// A quarter turn clockwise.
    static void Orient(Vec2& vector);
    static void Orient(Vec3& vector);

    /// The distance along the ground, ignoring height.
    static float GroundDistance2D(const Vec3& a, const Vec3& b);
    static Vec2 GetMidPoint(Vec2 a, Vec2 b);
    /// Whether the points lie on one horizontal or vertical line. Diagonals don't count.
    static bool ArePointsInLine(Vec2 p, Vec2 q, const Vec3& r);
    static bool ArePointsInLine(IntVector2 p, IntVector2 q, IntVector2 r);
    static float GetDistanceManhattan(Vec2 a, Vec2 b);
    static int GetDistanceManhattan(IntVector2 a, IntVector2 b);
    /// "(1.0, 2.0)(3.0, 4.0)"
    static std::string ToString(const std::vector<Vec2>& path);
};

struct RectUtility {
    /// The distance from (0, 0). A coordinate outside 0 to 99 is an error.
    static float GetDistance(int x, int y);
    static float Clamp(float value, float min, float max);
    static int Clamp(int value, int min, int max);
    /// The nearest cell of the rectangle.
    static IntVector2 ClampXYInRect(int x, int y, int rectX, int rectY, int width, int height);
    static IntVector2 ClampPointInRect(IntVector2 point, int x, int y, int width, int height);
};

}  // namespace Diza

template <>
struct std::hash<Diza::IntVector2> {
    size_t operator()(const Diza::IntVector2& v) const { return static_cast<size_t>(v.GetHashCode()); }
};
template <>
struct std::hash<Diza::Position3> {
    size_t operator()(const Diza::Position3& p) const { return static_cast<size_t>(p.GetHashCode()); }
};
