#include "allocations.h"
#include "engine/Player.h"
#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/content/Assets.h"
#include <benchmark/benchmark.h>

using namespace engine;

namespace {

constexpr int Objects = 1000;

PlayerSettings Settings() {
    return {.data = std::filesystem::temp_directory_path() / "motion-benchmark", .isStepped = true};
}

/// Makes a thousand objects and steps until they have come to rest or started to move.
template <class Make>
void Frames(benchmark::State& state, const Make& make) {
    Player player(Settings());
    for (int i = 0; i < Objects; ++i) make(SceneObject::Make("Object"));
    for (int i = 0; i < 60; ++i) player.Step();
    const size_t before = allocations;
    for (auto _ : state) player.Step();
    state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
}

/// Nothing is animated.
void AnimatorsAtRest(benchmark::State& state) {
    Frames(state, [](SceneObject& object) { object.AddComponent<Animator>(); });
}
BENCHMARK(AnimatorsAtRest)->Unit(benchmark::kMicrosecond);

void TweensAtRest(benchmark::State& state) {
    Frames(state, [](SceneObject& object) { object.AddComponent<PositionTween>().SetDuration(0); });
}
BENCHMARK(TweensAtRest)->Unit(benchmark::kMicrosecond);

void TweensMoving(benchmark::State& state) {
    Frames(state, [](SceneObject& object) {
        auto& tween = object.AddComponent<PositionTween>();
        tween.to = {100, 0, 0};
        tween.SetDuration(1e6f);
    });
}
BENCHMARK(TweensMoving)->Unit(benchmark::kMicrosecond);

/// Each indicator plays two tracks of a looping clip.
void IndicatorsMoving(benchmark::State& state) {
    Frames(state,
           [](SceneObject& object) { Instantiate(Assets::Load<SceneObject>("animation/Indicator").Get(), &object); });
}
BENCHMARK(IndicatorsMoving)->Unit(benchmark::kMicrosecond);

void UnitsWalking(benchmark::State& state) {
    Frames(state, [](SceneObject& object) { object.AddComponent<Animator>().SetBool("Walk", true); });
}
BENCHMARK(UnitsWalking)->Unit(benchmark::kMicrosecond);

}  // namespace
