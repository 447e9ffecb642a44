#pragma once
#include <string>

namespace engine {

/// Records the actions of players for statistics.
class AnalyticsEvents {
public:
    virtual ~AnalyticsEvents() = default;
    virtual void Log(const std::string& name) = 0;
};

}  // namespace engine
