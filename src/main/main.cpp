#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/layout/FixedTexts.h"
#include "engine/layout/Layouts.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIRoot.h"
#include "main/classes.h"
#include "ui/localization/LocalizationManager.h"
#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstring>

using namespace engine;

namespace {

constexpr const char* Usage = R"(./play                   opens the first scene
./play Scene             opens another one of content/scenes/
./play --view ShopView   shows a layout alone, with its sample values
  --size 1280x720        of the window, or of the picture off-screen
  --content folder       instead of content/
  --data folder          where the game keeps what must outlive it
  --frames 60            ends after so many frames
  --picture file.png     saves the last frame
)";

struct Arguments {
    PlayerSettings settings;
    int frames = -1;  // to the end of the game
    std::filesystem::path picture;
    std::string view;
};

bool ReadNumber(std::string_view text, int& number) {
    const char* end = text.data() + text.size();
    return std::from_chars(text.data(), end, number).ptr == end && number > 0;
}

bool Read(int count, char** words, Arguments& arguments) {
    PlayerSettings& settings = arguments.settings;
    settings.firstScene = "Boot";
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        if (!word.starts_with("--")) {
            settings.firstScene = word;
            continue;
        }
        if (++i == count) return false;
        const std::string_view value = words[i];
        const size_t x = std::min(value.find('x'), value.size() - 1);
        if (word == "--content")
            settings.content = value;
        else if (word == "--data")
            settings.data = value;
        else if (word == "--picture")
            arguments.picture = value;
        else if (word == "--view")
            arguments.view = value, settings.firstScene = "View";
        else if (word == "--frames" ? !ReadNumber(value, arguments.frames)
                                    : word != "--size" || !ReadNumber(value.substr(0, x), settings.width) ||
                                          !ReadNumber(value.substr(x + 1), settings.height))
            return false;
    }
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    settings.display = driver && !std::strcmp(driver, "offscreen") ? Display::OffScreen : Display::Window;
    return true;
}

volatile std::sig_atomic_t isAskedToEnd = 0;

int Play(Arguments& arguments) {
    ListClasses();
    if (arguments.view.empty())
        FixedTexts::SetTranslator([](const std::string& key) -> std::optional<std::string> {
            if (!Diza::LocalizationManager::LocalizationExists(key)) return std::nullopt;
            return Diza::LocalizationManager::GetLocalizedString(key);
        });
    Player player(arguments.settings);
    if (!arguments.view.empty()) player.Post([&] { Layouts::ShowSample(arguments.view, UIRoot::First()->Object()); });
    bool hasPicture = arguments.picture.empty();
    const auto listening = player.At(FrameStep::Drawing).Listen([&] {
        if (!isAskedToEnd && --arguments.frames != 0) return;
        player.Quit();
        hasPicture = hasPicture || player.TakePicture(arguments.picture);  // while there is still something to see
    });
    std::signal(SIGINT, [](int) { isAskedToEnd = 1; });  // so that the game can save what it must
    std::signal(SIGTERM, [](int) { isAskedToEnd = 1; });
    const int result = player.Run();
    if (!hasPicture) throw GameError("no picture could be taken");
    return result;
}

}  // namespace

int main(int count, char** words) {
    Arguments arguments;
    if (!Read(count, words, arguments)) {
        std::fputs(Usage, stderr);
        return 2;
    }
    try {
        return Play(arguments);
    } catch (...) {
        Errors::ReportCurrent();
        return 1;
    }
}
