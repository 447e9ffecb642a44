#pragma once
#include "engine/Player.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Gpu.h"
#include <benchmark/benchmark.h>

// Include this in only one source file of each program, because it replaces operator new to count all allocations.

static size_t allocations = 0;

void* operator new(size_t size) {
    ++allocations;
    if (void* place = std::malloc(size)) return place;
    throw std::bad_alloc();
}
void operator delete(void* place) noexcept { std::free(place); }
void operator delete(void* place, size_t) noexcept { std::free(place); }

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
        _state.SetIterationTime(seconds - figures.driver);
    }

    ~Counted() {
        _state.counters["calls"] = _calls;
        _state.counters["allocations"] = static_cast<double>(_allocations) / static_cast<double>(_frames);
        _state.counters["driver_ms"] = _driver * 1000 / static_cast<double>(_frames);
    }

private:
    benchmark::State& _state;
    size_t _allocations = 0;
    int _calls = 0;
    double _driver = 0;
    int _frames = 0;
};
