#pragma once
#include "engine/script/Script.h"

/// The script commands that play a battle by taps: tile, deploy, turn, fight and fumble.
std::span<const engine::ScriptCommand> BattleCommands();
