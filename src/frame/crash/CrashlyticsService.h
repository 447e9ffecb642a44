#pragma once
#include "base/GameError.h"
#include "engine/services/AnalyticsEvents.h"
#include "engine/services/CrashReports.h"
#include "frame/crash/ICrashlyticsService.h"
#include <atomic>

namespace Diza {

/// A report in the format of the reporting service. Its message is the call stack.
class CrashlyticsException final : public GameError {
public:
    explicit CrashlyticsException(std::string message, std::string name = {}, std::string finalReason = {})
        : GameError(std::move(message)), _name(std::move(name)), _finalReason(std::move(finalReason)) {}

    const std::string& Name() const { return _name; }
    const std::string& FinalReason() const { return _finalReason; }

private:
    std::string _name;
    std::string _finalReason;
};

/// Sends reports to the platform's reporting service. Reports are dropped until the service is ready.
class CrashlyticsService final : public Object, public ICrashlyticsService {
public:
    // The first line of each stack. The service groups reports by this line.
    static constexpr const char* FAKE_STACK_TRACE_START = "   at ";
    static constexpr const char* FAKE_STACK_TRACE_METHOD = ".ReportCustomException()";

    CrashlyticsService(engine::CrashReports& reports, engine::AnalyticsEvents& analytics);

    void Log(const std::string& message, const std::exception* exception = nullptr) override;
    void RecordException(const std::string& name, const std::string& reason,
                         const std::exception* exception = nullptr) override;
    void LogCustomEvent(const std::string& eventName) override;
    void SetUserId(const std::string& id) override;

    bool IsReady() const { return *_isReady; }

private:
    engine::CrashReports& _reports;
    engine::AnalyticsEvents& _analytics;
    std::shared_ptr<std::atomic<bool>> _isReady = std::make_shared<std::atomic<bool>>(false);  // set by another thread
};

}  // namespace Diza
