#include "base/text.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/web/WebStandIn.h"
#include "features/level/DavorudaDubset.h"
#include "foundation/CryptoUtility.h"
#include "foundation/time/DizaTime.h"
#include "frame/composition/MetaData.h"
#include "frame/routines/CoRoutineProvider.h"
#include "model/modelSignals.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/services/GameConfigService.h"
#include "model/services/GameModelService.h"
#include "net/accounts/IUserAuthenticationService.h"
#include "support/game/ModelStage.h"

namespace Diza {

class Loading : public ModelStage {
protected:
    struct Authentication : base::Object, IUserAuthenticationService {
        bool IsAuthorized() const override { return true; }
        engine::Routine Authorize() override {
            SteppedEngine::Record("authorised");
            co_return;
        }
    };
    struct ConfigService : GameConfigService {
        ConfigService(GameModel& model, engine::Lazy<INetworkPopupSender> sender,
                      engine::Lazy<ICrashlyticsService> crashlytics)
            : GameConfigService(model, sender, crashlytics) {}
        void FeedControllers(const Ptr<ParsedConfigFile>&) override { SteppedEngine::Record("fed"); }
    };

    Loading() {
        services.Bind<IUserAuthenticationService>().FromInstance(authentication);
        services.Bind<MetaData>().FromInstance(Make<MetaData>());
        services.Bind<GameModelService>().Single();
        User().RegisterObserver(observer);
    }

    static engine::Routine Recording(engine::Routine routine) {
        co_yield routine;
        SteppedEngine::Record("done");
    }
    /// Runs a routine, and returns what was recorded until it ended or had to wait.
    std::string Run(engine::Routine routine) {
        CoRoutineProvider::Instance().StartCoroutine(Recording(routine));
        return Later();
    }
    std::string Later(int frames = 12, double seconds = 0.03) {
        engine.Step(frames, seconds);
        return engine.Recorded();
    }
    /// Loads a session that names the hash of `text`. The server answers with `served`.
    void Offer(const std::string& text, const std::string& served) {
        User().Load(JsonParser::Deserialize<ParsedUserSession>(SmallSession, "session"), 0);
        *User().ParsedUserSession()->setup = {"http://localhost/configuration", CryptoUtility::GetMD5String(text)};
        web.Set("http://localhost/configuration", {.body = served});
        engine.Recorded();
    }

    Authentication authentication;
    PathObserver observer;
    engine::WebStandIn web;
    Ptr<ConfigService> configs = services.Create<ConfigService>();
};

TEST_F(Loading, ALoginLoadsTheSessionOnceAndTheOlderWaySetsTheClock) {
    Watch<GameModelModifiedSignal>("modified");
    engine::KeyValueStore::SetInt("remoteVerbosity", 30);
    auto& service = Get<GameModelService>();
    EXPECT_EQ(Run(service.InitGameModel()), "authorised");
    server.Answer(SmallSession);
    EXPECT_EQ(Later(), "reloaded, modified, done");
    EXPECT_GT(User().LastNetworkPingRoundtrip(), 0);
    EXPECT_EQ(DizaTime::UtcNowUnix(), 1'900'000'000);
    EXPECT_EQ(engine::KeyValueStore::GetInt("remoteVerbosity", -1), 0);

    EXPECT_EQ(Run(service.InitGameModel()), "authorised, done");
    Apply(R"({"world": {"shires": [{"id": "C01_T001", "mission": {"type": "PVE"}}]}})");
    EXPECT_TRUE(service.IsFirstBattle());
    Apply(R"({"world": {"shires": [{"id": "C01_T001"}]}})");
    EXPECT_FALSE(service.IsFirstBattle());
}

TEST_F(Loading, AnAnswerWithoutASessionIsAskedForOnceMore) {
    server.isNewStack = true;
    Run(Get<GameModelService>().InitGameModel());
    server.Answer("{}");
    EXPECT_EQ(Later(), "");
    server.Answer(SmallSession);
    EXPECT_EQ(Later(), "reloaded, done");
    EXPECT_EQ(User().LastNetworkPingRoundtrip(), 0);
    EXPECT_LT(DizaTime::UtcNowUnix(), Now + 10);
}

TEST_F(Loading, AStateWithoutAPlayerIsRefusedAndOneWithEmptySectionsIsCompleted) {
    Load();
    const auto load = [&](const char* state) {
        return ErrorOf([&] {
            Get<GameModelService>().LoadFromUserstate(JsonParser::Deserialize<ParsedUserState>(state, "state"), 0);
        });
    };
    EXPECT_EQ(load(R"({"lastLogin": 1})"), "The user state lacks \"player\"");
    EXPECT_EQ(load(R"({"player": {"lvl": 1}, "regiments": {"pikes": null}})"), "user.regiments[pikes] is empty");
    EXPECT_EQ(State().regiments.Count(), 2u);
    EXPECT_EQ(load(R"({"player": {"lvl": 1}, "queues": {}})"), "none");
    EXPECT_TRUE(State().queues && State().transientState);
}

TEST_F(Loading, ThePlayersLevelFollowsTheSession) {
    DavorudaDubset(services).InstallBindings();
    services.Complete();
    const auto& level = Get<VorgauntLevelModel>();
    Get<GameModelService>().LoadFromSession(JsonParser::Deserialize<ParsedUserSession>(SmallSession, "session"), 0);
    EXPECT_EQ(std::pair(level.PreviousVorgauntLevel, level.CurrentVorgauntLevel), std::pair(0, 3));
    services.Signals().Fire(RegimentUpgradeSuccessfullSignal{});

    Apply(R"({"player": {"vorgauntLevel": 4}})");
    services.Signals().Fire(GameModelModifiedSignal{});  // the map celebrates it later
    EXPECT_EQ(level.CurrentVorgauntLevel, 3);
    engine.Expect("IPopupFactory");  // only a higher level needs the popups, which aren't bound here
    services.Signals().Fire(RegimentUpgradeSuccessfullSignal{});
    EXPECT_EQ(std::pair(level.PreviousVorgauntLevel, level.CurrentVorgauntLevel), std::pair(3, 4));

    User().PlayerState()->uuid = "another";  // whose higher level is no news
    Apply(R"({"player": {"vorgauntLevel": 9}})");
    services.Signals().Fire(GameModelModifiedSignal{});
    EXPECT_EQ(std::pair(level.PreviousVorgauntLevel, level.CurrentVorgauntLevel), std::pair(0, 9));
}

TEST_F(Loading, TheConfigurationComesFromMemoryThenTheCacheThenTheServer) {
    Offer(SmallConfiguration, SmallConfiguration);
    CachedConfig("config_file").Save("of another day");
    EXPECT_EQ(Run(configs->CheckAndUpdateConfiguration()), "reloaded, fed, done");
    EXPECT_EQ(CachedConfig("config_file").Md5(), Get<GameModel>().Config().LoadedConfigHash());

    const auto loaded = Get<GameModel>().Config().ConfigFile();
    EXPECT_EQ(Run(configs->CheckAndUpdateConfiguration()), "reloaded, fed, done");
    EXPECT_EQ(Get<GameModel>().Config().ConfigFile(), loaded);

    Get<GameModel>().Config().Clear();
    EXPECT_EQ(Run(configs->CheckAndUpdateConfiguration()), "reloaded, fed, done");
    EXPECT_THAT(web.Asked(), testing::SizeIs(1));
}

TEST_F(Loading, AWrongHashOrAFailedDownloadOffersAReload) {
    engine.Expect("differs from what the backend has");
    Offer("another text", SmallConfiguration);
    EXPECT_EQ(Run(configs->CheckAndUpdateConfiguration()), "done");
    EXPECT_EQ(crashes.names, Texts{"[GameConfigService]"});
    EXPECT_THAT(server.retryPopups.at(0), testing::SizeIs(36));
    EXPECT_FALSE(Get<GameModel>().Config().IsInitialized());

    for (int attempt = 0; attempt < 10; ++attempt) engine.Expect("Failed to download");
    Offer("another text", "");
    Run(configs->CheckAndUpdateConfiguration());
    EXPECT_EQ(Later(200, 0.3), "");
    EXPECT_EQ(server.retryPopups.at(1), "");
}

TEST_F(Loading, ABadConfigurationNamesItsRecordAndTheLoadedOneStays) {
    configs->LoadConfigFile(SmallConfiguration, "good", false);
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"\"regimentXp\"", "\"other\"", "lacks \"conversionRates.regimentXp\""},
        {"{\"id\": \"foot\"", "{\"id\": \"horse\"",
         "regiment pikes of the configuration names the unknown template foot"},
        {"{\"id\": \"later\"", "{\"id\": \"never\"", "unknown upgrade set later"},
        {"{\"id\": \"trick\"", "{\"id\": \"treat\"",
         "upgrade set drill of the configuration names the unknown upgrade trick"},
        {"\"items\": [", "\"items\": [null, ", "items[0] is empty"},
        {"\"items\": [", R"("shires": [{"id": "ford", "provinceId": "north"}], "items": [)",
         "shire ford of the configuration names the unknown province north"},
        {"\"items\": [", R"("poi": [{"id": "mill", "shire_id": "ford"}], "items": [)",
         "point of interest mill of the configuration names the unknown shire ford"},
        {"\"10\":", "\"ten\":", "item spear"},
        {"\"hp\": 5", "\"hp\": []", "regiment_templates[0].initialStats.hp"},
    };
    for (const auto& [from, to, message] : cases) {
        const std::string text = ReplaceAll(SmallConfiguration, from, to);
        const std::string error = ErrorOf([&] { configs->LoadConfigFile(text, "bad", false); });
        EXPECT_TRUE(Contains(error, message)) << error;
    }
    EXPECT_EQ(Get<GameModel>().Config().LoadedConfigHash(), "good");
}

}  // namespace Diza
