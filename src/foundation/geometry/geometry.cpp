#include "foundation/geometry/geometry.h"

#include "base/format.h"
#include "base/numbers.h"

namespace Diza {

std::string IntVector2::ToString() const { return Format("({0},{1})", {X, Y}); }

Position3::Position3(float x, float y, float z) : x(Truncate(x)), y(Truncate(y)), z(Truncate(z)) {}

Position3 operator*(const Position3& position, float factor) {
    return {static_cast<float>(position.x) * factor, static_cast<float>(position.y) * factor,
            static_cast<float>(position.z) * factor};
}

Position3 operator/(const Position3& position, float divisor) {
    return {static_cast<float>(position.x) / divisor, static_cast<float>(position.y) / divisor,
            static_cast<float>(position.z) / divisor};
}

void VectorUtility::RotateZ(Vec2& vector, float angle) {
    const float cosine = std::cos(angle), sine = std::sin(angle);
    vector = {vector.x * cosine - vector.y * sine, vector.x * sine + vector.y * cosine};
}

void VectorUtility::RotateZ(Vec3& vector, float angle) {
    Vec2 flat = vector.XY();
    RotateZ(flat, angle);
    vector = Vec3(flat, vector.z);
}

constexpr float ClockwiseQuarter = -1.5707964f;

void VectorUtility::Orient(Vec2& vector) { RotateZ(vector, ClockwiseQuarter); }
void VectorUtility::Orient(Vec3& vector) { RotateZ(vector, ClockwiseQuarter); }

float VectorUtility::GroundDistance2D(const Vec3& a, const Vec3& b) { return (a.XZ() - b.XZ()).Length(); }

Vec2 VectorUtility::GetMidPoint(Vec2 a, Vec2 b) { return (a + b) * 0.5f; }

bool VectorUtility::ArePointsInLine(Vec2 p, Vec2 q, const Vec3& r) {
    const auto isNear = [](float a, float b) { return std::abs(static_cast<double>(a - b)) < 0.001; };
    return (isNear(p.x, q.x) && isNear(q.x, r.x)) || (isNear(p.y, q.y) && isNear(q.y, r.y));
}

bool VectorUtility::ArePointsInLine(IntVector2 p, IntVector2 q, IntVector2 r) {
    return (p.X == q.X && q.X == r.X) || (p.Y == q.Y && q.Y == r.Y);
}

float VectorUtility::GetDistanceManhattan(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y); }

int VectorUtility::GetDistanceManhattan(IntVector2 a, IntVector2 b) {
    return std::abs(a.X - b.X) + std::abs(a.Y - b.Y);
}

std::string VectorUtility::ToString(const std::vector<Vec2>& path) {
    std::string text;
    for (const Vec2 point : path) text += Format("({0:F1}, {1:F1})", {point.x, point.y});
    return text;
}

float RectUtility::GetDistance(int x, int y) {
    static constexpr int size = 100;
    using Distances = std::array<std::array<float, size>, size>;
    static const Distances distances = [] {
        Distances made;
        for (int i = 0; i < size; ++i)
            for (int j = 0; j < size; ++j) made[i][j] = std::sqrt(static_cast<float>(i * i + j * j));
        return made;
    }();
    return At(At(distances, x), y);
}

float RectUtility::Clamp(float value, float min, float max) { return value < min ? min : value > max ? max : value; }
int RectUtility::Clamp(int value, int min, int max) { return value < min ? min : value > max ? max : value; }

IntVector2 RectUtility::ClampXYInRect(int x, int y, int rectX, int rectY, int width, int height) {
    return {Clamp(x, rectX, rectX + width - 1), Clamp(y, rectY, rectY + height - 1)};
}

IntVector2 RectUtility::ClampPointInRect(IntVector2 point, int x, int y, int width, int height) {
    return ClampXYInRect(point.X, point.Y, x, y, width, height);
}

}  // namespace Diza
