#pragma once
#include "allocations.h"
#include "engine/Player.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Gpu.h"
#include <benchmark/benchmark.h>

/// Steps a game and measures each frame. The time of the graphics driver is subtracted, since it may draw in software.
class Counted {
public:
    explicit Counted(benchmark::State& state) : _state(state) {}

    void Frame(engine::Player& player) {
        const size_t before = allocations;
        const double start = engine::ThreadSeconds();
        player.Step();
        const double seconds = engine::ThreadSeconds() - start;
        _allocations += allocations - before;
        const engine::Drawing::Figures& figures = engine::Drawing::Current().LastFigures();
        _calls = std::max(_calls, figures.drawCalls);
        _driver += figures.driver;
        ++_frames;
        _drawn += figures.drawCalls > 0;
        _state.SetIterationTime(seconds - figures.driver);
    }

    ~Counted() {
        _state.counters["calls"] = _calls;
        _state.counters["drawn"] = static_cast<double>(_drawn) / _frames;  // 1 if something changed in every frame
        _state.counters["allocations"] = static_cast<double>(_allocations) / static_cast<double>(_frames);
        _state.counters["driver_ms"] = _driver * 1000 / static_cast<double>(_frames);
    }

private:
    benchmark::State& _state;
    size_t _allocations = 0;
    int _calls = 0;
    double _driver = 0;
    int _frames = 0;
    int _drawn = 0;
};
