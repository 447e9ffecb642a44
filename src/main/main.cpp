#include "base/crashes.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/drawing/Window.h"
#include "engine/script/ErrorWatch.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/storage/files.h"
#include "gameserver/GameServer.h"
#include "main/classes.h"
#include "main/launch/Disturber.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "main/launch/whereabouts.h"
#include <csignal>
#include <iostream>
#include <sstream>
#include <sys/stat.h>

using namespace engine;
namespace fs = std::filesystem;

namespace {

volatile std::sig_atomic_t isAskedToEnd = 0;
const Script* played = nullptr;

/// Returns null, and tells the player, if his game is running already.
std::unique_ptr<Session> Begin(const Options& options) {
    try {
        return std::make_unique<Session>(options);
    } catch (const gameserver::FolderInUse&) {
        const std::string advice = "Diza is already running. Go back to its window, or close it first.";
        std::cerr << advice << '\n';
        if (options.player.display == Display::Window) Window::ShowMessage(advice);
        return nullptr;
    }
}

int Play(Options options) {
    umask(S_IRWXG | S_IRWXO);  // what the game stores is only for its user, since the device's secret is among it
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    options.player.display = driver && std::string_view(driver) == "offscreen" ? Display::OffScreen : Display::Window;
    const std::unique_ptr<Session> session = Begin(options);
    if (!session) return 1;
    Player& player = session->Player();
    bool hasPicture = options.picture.empty();
    const auto listening = player.At(FrameStep::Drawing).Listen([&] {
        if (!isAskedToEnd && --options.frames != 0) return;
        player.Quit();
        hasPicture = hasPicture || player.TakePicture(options.picture);  // while there is still something to see
    });
    std::signal(SIGINT, [](int) { isAskedToEnd = 1; });  // so that the game can save what it must
    std::signal(SIGTERM, [](int) { isAskedToEnd = 1; });
    const int result = player.Run();
    if (!hasPicture) throw GameError("no picture could be taken");
    return result;
}

/// Stands beside the script. Lists show more rows on a larger screen, so it only holds for the usual size.
ScreenRecord RecordOf(const Options& options) {
    const PlayerSettings usual;
    if (options.script == "-" || options.player.width != usual.width || options.player.height != usual.height)
        return {};
    ScreenRecord record(fs::path(options.script).replace_extension("record"),
                        options.writesRecord ? ScreenRecord::Use::Write : ScreenRecord::Use::Compare);
    SpareSharedThings(record);
    return record;
}

/// Unless it is given a folder, a script begins with nothing stored and leaves nothing behind.
int PlayScript(Options options, std::istream& lines, ErrorWatch& errors) {
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // SDL would turn Ctrl-C into an event that a script never reads
    const ScratchFolder scratch;
    if (options.player.data.empty()) options.player.data = scratch.Path();
    options.player.display = Display::OffScreen;
    options.player.isStepped = true;
    Session session(options);
    Script script(std::cout);
    script.Add(GameCommands(session, errors));
    script.whereabouts = Whereabouts;
    if (!options.disturbance.empty())
        return Disturber(script, session, errors, options.disturbance).Play(lines) ? 0 : 1;
    script.record = RecordOf(options);
    played = &script;
    const Scope end([] { played = nullptr; });
    TellCrashes([] { return played ? played->Place().c_str() : "the end"; });
    script.Step();

    const std::string name = options.script == "-" ? "script" : fs::path(options.script).stem().string();
    const std::string picture = "build/pictures/" + name + "-failed-" + std::to_string(options.player.width) + ".png";
    if (!script.Play(lines, options.script, picture)) return 1;
    script.record.End();
    if (!options.picture.empty() && !session.Player().TakePicture(options.picture))
        throw GameError("no picture could be taken");
    return 0;
}

/// A script's first line may hold options: "#! --start map". Those of the command line win.
void ReadScriptOptions(std::istream& lines, const std::vector<std::string>& words, Options& options) {
    if (lines.peek() != '#') return;
    std::stringbuf first;
    lines.get(first);  // leaves the line's end, so that the following lines keep their numbers
    if (!first.view().starts_with("#!") || Trim(first.view()) == "#!") return;
    if (!options.Read(Split(Trim(first.view().substr(2)), ' ')))
        throw GameError(options.script + ":1: these are no options; ./play --help lists them");
    options.Read(words);
}

int Run(const std::vector<std::string>& words, ErrorWatch& errors) {
    Options options;
    if (!options.Read(words)) {
        std::cerr << Options::Usage;
        return 2;
    }
    ListClasses();
    if (options.script.empty()) return Play(options);

    const bool isFile = options.script != "-";
    const std::optional<std::string> text = isFile ? ReadFile(options.script) : "";
    if (!text) throw GameError("can't read " + options.script);
    std::istringstream file(*text);
    std::istream& lines = isFile ? file : std::cin;
    ReadScriptOptions(lines, words, options);
    return PlayScript(options, lines, errors);
}

}  // namespace

int main(int count, char** words) {
    ErrorWatch errors;
    int result = 1;
    Errors::Try(nullptr, [&] { result = Run({words + 1, words + count}, errors); });
    const std::vector<std::string> faults = errors.Faults();
    for (const std::string& fault : faults) std::cout << "ERROR: " << fault << '\n';
    return result != 0 ? result : !faults.empty();
}
