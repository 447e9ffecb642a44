#include "base/numbers.h"
#include "engine/storage/files.h"
#include "gameserver/GameServer.h"
#include "gameserver/game/Game.h"
#include <csignal>
#include <iostream>

namespace {

constexpr const char* Usage =
    R"(gameserver runs until it is stopped. ./play starts one by itself; this one serves ./play --server.
  --port 8000        0 takes any free one
  --content folder   instead of content/
  --data folder      where the players are kept; without it they last as long as the server
  --start new        how new players begin: new, map or all
  --with-input       ends when its input does
  --package          only writes the configuration that ships with the game into the content folder
)";

}  // namespace

int main(int argc, char** argv) {
    gameserver::GameSettings settings{.port = 8000};
    bool endsWithInput = false, onlyPackages = false;
    for (int i = 1; i < argc; ++i) {
        const std::string_view word = argv[i];
        const bool hasValue = i + 1 < argc && !std::string_view(argv[i + 1]).starts_with("--");
        const auto port = hasValue ? base::ParseInt(argv[i + 1]) : std::nullopt;
        if (word == "--port" && port && *port >= 0 && *port <= 65535) {
            settings.port = *port;
            ++i;
        } else if (word == "--content" && hasValue) {
            settings.content = argv[++i];
        } else if (word == "--data" && hasValue) {
            settings.data = argv[++i];
        } else if (word == "--start" && hasValue) {
            settings.start = argv[++i];
        } else if (word == "--with-input") {
            endsWithInput = true;
        } else if (word == "--package") {
            onlyPackages = true;
        } else {
            std::cerr << Usage;
            return 2;
        }
    }

    // Blocks these signals before the server's thread starts, so that only sigwait receives them. With --with-input
    // they end the program as usual.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    if (!endsWithInput) pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        if (onlyPackages) {
            gameserver::Game game(settings);
            gameserver::Json configuration = game.files.Configuration(game.Now());
            // The client keeps the first dates of an event that it reads, and these must be the dates of its own
            // server.
            configuration["events"]["wheelConfigs"] = gameserver::Json::array();
            engine::WriteFile(game.world.Content() / "resources/Bundled/Configuration.txt",
                              gameserver::JsonText(configuration));
            return 0;
        }
        gameserver::GameServer server(settings);
        std::cout << server.Url() << std::endl;  // scripts read the port from this line
        if (endsWithInput) {
            while (std::cin.get() != EOF) {
            }
        } else {
            int which = 0;
            sigwait(&ends, &which);
        }
    } catch (const std::exception& error) {
        std::cerr << "gameserver: " << error.what() << "\n";
        return 1;
    }
}
