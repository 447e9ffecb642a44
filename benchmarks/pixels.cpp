#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/Window.h"
#include "engine/input/Touches.h"
#include "meta/presenters/CostPresenter.h"
#include "support/game/PlayedGame.h"
#include "ui/popups/IPopupFactory.h"
#include <SDL2/SDL_video.h>
#include <benchmark/benchmark.h>

// How many pictures a second a player sees in a window while something moves. tools/smooth runs these where no graphics
// card helps, and prints their table. The time of a benchmark is that of a picture. Frames that show nothing new don't
// count.
namespace {

using base::Vec2;

double Seconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

/// The game in a window of 1280x720. Nothing holds it at its usual 30 pictures a second.
class ShownGame : public PlayedGame {
public:
    explicit ShownGame(std::string start) : PlayedGame(std::move(start), engine::Display::Window) {
        SDL_SetWindowSize(engine::Window::Current().Handle(), 1280, 720);
        Play("step 0.1");
    }

    void GoToMap() { Play("state WorldMap \n leave \n step 3"); }

    /// Moves a finger there and back, as evenly as a hand that looks around. Both are shares of the window.
    void Drag(Vec2 from, Vec2 to) {
        constexpr int Frames = 40;
        const Vec2 window(static_cast<float>(engine::Window::Current().Width()),
                          static_cast<float>(engine::Window::Current().Height()));
        const auto place = [&](int frame) {
            const float way = 1 - std::abs(1 - static_cast<float>(frame) * 2 / Frames);
            const Vec2 share = Lerp(from, to, way);
            return Vec2(share.x * window.x, share.y * window.y);
        };
        engine::Touches::Down(0, place(0));
        for (int frame = 1; frame <= Frames; ++frame) {
            Script().Step();
            engine::Touches::Move(0, place(frame));
        }
        Script().Step();
        engine::Touches::Up(0, place(Frames));
    }

    /// Measures the pictures that are shown while `move` runs. Each must change this share of the window on average.
    void Measure(benchmark::State& state, double leastChange, const std::function<void()>& move) {
        for (auto _ : state) {
            _last = engine::Drawing::Current().Picture();
            _pictures.clear();
            _longest = _work = _changed = 0;
            _frames = 0;
            const base::Subscription begins =
                engine::Player::Current().At(engine::FrameStep::Device).Listen([this] { BeginFrame(); });
            const base::Subscription ends = Script().stepped.Listen([this] { EndFrame(); });
            move();
            Report(state, leastChange);
        }
    }

private:
    void BeginFrame() {
        _start = Seconds(CLOCK_MONOTONIC);
        _workStart = Seconds(CLOCK_PROCESS_CPUTIME_ID);
    }
    void EndFrame() {
        const double seconds = Seconds(CLOCK_MONOTONIC) - _start;
        _work += Seconds(CLOCK_PROCESS_CPUTIME_ID) - _workStart;
        ++_frames;
        _longest = std::max(_longest, seconds);
        if (engine::Drawing::Current().LastFigures().drawCalls == 0) return;
        const double change = ChangeSinceLast();
        if (change == 0) return;
        _changed += change;
        _pictures.push_back(seconds);
    }
    /// Returns which share of the window's pixels differs from the last picture.
    double ChangeSinceLast() {
        const base::Ptr<engine::Texture> picture = engine::Drawing::Current().Picture();
        const auto &now = picture->Pixels(), &before = _last->Pixels();
        size_t count = 0;
        for (size_t i = 0; i < now.size(); ++i) count += i >= before.size() || now[i] != before[i];
        _last = picture;
        return static_cast<double>(count) / static_cast<double>(now.size());
    }
    void Report(benchmark::State& state, double leastChange) {
        const auto count = static_cast<double>(_pictures.size());
        const double change = _changed / std::max(count, 1.0);
        if (change < leastChange || count < 3) state.SkipWithError("what should move rests");
        std::ranges::sort(_pictures);
        state.SetIterationTime(_pictures.empty() ? 0 : _pictures[_pictures.size() / 2]);
        state.counters["a_second"] = count / std::accumulate(_pictures.begin(), _pictures.end(), 0.0);
        state.counters["longest_ms"] = _longest * 1000;
        state.counters["pictures"] = count;
        state.counters["work_ms"] = _work * 1000 / _frames;
        state.counters["change_percent"] = change * 100;
    }

    base::Ptr<engine::Texture> _last;
    std::vector<double> _pictures;  // in seconds
    double _longest = 0, _work = 0, _changed = 0;
    double _start = 0, _workStart = 0;
    int _frames = 0;
};

/// A battle of ten regiments on each side.
class LargeBattle : public ShownGame {
public:
    LargeBattle() : ShownGame("all") {
        GoToMap();
        Play("battle C01_S181 \n deploy \n turn \n step 3");
    }
};

void MapDragged(benchmark::State& state) {
    ShownGame game("map");
    game.GoToMap();
    game.Measure(state, 0.5, [&] { game.Drag({0.7f, 0.4f}, {0.3f, 0.55f}); });
}
void BattleDragged(benchmark::State& state) {
    ShownGame game("new");
    game.Play("turn \n step 3");
    game.Measure(state, 0.1, [&] { game.Drag({0.7f, 0.4f}, {0.3f, 0.55f}); });
}
void LargeBattleDragged(benchmark::State& state) {
    LargeBattle game;
    game.Measure(state, 0.1, [&] { game.Drag({0.7f, 0.4f}, {0.3f, 0.55f}); });
}
void RegimentsFight(benchmark::State& state) {
    LargeBattle game;
    game.Measure(state, 0.001, [&] { game.Play("fight 2"); });
}
void LargeBattleAtRest(benchmark::State& state) {
    LargeBattle game;
    game.Measure(state, 0, [&] { game.Play("step 2"); });
}
void ListScrolled(benchmark::State& state) {
    ShownGame game("all");
    game.GoToMap();
    game.Play("tap Nav_Barracks_Button \n state RegimentGridBarracks \n step 2");
    game.Measure(state, 0.1, [&] { game.Drag({0.5f, 0.3f}, {0.5f, 0.8f}); });
}
void PageOpens(benchmark::State& state) {
    ShownGame game("all");
    game.GoToMap();
    game.Measure(state, 0.01, [&] { game.Play("tap Nav_Barracks_Button \n state RegimentGridBarracks \n step 1"); });
}
void PopupOpens(benchmark::State& state) {
    ShownGame game("all");
    game.GoToMap();
    game.Measure(state, 0.01, [&] {
        PlayedGame::Get<Diza::IPopupFactory>().ShowNotEnoughDiamondsPopup(
            Diza::Make<Diza::CostPresenter>("hardCurrency", 50), "");
        game.Play("step 1");
    });
}

void Once(benchmark::internal::Benchmark* scene) {
    scene->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
}
BENCHMARK(MapDragged)->Apply(Once);
BENCHMARK(BattleDragged)->Apply(Once);
BENCHMARK(LargeBattleDragged)->Apply(Once);
BENCHMARK(RegimentsFight)->Apply(Once);
BENCHMARK(LargeBattleAtRest)->Apply(Once);
BENCHMARK(ListScrolled)->Apply(Once);
BENCHMARK(PageOpens)->Apply(Once);
BENCHMARK(PopupOpens)->Apply(Once);

}  // namespace
