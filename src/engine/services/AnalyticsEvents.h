#pragma once
#include <string>

namespace engine {

/// Counts what players do.
class AnalyticsEvents {
public:
    virtual ~AnalyticsEvents() = default;
    virtual void Log(const std::string& name) = 0;
};

}  // namespace engine
