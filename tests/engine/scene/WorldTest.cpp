/*
 * Runs small object trees through a stepped engine and compares the order in which hooks, routines
 * and frame listeners fire. Witnesses, the ticker and the routine each write a line to one shared
 * record, and a test reads it as one string joined by commas. Reading the record also empties it,
 * so an expectation covers just what happened since the previous read. A bare call of Recorded()
 * therefore throws away the entries of the setup. Reactions placed in a hook let the tests
 * destroy, disable or add objects while the engine is still walking over them.
 */
#include "engine/Errors.h"
#include "engine/container/Installer.h"
#include "engine/scene/Component.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

void Record(std::string what) { SteppedEngine::Record(std::move(what)); }

/// Records each of its hooks, and can run a reaction in them.
class Witness : public Component {
public:
    void OnCreated() override { Say("created"); }
    void OnEnabled() override { Say("enabled"); }
    void OnStarted() override { Say("started"); }
    void OnDisabled() override { Say("disabled"); }
    void OnDestroyed() override { Say("destroyed"); }
    void OnPaused(bool paused) override { Say(paused ? "paused" : "resumed"); }
    void OnQuit() override { Say("quit"); }

    // Empty unless a test sets it. An object from engine.Add has already run its created and
    // enabled hooks by the time a test can set this; a Builder leaves room for it before Finish.
    std::function<void(std::string_view hook)> react;

protected:
    // The entry is written before the reaction runs, so whatever the reaction causes is recorded
    // behind the hook that caused it. Nothing of the witness is touched after the reaction, which
    // may have destroyed it.
    void Say(std::string_view hook) {
        Record(std::string(hook) + " " + Name());
        if (react) react(hook);
    }
};

// Kept apart from Witness so that tests about making and destroying don't get frame entries in
// their expected strings.
class BusyWitness final : public Witness {
public:
    void OnFrame() override { Say("frame"); }
    void OnLateFrame() override { Say("late"); }
};

class Plain : public Component {
public:
    // Starts as a lambda that does nothing, because calling an empty std::function throws
    // std::bad_function_call.
    std::function<void()> onFrame = [] {};
    void OnFrame() override { onFrame(); }
};

struct Ticker final : ITickable {
    void Tick() override { Record("tick"); }
};

class Services final : public Installer {
public:
    // The binding alone is enough to get Tick called: no test asks the container for a Ticker.
    void InstallBindings(Container& container) override { container.Bind<Ticker>().Single(); }
};

/// Builds the tree A(B(C), D), with a witness on each object.
SceneObject& Tree(Builder& builder, SceneObject* parent = nullptr) {
    // Adding runs no hook yet. The created and enabled hooks come with the builder's Finish, so
    // the caller can still prepare the objects.
    SceneObject& a = builder.Add("A", parent);
    builder.Add(a, Class::Of<Witness>());
    SceneObject& b = builder.Add("B", &a);
    builder.Add(b, Class::Of<Witness>());
    builder.Add(builder.Add("C", &b), Class::Of<Witness>());
    builder.Add(builder.Add("D", &a), Class::Of<Witness>());
    return a;
}

// The created and enabled hooks have run when this returns, and their entries are in the record.
// The started hooks wait for the next step.
SceneObject& Tree() {
    Builder builder(&Scenes::Active());
    SceneObject& tree = Tree(builder);
    builder.Finish();
    return tree;
}

// Takes the name by value, since a coroutine keeps its own copy of such a parameter, while a
// reference could dangle when the routine goes on in a later step. The part before the first
// co_yield runs within StartRoutine.
Routine Twice(std::string name) {
    Record("first step " + name);
    co_yield NextFrame{};
    Record("routine " + name);
    co_yield EndOfFrame{};
    Record("end of frame " + name);
}

}  // namespace

TEST(World, AFrameRunsInTheOneOrder) {
    SteppedEngine engine;
    std::vector<Subscription> steps;
    for (const auto& [step, name] : {std::pair(FrameStep::News, "news"), std::pair(FrameStep::Input, "input"),
                                     std::pair(FrameStep::Motion, "motion"), std::pair(FrameStep::Layout, "layout"),
                                     std::pair(FrameStep::Drawing, "drawing")})
        steps.push_back(engine.Player().At(step).Listen([name = name] { Record(name); }));

    engine.Add<Services>("Services");
    auto& first = engine.Add<BusyWitness>("A");
    engine.Add<BusyWitness>("B");
    first.StartRoutine(Twice("A"));
    engine.Player().Post([] { Record("posted"); });
    // Drops the created and enabled entries and "first step A", which came before the first frame.
    engine.Recorded();
    engine.Step();
    EXPECT_EQ(engine.Recorded(),
              "posted, news, input, started A, started B, tick, frame A, frame B, routine A, motion, late A, "
              "late B, layout, drawing, end of frame A");

    // An object made within a frame is started before it is drawn, and gets its first OnFrame in the next frame.
    first.react = [&](std::string_view hook) {
        // New has no reaction of its own, so one object is added per frame. Its created and
        // enabled hooks run inside Add, which puts them between "frame A" and "frame B".
        if (hook == "frame") engine.Add<BusyWitness>("New");
    };
    engine.Step();
    EXPECT_EQ(engine.Recorded(),
              "news, input, tick, frame A, created New, enabled New, frame B, motion, started New, late A, "
              "late B, late New, layout, drawing");
}

TEST(World, EachStepOfMakingCoversTheWholeTree) {
    SteppedEngine engine;
    // The whole tree is created, parents first, before its first object is enabled. An OnEnabled
    // may therefore count on the components below it having been created.
    SceneObject& tree = Tree();
    EXPECT_EQ(engine.Recorded(),
              "created A, created B, created C, created D, enabled A, enabled B, enabled C, enabled D");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "started A, started B, started C, started D");

    // Switching off B reaches C through the hierarchy. For D below, the component is disabled
    // while its object stays active, and the hook is the same.
    tree.Child("B")->SetActive(false);
    EXPECT_EQ(engine.Recorded(), "disabled B, disabled C");
    tree.Child("D")->Get<Witness>()->SetEnabled(false);
    EXPECT_EQ(engine.Recorded(), "disabled D");

    // Inactive and disabled components are created too, and start when they are first enabled.
    SceneObject& copy = *Instantiate(&tree);
    EXPECT_EQ(engine.Recorded(), "created A(Clone), created B, created C, created D, enabled A(Clone)");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "started A(Clone)");
    copy.Child("B")->SetActive(true);
    copy.Child("D")->Get<Witness>()->SetEnabled(true);
    // Two steps, to show that a start isn't repeated in the second one.
    engine.Step(2);
    EXPECT_EQ(engine.Recorded(), "enabled B, enabled C, enabled D, started B, started C, started D");
}

TEST(World, DestroyingRunsThroughTheTreeAndEndsEveryReference) {
    SteppedEngine engine;
    SceneObject& tree = Tree();
    // Held as Ref because it must turn empty when the tree goes; the plain reference to the tree
    // can't tell that.
    const Ref<SceneObject> leaf = tree.Child("B/C");
    const Ref<Witness> witness = leaf->Get<Witness>();
    witness->react = [&](std::string_view hook) {
        if (hook == "destroyed") {
            // By now A and B have had their destroyed hooks, as parents go first. Their references
            // still hold until the whole tree is through, while a search by name no longer finds
            // C.
            EXPECT_EQ(witness->Object().Parent()->Name(), "B") << "references inside the tree still work";
            EXPECT_EQ(SceneObject::Find("C"), nullptr);
            tree.Destroy();  // destroying it again does nothing
        }
    };
    engine.Recorded();
    tree.Destroy();
    EXPECT_EQ(engine.Recorded(),
              "disabled A, disabled B, disabled C, disabled D, destroyed A, destroyed B, destroyed C, "
              "destroyed D");
    EXPECT_FALSE(leaf);
    EXPECT_FALSE(witness);

    // Until the end of the frame, ended objects can still be used, but nothing happens.
    tree.AddComponent<Witness>().StartRoutine(Twice("dead"));
    SceneObject::Make("child", &tree).AddComponent<Witness>();
    tree.SetActive(false);
    EXPECT_FALSE(Instantiate(&tree));
    engine.Step(2);
    EXPECT_EQ(engine.Recorded(), "");
}

TEST(World, AComponentMayDestroyItselfAndItsCaller) {
    SteppedEngine engine;
    auto& caller = engine.Add<Plain>("caller");
    auto& other = engine.Add<Plain>("other");
    int frames = 0;
    other.onFrame = [&] { ++frames; };
    caller.onFrame = [&] {
        // Add has already run the created and enabled hooks of inner when the reaction is set.
        // Destruction then starts inside SetEnabled(false): the disabled hook destroys the
        // caller's object, and inner goes with it as its child. Since inner is already off,
        // "disabled inner" is recorded once.
        auto& inner = engine.Add<Witness>("inner", &caller.Object());
        inner.react = [&](std::string_view hook) {
            if (hook == "enabled" || hook == "disabled") caller.Object().Destroy();
        };
        inner.SetEnabled(false);
        EXPECT_TRUE(caller.IsDestroyed());
        other.Destroy();  // it would be the next one in this frame
    };
    engine.Step(2);
    EXPECT_EQ(frames, 0);
    EXPECT_EQ(engine.Recorded(), "created inner, enabled inner, disabled inner, destroyed inner");
}

TEST(World, AFailingHookIsReportedAndTheOthersRun) {
    SteppedEngine engine;
    auto& failing = engine.Add<Plain>("failing");
    int frames = 0;
    failing.onFrame = [] { throw GameError("no frame today"); };
    // Added after the failing one, so its turn comes later in the same frame. A count of 1 shows
    // that the exception didn't end the round.
    engine.Add<Plain>("other").onFrame = [&] { ++frames; };
    engine.Expect("no frame today");
    engine.Step();
    EXPECT_EQ(frames, 1);
    failing.Object().Destroy();
}

TEST(World, HooksThatChangeActivityLeaveEverybodyInTheRightState) {
    SteppedEngine engine;
    SceneObject& tree = Tree();
    tree.SetActive(false);
    engine.Recorded();
    // B is switched off while SetActive(true) is still on its way through the tree. B and C then
    // get neither an enabled nor a disabled hook, and C keeps its own active flag although its
    // parent is off.
    tree.Get<Witness>()->react = [&](std::string_view hook) {
        if (hook == "enabled") tree.Child("B")->SetActive(false);
    };
    tree.SetActive(true);
    EXPECT_EQ(engine.Recorded(), "enabled A, enabled D");
    EXPECT_TRUE(tree.Child("B/C")->IsActive());
    EXPECT_FALSE(tree.Child("B/C")->IsActiveInHierarchy());
}

TEST(World, LaterCallsFollowGameTimeAndDieWithTheirOwner) {
    SteppedEngine engine;
    auto& owner = engine.Add<Plain>("owner");
    auto& dying = engine.Add<Plain>("dying");
    // Shows when a pending call is dropped: the copy in the lambda raises the count to 2, and
    // Destroy brings it back to 1 without waiting for a step.
    const auto held = std::make_shared<int>();
    // Asked for in reverse, so the record shows that the time decides and not the order of the
    // calls.
    owner.CallAfter(0.2, [] { Record("second"); });
    owner.CallAfter(0.1, [] { Record("first"); });
    dying.CallAfter(0.1, [held] { Record("never"); });
    dying.Object().Destroy();
    EXPECT_EQ(held.use_count(), 1);
    owner.Object().SetActive(false);  // the call is made even on an inactive object
    owner.Object().DestroyAfter(5);
    owner.Object().DestroyAfter(0.3);  // the earliest time counts

    engine.Step(1, 0.1);
    EXPECT_EQ(engine.Recorded(), "first");
    // Game time stands at 0.1 and now gains 0.05 per step of 0.1: 0.15 records nothing, 0.2 makes
    // the second call, and two more steps reach 0.3, where the owner is destroyed.
    Player::Clock().SetTimeScale(0.5);
    engine.Step(1, 0.1);
    EXPECT_EQ(engine.Recorded(), "");
    engine.Step(1, 0.1);
    EXPECT_EQ(engine.Recorded(), "second");
    EXPECT_FALSE(owner.IsDestroyed());
    const Ref<Component> gone = owner;
    engine.Step(2, 0.1);
    EXPECT_FALSE(gone);
}

TEST(World, PauseStopsAllFrames) {
    SteppedEngine engine;
    engine.Add<BusyWitness>("A");
    engine.Step();
    engine.Recorded();
    // Work posted before the pause is still done, ahead of the paused hook. Work posted during the
    // pause waits until the game goes on.
    engine.Player().Post([] { Record("before"); });
    engine.Player().SetPaused(true);
    engine.Player().Post([] { Record("after"); });
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "before, paused A");
    const double then = Player::Clock().Time();
    // The Device step is reached even while the game is paused, so a listener there can end the
    // pause. The same step then runs a full frame.
    const auto device = engine.Player().At(FrameStep::Device).Listen([&] { engine.Player().SetPaused(false); });
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "resumed A, after, frame A, late A");
    EXPECT_NEAR(Player::Clock().Time() - then, 1.0 / 30, 1e-9);
    // One step before the pause, three within it and one after it make 5, while game time moved in
    // just two of them.
    EXPECT_NEAR(Player::Clock().UnscaledTime(), 5.0 / 30, 1e-9) << "the others count pauses";
}

// Tries each deed in each of nine hooks, with a new engine for every pair. No record is compared;
// the trace names the pair at work when something fails.
TEST(World, AnyHookMayEndItsObjectItsContainerOrItsScene) {
    using Deed = void (*)(BusyWitness&);
    const std::pair<std::string_view, Deed> deeds[] = {
        {"the component", [](BusyWitness& self) { self.Destroy(); }},
        {"its object", [](BusyWitness& self) { self.Object().Destroy(); }},
        {"its container", [](BusyWitness& self) { self.Object().Root().Destroy(); }},
        {"its services", [](BusyWitness& self) { NearestContainer(self.Object())->End(); }},
        {"its sleep", [](BusyWitness& self) { self.Object().SetActive(!self.Object().IsActive()); }},
        {"its place", [](BusyWitness& self) { self.Object().SetParent(nullptr); }},
        {"its copy", [](BusyWitness& self) { Instantiate(&self, self.Object().Parent())->Object().Destroy(); }},
    };
    for (const auto& [what, deed] : deeds)
        for (const std::string_view hook :
             {"created", "enabled", "started", "frame", "late", "paused", "disabled", "destroyed", "quit"}) {
            SCOPED_TRACE(std::string(what) + " when " + std::string(hook));
            // Lets the deed run once, at the first matching hook; otherwise a deed such as
            // toggling the object could set off its own hook again. Declared before the engine so
            // that it outlives it, as hooks may still read it while the engine ends.
            int left = 1;
            SteppedEngine engine;
            SceneObject& root = engine.Add<Services>("Services").Object();
            Builder builder(&Scenes::Active());  // allows a reaction in the very first hook
            SceneObject& object = builder.Add("A", &root);
            auto& witness = static_cast<BusyWitness&>(builder.Add(object, Class::Of<BusyWitness>()));
            witness.react = [&left, &witness, deed = deed, hook](std::string_view now) {
                if (now == hook && left-- > 0) deed(witness);
            };
            builder.Add(builder.Add("B", &object), Class::Of<BusyWitness>());
            const Ref<SceneObject> alive = object;
            builder.Finish();
            engine.Step();
            engine.Player().SetPaused(true);
            engine.Player().SetPaused(false);
            engine.Step();
            // The deed may have destroyed the object long before, so the Ref is asked first.
            if (alive) alive->SetActive(false);
            engine.Step(2);
        }
}
