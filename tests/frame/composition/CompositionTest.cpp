#include "battle/runner/context/BattleInstaller.h"
#include "engine/content/Resources.h"
#include "engine/json/Json.h"
#include "foundation/Foundation.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/composition/MetaInstallerSubset.h"
#include "frame/routines/CoroutineService.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"

namespace Diza {
namespace {

constexpr auto Record = &SteppedEngine::Record;

struct Signpost : Object {};
struct Tent final : Object {};

struct Herald final : Object, engine::IInitializable {
    Herald() { DebugLog::Warning("made early"); }
    void Initialize() override {}
};

struct RootSubset final : InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void PreBind() override { Record("PreBind"); }
    void BindCommands() override { Record("BindCommands"); }
    void DeclareSignals() override { Record("DeclareSignals"); }
    void BindModels() override { Record("BindModels"); }
    void BindServices() override {
        Record("BindServices");
        Container().Bind<Signpost>().Single();
        Container().Bind<Herald>().Single();
    }
    void BindProviders() override { Record("BindProviders"); }
    void BindMediators() override { Record("BindMediators"); }
    void PostBind() override { Record("PostBind"); }
};
struct Idle final : InstallerSubset {
    using InstallerSubset::InstallerSubset;
};
struct MetaSubset final : MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindModels() override { Container().Bind<Tent>().Single(); }
};

struct NeedsRoot final : engine::Component {
    Signpost* signpost = nullptr;
    void Inject(Signpost& given) { signpost = &given; }
};

class CompositionTest : public testing::Test {
protected:
    CompositionTest() {
        (engine::Class::Of<MainGameInstaller>(), engine::Class::Of<MetaGameInstaller>());
        (engine::Class::Of<CoroutineService>(), engine::Class::Of<MetaData>(), engine::Class::Of<NeedsRoot>());
        MainGameInstaller::subsets = [](engine::Container& root) {
            return std::vector<Ptr<BaseInstallerSubset>>{Make<RootSubset>(root), Make<Idle>(root)};
        };
        MetaGameInstaller::subsets = [](engine::Container& meta) {
            return std::vector<Ptr<BaseInstallerSubset>>{Make<MetaSubset>(meta)};
        };
        content.Write("resources/Bundled/MetaData.json", R"({"kind": "data", "type": "MetaData", "BuildNumber": 7})");
        content.Write("resources/Meta.json", R"({"components": [{"type": "MetaGameInstaller"}]})");
        content.Write("resources/NeedsRoot.json", R"({"components": [{"type": "NeedsRoot"}]})");
        content.Write("scenes/Boot.json", R"({"kind": "scene", "objects": [
            {"name": "Main", "components": [{"type": "MainGameInstaller", "_metaGameContext": "@Meta"}]},
            {"name": "Coroutines", "components": [{"type": "CoroutineService"}]}]})");
    }
    ~CompositionTest() override { MainGameInstaller::subsets = MetaGameInstaller::subsets = nullptr; }

    Foundation foundation;
    ContentFolder content;
};

struct TestBattle final : BattleInstaller {
    void BindBattleServices(engine::Container& container) override { container.Bind<Tent>().Single(); }
};

}  // namespace

TEST_F(CompositionTest, TheFirstSceneFillsTheRootContainer) {
    SteppedEngine engine(content.Settings());
    EXPECT_THROW(MainGameInstaller::Resolve<Signpost>(), GameError);

    engine.Load("Boot");
    EXPECT_EQ(
        engine.Recorded(),
        "PreBind, DeclareSignals, BindCommands, BindModels, BindServices, BindProviders, BindMediators, PostBind");
    EXPECT_EQ(MainGameInstaller::Resolve<MetaData>().BuildNumber, 7);
    EXPECT_EQ(foundation.logRoute, LogRoute::CoreLogger);
    EXPECT_THAT(engine.Notices(), testing::Contains(testing::HasSubstr("made early")));
    MainGameInstaller::Resolve<ITaskScheduler>().ScheduleEvent(0, [] { Record("timer"); });
    engine.Step(4);
    EXPECT_EQ(engine.Recorded(), "timer");
    EXPECT_THROW(MainGameInstaller::Resolve<Tent>(), engine::ResolveError) << "that is the meta game's";

    const auto source = engine::Resources::Load<engine::SceneObject>("NeedsRoot");
    EXPECT_EQ(MainGameInstaller::InstantiateTemplate(*source).Get<NeedsRoot>()->signpost,
              &MainGameInstaller::Resolve<Signpost>());
}

TEST_F(CompositionTest, TheRoutineServiceOutlastsTheFirstScene) {
    struct Local {
        static engine::Routine ChangesScene() {
            co_yield engine::Scenes::LoadAsync("Next");
            Record("went on in " + engine::Scenes::Active().Name());
        }
    };
    SteppedEngine engine(content.Settings());
    engine.AddScene("Next", [](engine::Builder&) {});
    engine.Load("Boot");
    engine.Recorded();
    MainGameInstaller::Resolve<ICoroutineService>().StartCoroutine(Local::ChangesScene());
    engine.Step(3);
    EXPECT_EQ(engine.Recorded(), "went on in Next");
}

TEST_F(CompositionTest, AReloadMakesTheMetaGameAnew) {
    SteppedEngine engine(content.Settings());
    engine.Load("Boot");
    const auto& factory = MainGameInstaller::Resolve<MetaGameInstaller::Factory>();
    EXPECT_THROW(MetaGameInstaller::Resolve<Tent>(), GameError);

    MetaGameInstaller& first = factory.Create();
    const Ref<Tent> tent = MetaGameInstaller::Resolve<Tent>();
    EXPECT_EQ(&MetaGameInstaller::Resolve<Signpost>(), &MainGameInstaller::Resolve<Signpost>());

    first.Dispose();
    EXPECT_FALSE(tent);
    EXPECT_THROW(MetaGameInstaller::Resolve<Tent>(), GameError);

    factory.Create();
    first.Dispose();  // must not end the new container
    MetaGameInstaller::Resolve<Tent>();
}

TEST_F(CompositionTest, TheBattleOfNowIsAsked) {
    SteppedEngine engine;
    EXPECT_THROW(BattleInstaller::Resolve<Tent>(), GameError);
    auto& battle = engine.Add<TestBattle>("Battle");
    BattleInstaller::Resolve<Tent>();
    EXPECT_EQ(BattleInstaller::TryResolve<Signpost>(), nullptr);
    battle.Object().Destroy();
    EXPECT_THROW(BattleInstaller::Resolve<Tent>(), GameError);
}

TEST(MetaDataTest, TellsTheMarketFromTheAddressOfTheServer) {
    const struct {
        const char* endpoint;
        const char *host, *world, *market;
        bool isLive, isProduction;
    } cases[] = {
        {"https://UN1.Davorudad.example/api/", "un1.davorudad.example", "un1", "un", true, true},
        {"https://zz0.davorudad.example:443", "zz0.davorudad.example", "zz0", "zz", false, true},
        {"http://me@de2.davorudad.example?x=a:b@c", "de2.davorudad.example", "de2", "de", false, false},
        {"http://x.example/", "x.example", "x", "x", false, false},
        {"http://[::1]:8000/", "[::1]", "[::1]", "[:", false, false},
    };
    for (const auto& one : cases) {
        const auto data = engine::Json::Read<MetaData>("{\"_apiEndpoint\": \"" + std::string(one.endpoint) + "\"}");
        EXPECT_EQ(data.ApiHost(), one.host);
        EXPECT_EQ(data.WorldId(), one.world);
        EXPECT_EQ(data.MarketId(), one.market);
        EXPECT_EQ(data.IsLiveMarket(), one.isLive) << one.endpoint;
        EXPECT_EQ(data.IsProductionEnvironment(), one.isProduction) << one.endpoint;
    }
    EXPECT_THROW(MetaData().MarketId(), GameError);
}

TEST(MetaDataTest, ShowsEverythingButThePassword) {
    MetaData data;
    data.BuildEnvironment = "release-2";
    data.BundleId = "com.diza.game";
    data.BasicAuthUsername = "a";
    data.BasicAuthPassword = "b";
    EXPECT_TRUE(data.IsReleaseBuild());
    EXPECT_THAT(data.StoreURL(), testing::EndsWith("details?id=com.diza.game"));
    EXPECT_EQ(data.BasicAuthString(), "YTpi");
    EXPECT_THAT(data.ToString(), testing::StartsWith("ApiEndpoint:  \n\tAdminEndpoint: "));
    EXPECT_THAT(data.ToString(), testing::HasSubstr("UsesLocalCoreLogger: True \n\t"));
    EXPECT_THAT(data.ToString(), testing::EndsWith("BasicAuthUsername: a \n\tBasicAuthPassword:  \n\t"));
}

}  // namespace Diza
