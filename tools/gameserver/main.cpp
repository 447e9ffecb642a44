#include "gameserver/Server.h"
#include <csignal>
#include <iostream>

/// gameserver [--port 8000] [--files folder]: runs until it is stopped, or until its input ends with --with-input.
int main(int argc, char** argv) {
    int port = 8000;
    std::filesystem::path files;
    bool endsWithInput = false;
    for (int i = 1; i < argc; ++i) {
        const std::string_view word = argv[i];
        if (word == "--port" && i + 1 < argc) {
            port = std::atoi(argv[++i]);
        } else if (word == "--files" && i + 1 < argc) {
            files = argv[++i];
        } else if (word == "--with-input") {
            endsWithInput = true;
        } else {
            std::cerr << "gameserver [--port 8000] [--files folder] [--with-input]\n";
            return 2;
        }
    }

    // Blocked before the server's thread starts, so that only sigwait sees them. Whoever waits for input lets them end
    // it.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    if (!endsWithInput) pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        gameserver::Server server(port, files);
        gameserver::AddSteering(server);
        gameserver::AddEcho(server);
        gameserver::AddRoutes(server);
        std::cout << server.Url("/") << std::endl;  // whoever started it reads the port here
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
