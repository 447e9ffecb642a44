#pragma once
#include "engine/script/Script.h"

namespace engine {
class ErrorWatch;
}
class Session;

/// The script commands that need the game or its server.
std::vector<engine::ScriptCommand> GameCommands(Session& session, engine::ErrorWatch& errors);
/// Leaves out of a record what many screens show, so that a new button of a bar changes few records.
void SpareSharedThings(engine::ScreenRecord& record);
