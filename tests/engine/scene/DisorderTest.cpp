/*
 * Puts the engine under random load and then checks that its object tree and component count are
 * still whole. Components, a container service and an installer call Perhaps from their hooks;
 * Perhaps picks an entry of Deeds, and that deed may set off more hooks, down to a fixed depth.
 * The deeds find their targets through `known`, a list of references shared with the test. The
 * test reseeds the one generator for each run, so draws must come from `numbers` alone for a run
 * to repeat.
 */
#include "engine/Errors.h"
#include "engine/container/Installer.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

/// Hooks that do random things at any time. The same seed always does the same. Run it with sanitisers to find most
/// errors.

using namespace engine;

namespace {

std::mt19937 numbers;
// Gives 0 to count - 1. The count must be above zero, since zero would mean a division by zero.
int Below(int count) { return static_cast<int>(numbers() % static_cast<unsigned>(count)); }

void DoAnything();

/// Does something random with a probability of 1 in `oneIn`. This may cause further actions, up to a maximum depth.
void Perhaps(int oneIn) {
    static int depth = 0;
    if (depth >= 5 || Below(oneIn) != 0) return;
    // The decrement is bound to leaving the block because a deed may throw. A depth left at 5
    // would make each later call return at once.
    const Scope leave([] { --depth; });
    ++depth;
    DoAnything();
}

struct Noise {};

class Monkey final : public Component {
public:
    Monkey() { ++alive; }
    ~Monkey() override {
        --alive;
        // The results are dropped: the calls only need the owner to be still usable while its
        // component is being destroyed.
        Object().Path();
        Object().SceneName();
    }
    void Inject(SignalBus& bus) { bus.Subscribe<Noise>(this, &Monkey::OnNoise); }

    void OnCreated() override { Perhaps(4); }
    void OnEnabled() override { Perhaps(4); }
    void OnStarted() override { Perhaps(4); }
    void OnFrame() override { Perhaps(8); }
    void OnLateFrame() override { Perhaps(12); }
    void OnDisabled() override { Perhaps(4); }
    void OnDestroyed() override { Perhaps(4); }
    void OnPaused(bool) override { Perhaps(4); }
    void OnQuit() override { Perhaps(4); }
    void OnNoise() { Perhaps(6); }

    Routine Work(int steps) {
        // Two of the five cases run a nested Work of 0 to 2 steps, one on average, so a step adds
        // 0.4 nested steps on average and the nesting by itself dies out.
        while (steps-- > 0) {
            Perhaps(3);
            switch (Below(5)) {
            case 0:
                co_yield NextFrame{};
                break;
            case 1:
                co_yield Seconds{0.05};
                break;
            case 2:
                co_yield EndOfFrame{};
                break;
            case 3:
                co_yield Work(Below(3));
                break;
            default:
                co_yield StartRoutine(Work(Below(3)));
            }
        }
    }

    static inline int alive = 0;
    Ref<Monkey> friendly;
    FIELDS(friendly)
    ACTIONS(OnNoise)
};

class Keeper final : public base::Object, public IInitializable, public ITickable, public IDisposable {
public:
    explicit Keeper(SignalBus& bus) {
        // Tick is reached in three ways: as an ITickable, through this subscription, and through
        // the signal binding in Zoo.
        bus.Subscribe<Noise>(this, &Keeper::Tick);
        Perhaps(5);
    }
    void Initialize() override { Perhaps(4); }
    void Tick() override { Perhaps(10); }
    void Dispose() override { Perhaps(4); }
};

class Zoo final : public Installer {
public:
    void InstallBindings(Container& c) override {
        c.Bind<Keeper>().Single();
        c.Bind<Monkey>().FromNewObject();
        c.BindSignal<Noise>().To<Keeper>(&Keeper::Tick);
        c.Signals().Declare<Noise>().Optional();
        Perhaps(5);
    }
};

std::vector<Ref<SceneObject>> known;

void Know(SceneObject* object) {
    if (object) known.emplace_back(object);
}

SceneObject& Some() {
    // Destroyed objects compare equal to null and go first, so the pick below can be dereferenced.
    // The result refers to the object and not to its slot, so a second call in the same expression
    // may shrink the list.
    std::erase(known, nullptr);
    if (known.empty()) Know(&SceneObject::Make("first"));
    return *known[static_cast<size_t>(Below(static_cast<int>(known.size())))];
}

SceneObject* SomeOrNone() { return Below(2) ? &Some() : nullptr; }

void AddMonkey(SceneObject& object) {
    if (Monkey::alive < 150) object.AddComponent<Monkey>();
}

void WithMonkey(const std::function<void(Monkey&)>& deed) {
    if (auto* monkey = Some().Get<Monkey>()) deed(*monkey);
}

void WithContainer(const std::function<void(Container&)>& deed) {
    if (Container* container = NearestContainer(Some())) deed(*container);
}

std::string SomeScene() { return "Scene" + std::to_string(Below(2)); }

// Each of the 23 entries is equally likely; rare deeds roll again inside. A scene load comes up
// about once in 23 * 6 = 138 picks. Adding or moving an entry changes what a seed does.
constexpr void (*Deeds[])() = {
    [] { Some().Destroy(); },
    [] { Some().DestroyAfter(Below(10) * 0.03); },
    [] { Some().SetActive(Below(2)); },
    [] { Some().SetParent(SomeOrNone(), Below(2) ? Keep::Local : Keep::World); },
    [] { Some().KeepAcrossScenes(); },
    [] { Some().Send("OnNoise"); },
    [] { AddMonkey(Some()); },
    [] {
        SceneObject& made = SceneObject::Make("made", SomeOrNone());
        // Listed before the monkey is added, so that hooks of the new monkey can pick this object
        // too.
        Know(&made);
        AddMonkey(made);
    },
    [] {
        if (Monkey::alive < 150) Know(Instantiate(&Some(), SomeOrNone()));
    },
    [] { WithMonkey([](Monkey& monkey) { monkey.Destroy(); }); },
    [] { WithMonkey([](Monkey& monkey) { monkey.SetEnabled(Below(2)); }); },
    [] { WithMonkey([](Monkey& monkey) { monkey.StartRoutine(monkey.Work(Below(5))); }); },
    [] { WithMonkey([](Monkey& monkey) { monkey.StopAllRoutines(); }); },
    [] { WithMonkey([](Monkey& monkey) { monkey.CallAfter(Below(10) * 0.03, [] { Perhaps(2); }); }); },
    [] { WithMonkey([](Monkey& monkey) { monkey.friendly = Some().Get<Monkey>(); }); },
    [] {
        if (Below(3) == 0) SceneObject::Make("zoo", SomeOrNone()).AddComponent<Zoo>();
    },
    [] { WithContainer([](Container& container) { container.Signals().TryFire(Noise{}); }); },
    [] { WithContainer([](Container& container) { container.TryResolve<Monkey>(); }); },
    [] {
        if (Below(4) == 0) WithContainer([](Container& container) { container.End(); });
    },
    [] {
        if (Below(6) == 0) Scenes::LoadAsync(SomeScene(), Below(2));
    },
    [] {
        if (Below(6) == 0) Scenes::UnloadAsync(SomeScene());
    },
    [] { Player::Current().Post([] { Perhaps(2); }); },
    [] { throw GameError("any error"); },
};

void DoAnything() { Deeds[static_cast<size_t>(Below(std::size(Deeds)))](); }

/// Ignores the log, since errors are expected here.
struct Silence final : ILogWriter {
    void Write(LogType, const engine::Object*, std::string_view, const Value::List&) override {}
    void WriteException(const std::exception&, const engine::Object*) override {}
};

}  // namespace

TEST(Disorder, LeavesTheWorldWholeAndNothingBehind) {
    for (unsigned seed = 1; seed <= 25; ++seed) {
        SCOPED_TRACE(seed);
        numbers.seed(seed);
        {
            // The inner block ends the engine before the monkeys are counted, since its end must
            // destroy those still alive.
            SteppedEngine engine;
            const auto reports = Log::SetWriter(std::make_shared<Silence>());
            for (const char* scene : {"Scene0", "Scene1"})
                engine.AddScene(scene, [](Builder& builder) {
                    SceneObject& root = builder.Add("root");
                    builder.Add(root, Class::Of<Monkey>());
                    builder.Add(builder.Add("child", &root), Class::Of<Monkey>());
                    Know(&root);
                });
            Errors::Try(nullptr, [] { SceneObject::Make("zoo").AddComponent<Zoo>(); });
            for (int frame = 0; frame < 60; ++frame) {
                // That is 360 direct deeds per seed, each caught on its own so that an error ends
                // just that deed.
                for (int i = 0; i < 6; ++i) Errors::Try(nullptr, &DoAnything);
                if (Below(20) == 0) engine.Player().SetPaused(Below(2));
                engine.Step();
            }
            for (const Ref<SceneObject>& object : known) {
                if (!object) continue;
                const auto& siblings = object->Parent() ? object->Parent()->Children() : object->Scene()->Roots();
                // Zero would mean that the parent or scene lost the object, two that it is listed
                // twice.
                EXPECT_EQ(std::ranges::count(siblings, object.Get()), 1) << object->Path();
            }
            engine.Player().Quit();
            engine.Player().Run();
            Log::SetWriter(reports);
        }
        EXPECT_EQ(Monkey::alive, 0);
        known.clear();
    }
}
