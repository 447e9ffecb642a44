#pragma once

#include <cmath>
#include <concepts>
#include <limits>
#include <optional>
#include <type_traits>

#include "base/numbers.h"

/// Space: +x right, +y up, +z forward. Angles are degrees; a positive yaw turns +z towards +x.
namespace base {

template <class T>
concept Number = std::is_arithmetic_v<T>;

/// The result type of mixed arithmetic: float, or double when an argument is a double.
template <Number... T>
using Real = std::common_type_t<float, T...>;

inline constexpr double Pi = 3.14159265358979323846;
inline constexpr double DegreesToRadians = Pi / 180;
inline constexpr double RadiansToDegrees = 180 / Pi;

// Numbers

/// Whether two numbers are equal within single precision: a relative difference below one millionth.
bool Approximately(double a, double b);

/// Linear interpolation from a to b; t is clamped to 0 to 1.
template <Number A, Number B, Number T>
constexpr Real<A, B, T> Lerp(A a, B b, T t) {
    using R = Real<A, B, T>;
    return R(a) + (R(b) - R(a)) * Clamp01(R(t));
}

/// Returns where value lies between a and b, from 0 to 1. Returns 0 if a and b are equal.
template <Number A, Number B, Number T>
constexpr Real<A, B, T> InverseLerp(A a, B b, T value) {
    using R = Real<A, B, T>;
    return R(a) == R(b) ? R(0) : Clamp01((R(value) - R(a)) / (R(b) - R(a)));
}

/// Like Lerp, but eases in and out.
template <Number A, Number B, Number T>
constexpr Real<A, B, T> SmoothStep(A a, B b, T t) {
    using R = Real<A, B, T>;
    const R s = Clamp01(R(t));
    return R(a) + (R(b) - R(a)) * (s * s * (3 - 2 * s));
}

template <Number A, Number B, Number T>
constexpr Real<A, B, T> MoveTowards(A current, B target, T maxStep) {
    using R = Real<A, B, T>;
    const R rest = R(target) - R(current);
    if ((rest < 0 ? -rest : rest) <= R(maxStep)) return R(target);
    return R(current) + (rest < 0 ? -R(maxStep) : R(maxStep));
}

/// Wraps value into [0, length). Returns 0 if length isn't positive.
double Repeat(double value, double length);
/// The shortest way from one angle to another, in (-180, 180].
double DeltaAngle(double from, double to);

/// Moves smoothly to the target in about smoothTime seconds, without overshoot. The caller keeps the velocity.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime,
                 float maxSpeed = std::numeric_limits<float>::infinity());
double SmoothDamp(double current, double target, double& velocity, double smoothTime, double deltaTime,
                  double maxSpeed = std::numeric_limits<double>::infinity());

// Vectors

struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}

    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    /// A vector of length 1. Returns zero for a vector that is too short to have a direction.
    Vec2 Normalized() const;

    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = {x + o.x, y + o.y}; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = {x - o.x, y - o.y}; }
    constexpr Vec2& operator*=(float f) { return *this = {x * f, y * f}; }
    constexpr Vec2& operator/=(float f) { return *this = {x / f, y / f}; }

    static const Vec2 Zero, One, Up, Right;
};

constexpr Vec2 operator+(Vec2 a, Vec2 b) { return a += b; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return a -= b; }
constexpr Vec2 operator*(Vec2 a, float f) { return a *= f; }
constexpr Vec2 operator*(float f, Vec2 a) { return a *= f; }
constexpr Vec2 operator/(Vec2 a, float f) { return a /= f; }
/// Vectors that are closer than 0.00001 count as equal.
constexpr bool operator==(Vec2 a, Vec2 b) { return (a - b).SquaredLength() < 1e-10f; }

inline constexpr Vec2 Vec2::Zero{0, 0}, Vec2::One{1, 1}, Vec2::Up{0, 1}, Vec2::Right{1, 0};

struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr explicit Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr Vec2 XY() const { return {x, y}; }
    constexpr Vec2 XZ() const { return {x, z}; }

    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    /// A vector of length 1. Returns zero for a vector that is too short to have a direction.
    Vec3 Normalized() const;

    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3& operator+=(const Vec3& o) { return *this = {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3& operator-=(const Vec3& o) { return *this = {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3& operator*=(float f) { return *this = {x * f, y * f, z * f}; }
    constexpr Vec3& operator/=(float f) { return *this = {x / f, y / f, z / f}; }

    static const Vec3 Zero, One, Up, Right, Forward;
};

constexpr Vec3 operator+(Vec3 a, const Vec3& b) { return a += b; }
constexpr Vec3 operator-(Vec3 a, const Vec3& b) { return a -= b; }
constexpr Vec3 operator*(Vec3 a, float f) { return a *= f; }
constexpr Vec3 operator*(float f, Vec3 a) { return a *= f; }
constexpr Vec3 operator/(Vec3 a, float f) { return a /= f; }
constexpr bool operator==(const Vec3& a, const Vec3& b) { return (a - b).SquaredLength() < 1e-10f; }

inline constexpr Vec3 Vec3::Zero{0, 0, 0}, Vec3::One{1, 1, 1}, Vec3::Up{0, 1, 0}, Vec3::Right{1, 0, 0},
    Vec3::Forward{0, 0, 1};

constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(const Vec3& a, const Vec3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3 Cross(const Vec3& a, const Vec3& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
/// Component by component.
constexpr Vec3 Scale(const Vec3& a, const Vec3& b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Distance(const Vec3& a, const Vec3& b) { return (a - b).Length(); }
/// The angle between two vectors, 0 to 180 degrees. Returns 0 if one of them is zero.
float Angle(Vec2 a, Vec2 b);
float Angle(const Vec3& a, const Vec3& b);

constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vec3 Lerp(const Vec3& a, const Vec3& b, float t) { return a + (b - a) * Clamp01(t); }
Vec2 MoveTowards(Vec2 current, Vec2 target, float maxStep);
Vec3 MoveTowards(const Vec3& current, const Vec3& target, float maxStep);
Vec2 SmoothDamp(Vec2 current, Vec2 target, Vec2& velocity, float smoothTime, float deltaTime,
                float maxSpeed = std::numeric_limits<float>::infinity());
Vec3 SmoothDamp(const Vec3& current, const Vec3& target, Vec3& velocity, float smoothTime, float deltaTime,
                float maxSpeed = std::numeric_limits<float>::infinity());

// Rotations

/// A rotation, always of length 1. `a * b` rotates by b first, then by a.
struct Quat {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    constexpr Quat() = default;
    /// The components are not normalised: call Normalized() unless they are known to have length 1.
    constexpr Quat(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}

    /// Rotates about z first, then x, then y.
    static Quat Euler(float x, float y, float z);
    static Quat Euler(const Vec3& degrees) { return Euler(degrees.x, degrees.y, degrees.z); }
    /// A zero axis gives the identity.
    static Quat AngleAxis(float degrees, const Vec3& axis);
    /// Rotates +z to the direction, and +y as close to `up` as possible. A zero direction gives the identity.
    static Quat LookRotation(const Vec3& direction, const Vec3& up = Vec3::Up);
    /// The shortest rotation from one direction to the other.
    static Quat FromTo(const Vec3& from, const Vec3& to);

    /// The Euler angles in degrees, each within [0, 360).
    Vec3 EulerAngles() const;
    /// A quaternion of all zeros gives the identity.
    Quat Normalized() const;
    constexpr Quat Inverse() const { return {-x, -y, -z, w}; }
};

Quat operator*(const Quat& a, const Quat& b);
Vec3 operator*(const Quat& rotation, const Vec3& v);
constexpr float Dot(const Quat& a, const Quat& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
/// Rotations that are within about a tenth of a degree count as equal.
constexpr bool operator==(const Quat& a, const Quat& b) {
    const float dot = Dot(a, b);
    return dot > 0.999999f || dot < -0.999999f;
}

/// The angle between two rotations, 0 to 180 degrees.
float Angle(const Quat& a, const Quat& b);
/// Lerp and Slerp take the shorter way round; Slerp does so at an even speed.
Quat Lerp(const Quat& a, const Quat& b, float t);
Quat Slerp(const Quat& a, const Quat& b, float t);
Quat RotateTowards(const Quat& from, const Quat& to, float maxDegrees);

// Shapes

struct Ray {
    Vec3 origin;
    Vec3 direction = Vec3::Forward;  // length 1

    constexpr Vec3 At(float distance) const { return origin + direction * distance; }
};

struct Plane {
    Vec3 normal = Vec3::Up;  // length 1
    float distance = 0;      // from the plane to the origin, along the normal

    constexpr Plane() = default;
    Plane(const Vec3& normal, const Vec3& point);

    /// Positive on the side that the normal points to.
    constexpr float DistanceTo(const Vec3& point) const { return Dot(normal, point) + distance; }
    /// The distance along the ray to the plane. Returns nothing if the ray is parallel to the plane or points away from
    /// it.
    std::optional<float> Hit(const Ray& ray) const;
};

/// An axis-aligned box.
struct Bounds {
    Vec3 center;
    Vec3 extents;  // half its size

    constexpr Bounds() = default;
    constexpr Bounds(const Vec3& center, const Vec3& size) : center(center), extents(size * 0.5f) {}
    static Bounds FromMinMax(const Vec3& min, const Vec3& max) { return {(min + max) * 0.5f, max - min}; }

    constexpr Vec3 Min() const { return center - extents; }
    constexpr Vec3 Max() const { return center + extents; }
    constexpr Vec3 Size() const { return extents * 2; }

    bool Contains(const Vec3& point) const;
    bool Intersects(const Bounds& other) const;
    /// Grows until the point or the other box is inside.
    void Include(const Vec3& point);
    void Include(const Bounds& other);
};

constexpr bool operator==(const Bounds& a, const Bounds& b) { return a.center == b.center && a.extents == b.extents; }

/// A 4 × 4 transformation matrix, stored column by column as the graphics card wants it.
struct Matrix {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    /// Scales first, then rotates, then translates.
    static Matrix TRS(const Vec3& position, const Quat& rotation, const Vec3& scale);
    /// The projection of a camera that looks along its +z. Depth runs from -1 (near) to 1 (far).
    static Matrix Perspective(float verticalDegrees, float aspect, float near, float far);
    static Matrix Orthographic(float left, float right, float bottom, float top, float near, float far);

    constexpr float operator()(int row, int column) const { return m[column * 4 + row]; }
    constexpr float& operator()(int row, int column) { return m[column * 4 + row]; }

    /// Returns all zeros for a matrix without an inverse, such as one with a scale of 0.
    Matrix Inverse() const;

    Vec3 Point(const Vec3& point) const;
    /// Transforms a direction: it is rotated and scaled, but not translated.
    Vec3 Direction(const Vec3& direction) const;
    /// Transforms a point and does the perspective division. Returns zero for a point in the camera's own plane.
    Vec3 Project(const Vec3& point) const;

    constexpr Vec3 Position() const { return {m[12], m[13], m[14]}; }
    Quat Rotation() const;
    /// The scale along each axis. It is never negative, so mirroring is lost.
    Vec3 Scale() const;
};

/// The product transforms by b first, then by a.
Matrix operator*(const Matrix& a, const Matrix& b);

}  // namespace base
