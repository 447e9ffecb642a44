#include "engine/Player.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/ui/UIAtlas.h"
#include <benchmark/benchmark.h>

/// Measures the drawing of a made-up picture at its first use. Limit: 2 ms for each.
namespace {

using namespace engine;

void NewPicture(benchmark::State& state, const char* start) {
    Player player({.isStepped = true});
    Pictures::Sprite("AB02");  // makes sure that the table and the fonts are loaded
    int number = 0;
    for (auto _ : state) benchmark::DoNotOptimize(Pictures::Sprite(start + std::to_string(++number)));
}
BENCHMARK_CAPTURE(NewPicture, Portrait, "S02_C04_H")->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NewPicture, Emoji, "icon_leaderboard_")->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NewPicture, DrawnSymbol, "map_indicator_")->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NewPicture, Rank, "Generic_Icon_UnitRank_0")->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
