#pragma once
#include "foundation/Foundation.h"
#include <exception>
#include <string>

namespace Diza {

/// Records problems that don't stop the game. The name of a report is a tag of its sender, such as "[Notifications]".
class ICrashlyticsService : public IExceptionRecorder {
public:
    /// Adds a line that is sent with the next report.
    virtual void Log(const std::string& message, const std::exception* exception = nullptr) = 0;
    void RecordException(const std::string& name, const std::string& reason,
                         const std::exception* exception = nullptr) override = 0;
    virtual void LogCustomEvent(const std::string& eventName) = 0;
    /// All later reports contain this id.
    virtual void SetUserId(const std::string& id) = 0;
};

}  // namespace Diza
