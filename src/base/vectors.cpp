/*
 * Does the out-of-line maths for numbers, vectors, quaternions, planes, boxes and 4 × 4 matrices.
 * Templates in the unnamed namespace hold the algorithms once, and the overloads for float,
 * double, Vec2 and Vec3 forward to them. Degenerate input mostly ends in a neutral value instead
 * of NaN: too short a vector normalises to zero, and the rotation builders test for that zero and
 * return the identity. Quaternion results are normalised again after products and blends, because
 * rotating a vector relies on length 1. Nothing is kept between calls; the velocity of a damped
 * motion belongs to the caller.
 */
#include "base/vectors.h"

#include <algorithm>

namespace base {

// Numbers

bool Approximately(double a, double b) {
    // Catches equal infinities, whose difference would be NaN and fail the comparison below.
    if (a == b) return true;
    // Near 0 the relative difference is always large, so a tiny absolute one is allowed.
    return std::abs(a - b) < std::max(1e-6 * std::max(std::abs(a), std::abs(b)), 1e-37);
}

// Floor rounds towards minus infinity, so negative values wrap upwards: Repeat(-30, 360) takes
// floor(-0.083) = -1 and gives -30 + 360 = 330.
double Repeat(double value, double length) {
    // Written as a negation so that a NaN length also ends here.
    if (!(length > 0)) return 0;
    const double rest = value - std::floor(value / length) * length;
    // Rounding can push the rest onto length itself: for -1e-20 and 360 the sum is exactly 360,
    // which lies outside the range and becomes 0. NaN fails both comparisons and becomes 0 too.
    return rest >= 0 && rest < length ? rest : 0;
}

// From 350 to 10 the difference -340 wraps to 20. From 10 to 350 it is 340, which becomes -20.
// Exactly half a turn stays +180.
double DeltaAngle(double from, double to) {
    const double turn = Repeat(to - from, 360);
    return turn > 180 ? turn - 360 : turn;
}

namespace {

// These overloads of Size and Dot give plain numbers the operations that Damp needs from a vector,
// so one template serves both.
float Size(float value) { return std::abs(value); }
double Size(double value) { return std::abs(value); }
template <class V>
float Size(const V& value) {
    return value.Length();
}
float Dot(float a, float b) { return a * b; }
double Dot(double a, double b) { return a * b; }

/// A critically damped spring that never overshoots, with a polynomial approximation of e^-x. V is a number or a
/// vector.
template <class V, class T>
V Damp(const V& current, const V& target, V& velocity, T smoothTime, T deltaTime, T maxSpeed) {
    // Without elapsed time the velocity stays untouched as well.
    if (!(deltaTime > 0)) return current;
    // Keeps the division below finite when smoothTime is zero or negative.
    smoothTime = std::max(smoothTime, T(0.0001));
    const T omega = 2 / smoothTime;
    const T x = omega * deltaTime;
    // With smoothTime 1 and deltaTime 0.5, x is 1 and decay is 1 / 2.715 = 0.368, close to e^-1.
    const T decay = 1 / (1 + x + T(0.48) * x * x + T(0.235) * x * x * x);

    V change = current - target;
    const T length = Size(change);
    // Limiting the distance to maxSpeed * smoothTime is what limits the speed. With the default
    // infinite maxSpeed the limit never applies.
    const T longest = maxSpeed * smoothTime;
    if (length > longest) change = change * (longest / length);

    // Equals target unless the distance was cut; then it is a nearer point on the way there, and
    // the spring pulls towards that.
    const V aim = current - change;
    // From 0 to 10 at rest, with smoothTime 1 and deltaTime 0.5, change is -10 and step is -20 *
    // 0.5 = -10. The velocity becomes 20 * 0.368 = 7.4 and the result 10 - 20 * 0.368 = 2.6.
    const V step = (velocity + change * omega) * deltaTime;
    velocity = (velocity - step * omega) * decay;
    const V result = aim + (change + step) * decay;
    // A positive product means that the result lies beyond the target as seen from current. It
    // then lands on the target, and the velocity is cleared so that the next call doesn't carry it
    // past.
    if (!(Dot(target - current, result - target) > 0)) return result;
    velocity = V();
    return target;
}

template <class V>
V Direction(const V& v) {
    const float length = v.Length();
    // The limit keeps rounding noise from being blown up into a direction. Callers recognise the
    // zero vector by its SquaredLength of 0.
    return length > 1e-5f ? v / length : V();
}

template <class V>
V Step(const V& current, const V& target, float maxStep) {
    const V rest = target - current;
    const float length = rest.Length();
    // The test for 0 matters when maxStep is negative, since rest / length would then be 0 / 0.
    // For other distances a negative maxStep moves away from the target.
    return length <= maxStep || length == 0 ? target : current + rest / length * maxStep;
}

// Wraps the result of atan2, which may be negative, into [0, 360): -90 degrees becomes 270.
float ToAngle(double radians) {
    const double degrees = Repeat(radians * RadiansToDegrees, 360);
    // Rounding errors must not turn an angle of 0 into 359.99999.
    return degrees < 1e-4 || degrees > 360 - 1e-4 ? 0 : static_cast<float>(degrees);
}

/// The rotation that turns the three axes to these directions.
Quat FromAxes(const Vec3& right, const Vec3& up, const Vec3& forward) {
    // Each branch builds the quaternion multiplied by four times one of its own components, and
    // Normalized removes that factor. The branches choose a component that is large, so the sum
    // isn't close to zero. Unturned axes have a trace of 3 and give (0, 0, 0, 4), the identity.
    // Half a turn about +y has a trace of -1 and gives (0, 4, 0, 0). The axes must be
    // perpendicular, of length 1 and not mirrored.
    const float trace = right.x + up.y + forward.z;
    Quat q;
    if (trace > 0)
        q = {up.z - forward.y, forward.x - right.z, right.y - up.x, 1 + trace};
    else if (right.x >= up.y && right.x >= forward.z)
        q = {1 + right.x - up.y - forward.z, right.y + up.x, forward.x + right.z, up.z - forward.y};
    else if (up.y >= forward.z)
        q = {right.y + up.x, 1 + up.y - right.x - forward.z, up.z + forward.y, forward.x - right.z};
    else
        q = {forward.x + right.z, up.z + forward.y, 1 + forward.z - right.x - up.y, right.y - up.x};
    return q.Normalized();
}

}  // namespace

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed) {
    return Damp(current, target, velocity, smoothTime, deltaTime, maxSpeed);
}

double SmoothDamp(double current, double target, double& velocity, double smoothTime, double deltaTime,
                  double maxSpeed) {
    return Damp(current, target, velocity, smoothTime, deltaTime, maxSpeed);
}

// Vectors

Vec2 Vec2::Normalized() const { return Direction(*this); }

Vec3 Vec3::Normalized() const { return Direction(*this); }

float Angle(Vec2 a, Vec2 b) { return Angle(Vec3(a), Vec3(b)); }

float Angle(const Vec3& a, const Vec3& b) {
    const Vec3 from = a.Normalized(), to = b.Normalized();
    // atan2 of sine and cosine stays precise near 0 and 180 degrees, where acos would lose digits,
    // and it gives 0 for a zero vector.
    return static_cast<float>(std::atan2(Cross(from, to).Length(), Dot(from, to)) * RadiansToDegrees);
}

Vec2 MoveTowards(Vec2 current, Vec2 target, float maxStep) { return Step(current, target, maxStep); }

Vec3 MoveTowards(const Vec3& current, const Vec3& target, float maxStep) { return Step(current, target, maxStep); }

Vec2 SmoothDamp(Vec2 current, Vec2 target, Vec2& velocity, float smoothTime, float deltaTime, float maxSpeed) {
    return Damp(current, target, velocity, smoothTime, deltaTime, maxSpeed);
}

Vec3 SmoothDamp(const Vec3& current, const Vec3& target, Vec3& velocity, float smoothTime, float deltaTime,
                float maxSpeed) {
    return Damp(current, target, velocity, smoothTime, deltaTime, maxSpeed);
}

// Rotations

Quat Quat::Euler(float x, float y, float z) {
    // The rightmost factor acts first, so this order of factors is what makes z turn first and y
    // last. EulerAngles takes the angles apart on the same assumption.
    return AngleAxis(y, Vec3::Up) * AngleAxis(x, Vec3::Right) * AngleAxis(z, Vec3::Forward);
}

Quat Quat::AngleAxis(float degrees, const Vec3& axis) {
    const Vec3 direction = axis.Normalized();
    if (direction.SquaredLength() == 0) return {};
    // A quaternion holds the sine and cosine of half the angle: 90 degrees about +y gives y = w =
    // 0.707.
    const double half = degrees * DegreesToRadians / 2;
    const Vec3 part = direction * static_cast<float>(std::sin(half));
    return {part.x, part.y, part.z, static_cast<float>(std::cos(half))};
}

Quat Quat::LookRotation(const Vec3& direction, const Vec3& up) {
    const Vec3 forward = direction.Normalized();
    if (forward.SquaredLength() == 0) return {};
    const Vec3 right = Cross(up.Normalized(), forward).Normalized();
    // If up is parallel to the direction, it can't settle the roll, so the shortest turn from +z
    // is used instead.
    if (right.SquaredLength() == 0) return FromTo(Vec3::Forward, forward);
    // The up axis is computed anew, because the given one need not be perpendicular to forward.
    return FromAxes(right, Cross(forward, right), forward);
}

Quat Quat::FromTo(const Vec3& from, const Vec3& to) {
    const Vec3 a = from.Normalized(), b = to.Normalized();
    if (a.SquaredLength() == 0 || b.SquaredLength() == 0) return {};
    const float dot = Dot(a, b);
    if (dot > -0.999999f) {
        const Vec3 axis = Cross(a, b);
        // The cross product has length sin θ and 1 + dot is 1 + cos θ, which stand in the ratio of
        // sin(θ/2) to cos(θ/2). Normalising therefore yields the half angle without trigonometry:
        // +x to +y gives (0, 0, 1, 1), then z = w = 0.707.
        return Quat(axis.x, axis.y, axis.z, 1 + dot).Normalized();
    }
    // Opposite directions: any perpendicular axis will do.
    const Vec3 axis = Cross(std::abs(a.y) < 0.9f ? Vec3::Up : Vec3::Right, a);
    return AngleAxis(180, axis);
}

Vec3 Quat::EulerAngles() const {
    const double x = this->x, y = this->y, z = this->z, w = this->w;
    // The needed components of the rotated +x, +y and +z axes.
    const double rightY = 2 * (x * y + w * z), upY = 1 - 2 * (x * x + z * z);
    const double forwardX = 2 * (x * z + w * y), forwardY = 2 * (y * z - w * x), forwardZ = 1 - 2 * (x * x + y * y);
    // The cosine of the pitch. As it is never negative, the pitch stays within 90 degrees of
    // level: Euler(100, 0, 0) comes back as pitch 80 with yaw and roll 180, the same rotation.
    const double level = std::hypot(rightY, upY);

    const float pitch = ToAngle(std::atan2(-forwardY, level));
    if (level > 1e-4) return {pitch, ToAngle(std::atan2(forwardX, forwardZ)), ToAngle(std::atan2(rightY, upY))};
    // Looking straight up or down, yaw and roll turn about the same axis. All of it is returned as yaw.
    const double rightX = 1 - 2 * (y * y + z * z), rightZ = 2 * (x * z - w * y);
    // With roll taken as 0, the rotated +x axis lies level and shows the yaw.
    return {pitch, ToAngle(std::atan2(-rightZ, rightX)), 0};
}

Quat Quat::Normalized() const {
    const float length = std::sqrt(Dot(*this, *this));
    return length > 1e-10f ? Quat(x / length, y / length, z / length, w / length) : Quat();
}

// The product is normalised so that rounding errors don't build up over a long chain of rotations.
Quat operator*(const Quat& a, const Quat& b) {
    return Quat(a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,  //
                a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,  //
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x,  //
                a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z)
        .Normalized();
}

Vec3 operator*(const Quat& rotation, const Vec3& v) {
    const Vec3 axis(rotation.x, rotation.y, rotation.z);
    // Gives the same result as q * v * q⁻¹ with two cross products. This holds for a rotation of
    // length 1.
    const Vec3 turn = Cross(axis, v) * 2;
    return v + turn * rotation.w + Cross(axis, turn);
}

float Angle(const Quat& a, const Quat& b) {
    const Quat turn = a.Inverse() * b;
    // q and -q are the same rotation. Without the absolute value, w = -1 would give 360 degrees
    // instead of 0.
    return static_cast<float>(2 * std::atan2(Vec3(turn.x, turn.y, turn.z).Length(), std::abs(turn.w)) *
                              RadiansToDegrees);
}

namespace {

Quat Mix(const Quat& a, float shareA, const Quat& b, float shareB) {
    return Quat(a.x * shareA + b.x * shareB, a.y * shareA + b.y * shareB, a.z * shareA + b.z * shareB,
                a.w * shareA + b.w * shareB)
        .Normalized();
}

}  // namespace

Quat Lerp(const Quat& a, const Quat& b, float t) {
    t = Clamp01(t);
    // A negative share of b blends with -b, the same rotation on the nearer side, which makes the
    // turn take the shorter way.
    return Mix(a, 1 - t, b, Dot(a, b) < 0 ? -t : t);
}

Quat Slerp(const Quat& a, const Quat& b, float t) {
    t = Clamp01(t);
    const float dot = std::abs(Dot(a, b));
    if (dot > 0.9995f)  // for such a small angle, Lerp gives the same result
        return Lerp(a, b, t);
    // This is half the angle between the rotations. The check above keeps its sine away from 0.
    // For rotations 90 degrees apart it is 45 degrees, and t = 0.5 gives both shares 0.383 / 0.707
    // = 0.541.
    const float angle = std::acos(dot);
    const float shareB = std::sin(t * angle) / std::sin(angle);
    return Mix(a, std::sin((1 - t) * angle) / std::sin(angle), b, Dot(a, b) < 0 ? -shareB : shareB);
}

Quat RotateTowards(const Quat& from, const Quat& to, float maxDegrees) {
    const float angle = Angle(from, to);
    // For 90 degrees and a maxDegrees of 30, t is 1/3. A negative maxDegrees is clamped to t = 0
    // by Slerp, so the rotation stays where it is.
    return angle <= maxDegrees || angle == 0 ? to : Slerp(from, to, maxDegrees / angle);
}

// Shapes

Plane::Plane(const Vec3& normal, const Vec3& point)
    : normal(normal.Normalized()), distance(-Dot(this->normal, point)) {}

std::optional<float> Plane::Hit(const Ray& ray) const {
    // Positive when the ray runs against the normal. Both sides of the plane work: 5 above and
    // heading straight down gives 5 / 1, 5 below and heading up gives -5 / -1.
    const float approach = -Dot(normal, ray.direction);
    if (std::abs(approach) < 1e-8f) return std::nullopt;
    const float distance = DistanceTo(ray.origin) / approach;
    return distance >= 0 ? std::optional(distance) : std::nullopt;
}

namespace {

Vec3 Smaller(const Vec3& a, const Vec3& b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }

Vec3 Larger(const Vec3& a, const Vec3& b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }

}  // namespace

bool Bounds::Contains(const Vec3& point) const {
    const Vec3 away = point - center;
    return std::abs(away.x) <= extents.x && std::abs(away.y) <= extents.y && std::abs(away.z) <= extents.z;
}

bool Bounds::Intersects(const Bounds& other) const {
    // Two boxes overlap when the centre of one lies in the other, enlarged by the first one's
    // extents. The constructor takes a full size, hence the doubling. Boxes that merely touch
    // count as intersecting.
    return Bounds(center, (extents + other.extents) * 2).Contains(other.center);
}

// A default Bounds is a point at the origin, so growing one keeps the origin inside. Start from
// the first point instead to enclose just the given points.
void Bounds::Include(const Vec3& point) { *this = FromMinMax(Smaller(Min(), point), Larger(Max(), point)); }

void Bounds::Include(const Bounds& other) {
    *this = FromMinMax(Smaller(Min(), other.Min()), Larger(Max(), other.Max()));
}

// Matrices

Matrix Matrix::TRS(const Vec3& position, const Quat& rotation, const Vec3& scale) {
    // The columns of the matrix are the images of the three scaled axes, followed by the position.
    const Vec3 right = rotation * Vec3(scale.x, 0, 0);
    const Vec3 up = rotation * Vec3(0, scale.y, 0);
    const Vec3 forward = rotation * Vec3(0, 0, scale.z);
    return {{right.x, right.y, right.z, 0, up.x, up.y, up.z, 0, forward.x, forward.y, forward.z, 0, position.x,
             position.y, position.z, 1}};
}

Matrix Matrix::Perspective(float verticalDegrees, float aspect, float near, float far) {
    const float height = static_cast<float>(1 / std::tan(verticalDegrees * DegreesToRadians / 2));
    const float depth = far - near;
    // The 1 in the third column copies z into w, by which Project divides. With near 1 and far 3
    // the depth terms are 2 and -3: z = 1 gives -1 / 1 = -1, and z = 3 gives 3 / 3 = 1.
    return {
        {height / aspect, 0, 0, 0, 0, height, 0, 0, 0, 0, (far + near) / depth, 1, 0, 0, -2 * far * near / depth, 0}};
}

Matrix Matrix::Orthographic(float left, float right, float bottom, float top, float near, float far) {
    const float width = right - left, height = top - bottom, depth = far - near;
    // Scales each range to a width of 2 and centres it: left 0 and right 10 give 0.2 * x - 1. The
    // last row stays 0, 0, 0, 1, so Project divides by 1.
    return {{2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / depth, 0, -(right + left) / width,
             -(top + bottom) / height, -(far + near) / depth, 1}};
}

Matrix Matrix::Inverse() const {
    // The 2 × 2 determinants of two neighbouring rows, which all the cofactors share.
    const auto pair = [this](int row, int a, int b) {
        const double left = double((*this)(row, a)) * (*this)(row + 1, b);
        return left - double((*this)(row, b)) * (*this)(row + 1, a);
    };
    const double s0 = pair(0, 0, 1), s1 = pair(0, 0, 2), s2 = pair(0, 0, 3);
    const double s3 = pair(0, 1, 2), s4 = pair(0, 1, 3), s5 = pair(0, 2, 3);
    const double c5 = pair(2, 2, 3), c4 = pair(2, 1, 3), c3 = pair(2, 1, 2);
    const double c2 = pair(2, 0, 3), c1 = pair(2, 0, 2), c0 = pair(2, 0, 1);
    const double determinant = s0 * c5 - s1 * c4 + s2 * c3 + s3 * c2 - s4 * c1 + s5 * c0;
    // A tiny determinant can be non-zero and still have an infinite reciprocal, so that is tested
    // too. The test also catches NaN.
    if (determinant == 0 || !std::isfinite(1 / determinant)) return {{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}};

    const double f = 1 / determinant;
    const Matrix& a = *this;
    Matrix r;
    // Each element is a cofactor at its transposed place, divided by the determinant. The first
    // two columns use the determinants of the lower rows, the last two those of the upper rows.
    r(0, 0) = static_cast<float>((a(1, 1) * c5 - a(1, 2) * c4 + a(1, 3) * c3) * f);
    r(0, 1) = static_cast<float>((-a(0, 1) * c5 + a(0, 2) * c4 - a(0, 3) * c3) * f);
    r(0, 2) = static_cast<float>((a(3, 1) * s5 - a(3, 2) * s4 + a(3, 3) * s3) * f);
    r(0, 3) = static_cast<float>((-a(2, 1) * s5 + a(2, 2) * s4 - a(2, 3) * s3) * f);
    r(1, 0) = static_cast<float>((-a(1, 0) * c5 + a(1, 2) * c2 - a(1, 3) * c1) * f);
    r(1, 1) = static_cast<float>((a(0, 0) * c5 - a(0, 2) * c2 + a(0, 3) * c1) * f);
    r(1, 2) = static_cast<float>((-a(3, 0) * s5 + a(3, 2) * s2 - a(3, 3) * s1) * f);
    r(1, 3) = static_cast<float>((a(2, 0) * s5 - a(2, 2) * s2 + a(2, 3) * s1) * f);
    r(2, 0) = static_cast<float>((a(1, 0) * c4 - a(1, 1) * c2 + a(1, 3) * c0) * f);
    r(2, 1) = static_cast<float>((-a(0, 0) * c4 + a(0, 1) * c2 - a(0, 3) * c0) * f);
    r(2, 2) = static_cast<float>((a(3, 0) * s4 - a(3, 1) * s2 + a(3, 3) * s0) * f);
    r(2, 3) = static_cast<float>((-a(2, 0) * s4 + a(2, 1) * s2 - a(2, 3) * s0) * f);
    r(3, 0) = static_cast<float>((-a(1, 0) * c3 + a(1, 1) * c1 - a(1, 2) * c0) * f);
    r(3, 1) = static_cast<float>((a(0, 0) * c3 - a(0, 1) * c1 + a(0, 2) * c0) * f);
    r(3, 2) = static_cast<float>((-a(3, 0) * s3 + a(3, 1) * s1 - a(3, 2) * s0) * f);
    r(3, 3) = static_cast<float>((a(2, 0) * s3 - a(2, 1) * s1 + a(2, 2) * s0) * f);
    return r;
}

// Leaves out the bottom row, so it suits matrices such as those of TRS. A perspective matrix needs
// Project.
Vec3 Matrix::Point(const Vec3& point) const { return Direction(point) + Position(); }

Vec3 Matrix::Direction(const Vec3& d) const {
    return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z,
            m[2] * d.x + m[6] * d.y + m[10] * d.z};
}

Vec3 Matrix::Project(const Vec3& point) const {
    const float depth = m[3] * point.x + m[7] * point.y + m[11] * point.z + m[15];
    // A point behind a perspective camera has a negative depth, so its x and y come out mirrored.
    return depth == 0 ? Vec3() : Point(point) / depth;
}

// LookRotation normalises both columns, so positive scales drop out. The +x column isn't read.
Quat Matrix::Rotation() const { return Quat::LookRotation({m[8], m[9], m[10]}, {m[4], m[5], m[6]}); }

Vec3 Matrix::Scale() const {
    return {Vec3(m[0], m[1], m[2]).Length(), Vec3(m[4], m[5], m[6]).Length(), Vec3(m[8], m[9], m[10]).Length()};
}

Matrix operator*(const Matrix& a, const Matrix& b) {
    Matrix product;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row)
            product(row, column) = a(row, 0) * b(0, column) + a(row, 1) * b(1, column) + a(row, 2) * b(2, column) +
                                   a(row, 3) * b(3, column);
    return product;
}

}  // namespace base
