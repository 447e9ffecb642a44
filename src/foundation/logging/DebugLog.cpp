#include "foundation/logging/DebugLog.h"
#include "engine/Log.h"
#include "foundation/Foundation.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/RemoteLogger.h"
#include "foundation/logging/credentials.h"
#include "foundation/logging/faults.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

namespace {

bool IsError(LogSeverity severity) {
    return severity == LogSeverity::Emergency || severity == LogSeverity::Alert || severity == LogSeverity::Critical ||
           severity == LogSeverity::Error;
}

engine::LogType TypeOf(LogSeverity severity) {
    if (IsError(severity)) return engine::LogType::Error;
    return severity == LogSeverity::Warning ? engine::LogType::Warning : engine::LogType::Log;
}

/// A log that can't be written must not stop the game, nor call itself about it.
template <class F>
void Quietly(F action) {
    try {
        action();
    } catch (...) {
    }
}

}  // namespace

bool DebugLog::IsWanted(LogSeverity severity) {
    switch (Foundation::Current().logRoute.load(std::memory_order_relaxed)) {
    case LogRoute::CoreLogger:
        return IsError(severity);
    case LogRoute::RemoteLogger:
        return static_cast<int>(LogSeverity::Debug) < RemoteLogger::LoggingVerbosity();
    case LogRoute::Engine:
        break;
    }
    return true;
}

void DebugLog::Write(LogSeverity severity, std::string_view message, const Value::List& args) {
    if (!IsWanted(severity)) return;
    Quietly([&] {
        const LogRoute route = Foundation::Current().logRoute;
        if (route == LogRoute::RemoteLogger) {
            RemoteLogger::Log(message, LogSeverity::Debug, args);  // the verbosity alone decides, not the line
            return;
        }
        const std::string line = WithoutCredentials(GetTimestamp() + StringUtils::SafeFormat(message, args));
        if (route == LogRoute::CoreLogger)
            CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, line);
        else
            engine::Log::Write(TypeOf(severity), nullptr, "{0}", line);
    });
}

void DebugLog::ReportSilently(std::string_view error, const Value::List& args) {
    const std::string text = StringUtils::SafeFormat(error, args);
    Foundation::OnMainThread(
        [reason = WithoutCredentials(text)] { Quietly([&] { RecordFault("[SilentError]", reason); }); });
    Write(LogSeverity::Warning, text, {});
}

void DebugLog::AddBreadcrumb(std::string_view log) {
    Line(LogSeverity::Breadcrumb, log);
    if (IsWanted(LogSeverity::Informational)) Write(LogSeverity::Informational, GetTimestamp() + std::string(log), {});
}

std::string DebugLog::GetTimestamp() {
    const TimeSpan time = DizaTime::UtcNow().TimeOfDay();
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d.%03d: ", time.Hours(), time.Minutes(), time.Seconds(),
                  time.Milliseconds());
    return text;
}

void DebugLog::SetUsesLocalCoreLogger(bool usesIt) {
    Foundation::Current().logRoute = usesIt ? LogRoute::CoreLogger : LogRoute::RemoteLogger;
}

}  // namespace Diza
