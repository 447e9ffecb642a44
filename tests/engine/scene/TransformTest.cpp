/*
 * Checks that the local and world values of a Transform agree while its parents move, turn, scale
 * or change, and that sibling lists keep their order. Parents with turns and scales come first,
 * then changes of parent that keep either the world or the local place, then moves within the
 * parent's list.
 */
#include "engine/scene/SceneObject.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

TEST(Transform, LocalAndWorldAgreeThroughTheFamily) {
    SteppedEngine engine;
    SceneObject& parent = SceneObject::Make("parent");
    SceneObject& child = SceneObject::Make("child", &parent);
    Transform& inner = child.Transform();
    parent.Transform().SetPosition({10, 0, 0});
    parent.Transform().SetEulerAngles({0, 90, 0});
    parent.Transform().SetLocalScale({2, 2, 2});
    inner.SetLocalPosition({0, 0, 1});
    EXPECT_EQ(inner.Position(), Vec3(12, 0, 0)) << "+z was turned to +x and doubled";
    EXPECT_EQ(inner.PointToLocal(inner.PointToWorld({1, 2, 3})), Vec3(1, 2, 3));
    EXPECT_EQ(inner.Forward(), Vec3::Right);
    EXPECT_EQ(inner.WorldScale(), Vec3(2, 2, 2));

    inner.SetPosition({0, 5, 0});
    EXPECT_EQ(inner.Position(), Vec3(0, 5, 0));
    inner.LookAt({0, 5, 7});
    // The target lies straight along +z, so the world rotation is none, although the parent is
    // turned by 90 degrees.
    EXPECT_EQ(inner.Rotation(), Quat());
    inner.Translate({0, 0, 2});
    EXPECT_EQ(inner.Position(), Vec3(0, 5, 2));

    const uint32_t version = inner.Version();
    // The child's local values do not change here, but its world place does, so its version must
    // rise.
    parent.Transform().SetLocalPosition({});
    EXPECT_GT(inner.Version(), version);
}

TEST(Transform, AMoveToAnotherParentKeepsOnePlace) {
    SteppedEngine engine;
    SceneObject& parent = SceneObject::Make("parent");
    // The turns are quarter and half turns, so the axes stay aligned and the uneven, partly
    // negative scale can be undone exactly. For y, 3 / 4 = 0.75.
    parent.Transform().SetLocal({5, 0, 0}, Quat::Euler(0, 180, 0), {2, 4, -2});
    SceneObject& child = SceneObject::Make("child");
    child.Transform().SetLocal({1, 2, 3}, Quat::Euler(0, 90, 0), {1, 3, 1});

    child.SetParent(&parent, Keep::World);
    EXPECT_EQ(child.Transform().Position(), Vec3(1, 2, 3));
    EXPECT_EQ(child.Transform().EulerAngles(), Vec3(0, 90, 0));
    EXPECT_EQ(child.Transform().WorldScale(), Vec3(1, 3, 1));
    EXPECT_EQ(child.Transform().LocalScale().y, 0.75f);

    const Vec3 local = child.Transform().LocalPosition();
    child.SetParent(nullptr, Keep::Local);
    // At the top level local and world are the same, so the child moves to its former local
    // position.
    EXPECT_EQ(child.Transform().Position(), local);
    EXPECT_EQ(child.Scene()->Roots().back(), &child);

    EXPECT_THROW(parent.SetParent(&parent), GameError);
    child.SetParent(&parent);
    EXPECT_THROW(parent.SetParent(&child), GameError);
}

TEST(Transform, SiblingsKeepTheirOrder) {
    SteppedEngine engine;
    SceneObject& parent = SceneObject::Make("parent");
    for (const char* name : {"a", "b", "c"}) SceneObject::Make(name, &parent);
    const auto order = [&] {
        std::string names;
        for (const SceneObject* child : parent.Children()) names += child->Name();
        return names;
    };
    parent.Child("c")->SetSiblingIndex(0);
    EXPECT_EQ(order(), "cab");
    parent.Child("c")->SetSiblingIndex(99);
    EXPECT_EQ(order(), "abc");
    parent.Child("a")->SetParent(&parent);  // moves it to the end
    EXPECT_EQ(order(), "bca");
    EXPECT_EQ(parent.Child("a")->SiblingIndex(), 2);
    parent.DetachChildren();
    EXPECT_EQ(order(), "");
    // The parent itself and its three former children.
    EXPECT_EQ(parent.Scene()->Roots().size(), 4u);
}
