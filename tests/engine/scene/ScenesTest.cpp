/*
 * Checks how scenes are loaded, replaced and unloaded, and how objects are looked up in them.
 * Maker functions registered with the engine build a scene through a Builder when it is loaded.
 * Loads and unloads asked for through Scenes return an operation and take effect in the next
 * engine step. Thing records its hooks, so the tests can compare the exact order in which old
 * objects end and new ones begin.
 */
#include "engine/scene/Component.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class IThing {
public:
    virtual ~IThing() = default;
    virtual int Number() const = 0;
};

class Thing final : public Component, public IThing {
public:
    int Number() const override { return 7; }
    void OnCreated() override { SteppedEngine::Record("created " + Name() + " in " + Object().SceneName()); }
    void OnStarted() override { SteppedEngine::Record("started " + Name()); }
    void OnDestroyed() override {
        SteppedEngine::Record("destroyed " + Name());
        // The Thing made here has `leaves` unset, so its own end makes nothing and the scene can
        // finish ending.
        if (leaves) SceneObject::Make("left behind").AddComponent<Thing>();
    }

    bool leaves = false;
};

class Host final : public Component {};

Scenes::Maker SceneWith(std::string name) {
    // The name is captured by value, since the maker runs only when the scene is loaded.
    return [name](Builder& builder) { builder.Add(builder.Add(name), Class::Of<Thing>()); };
}

Routine Change(std::string scene) {
    const auto operation = Scenes::LoadAsync(scene);
    co_yield operation;
    SteppedEngine::Record("went on in " + Scenes::Active().Name());
}

}  // namespace

TEST(Scenes, AChangeEndsTheOldSceneBeforeItMakesTheNewOne) {
    SteppedEngine engine;
    engine.AddScene("scenes/First", SceneWith("First"));
    engine.AddScene("scenes/Second", SceneWith("Second"));
    engine.AddScene("More", SceneWith("More"));
    engine.Load("scenes/First");
    engine.Load("More", true);
    EXPECT_EQ(Scenes::Active().Name(), "First");
    EXPECT_EQ(Scenes::Loaded().size(), 3u);
    // Called only to empty the record, so that the loads above do not show up in the comparison
    // below.
    engine.Recorded();

    Host& host = engine.Add<Host>("host");
    // Without this the host would end with scene First, and its routine with it, before it could
    // go on.
    host.Object().KeepAcrossScenes();
    const Ref<IThing> old = FindComponent<IThing>();
    FindComponent<Thing>()->leaves = true;
    // The path and extension are not part of the scene's name: registered as "scenes/Second", it
    // is loaded with an extension and is called Second.
    host.StartRoutine(Change("scenes/Second.tessan"));
    EXPECT_TRUE(old);
    engine.Step();
    EXPECT_FALSE(old);
    EXPECT_EQ(engine.Recorded(),
              "destroyed First, created left behind in First, destroyed More, destroyed left behind, "
              "created Second in Second, started Second, went on in Second");
    EXPECT_EQ(Scenes::Loaded().size(), 2u) << "the new one and that of kept objects";
    EXPECT_EQ(SceneObject::Find("host"), &host.Object());

    // A kept object that becomes a child of another object ends together with it.
    host.Object().SetParent(SceneObject::Find("Second"));
    const Ref<Host> watched = host;
    const auto unload = Scenes::UnloadAsync("scenes/Second");
    engine.Step();
    EXPECT_TRUE(unload->IsDone() && !unload->Failed());
    EXPECT_FALSE(watched);
    SceneObject::Make("there is always an active scene");
}

TEST(Scenes, AMissingOrBrokenSceneEndsTheOperationAsFailed) {
    SteppedEngine engine;
    engine.AddScene("Broken", [](Builder& builder) {
        // The object is made before the throw, so there is something half built to be dropped.
        builder.Add(builder.Add("half"), Class::Of<Thing>());
        throw GameError("Broken.json:3: no such class");
    });
    engine.Add<Host>("still here");
    const auto missing = Scenes::LoadAsync("Nowhere");
    engine.Expect("there is no scene Nowhere");
    engine.Step();
    EXPECT_TRUE(missing->IsDone() && missing->Failed());
    EXPECT_TRUE(SceneObject::Find("still here")) << "the old scene ends only when there is a new one";

    const auto broken = Scenes::LoadAsync("Broken", true);
    engine.Expect("Broken.json:3");
    engine.Step();
    EXPECT_EQ(broken->ErrorText(), "Broken.json:3: no such class");
    EXPECT_EQ(engine.Recorded(), "") << "no hook of what was half made has run";
    EXPECT_FALSE(SceneObject::Find("half"));
}

TEST(Scenes, TheFirstSceneIsMadeBeforeTheFirstFrame) {
    SteppedEngine engine({.firstScene = "Start"});
    engine.AddScene("Start", [](Builder& builder) {
        EXPECT_EQ(Player::Clock().FrameCount(), 0);
        SceneWith("boot")(builder);
    });
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "created boot in Start, started boot");

    engine.Player().Quit(3);
    EXPECT_EQ(engine.Player().Run(), 3);
}

TEST(Scenes, SearchesFollowTheOrderOfTheTree) {
    SteppedEngine engine;
    const auto tree = [](Builder& builder) {
        SceneObject& canvas = builder.Add("Canvas");
        builder.Add(builder.Add("Hidden", &canvas), Class::Of<Thing>());
        SceneObject& arrow = builder.Add("Arrow", &canvas);
        // A second Arrow beside the first one: only this one has a Sprite, and only the first has
        // a Host.
        builder.Add(builder.Add("Sprite", &builder.Add("Arrow", &canvas)), Class::Of<Thing>());
        canvas.Children()[0]->SetActive(false);
        builder.Add(arrow, Class::Of<Host>());
    };
    engine.AddScene("Tree", tree);
    SceneObject& kept = SceneObject::Make("Arrow");
    kept.KeepAcrossScenes();
    engine.Load("Tree");

    SceneObject& canvas = *SceneObject::Find("Canvas");
    SceneObject* const sprite = canvas.Children()[2]->Children()[0];
    EXPECT_EQ(SceneObject::Find("Arrow"), canvas.Children()[1]) << "kept objects come last";
    // A path search goes on to the next object of the same name when the first has no such child,
    // and ignores a slash at the end.
    EXPECT_EQ(SceneObject::Find("Arrow/Sprite/"), sprite) << "the first Arrow has none";
    EXPECT_EQ(SceneObject::Find("Canvas/Arrow/Sprite"), sprite);
    EXPECT_EQ(SceneObject::Find("Hidden"), nullptr);
    EXPECT_EQ(SceneObject::Find("Canvas/Hidden"), nullptr);
    // Child sees inactive objects, unlike Find, but looks only at direct children.
    EXPECT_EQ(canvas.Child("Hidden"), canvas.Children()[0]);
    EXPECT_EQ(canvas.Child("Sprite"), nullptr);
    EXPECT_EQ(sprite->Path(), "Canvas/Arrow/Sprite");

    // The Thing in Hidden comes first in the tree but is inactive, so the default search passes
    // over it; Search::All counts both.
    EXPECT_EQ(canvas.GetInChildren<IThing>(), sprite->Get<Thing>());
    EXPECT_EQ(canvas.GetAllInChildren<IThing>(Search::All).size(), 2u);
    EXPECT_EQ(canvas.Child("Hidden")->GetInChildren<Thing>()->Number(), 7) << "only flags below the searched one count";
    EXPECT_EQ(sprite->GetInParents<Host>(), nullptr);
    EXPECT_EQ(FindComponents<IThing>().size(), 1u);
}
