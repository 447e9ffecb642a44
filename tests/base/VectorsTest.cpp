#include <gtest/gtest.h>

#include <cmath>
#include <ostream>

#include "base/vectors.h"

namespace base {

namespace {

/// Rotated unit vectors have rounding errors of about 1e-7, and the comparison tolerates 1e-5.
constexpr Vec3 right = Vec3::Right, up = Vec3::Up, forward = Vec3::Forward;

TEST(Vectors, TurnsAreLeftHanded) {
    const struct {
        Vec3 degrees, from, to;
    } cases[] = {
        {{0, 90, 0}, forward, right},  // yaw to the right
        {{90, 0, 0}, forward, -up},    // pitch down
        {{0, 0, 90}, right, up},       // roll
        {{0, 90, 90}, right, up},      // the roll comes first, and up is the axis of the yaw
        {{90, 90, 0}, up, right},      // first the pitch, then the yaw
    };
    for (const auto& c : cases) EXPECT_EQ(Quat::Euler(c.degrees) * c.from, c.to) << testing::PrintToString(c.degrees);
    EXPECT_EQ(Cross(up, forward), right);
    EXPECT_EQ(Quat::AngleAxis(90, up) * forward, right);
    EXPECT_EQ((Quat::AngleAxis(90, up) * Quat::AngleAxis(90, right)) * forward, -up);
}

TEST(Vectors, EulerAnglesReadBack) {
    for (int x = -80; x <= 80; x += 20)
        for (int y = 0; y < 360; y += 30)
            for (int z = 0; z < 360; z += 45) {
                const Vec3 angles = Quat::Euler(x, y, z).EulerAngles();
                EXPECT_NEAR(DeltaAngle(angles.x, x), 0, 1e-3);
                EXPECT_NEAR(DeltaAngle(angles.y, y), 0, 1e-3);
                EXPECT_NEAR(DeltaAngle(angles.z, z), 0, 1e-3);
                for (const float angle : {angles.x, angles.y, angles.z})
                    EXPECT_TRUE(angle >= 0 && angle < 360) << angle;
            }
    EXPECT_EQ(Quat::Euler(-10, 0, 0).EulerAngles().y, 0);
    EXPECT_NEAR(Quat::Euler(0, -90, 0).EulerAngles().y, 270, 1e-3);
}

TEST(Vectors, StraightUpAndDownReadBackAsTheSameTurn) {
    for (const float pitch : {90.0f, -90.0f})
        for (int yaw = 0; yaw < 360; yaw += 40)
            for (int roll = 0; roll < 360; roll += 70) {
                const Quat turn = Quat::Euler(pitch, yaw, roll);
                EXPECT_LT(Angle(Quat::Euler(turn.EulerAngles()), turn), 0.1f) << pitch << ' ' << yaw << ' ' << roll;
            }
}

TEST(Vectors, LookRotation) {
    EXPECT_EQ(Quat::LookRotation({}), Quat());
    EXPECT_EQ(Quat::LookRotation(right), Quat::Euler(0, 90, 0));
    EXPECT_EQ(Quat::LookRotation(forward, right) * up, right);
    const Vec3 directions[] = {right, -right, up, -up, forward, -forward, {1, 2, 3}, {-1, 0.1f, -5}, {0, -1, 0.001f}};
    for (const auto& direction : directions) {
        const Quat look = Quat::LookRotation(direction);
        EXPECT_EQ(look * forward, direction.Normalized()) << testing::PrintToString(direction);
        EXPECT_GE((look * up).y, -1e-5f) << "upside down";
        EXPECT_EQ(Quat::FromTo(right, direction) * right, direction.Normalized());
    }
}

TEST(Vectors, TurningTakesTheShorterWay) {
    const Quat a = Quat::Euler(0, 350, 0), b = Quat::Euler(0, 30, 0);
    EXPECT_NEAR(Angle(a, b), 40, 1e-3);
    EXPECT_EQ(Slerp(a, b, 0.25f), Quat());
    EXPECT_EQ(Lerp(a, b, 0.5f), Quat::Euler(0, 10, 0));
    EXPECT_EQ(Lerp(a, b, 7), b);
    EXPECT_EQ(RotateTowards(a, b, 10), Quat());
    EXPECT_EQ(RotateTowards(a, b, 60), b);
    EXPECT_EQ(Slerp(Quat::Euler(0, 0, 0), Quat::Euler(0, 90, 0), 1 / 3.0f), Quat::Euler(0, 30, 0));

    Quat turned;
    for (int i = 0; i < 36000; ++i) turned = Quat::Euler(0, 1, 0) * turned;
    EXPECT_NEAR(Dot(turned, turned), 1, 1e-5);
}

TEST(Vectors, EqualityForgivesRounding) {
    EXPECT_EQ(Vec3(1, 2, 3), Vec3(1, 2, 3.000009f));
    EXPECT_NE(Vec3(1, 2, 3), Vec3(1, 2, 3.00002f));
    EXPECT_NE(Vec2(0, 0), Vec2(0, 0.00002f));
    const Quat turn = Quat::Euler(10, 20, 30);
    EXPECT_EQ(turn, Quat(-turn.x, -turn.y, -turn.z, -turn.w));
    EXPECT_NE(turn, Quat::Euler(10, 20.5f, 30));
    EXPECT_TRUE(Approximately(1000000, 1000000.5));
    EXPECT_FALSE(Approximately(1, 1.00001));
    EXPECT_FALSE(Approximately(0, 1e-7));
}

TEST(Vectors, NumbersOnTheirWay) {
    EXPECT_EQ(Lerp(10, 20, 0.5), 15);
    EXPECT_EQ(Lerp(10, 20, 5), 20);
    EXPECT_EQ(SmoothStep(0, 2, 0.5f), 1);
    EXPECT_FLOAT_EQ(SmoothStep(0, 1, 0.25f), 0.15625f);
    EXPECT_EQ(InverseLerp(10, 20, 12.5), 0.25);
    EXPECT_EQ(InverseLerp(3, 3, 3), 0);
    EXPECT_EQ(MoveTowards(0, -10, 3), -3);
    EXPECT_EQ(MoveTowards(9, 10, 3), 10);
    EXPECT_EQ(MoveTowards(Vec3(0, 0, 0), Vec3(0, 10, 0), 4), Vec3(0, 4, 0));
    EXPECT_EQ(MoveTowards(Vec3(1, 1, 1), Vec3(1, 1, 1), 0), Vec3(1, 1, 1));
    EXPECT_EQ(Repeat(370, 360), 10);
    EXPECT_EQ(Repeat(-10, 360), 350);
    EXPECT_EQ(Repeat(5, 0), 0);
    EXPECT_LT(Repeat(-1e-20, 360), 360);
    EXPECT_EQ(DeltaAngle(350, 10), 20);
    EXPECT_EQ(DeltaAngle(10, 350), -20);
}

TEST(Vectors, SmoothDampArrivesWithoutPassing) {
    for (const float deltaTime : {0.001f, 1 / 60.0f, 0.33f, 5.0f}) {
        float value = 0, velocity = 0, previous = 0;
        for (float time = 0; time < 3; time += deltaTime) {
            value = SmoothDamp(value, 10.0f, velocity, 0.3f, deltaTime);
            EXPECT_GE(value, previous);
            EXPECT_LE(value, 10);
            previous = value;
        }
        EXPECT_NEAR(value, 10, 0.05) << deltaTime;
    }
    float velocity = 0;
    EXPECT_EQ(SmoothDamp(1.0f, 10.0f, velocity, 0.3f, 0.0f), 1) << "a paused frame moves nothing";
    EXPECT_EQ(velocity, 0);

    Vec3 place, speed;
    for (int i = 0; i < 200; ++i) {
        const Vec3 next = SmoothDamp(place, Vec3(100, 0, 0), speed, 0.1f, 0.1f, 20);
        EXPECT_LE(Distance(next, place), 2.01f) << "faster than allowed";
        place = next;
    }
    EXPECT_NEAR(place.x, 100, 0.1);
}

TEST(Vectors, RaysMeetPlanes) {
    const Plane ground(up, {0, 1, 0});
    EXPECT_EQ(ground.DistanceTo({5, 3, 5}), 2);
    EXPECT_EQ(ground.Hit({{0, 5, 0}, -up}), 4);
    EXPECT_FALSE(ground.Hit({{0, 5, 0}, up}));
    EXPECT_FALSE(ground.Hit({{0, 5, 0}, right}));
}

TEST(Vectors, BoxesGrowContainAndIntersect) {
    Bounds box({0, 0, 0}, {2, 2, 2});
    box.Include({5, 0, 0});
    EXPECT_EQ(box, Bounds::FromMinMax({-1, -1, -1}, {5, 1, 1}));
    EXPECT_TRUE(box.Contains({4, 1, -1}));
    EXPECT_TRUE(box.Intersects({{6, 0, 0}, {3, 1, 1}}));
    EXPECT_FALSE(box.Intersects({{8, 0, 0}, {3, 1, 1}}));
}

TEST(Vectors, MatricesPlaceAndTakeBack) {
    const Quat turn = Quat::Euler(20, 130, 250);
    const Matrix place = Matrix::TRS({3, -4, 5}, turn, {2, 0.5f, 3});
    const Vec3 point(1, 2, 3);
    EXPECT_EQ(place.Point(point), Vec3(3, -4, 5) + turn * Vec3(2, 1, 9));
    EXPECT_EQ(place.Inverse().Point(place.Point(point)), point);
    EXPECT_EQ(place.Position(), Vec3(3, -4, 5));
    EXPECT_EQ(place.Rotation(), turn);
    EXPECT_EQ(place.Scale(), Vec3(2, 0.5f, 3));

    const Matrix parent = Matrix::TRS({1, 0, 0}, Quat::Euler(0, 90, 0), Vec3::One);
    EXPECT_EQ((parent * place).Point(point), parent.Point(place.Point(point)));
    EXPECT_EQ(Matrix::TRS({1, 2, 3}, {}, {1, 0, 1}).Inverse().Point(point), Vec3()) << "flattened";
}

TEST(Vectors, ViewsRunFromNearToFar) {
    const Matrix view = Matrix::Perspective(90, 2, 1, 100);
    EXPECT_EQ(view.Project({0, 0, 1}), Vec3(0, 0, -1));
    EXPECT_EQ(view.Project({0, 0, 100}), Vec3(0, 0, 1));
    EXPECT_EQ(view.Project({20, 10, 10}).XY(), Vec2(1, 1)) << "top right corner";
    EXPECT_EQ(view.Project({0, 0, 0}), Vec3());
    EXPECT_EQ(view.Inverse().Project(view.Project({2, 1, 5})), Vec3(2, 1, 5));

    const Matrix flat = Matrix::Orthographic(0, 1024, 0, 768, -1, 1);
    EXPECT_EQ(flat.Project({1024, 0, 1}), Vec3(1, -1, 1));
    EXPECT_EQ(flat.Project({512, 384, 0}), Vec3());
}

}  // namespace
}  // namespace base
