#pragma once
#include "foundation/Foundation.h"
#include <exception>
#include <string>

namespace Diza {

/// Records problems that don't stop the game. A report's name is a tag of its sender: "[Notifications]".
class ICrashlyticsService : public IExceptionRecorder {
public:
    /// Adds a line to the next report.
    virtual void Log(const std::string& message, const std::exception* exception = nullptr) = 0;
    void RecordException(const std::string& name, const std::string& reason,
                         const std::exception* exception = nullptr) override = 0;
    virtual void LogCustomEvent(const std::string& eventName) = 0;
    /// Later reports carry this id.
    virtual void SetUserId(const std::string& id) = 0;
};

}  // namespace Diza
