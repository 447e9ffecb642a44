#pragma once
#include "foundation/logging/DebugLog.h"

namespace Diza {

/// Sends lines to the game server's log, as far as the server has asked for them: those whose severity is below the
/// verbosity. 0 sends nothing.
class RemoteLogger {
public:
    static int LoggingVerbosity();
    static void SetVerbosity(int verbosity);

    /// A line that is not admitted, or comes before there is a transport, is dropped. Any thread.
    static void Log(std::string_view message, LogSeverity severity, const Value::List& args = {});
};

}  // namespace Diza
