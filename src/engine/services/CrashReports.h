#pragma once
#include <functional>
#include <string>

namespace engine {

/// Reports errors to the developers of the game.
class CrashReports {
public:
    virtual ~CrashReports() = default;

    /// Answers on another thread whether reports can be sent.
    virtual void CheckReady(std::function<void(bool)> done) = 0;
    /// Adds a line to the next report.
    virtual void Log(const std::string& line) = 0;
    virtual void Record(const std::string& name, const std::string& reason, const std::string& stack) = 0;
    virtual void SetUser(const std::string& id) = 0;
};

}  // namespace engine
