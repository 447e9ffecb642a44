#include "engine/Player.h"
#include "engine/container/SignalBus.h"
#include "features/forge/equipment/EquipmentRarityService.h"
#include "foundation/CryptoUtility.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/crash/ICrashlyticsService.h"
#include "gameserver/game/Game.h"
#include "main/classes.h"
#include "meta/economy/CostCurvesController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/items/GearScoreController.h"
#include "model/items/ItemsController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/RegimentsInstallerSubset.h"
#include "model/registries/AbilitiesController.h"
#include "model/registries/GameConfig.h"
#include "model/registries/ScalarTablesController.h"
#include "model/registries/UnitsDatabase.h"
#include "model/services/GameConfigService.h"
#include "model/state/ParsedUserSession.h"
#include "net/INetworkPopupSender.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

using namespace Diza;

namespace {

/// Passes the configuration to the controllers that process it instead of only storing it.
class FeedingService final : public GameConfigService {
public:
    FeedingService(GameModel& model, engine::Lazy<INetworkPopupSender> sender,
                   engine::Lazy<ICrashlyticsService> crashlytics)
        : GameConfigService(model, sender, crashlytics), _model(model) {}

private:
    void FeedControllers(const Ptr<ParsedConfigFile>& config) override {
        auto& regiments = MainGameInstaller::Resolve<IWriteableRegimentsModel>();
        auto& items = MainGameInstaller::Resolve<ItemsController>();
        const ParsedUserState& state = *_model.User().State();
        CostCurvesController().AddMultipleCostCurves(config->cost_curves);
        ScalarTablesController().LoadScalarTablesFromConfig(config->scalarTables);
        AbilitiesController().LoadAbilities(config->abilities);
        UnitsDatabase().LoadUnitsFromConfig(config->units_database);
        GameConfig().LoadFromConfig(*config->gameconfig);
        regiments.LoadRegimentTemplates(config->regiment_templates);
        regiments.LoadRegiments(config->regiments);
        items.Clear();
        items.LoadItemConfigs(config->items);
        items.LoadRegimentItemsFromConfig(config->regimentItems);
        items.LoadItemsFromUserState(state.itemStates, {});
        regiments.LoadPlayerRegiments(state.regiments, &items);
    }

    GameModel& _model;
};

/// A player of the shipped world who has unlocked everything.
struct LoggedIn {
    LoggedIn() {
        ListClasses();
        MainGameInstaller::UseContainer(services);
        RegimentsInstallerSubset(services).InstallBindings();
        services.Bind<GameModel>().FromInstance(model);
        services.Bind<ScalarTablesController>().Single();
        services.Bind<GearScoreController>().Single();
        services.Bind<ItemsController>().Single();
        const std::string session = server.Ask(server.NewPlayer(), "login", {{"language", "en"}}).body.dump();
        model.User().Load(JsonParser::Deserialize<ParsedUserSession>(session, "session"), 0);
    }

    engine::Player player{engine::PlayerSettings()};
    gameserver::Game server{{.start = "all"}};
    GameModel model;
    engine::Container services;
};

/// The shipped configuration, with its long lists repeated to make it larger.
std::string Grown(gameserver::Json configuration, int copies) {
    for (const char* section :
         {"regiments", "regiment_templates", "regimentUpgrades", "regimentUpgradeSets", "items", "shires"}) {
        const gameserver::Json records = configuration[section];
        for (int copy = 0; copy < copies; ++copy) {
            for (gameserver::Json record : records) {
                record["id"] = record["id"].get<std::string>() + "_" + std::to_string(copy);
                configuration[section].push_back(record);
            }
        }
    }
    return configuration.dump();
}

/// Includes the check of the hash. The goal is 30 ms for the shipped configuration, and the same rate up to 5 MB.
void ConfigurationFromTextToControllers(benchmark::State& run) {
    // The game parses its configuration into new memory pages. By default, malloc would reuse the parser's buffers of
    // the previous round, but only those below 32 MB, and small texts would seem faster than they are.
    mallopt(M_MMAP_THRESHOLD, 128 << 10);
    LoggedIn game;
    const std::string text = Grown(game.server.files.Configuration(game.server.Now()), static_cast<int>(run.range()));
    const std::string hash = CryptoUtility::GetMD5String(text);
    const auto service = game.services.Create<FeedingService>();
    for (auto _ : run) service->LoadConfigFile(text, hash, true);
    run.SetBytesProcessed(run.iterations() * std::ssize(text));
    run.counters["MB"] = static_cast<double>(text.size()) / 1e6;
}
BENCHMARK(ConfigurationFromTextToControllers)->Arg(0)->Arg(10)->Arg(90)->UseRealTime()->Unit(benchmark::kMillisecond);

struct CountingObserver : base::Object, IModelObserver {
    void OnModelReloaded(IModel&) override {}
    void OnValueChanged(const std::string&, const Value&) override { ++calls; }
    int calls = 0;
};

/// Applies the diff of a won battle from its text. Each observer is notified of three changes. The goal is 0.2 ms.
void DiffToTwoHundredObservers(benchmark::State& run) {
    LoggedIn game;
    std::vector<CountingObserver> observers(200);
    for (CountingObserver& observer : observers)
        for (const char* path :
             {"user.resources.", "user.regiments", "user.world.shires", "user.queues", "user.bosses"})
            game.model.User().RegisterObserverForKeyPath(observer, path);

    engine::SignalBus signals;
    const EquipmentRarityService rarities(game.model);
    const auto state = game.model.User().State();
    std::string regiments;
    for (size_t place = 0; place < 5; ++place)
        regiments += (place ? ", \"" : "\"") + state->regiments.ItemAt(place).first +
                     R"(": {"xp": 120, "availableAt": 1800000000, "score": 90})";
    int gold = 0;
    for (auto _ : run) {
        const std::string text = R"({"resources": {"gold": {"stock": )" + std::to_string(++gold) +
                                 R"(}}, "regiments": {)" + regiments + R"(},
            "world": {"shires": [{"id": "C01_T002"}]}, "metaData": {"battleCount": {"PVE": {"win": 9}}},
            "redeemables": {"loot": {"rewards": [{"name": "gold", "type": "resource", "amount": 50}]}}})";
        JsonParser::Deserialize<ParsedUserStateDiff>(text, "diff")
            ->applyToUserState(state, game.model, signals, rarities);
    }
    run.counters["calls"] = benchmark::Counter(200.0 * observers[0].calls, benchmark::Counter::kAvgIterations);
}
BENCHMARK(DiffToTwoHundredObservers)->Unit(benchmark::kMicrosecond);

}  // namespace
