#include "engine/container/Installer.h"
#include "engine/content/Resources.h"
#include "engine/content/SettingsAsset.h"
#include "engine/scene/World.h"
#include "engine/storage/ScratchFolder.h"
#include "support/SteppedEngine.h"
#include <gmock/gmock.h>

using namespace engine;
using testing::AllOf, testing::HasSubstr, testing::ThrowsMessage;

namespace {

void Say(std::string what) { SteppedEngine::Record(std::move(what)); }

struct Pinged {};

class IRoutines {
public:
    virtual ~IRoutines() = default;
};
class SceneRoutines final : public Component, public IRoutines {};

/// A service with all interfaces that a container calls.
class Tracker final : public base::Object, public IInitializable, public ITickable, public IDisposable {
public:
    explicit Tracker(SignalBus& bus) { bus.Subscribe<Pinged>(this, &Tracker::OnPinged); }
    void Initialize() override { Say("initialize"); }
    void Tick() override { Say("tick"); }
    void Dispose() override { Say("dispose"); }
    void OnPinged() { Say("pinged"); }
};

class Watcher final : public Component {
public:
    void Inject(Tracker& tracker) {
        _tracker = &tracker;
        Say("inject watcher");
    }
    void OnCreated() override { Say("create watcher"); }
    void OnEnabled() override { Say("enable watcher"); }
    void OnStarted() override { Say("start watcher"); }
    void OnDestroyed() override { Say(_tracker ? "destroy watcher" : "destroy watcher without tracker"); }

private:
    Ref<Tracker> _tracker;
};

/// Builds templates as content does.
class Templates {
public:
    template <class... Components>
    SceneObject& Make(std::string name) {
        Builder builder(nullptr);
        SceneObject& made = builder.Add(std::move(name));
        (builder.Add(made, Class::Of<Components>()), ...);
        builder.Finish();
        _all.push_back(&made);
        return made;
    }
    ~Templates() {
        for (SceneObject* one : _all) one->Destroy();
    }

private:
    std::vector<SceneObject*> _all;
};

/// Installs the bindings that a test defines.
class TestInstaller : public Installer {
public:
    static inline std::function<void(Container&)> bind;
    void InstallBindings(Container& c) override { bind(c); }
};

struct InstallerTest : testing::Test {
    ~InstallerTest() override { TestInstaller::bind = nullptr; }

    Container& OpenRoot(std::function<void(Container&)> bind, const Class* more = nullptr) {
        TestInstaller::bind = std::move(bind);
        engine.AddScene("Boot", [more](Builder& builder) {
            SceneObject& object = builder.Add("Installer");
            if (more) builder.Add(object, *more);
            builder.Add(object, Class::Of<TestInstaller>());
        });
        engine.Load("Boot");
        return SceneObject::Find("Installer")->Get<TestInstaller>()->Services();
    }

    Templates templates;
    SteppedEngine engine;
};

class BuildNotes final : public SettingsAsset {
public:
    std::string version;
    FIELDS(version)
};

}  // namespace

TEST_F(InstallerTest, AContainerComesBeforeAndStartsAfterTheObjectsOfItsScene) {
    Container& root = OpenRoot(
        [](Container& c) {
            Say("install");
            c.Bind<Tracker>().Single();
        },
        &Class::Of<Watcher>());
    EXPECT_EQ(engine.Recorded(),
              "install, inject watcher, create watcher, enable watcher, initialize, start watcher, tick");

    engine.AddScene("Next", [](Builder&) {});
    engine.Load("Next");  // objects that carry a container outlast their scene
    EXPECT_EQ(&SceneObject::Find("Installer")->Get<TestInstaller>()->Services(), &root);
    engine.Recorded();
    SceneObject::Find("Installer")->Destroy();
    EXPECT_EQ(engine.Recorded(), "destroy watcher, dispose");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "");
}

TEST_F(InstallerTest, ObjectsOfBindingsOutlastTheSceneAndEndWithTheContainer) {
    SceneObject& source = templates.Make<Watcher>("Watch");
    Container& root = OpenRoot(
        [&](Container& c) {
            c.Bind<Tracker>().Single();
            c.Bind<IRoutines>().FromScene<SceneRoutines>();
            c.Bind<Watcher>().FromTemplate(source).Single();
            c.Bind<SceneRoutines>().FromNewObject().Single();
        },
        &Class::Of<SceneRoutines>());
    EXPECT_EQ(dynamic_cast<SceneRoutines*>(&root.Resolve<IRoutines>())->Name(), "Installer");
    const Ref<Watcher> watcher = root.Resolve<Watcher>();
    const Ref<SceneRoutines> made = root.Resolve<SceneRoutines>();
    EXPECT_EQ(made->Name(), "SceneRoutines");

    engine.AddScene("Next", [](Builder&) {});
    engine.Load("Next");
    EXPECT_EQ(watcher.Get(), &root.Resolve<Watcher>());
    root.End();
    EXPECT_FALSE(watcher);
    EXPECT_FALSE(made);
}

namespace {

struct Mission {
    std::string name;
};

class Source final : public base::Object, public IDisposable {
public:
    Source(const Mission& of, Tracker&) : mission(of.name) {}
    void Dispose() override { Say("dispose " + mission); }
    std::string mission;
};

class BattleInstaller final : public Installer {
public:
    void Inject(const Mission& mission, Tracker&) { _mission.name = mission.name + "!"; }
    void InstallBindings(Container& c) override {
        c.Bind<Mission>().FromInstance(_mission);
        c.Bind<Source>().Single();
        c.BindSignal<Pinged>().To<Source>(&Source::Dispose);
    }

private:
    Mission _mission;
};

/// Recreates the container to which it belongs.
class Reloader final : public base::Object {
public:
    void Reload() {
        reload();
        Say("returned to " + name);  // its own memory is still valid
    }
    std::function<void()> reload;
    std::string name = "reloader";
};

}  // namespace

TEST_F(InstallerTest, AFactoryMakesSubContainersWithArguments) {
    SceneObject& carrying = templates.Make<BattleInstaller>("Battle");
    SceneObject& bare = templates.Make<>("Battle");
    for (SceneObject* source : {&carrying, &bare}) {
        Container& root = OpenRoot([&](Container& c) {
            c.Bind<Tracker>().Single();
            c.BindFactory<Source, Mission>().FromSubContainer<BattleInstaller>(*source);
        });
        auto& factory = root.Resolve<Factory<Source, Mission>>();
        const Ptr<Source> first = factory.Create({"siege"});
        const Ptr<Source> second = factory.Create({"raid"});
        EXPECT_EQ(first->mission, "siege!");  // set by the sub-container, not by the constructor
        EXPECT_EQ(second->mission, "raid!");
        EXPECT_EQ(root.TryResolve<Source>(), nullptr);
        engine.Recorded();
        SceneObject::Find("Installer")->Destroy();  // the sub-containers end with the installer that made them
        EXPECT_EQ(engine.Recorded(), "dispose raid!, dispose siege!, dispose");
        EXPECT_EQ(SceneObject::Find("Battle(Clone)"), nullptr);
    }
}

TEST_F(InstallerTest, RebuildingAContainerFromInsideLeavesNothingBehind) {
    SceneObject& source = templates.Make<BattleInstaller>("Meta");
    Container& root = OpenRoot([&](Container& c) {
        c.Bind<Tracker>().Single();
        c.BindFactory<Source, Mission>().FromSubContainer<BattleInstaller>(source);
        c.Signals().Declare<Pinged>();
    });
    const auto create = [&](int number) {
        return root.Resolve<Factory<Source, Mission>>().Create({std::to_string(number)});
    };
    create(0);
    const size_t handlers = root.Signals().CountHandlers();
    const size_t roots = Scenes::Loaded().back()->Roots().size();
    for (int round = 1; round <= 10; ++round) {
        Container& meta = SceneObject::Find("Meta(Clone)")->Get<BattleInstaller>()->Services();
        meta.Bind<Reloader>().Single();
        Reloader& reloader = meta.Resolve<Reloader>();
        reloader.reload = [&] {
            SceneObject::Find("Meta(Clone)")->Destroy();
            create(round);
        };
        reloader.Reload();
        engine.Step();
    }
    EXPECT_EQ(root.Signals().CountHandlers(), handlers);
    EXPECT_EQ(Scenes::Loaded().back()->Roots().size(), roots);
    engine.Recorded();
    root.Signals().Fire(Pinged{});
    EXPECT_EQ(engine.Recorded(), "dispose 10!, pinged");
}

TEST_F(InstallerTest, CopiesGetTheServicesOfTheirMaker) {
    SceneObject& view = templates.Make<Watcher>("View");
    EXPECT_THROW(Instantiate(&view), ResolveError);  // there is no container yet
    Container& root = OpenRoot([](Container&) {});
    EXPECT_THROW(Instantiate(&view), ResolveError);
    EXPECT_EQ(SceneObject::Find("View(Clone)"), nullptr);

    Container meta(&root);
    meta.Bind<Tracker>().Single();
    SceneObject* copy = meta.Instantiate(&view);
    EXPECT_EQ(copy->Scene(), &Scenes::Active());
    EXPECT_EQ(meta.Instantiate(view.Get<Watcher>(), copy)->Object().Parent(), copy);
    EXPECT_EQ(NearestContainer(*copy), &root);
}

namespace {

struct Prices {
    int axe = 3;
};
struct Sign : base::Object {};

class PlainView : public Component {
public:
    Service<Tracker> tracker{this};
};
class PriceView final : public PlainView {
public:
    void Inject(Container&) { Say(tracker && prices ? "inject with services" : "inject without services"); }

    Service<const Prices> prices{this};
    Service<Sign> sign{this};
    Service<SignalBus> signals{this};
};

}  // namespace

TEST_F(InstallerTest, AComponentHasItsServicesAndThoseOfItsBaseUntilTheyEnd) {
    const SceneObject& source = templates.Make<PriceView>("View");
    Container& root = OpenRoot([](Container& c) { c.Bind<Tracker>().Single(); });
    Container meta(&root);
    root.Signals().Declare<Pinged>();
    meta.Bind<Sign>().Transient();
    const Service<const Prices>& missing = meta.Instantiate(source.Get<PriceView>())->prices;
    EXPECT_FALSE(missing);
    EXPECT_THAT([&] { (void)missing->axe; },
                ThrowsMessage<ResolveError>(AllOf(HasSubstr("Prices is not bound"), HasSubstr("PriceView"))));

    Prices prices;
    meta.Bind<Prices>().FromInstance(prices);
    engine.Recorded();
    const PriceView& view = *meta.Instantiate(source.Get<PriceView>());
    EXPECT_EQ(engine.Recorded(), "inject with services");
    EXPECT_EQ(view.tracker.Get(), &root.Resolve<Tracker>());
    EXPECT_EQ(view.prices->axe, 3);
    EXPECT_EQ(view.signals.Get(), &meta.Signals());
    EXPECT_NE(view.sign.Get(), meta.Instantiate(source.Get<PriceView>())->sign.Get());

    const auto fire = [signals = view.signals] { signals->Fire(Pinged{}); };
    view.Object().Destroy();
    engine.Step();
    engine.Recorded();
    fire();
    EXPECT_EQ(engine.Recorded(), "pinged") << "a callback takes the service along";

    // A reload ends the meta game before the scene.
    const PriceView& old = *meta.Instantiate(source.Get<PriceView>());
    meta.End();
    EXPECT_TRUE(old.tracker) << "the root container's services stay";
    EXPECT_FALSE(old.prices || old.sign || old.signals);
    EXPECT_THAT(fire, ThrowsMessage<ResolveError>(HasSubstr("SignalBus has ended")));
}

TEST_F(InstallerTest, ScreensAreServedByTheNewestContainerThatIsForThem) {
    struct Screen final : Component {
        void Inject(Container& container) { servant = &container; }
        Container* servant = nullptr;
    };
    const SceneObject& source = templates.Make<Screen>("Screen");
    const auto servant = [&] { return Instantiate(&source)->Get<Screen>()->servant; };
    Container& root = OpenRoot([](Container&) {});
    EXPECT_EQ(servant(), &root);

    Container meta(&root);
    UseForScreens(meta);
    {
        Container battle(&meta);
        UseForScreens(battle);
        EXPECT_EQ(servant(), &battle);
    }
    EXPECT_EQ(servant(), &meta);
    meta.End();
    EXPECT_EQ(servant(), &root);
}

namespace {

/// Ends the container that is constructing it.
struct Traitor final : base::Object, IInitializable, IDisposable {
    explicit Traitor(Container& c) { c.End(); }
    void Initialize() override { Say("never"); }
    void Dispose() override { Say("dispose traitor"); }
};
class TraitorView final : public Component {
public:
    void Inject(Container& c) { c.End(); }
    void OnDestroyed() override { Say("destroy traitor"); }
};

}  // namespace

TEST_F(InstallerTest, WhatEndsItsContainerWhileItIsMadeEndsToo) {
    for (const bool isAtOnce : {false, true}) {
        Container c;
        c.Bind<Traitor>().Single();
        c.Bind<TraitorView>().FromNewObject();
        if (isAtOnce)
            c.Initialize();
        else
            EXPECT_THROW(c.Resolve<Traitor>(), ResolveError);
        EXPECT_EQ(engine.Recorded(), "dispose traitor");
    }
    Container c;
    c.Bind<TraitorView>().FromNewObject();
    EXPECT_THROW(c.Resolve<TraitorView>(), ResolveError);
    EXPECT_EQ(engine.Recorded(), "destroy traitor");
    EXPECT_FALSE(FindComponent<TraitorView>());
}

TEST_F(InstallerTest, AnInstallerMayDestroyWhatItInstalls) {
    SceneObject& source = templates.Make<Watcher, TestInstaller>("Doomed");
    Container& root = OpenRoot([](Container& c) { c.Bind<Tracker>().Single(); });
    engine.Recorded();
    for (const bool isLate : {false, true}) {
        TestInstaller::bind = [isLate](Container& c) {
            if (isLate) c.Bind<Tracker>().AtOnce();
            SceneObject::Find("parent")->Destroy();
        };
        SceneObject& parent = SceneObject::Make("parent");
        SceneObject* copy = root.Instantiate(&source, &parent);
        EXPECT_TRUE(copy->IsDestroyed());
        engine.Step();
        EXPECT_EQ(engine.Recorded(), "tick") << "no hook of it has run";
    }
}

TEST_F(InstallerTest, AnInstallersErrorReachesItsCaller) {
    Container& root = OpenRoot([](Container& c) { c.Bind<Tracker>().Single(); });
    SceneObject& source = templates.Make<Watcher, TestInstaller>("Broken");
    engine.Recorded();
    TestInstaller::bind = [](Container& c) {
        c.Bind<Tracker>().AtOnce();
        c.Complete();
        throw GameError("broken installer");
    };
    EXPECT_THROW(root.Instantiate(&source), GameError);
    EXPECT_EQ(engine.Recorded(), "dispose");  // no other hook has run
    EXPECT_EQ(SceneObject::Find("Broken(Clone)"), nullptr);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "tick");
}

TEST(Installer, BindsPackagedResources) {
    const ScratchFolder scratch;
    const auto& content = scratch.Path();
    std::filesystem::create_directories(content / "resources/Bundled");
    std::ofstream(content / "resources/Bundled/Notes.json")
        << R"({"kind": "data", "type": "BuildNotes", "version": "7"})";
    Class::Of<BuildNotes>();
    {
        SteppedEngine engine({.content = content});
        Container c;
        c.Bind<BuildNotes>().FromResource("Bundled/Notes").Single().AtOnce();
        c.Complete();
        EXPECT_EQ(c.Resolve<BuildNotes>().version, "7");
        EXPECT_EQ(&c.Resolve<BuildNotes>(), Resources::Load<BuildNotes>("Bundled/Notes").Get());
        c.Bind<SettingsAsset>().FromResource<BuildNotes>("Bundled/Missing");
        EXPECT_THROW(c.Resolve<SettingsAsset>(), ResolveError);
    }
}

TEST(Installer, ContainersOutlastAllOtherObjectsAtQuit) {
    static std::string order;
    class Last final : public Component {
    public:
        void Inject(Container& container) { _container = &container; }
        void OnDestroyed() override { order += _container->TryResolve<Tracker>() ? "found, " : "missing, "; }

    private:
        Container* _container = nullptr;
    };
    struct Note : base::Object, IDisposable {
        void Dispose() override { order += "disposed"; }
    };
    {
        SteppedEngine engine;
        TestInstaller::bind = [](Container& c) {
            c.Bind<Tracker>().AtOnce();
            c.Bind<Note>().AtOnce();
        };
        engine.Add<TestInstaller>();
        engine.Add<Last>();
        engine.Add<Last>().Object().KeepAcrossScenes();
    }
    EXPECT_EQ(order, "found, found, disposed");
}
