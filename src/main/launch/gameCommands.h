#pragma once
#include "engine/script/Script.h"

namespace engine {
class ErrorWatch;
}
class Session;

/// The lines of a script that know the game or its server.
std::vector<engine::ScriptCommand> GameCommands(Session& session, engine::ErrorWatch& errors);
