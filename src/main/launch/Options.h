#pragma once
#include "engine/Player.h"

/// What the command line asks for.
struct Options {
    engine::PlayerSettings player{.firstScene = "Boot"};
    std::string view;           // shown alone, in place of the game
    std::string script;         // a file, or "-" for the standard input
    std::string start = "new";  // how a new player begins on the local server
    std::string server;         // the address of another server; empty for a local one
    int frames = -1;            // how many frames to run; below 0 for no limit
    bool writesRecord = false;  // of what the script's checks see
    std::string disturbance;    // of the script's player (tools/disturb)
    bool tutorial = false;      // gives a scripted game the tutorials
    std::filesystem::path picture;

    static const char* const Usage;

    /// Later options override earlier ones. Returns false when one can't be read.
    bool Read(const std::vector<std::string>& words);
};
