#include "DrawnGame.h"
#include "base/text.h"
#include "engine/storage/files.h"
#include "main/launch/whereabouts.h"
#include <numeric>

/// Goal: each screen and popup opens in less than 50 ms the first time. The journeys lead through all of them, so each
/// journey is played in a new game. The time is that of its four slowest consecutive frames, and the label is the line
/// that caused them. Battles and frames behind the loading screen don't count. If the graphics driver draws in
/// software, LP_NO_RAST=1 saves much time.
namespace {

namespace fs = std::filesystem;

class SlowestFrames {
public:
    explicit SlowestFrames(const DrawnGame& game) : _game(game) { Watch(); }

    /// Must be called again after a restart.
    void Watch() {
        _begins = engine::Player::Current().At(engine::FrameStep::Device).Listen([this] { BeginFrame(); });
        _ends = engine::Player::Current().At(engine::FrameStep::Drawing).Listen([this] { EndFrame(); });
    }

    std::string line;  // the line that is being played
    double seconds = 0;
    std::string cause;

private:
    static bool Counts() { return ModuleName() == "WorldMap" && !IsLoading(); }
    void BeginFrame() {
        _counts = Counts();
        _start = _game.OwnSeconds();
    }
    void EndFrame() {
        const double frame = _game.OwnSeconds() - _start;
        double& noted = _last[_frames++ % _last.size()];
        noted = _counts && Counts() ? frame : 0;
        const double sum = std::accumulate(_last.begin(), _last.end(), 0.0);
        if (sum <= seconds) return;
        seconds = sum;
        if (noted == std::ranges::max(_last)) cause = ScreenName() + ": " + line;
    }

    const DrawnGame& _game;
    std::array<double, 4> _last{};
    size_t _frames = 0;
    double _start = 0;
    bool _counts = false;
    base::Subscription _begins, _ends;
};

void PlayJourney(benchmark::State& state, const std::string& start, const std::vector<std::string>& lines) {
    for (auto _ : state) {
        DrawnGame game(start);
        SlowestFrames slowest(game);
        for (const std::string& line : lines) {
            const std::string command = engine::ScriptLine(line).Command();
            slowest.line = line;
            if (command == "restart") {
                game.Restart();
                slowest.Watch();
            } else if (command != "check" && command != "picture") {
                game.Play(line);
            }
        }
        state.SetIterationTime(slowest.seconds);
        state.SetLabel(slowest.cause);
    }
}

/// Registers the journeys that have no option except "--start".
bool RegisterJourneys() {
    std::set<fs::path> files(fs::directory_iterator("tests/journeys"), {});
    for (const fs::path& file : files) {
        if (file.extension() != ".play") continue;
        const std::vector<std::string> lines = base::Split(engine::ReadFile(file).value(), '\n');
        const std::vector<std::string> options = base::Split(lines.at(0), ' ');
        if (options.size() != 3 || options[1] != "--start") continue;
        benchmark::RegisterBenchmark(file.stem().c_str(), PlayJourney, options[2], lines)
            ->UseManualTime()
            ->Iterations(1)
            ->Unit(benchmark::kMillisecond);
    }
    return true;
}
const bool isRegistered = RegisterJourneys();

}  // namespace
