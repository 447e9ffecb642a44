#include "support/game/AssetWorld.h"
#include <benchmark/benchmark.h>

namespace {

using Stopwatch = std::chrono::steady_clock;

double SecondsSince(Stopwatch::time_point start) {
    return std::chrono::duration<double>(Stopwatch::now() - start).count();
}

/// 200 bundles of ten assets each.
void WriteBundles(const ContentFolder& content, const std::string& version) {
    for (int bundle = 0; bundle < 200; ++bundle)
        for (int asset = 0; asset < 10; ++asset)
            content.Write("assets/b" + std::to_string(bundle) + "/a" + std::to_string(asset) + ".txt",
                          version + std::string(4000, 'x'));
}

struct LargeWorld : AssetWorld {
    LargeWorld() {
        WriteBundles(packaged, "packaged");
        Ship();
    }
};

/// Goal: 50 ms.
void PackagedContentComesIntoForce(benchmark::State& state) {
    LargeWorld world;
    for (auto _ : state) {
        AssetRun game(world);
        const auto start = Stopwatch::now();
        if (!game.Run(game.Resources().Initialize()).empty()) state.SkipWithError("the start has failed");
        state.SetIterationTime(SecondsSince(start));
    }
}
BENCHMARK(PackagedContentComesIntoForce)->UseManualTime()->Iterations(20)->Unit(benchmark::kMillisecond);

/// Goal: 5 µs.
void LoadFromMemory(benchmark::State& state) {
    LargeWorld world;
    AssetRun game(world);
    if (!game.Start().empty()) state.SkipWithError("the start has failed");
    Diza::IResourcesManager& resources = game.Resources();
    const Diza::TextAssetReference reference("b120/a7");
    for (auto _ : state) benchmark::DoNotOptimize(resources.Get<engine::TextAsset>(reference));
}
BENCHMARK(LoadFromMemory)->Unit(benchmark::kMicrosecond);

engine::Routine Update(AssetRun& game, base::Ptr<bool> isDone) {
    co_yield game.Resources().SyncWithServer();
    co_yield game.Package("AllAssets", true)->Execute(true);
    *isDone = true;
}

/// Measures the longest frame, without the waiting for worker threads, which only a stepped game does. Goal: 8 ms.
void Synchronise200Bundles(benchmark::State& state) {
    LargeWorld world;
    AssetRun game(world);
    if (!game.Start().empty()) state.SkipWithError("the start has failed");
    int release = 0;
    for (auto _ : state) {
        WriteBundles(world.released, std::to_string(++release));
        game.Resources().SetCdnFromModel({world.server.Url("/cdn/")}, world.Release());
        const auto isDone = base::Make<bool>(false);
        game.engine.Player().Post([&] { game.coroutines.StartCoroutine(Update(game, isDone)); });
        double longest = 0;
        auto frameStart = Stopwatch::now();
        engine::Player& player = game.engine.Player();
        const auto begins = player.At(engine::FrameStep::Device).Listen([&] { frameStart = Stopwatch::now(); });
        const auto ends = player.At(engine::FrameStep::Drawing).Listen([&] {
            longest = std::max(longest, SecondsSince(frameStart));
        });
        const bool hasEnded = game.Await([&] { return *isDone; });
        if (!hasEnded) state.SkipWithError("the download has failed");
        state.SetIterationTime(longest);
    }
}
BENCHMARK(Synchronise200Bundles)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
