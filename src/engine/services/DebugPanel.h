#pragma once
#include "base/Event.h"
#include <functional>
#include <string>

namespace engine {

/// A panel for developers on a device: a list of named options that can be run.
class DebugPanel {
public:
    virtual ~DebugPanel() = default;

    /// Raised when the panel is shown or hidden.
    Event<bool> visibilityChanged;
    virtual bool IsVisible() const = 0;

    /// Replaces an option with the same name.
    virtual void AddOption(const std::string& name, std::function<void()> run) = 0;
    virtual void RemoveOption(const std::string& name) = 0;
};

}  // namespace engine
