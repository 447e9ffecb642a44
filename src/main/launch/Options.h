#pragma once
#include "engine/Player.h"

/// What the command line asks for.
struct Options {
    engine::PlayerSettings player{.firstScene = "Boot"};
    std::string view;           // shown alone, in place of the game
    std::string script;         // a file, or "-" for the standard input
    std::string start = "new";  // how a new player begins on the local server
    std::string server;         // the address of another one
    int frames = -1;            // below 0: to the end of the game
    bool tutorial = false;      // a stepped game has none without this
    std::filesystem::path picture;

    static const char* const Usage;

    /// Later words win. False when one can't be read.
    bool Read(const std::vector<std::string>& words);
};
