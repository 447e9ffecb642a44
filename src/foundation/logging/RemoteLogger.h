#pragma once
#include "foundation/logging/DebugLog.h"

namespace Diza {

/// Sends log lines to the game server. The server sets a verbosity, and only lines whose severity is below it are sent:
/// 0 sends nothing.
class RemoteLogger {
public:
    /// The key under which the verbosity is stored.
    static constexpr const char* VerbosityFlag = "remoteVerbosity";

    static int LoggingVerbosity();
    static void SetVerbosity(int verbosity);

    /// A line is dropped when the verbosity excludes it, or while there is no transport. Any thread.
    static void Log(std::string_view message, LogSeverity severity, const Value::List& args = {});
};

}  // namespace Diza
