#pragma once
#include "base/Value.h"

namespace Diza {

/// Lower is more severe.
enum class LogSeverity {
    Emergency = 0,
    Alert = 5,
    Critical = 10,
    Error = 15,
    Warning = 20,
    Breadcrumb = 25,
    Notice = 30,
    Informational = 35,
    Debug = 40,
    Tests = 99,
};
ENUM_NAMES(LogSeverity, Emergency, Alert, Critical, Error, Warning, Breadcrumb, Notice, Informational, Debug, Tests)

/// The log of the game's own code. "{0}" is the first argument; a text that doesn't fit its arguments is logged as it
/// is. Logging never throws, credentials are blanked out, and a line that is filtered out costs next to nothing. Any
/// thread.
class DebugLog {
public:
    template <class... Args>
    static void Error(std::string_view error, const Args&... args) {
        Line(LogSeverity::Error, error, args...);
    }
    template <class... Args>
    static void Warning(std::string_view warning, const Args&... args) {
        Line(LogSeverity::Warning, warning, args...);
    }
    template <class... Args>
    static void Notice(std::string_view log, const Args&... args) {
        Line(LogSeverity::Notice, log, args...);
    }
    template <class... Args>
    static void Info(std::string_view log, const Args&... args) {
        Line(LogSeverity::Informational, log, args...);
    }
    template <class... Args>
    static void Debug(std::string_view log, const Args&... args) {
        Line(LogSeverity::Debug, log, args...);
    }
    /// Battle traces are discarded.
    template <class... Args>
    static void BattleLog(std::string_view, const Args&...) {}

    /// Logs an error and also records a crash report.
    template <class... Args>
    static void SilentError(std::string_view error, const Args&... args) {
        ReportSilently(error, {Value(args)...});
    }
    template <class... Args>
    static void SilentWarning(std::string_view warning, const Args&... args) {
        Line(LogSeverity::Warning, warning, args...);
    }
    static void AddBreadcrumb(std::string_view log);

    /// The game clock's time of day: "09:05:03.042: "
    static std::string GetTimestamp();

    /// Chooses where lines go from the build's metadata. Until this is called they go to the engine's log.
    template <class MetaData>
    static void SetMetaData(const MetaData& metaData) {
        SetUsesLocalCoreLogger(metaData.UsesLocalCoreLogger);
    }
    static void SetUsesLocalCoreLogger(bool usesIt);

    /// Whether a line of this severity would be seen by anyone.
    static bool IsWanted(LogSeverity severity);
    static void Write(LogSeverity severity, std::string_view message, const Value::List& args);

private:
    template <class... Args>
    static void Line(LogSeverity severity, std::string_view message, const Args&... args) {
        if (IsWanted(severity)) Write(severity, message, {Value(args)...});
    }
    static void ReportSilently(std::string_view error, const Value::List& args);
};

}  // namespace Diza
