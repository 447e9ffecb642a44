/*
 * Checks what Instantiate makes of an object tree that a Builder has made as a template. Fill sets
 * up a root with one child and a Card on both, with references that point inside the tree, outside
 * it and nowhere. The first test then reads the copy field by field against that source; the
 * second copies live objects under a parent or to a given place.
 */
#include "engine/scene/Component.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class IThing {
public:
    virtual ~IThing() = default;
};

struct Note {
    std::string text;
    Ref<SceneObject> about;
    std::vector<Note> more;
    FIELDS(text, about, more)
};

class Card final : public Component, public IThing {
public:
    int number = 0;
    std::vector<std::string> words;
    Ref<Card> next;
    Ref<IThing> thing;
    std::vector<Ref<SceneObject>> objects;
    OrderedMap<std::string, Ref<SceneObject>> byName;
    Ptr<Note> note;
    std::optional<Note> maybe;
    // Left out of FIELDS, so a copy does not receive it: the template holds 9 and the copy still
    // has the initial 0.
    int notDescribed = 0;
    FIELDS(number, words, next, thing, objects, byName, note, maybe)

    void OnCreated() override { SteppedEngine::Record(next ? "created with its reference" : "created"); }
};

SceneObject& Fill(Builder& builder, SceneObject& outside) {
    SceneObject& root = builder.Add("Card");
    SceneObject& child = builder.Add("Child", &root);
    Card& card = static_cast<Card&>(builder.Add(root, Class::Of<Card>()));
    Card& other = static_cast<Card&>(builder.Add(child, Class::Of<Card>()));
    root.Transform().SetLocalPosition({1, 2, 3});
    other.SetEnabled(false);
    card.number = 5;
    card.words = {"a", "b"};
    card.next = other;
    card.thing = other;
    // One reference of each kind: the child must be replaced by its copy, the outside object must
    // stay the same one, and null must stay null.
    card.objects = {child, outside, nullptr};
    card.byName = {{"root", root}};
    card.note = Make<Note>(Note{"first", child, {{"inner", child, {}}}});
    card.maybe = Note{"maybe", root, {}};
    card.notDescribed = 9;
    return root;
}

}  // namespace

TEST(Copy, ReferencesInsideTheSourcePointIntoTheCopy) {
    SteppedEngine engine;
    SceneObject& outside = SceneObject::Make("outside");
    Builder builder(nullptr);
    SceneObject& source = Fill(builder, outside);
    builder.Finish();
    EXPECT_EQ(engine.Recorded(), "") << "no hook of a template runs";
    EXPECT_TRUE(source.IsTemplate());
    const Card& original = *source.Get<Card>();

    SceneObject& copy = *Instantiate(&source);
    // The root's card is created before the child's, and its fields are filled in by then: `next`
    // is already set when OnCreated runs. The child's card has no `next`, so it records the plain
    // text.
    EXPECT_EQ(engine.Recorded(), "created with its reference, created");
    EXPECT_EQ(copy.Name(), "Card(Clone)");
    EXPECT_EQ(copy.Scene(), &Scenes::Active());
    EXPECT_EQ(copy.Transform().Position(), Vec3(1, 2, 3));
    SceneObject* const child = copy.Child("Child");
    EXPECT_FALSE(child->Get<Card>()->IsEnabled());

    const Card& card = *copy.Get<Card>();
    EXPECT_EQ(card.number, 5);
    EXPECT_EQ(card.words, original.words);
    EXPECT_EQ(card.next, child->Get<Card>());
    EXPECT_EQ(card.thing.Get(), child->Get<Card>());
    EXPECT_EQ(card.objects, (std::vector<Ref<SceneObject>>{child, outside, nullptr}));
    EXPECT_EQ(card.byName.At("root"), &copy);
    EXPECT_EQ(card.maybe->about, &copy);
    EXPECT_EQ(card.notDescribed, 0);
    ASSERT_NE(card.note, original.note) << "a record belongs to one card";
    EXPECT_EQ(card.note->text, "first");
    EXPECT_EQ(card.note->about, child);
    EXPECT_EQ(card.note->more.at(0).about, child);
    EXPECT_EQ(original.note->about, source.Child("Child"));
    source.Destroy();
}

TEST(Copy, TakesAParentOrAPlaceAndGivesTheSameComponent) {
    SteppedEngine engine;
    Card& first = engine.Add<Card>("Live");
    // A second Card on the same object tells the two apart: copying it must return the copy with
    // number 2, not that of the first Card, which has 0.
    Card& second = first.Object().AddComponent<Card>();
    second.number = 2;
    SceneObject& parent = SceneObject::Make("parent");
    parent.Transform().SetPosition({10, 0, 0});
    first.Transform().SetLocalPosition({1, 0, 0});

    const Card* copy = Instantiate(&second, &parent);
    EXPECT_EQ(copy->number, 2);
    EXPECT_EQ(copy->Object().Parent(), &parent);
    EXPECT_EQ(copy->Transform().Position(), Vec3(11, 0, 0));

    const SceneObject* placed = Instantiate(&first.Object(), {3, 3, 3}, Quat::Euler(0, 90, 0), &parent);
    // A given place is in world space, so the parent's 10 along x is not added. The copy above
    // kept its local position instead: 10 + 1 = 11.
    EXPECT_EQ(placed->Transform().Position(), Vec3(3, 3, 3));
    EXPECT_EQ(placed->Transform().Forward(), Vec3::Right);

    EXPECT_EQ(Instantiate(static_cast<const SceneObject*>(nullptr)), nullptr);
    EXPECT_EQ(Instantiate(static_cast<const Card*>(nullptr)), nullptr);
    Instantiate(&parent, &parent);  // a copy below its own source is made only once, without recursion
    EXPECT_EQ(parent.Children().size(), 3u);
}
