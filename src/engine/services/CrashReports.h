#pragma once
#include <functional>
#include <string>

namespace engine {

/// Tells the makers of the game what went wrong.
class CrashReports {
public:
    virtual ~CrashReports() = default;

    /// Answers on another thread whether reports can be sent.
    virtual void CheckReady(std::function<void(bool)> done) = 0;
    /// A line that goes with the next report.
    virtual void Log(const std::string& line) = 0;
    virtual void Record(const std::string& name, const std::string& reason, const std::string& stack) = 0;
    virtual void SetUser(const std::string& id) = 0;
};

}  // namespace engine
