#include "engine/Player.h"
#include "engine/container/SignalBus.h"
#include "engine/services/StandIns.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/web/WebNetwork.h"
#include "features/forge/equipment/EquipmentRarityService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/device/DeviceInfoService.h"
#include "gameserver/game/Game.h"
#include "main/classes.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/state/ParsedUserSession.h"
#include "net/messages/accountRequests.h"
#include "net/messages/playerRequests.h"
#include "net/transport/Server.h"
#include <benchmark/benchmark.h>

using namespace Diza;

namespace {

/// Measures only the server, with its store on disk, for a player at the end of the story. Goal: less than 5 ms.
void ServerAnswers(benchmark::State& state) {
    const engine::ScratchFolder folder;
    gameserver::Game game({.data = folder.Path(), .start = "all"});
    const std::string userId = game.NewPlayer();
    const gameserver::Json payload{{"decision", "later"}, {"increaseCount", true}};
    for (auto _ : state)
        benchmark::DoNotOptimize(gameserver::JsonText(game.Ask(userId, "app_rating_decision", payload).body));
}
BENCHMARK(ServerAnswers)->Unit(benchmark::kMillisecond);

/// Measures a signed call from queueing to its applied diff, over loopback. The time is that of the frames, without the
/// waiting between them. Goals: two frames, less than 1 ms.
void SignedCallWithDiff(benchmark::State& state) {
    const engine::ScratchFolder folder;
    gameserver::GameServer gameServer({.data = folder.Path(), .start = "all"});
    ListClasses();
    engine::Player player({.data = folder.Path(), .isStepped = true});
    engine::Container services;
    MainGameInstaller::UseContainer(services);
    engine::BindStandIns(services);
    services.Bind<MetaData>().FromResource("Bundled/MetaData").Single();
    services.Bind<DeviceInfoService>().Single();
    services.Bind<Server>().FromNewObject().Single();
    services.Resolve<MetaData>().UseServer(gameServer.Url());
    Server& server = services.Resolve<Server>();
    GameModel model;
    engine::SignalBus signals;
    const EquipmentRarityService rarities(model);

    double frames = 0;
    const auto drain = [&] {
        std::chrono::duration<double> worked{};
        for (; !server.IsIdle(); ++frames) {
            player.Part<engine::WebNetwork>().AwaitAnswers(0);
            const auto start = std::chrono::steady_clock::now();
            player.Step();
            worked += std::chrono::steady_clock::now() - start;
        }
        return worked.count();
    };
    const auto fail = [&](const Ptr<GameError>& error) { state.SkipWithError(error->what()); };
    server.RegisterDevice([&](const auto&, const auto&) { server.Authenticate([](const auto&) {}, "0"); }, nullptr, {},
                          {});
    drain();
    const std::string userId = server.SessionCred->UserId();
    server.SendAsync<ParsedUserSession>(
        Make<Network::Login>(userId, "", "US", "en"),
        [&](const Ptr<ParsedUserSession>& session) { model.User().Load(session, 0); }, fail);
    drain();

    frames = 0;
    for (auto _ : state) {
        server.SendAsync<ParsedUserStateDiff>(
            Make<Network::AppRatingDecision>(userId, "later", true),
            [&](const Ptr<ParsedUserStateDiff>& diff) {
                diff->applyToUserState(model.User().State(), model, signals, rarities);
            },
            fail);
        state.SetIterationTime(drain());
    }
    state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
}
BENCHMARK(SignedCallWithDiff)->UseManualTime()->Iterations(500)->Unit(benchmark::kMillisecond);

}  // namespace
