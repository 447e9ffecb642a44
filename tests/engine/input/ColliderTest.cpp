#include "engine/drawing/madeup/Shape.h"
#include "engine/input/Physics.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class Rays : public testing::Test {
protected:
    BoxCollider& AddBox(std::string name, const Vec3& place, const Vec3& size = Vec3::One) {
        auto& box = engine.Add<BoxCollider>(std::move(name));
        box.Transform().SetPosition(place);
        box.SetSize(size);
        return box;
    }
    static std::string HitBy(const Ray& ray, float distance = Collider::Infinite, uint32_t mask = Layers::All) {
        const auto hit = Physics::Raycast(ray, distance, mask);
        return hit ? hit->collider->Name() : "nothing";
    }

    static constexpr Ray Forward{{0, 0, -10}, Vec3::Forward};
    SteppedEngine engine;
};

TEST_F(Rays, TheNearestIsHit) {
    AddBox("Far", {0, 0, 5});
    BoxCollider& near = AddBox("Near", {0, 0, 0}, {2, 2, 2});
    near.Object().SetLayer(Layers::UI);
    const auto hit = Physics::Raycast(Forward);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &near);
    EXPECT_EQ(hit->point, Vec3(0, 0, -1));
    EXPECT_FLOAT_EQ(hit->distance, 9);
    EXPECT_EQ(hit->triangleIndex, -1);
    EXPECT_EQ(HitBy(Forward, 8.9f), "nothing");
    EXPECT_EQ(HitBy(Forward, Collider::Infinite, Layers::MaskOf(Layers::Default)), "Far");
    const auto all = Physics::RaycastAll(Forward);
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[1].collider->Name(), "Far");

    near.Transform().SetPosition({3, 0, 0});
    EXPECT_EQ(HitBy(Forward), "Far") << "a move counts at once";
    near.Transform().SetPosition({0, 0, 0});
    near.SetEnabled(false);
    EXPECT_EQ(HitBy(Forward), "Far");
    EXPECT_TRUE(near.Raycast(Forward)) << "asked alone, it answers all the same";
}

TEST_F(Rays, BoxesTurnAndGrowWithTheirObject) {
    BoxCollider& box = AddBox("Box", {0, 0, 0}, {4, 1, 1});
    box.SetCenter({0, 0.5f, 0});
    box.Transform().SetEulerAngles({0, 90, 0});
    box.Transform().SetLocalScale({1, 2, 1});
    EXPECT_FLOAT_EQ(Physics::Raycast({{0, 0.5f, -10}, Vec3::Forward})->distance, 8);
    EXPECT_EQ(HitBy({{0, 1.9f, -10}, Vec3::Forward}), "Box");
    EXPECT_EQ(HitBy({{1, 0.5f, -10}, Vec3::Forward}), "nothing");
    EXPECT_EQ(box.Bounds().Min(), Vec3(-0.5f, 0, -2));
    box.Transform().SetLocalScale({0, 0, 0});
    EXPECT_EQ(HitBy({{0, 0, -10}, Vec3::Forward}), "nothing") << "what is shrunk away can't be hit";
}

TEST_F(Rays, ARayLeavesWhatItStartsIn) {
    Shape shape;
    shape.Box({}, {2, 2, 2}, Color::White);
    auto& mesh = engine.Add<MeshCollider>("Mesh");
    const Ptr<Mesh> cube = shape.Finish("Cube");
    mesh.SetSharedMesh(cube);
    AddBox("Box", {0, 0, 0}, {2, 2, 2});
    EXPECT_EQ(HitBy({{0.2f, 0.1f, 0}, Vec3::Forward}), "nothing");
    AddBox("Wall", {0, 0, 5});
    EXPECT_EQ(HitBy({{0.2f, 0.1f, 0}, Vec3::Forward}), "Wall");

    const auto hit = mesh.Raycast({{0.5f, 0.2f, -10}, Vec3::Forward});
    ASSERT_TRUE(hit);
    EXPECT_FLOAT_EQ(hit->distance, 9);
    EXPECT_EQ(hit->triangleIndex, 1);
    EXPECT_FALSE(mesh.Raycast({{0.5f, 0.2f, -10}, Vec3::Forward}, 8));
}

TEST_F(Rays, AnOpenSurfaceIsMetFromBothSides) {
    Shape shape;
    shape.Triangle({-5, 0, -5}, {0, 0, 5}, {5, 0, -5}, Color::White);
    auto& ground = engine.Add<MeshCollider>("Ground");
    const Ptr<Mesh> sheet = shape.Finish("Sheet");
    ground.SetSharedMesh(sheet);
    for (const float height : {3.0f, -3.0f}) {
        const auto hit = Physics::Raycast({{0, height, 0}, {0, -height / 3, 0}});
        ASSERT_TRUE(hit) << "from " << height;
        EXPECT_FLOAT_EQ(hit->distance, 3);
        EXPECT_EQ(hit->triangleIndex, 0);
    }
}

}  // namespace
