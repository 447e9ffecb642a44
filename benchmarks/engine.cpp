#include "allocations.h"
#include "engine/Player.h"
#include "engine/container/Installer.h"
#include "engine/scene/Builder.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include <benchmark/benchmark.h>

using namespace engine;

namespace {

constexpr int Many = 10'000;

struct Ticker final : ITickable {
    int ticks = 0;
    void Tick() override { ++ticks; }
};

class Services final : public Installer {
public:
    void InstallBindings(Container& container) override { container.Bind<Ticker>().Single(); }
};

class Runner final : public Component {
public:
    int frames = 0;
    void OnFrame() override { ++frames; }
    void OnLateFrame() override { ++frames; }
};

class Quiet final : public Component {};

/// A component with as many fields as a typical view of the game.
class View final : public Component {
public:
    std::string title = "Recruit a regiment of pikemen";
    int width = 100, height = 20;
    float alpha = 1;
    Color color;
    Ref<View> next;
    Ref<SceneObject> icon;
    std::vector<std::string> onClick{"#..:ShopView.OnConfirmClick"};
    FIELDS(title, width, height, alpha, color, next, icon, onClick)
};

struct Game {
    Player player{{.isStepped = true}};
    Services& services = SceneObject::Make("Services").AddComponent<Services>();

    /// Steps frames in which nothing changes. They should not allocate any memory.
    void StepThrough(benchmark::State& state, double seconds = 1.0 / 30) {
        player.Step();
        player.Step();
        const int64_t before = allocations;
        for (auto _ : state) player.Step(seconds);
        state.counters["allocations"] =
            benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
    }
};

template <class T>
void AddMany() {
    for (int i = 0; i < Many; ++i) SceneObject::Make("Object").AddComponent<T>();
}

Routine WaitLong(int way) {
    co_yield way == 0 ? Yield(Seconds{1e9}) : way == 1 ? Yield(WaitUntil([] { return false; })) : Yield();
    for (;;) co_yield NextFrame{};
}

void FrameHooks(benchmark::State& state) {
    Game game;
    AddMany<Runner>();
    game.StepThrough(state);
}

void FrameWithoutHooks(benchmark::State& state) {
    Game game;
    AddMany<Quiet>();
    game.StepThrough(state);
}

void WaitingRoutines(benchmark::State& state) {
    Game game;
    Quiet& host = SceneObject::Make("Host").AddComponent<Quiet>();
    for (int i = 0; i < Many; ++i) host.StartRoutine(WaitLong(static_cast<int>(state.range(0))));
    game.StepThrough(state, 0.001);
}

void CopyOf50Objects(benchmark::State& state) {
    Game game;
    Builder builder(nullptr);
    SceneObject& source = builder.Add("Panel");
    View* last = nullptr;
    for (int row = 0; row < 7; ++row) {
        SceneObject& line = builder.Add("Row", &source);
        for (int i = 0; i < 6; ++i) builder.Add("Label", &line);
    }
    source.Walk(Search::All, [&](const SceneObject& object) {
        auto& view = static_cast<View&>(builder.Add(const_cast<SceneObject&>(object), Class::Of<View>()));
        view.next = last;
        view.icon = const_cast<SceneObject&>(object);
        last = &view;
        return true;
    });
    builder.Finish();

    for (auto _ : state) {
        SceneObject* copy = Instantiate(&source);
        state.PauseTiming();
        copy->Destroy();
        game.player.Step();
        state.ResumeTiming();
    }
    source.Destroy();
}

void DestructionOf10000Objects(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        state.PauseTiming();
        AddMany<Runner>();
        game.player.Step();
        state.ResumeTiming();
        for (SceneObject* root : std::vector(Scenes::Active().Roots())) root->Destroy();
        game.player.Step();
    }
}

}  // namespace

BENCHMARK(FrameHooks)->Unit(benchmark::kMillisecond);
BENCHMARK(FrameWithoutHooks)->Unit(benchmark::kMillisecond);
BENCHMARK(WaitingRoutines)->Arg(0)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);
BENCHMARK(CopyOf50Objects)->Unit(benchmark::kMicrosecond);
BENCHMARK(DestructionOf10000Objects)->Unit(benchmark::kMillisecond);
