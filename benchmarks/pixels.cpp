#include "engine/drawing/Window.h"
#include "engine/input/Touches.h"
#include "meta/presenters/CostPresenter.h"
#include "support/game/PlayedGame.h"
#include "ui/popups/IPopupFactory.h"
#include <SDL2/SDL_video.h>
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

// How many pictures a second a player sees while something moves. tools/smooth runs these where no graphics card helps,
// and prints their table. Goal: 25 in every scene, or 30 on four cores.
namespace {

using base::Vec2;

double Seconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

/// The game in a window. Each frame lasts a thirtieth of a second in the game, and is drawn as soon as the last one is
/// ready, so that more than the usual 30 a second are possible.
class ShownGame : public PlayedGame {
public:
    static constexpr int Width = 1280, Height = 720;

    explicit ShownGame(std::string start) : PlayedGame(std::move(start), engine::Display::Window) {
        SDL_SetWindowSize(engine::Window::Current().Handle(), Width, Height);
        Play("step 0.1");
    }

    void GoToMap() { Play("state WorldMap \n leave \n step 3"); }

    /// Moves a finger from the middle of the window by so many pixels and back, a few times.
    void Swing(Vec2 way) {
        constexpr int Turns = 4, FramesOfTurn = 10;
        const Vec2 middle(Width / 2, Height / 2);
        engine::Touches::Down(0, middle);
        for (int turn = 0; turn < Turns; ++turn)
            for (int frame = 1; frame <= FramesOfTurn; ++frame) {
                Script().Step();
                const float share = static_cast<float>(frame) / FramesOfTurn;
                engine::Touches::Move(0, middle + way * (turn % 2 ? 1 - share : share));
            }
        Script().Step();
        engine::Touches::Up(0, middle);
    }

    /// Counts the pictures that are shown while this moves.
    void Watch(const std::function<void()>& move) {
        _shown = ReadWindow();
        const base::Subscription begins =
            engine::Player::Current().At(engine::FrameStep::Device).Listen([this] { BeginFrame(); });
        const base::Subscription ends = Script().stepped.Listen([this] { EndFrame(); });
        move();
    }
    /// A picture only counts if more than this share of the window changes. Others are drawn quickly, and would hide
    /// the slow ones.
    void Report(benchmark::State& state, double leastChange) {
        constexpr size_t Enough = 10;
        const double work = _work / static_cast<double>(_frames.size());
        const double longest = std::ranges::max(_frames, {}, &Frame::seconds).seconds;
        std::erase_if(_frames, [&](const Frame& frame) { return frame.change <= leastChange; });
        if (_frames.size() < Enough) return state.SkipWithError("what is to be measured doesn't move");
        double sum = 0;
        for (const Frame& frame : _frames) sum += frame.seconds;
        std::ranges::sort(_frames, {}, &Frame::seconds);
        std::array<char, 100> text;
        std::snprintf(text.data(), text.size(), "%5.1f a second %5.0f ms each %5.0f ms at most %5.0f ms of work",
                      static_cast<double>(_frames.size()) / sum, _frames[_frames.size() / 2].seconds * 1000,
                      longest * 1000, work * 1000);
        state.SetLabel(text.data());
    }

private:
    struct Frame {
        double seconds, change;
    };

    void BeginFrame() {
        _start = Seconds(CLOCK_MONOTONIC);
        _workStart = Seconds(CLOCK_PROCESS_CPUTIME_ID);
    }
    void EndFrame() {
        const double seconds = Seconds(CLOCK_MONOTONIC) - _start;
        _work += Seconds(CLOCK_PROCESS_CPUTIME_ID) - _workStart;
        _frames.push_back({seconds, ChangeSinceLast()});
    }
    /// Returns which share of the window differs from what it last showed.
    double ChangeSinceLast() {
        const std::vector<uint32_t> before = std::exchange(_shown, ReadWindow());
        size_t count = 0;
        for (size_t i = 0; i < before.size(); ++i) count += before[i] != _shown[i];
        return static_cast<double>(count) / static_cast<double>(before.size());
    }
    /// Whatever the game draws to, this is what has reached the window.
    static std::vector<uint32_t> ReadWindow() {
        std::vector<uint32_t> pixels(size_t{Width} * Height);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
        glReadPixels(0, 0, Width, Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        return pixels;
    }

    std::vector<Frame> _frames;
    std::vector<uint32_t> _shown;
    double _start = 0, _workStart = 0, _work = 0;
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
    for (auto _ : state) game.Watch([&] { game.Swing({-150, 50}); });
    game.Report(state, 0.5);
}
void BattleDragged(benchmark::State& state) {
    ShownGame game("new");
    game.Play("turn \n step 3");
    for (auto _ : state) game.Watch([&] { game.Swing({-100, 30}); });
    game.Report(state, 0.1);
}
void LargeBattleDragged(benchmark::State& state) {
    LargeBattle game;
    for (auto _ : state) game.Watch([&] { game.Swing({-100, 30}); });
    game.Report(state, 0.1);
}
/// Regiments march, strike and shoot. Each blow shakes the camera.
void RegimentsFight(benchmark::State& state) {
    LargeBattle game;
    for (auto _ : state) game.Watch([&] { game.Play("fight 3"); });
    game.Report(state, 0.005);
}
/// Only the work of the processor counts, which turns on a laptop's fan.
void LargeBattleAtRest(benchmark::State& state) {
    LargeBattle game;
    for (auto _ : state) game.Watch([&] { game.Play("step 2"); });
    game.Report(state, 0);
}
void ListScrolled(benchmark::State& state) {
    ShownGame game("all");
    game.GoToMap();
    game.Play("tap Nav_Barracks_Button \n state RegimentGridBarracks \n step 2");
    for (auto _ : state) game.Watch([&] { game.Swing({0, 150}); });
    game.Report(state, 0.1);
}
void PageOpens(benchmark::State& state) {
    ShownGame game("all");
    game.GoToMap();
    for (auto _ : state) {
        game.Watch([&] { game.Play("tap Nav_Barracks_Button \n state RegimentGridBarracks \n step 0.3"); });
        game.Play("leave \n step 1");
    }
    game.Report(state, 0.01);
}
void PopupOpens(benchmark::State& state) {
    ShownGame game("all");
    game.GoToMap();
    for (auto _ : state) {
        game.Watch([&] {
            PlayedGame::Get<Diza::IPopupFactory>().ShowNotEnoughDiamondsPopup(
                Diza::Make<Diza::CostPresenter>("hardCurrency", 50), "");
            game.Play("step 0.3");
        });
        game.Play("leave \n step 1");
    }
    game.Report(state, 0.01);
}

/// A scene that can't be played, such as without a display, doesn't keep the others from it.
void Scene(benchmark::State& state, void (*play)(benchmark::State& state)) {
    try {
        play(state);
    } catch (const std::exception& error) {
        state.SkipWithError(error.what());
    }
}
BENCHMARK_CAPTURE(Scene, MapDragged, MapDragged)->Iterations(1);
BENCHMARK_CAPTURE(Scene, BattleDragged, BattleDragged)->Iterations(1);
BENCHMARK_CAPTURE(Scene, LargeBattleDragged, LargeBattleDragged)->Iterations(1);
BENCHMARK_CAPTURE(Scene, RegimentsFight, RegimentsFight)->Iterations(1);
BENCHMARK_CAPTURE(Scene, LargeBattleAtRest, LargeBattleAtRest)->Iterations(1);
BENCHMARK_CAPTURE(Scene, ListScrolled, ListScrolled)->Iterations(1);
BENCHMARK_CAPTURE(Scene, PageOpens, PageOpens)->Iterations(12);
BENCHMARK_CAPTURE(Scene, PopupOpens, PopupOpens)->Iterations(5);

}  // namespace
