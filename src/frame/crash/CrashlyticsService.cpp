#include "frame/crash/CrashlyticsService.h"

#include "base/format.h"
#include "base/text.h"

namespace Diza {

namespace {

std::string ExceptionInformation(const std::exception* exception) {
    if (!exception) return "No exception provided\n";

    const auto* error = dynamic_cast<const GameError*>(exception);
    std::string text = Format("{0}\n Message: {1}\n Source: {2}\n",
                              {ReadableName(typeid(*exception).name()), exception->what(), error ? "Diza" : "std"});
    if (error)
        for (const auto& [key, value] : error->Data()) text += Format("Data: {0} -> {1}\n", {key, value});
    return text;
}

/// Returns the call stack of the exception, or else the current one.
std::string StackOfReport(const std::exception* exception) {
    const auto* error = dynamic_cast<const GameError*>(exception);
    std::string stack = error ? error->CallStack() : "";
    return stack.empty() ? CurrentCallStack() : stack;
}

}  // namespace

CrashlyticsService::CrashlyticsService(engine::CrashReports& reports, engine::AnalyticsEvents& analytics)
    : _reports(reports), _analytics(analytics) {
    _reports.CheckReady([isReady = _isReady](bool isAvailable) { *isReady = isAvailable; });
    Foundation::Current().exceptionRecorder = this;
}

void CrashlyticsService::Log(const std::string& message, const std::exception* exception) {
    if (IsReady()) _reports.Log(exception ? message + ExceptionInformation(exception) : message);
}

void CrashlyticsService::RecordException(const std::string& name, const std::string& reason,
                                         const std::exception* exception) {
    if (!IsReady()) return;
    const CrashlyticsException report(
        FAKE_STACK_TRACE_START + name + FAKE_STACK_TRACE_METHOD + "\n" + StackOfReport(exception),
        ReplaceAll(name, " ", "_"), reason + "\n. Passed Exception: " + ExceptionInformation(exception));
    _reports.Record(report.Name(), report.FinalReason(), report.Message());
}

void CrashlyticsService::LogCustomEvent(const std::string& eventName) {
    if (IsReady()) _analytics.Log(eventName);
}

void CrashlyticsService::SetUserId(const std::string& id) {
    if (IsReady()) _reports.SetUser(id);
}

}  // namespace Diza
