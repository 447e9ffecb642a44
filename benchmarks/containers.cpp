#include "engine/container/Container.h"
#include <benchmark/benchmark.h>

using namespace engine;

namespace {

template <int N>
struct Numbered : base::Object {};

struct Signal {
    int value = 0;
};
struct Guest : base::Object {
    void On(const Signal& signal) { sum += signal.value; }
    int sum = 0;
};

template <int... N>
void BindAll(Container& c, std::integer_sequence<int, N...>) {
    (c.Bind<Numbered<N>>().Single(), ...);
}

}  // namespace

/// Resolves a service through a sub-container from a root with 200 services, as a static look-up does.
static void ResolveFromParent(benchmark::State& state) {
    Container root;
    BindAll(root, std::make_integer_sequence<int, 200>());
    Container child(&root);
    for (auto _ : state) benchmark::DoNotOptimize(&child.Resolve<Numbered<150>>());
}
BENCHMARK(ResolveFromParent);

/// Fires a signal to ten subscribers.
static void FireToTen(benchmark::State& state) {
    SignalBus bus;
    bus.Declare<Signal>();
    Guest guests[10];
    for (Guest& guest : guests) bus.Subscribe<Signal>(&guest, &Guest::On);
    for (auto _ : state) bus.Fire(Signal{1});
}
BENCHMARK(FireToTen);
