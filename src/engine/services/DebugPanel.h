#pragma once
#include "base/Event.h"
#include <functional>
#include <string>

namespace engine {

/// A panel for developers on a device: a list of named options that can be run.
class DebugPanel {
public:
    virtual ~DebugPanel() = default;

    /// Raised when the panel appears or goes.
    Event<bool> visibilityChanged;
    virtual bool IsVisible() const = 0;

    /// The same name replaces.
    virtual void AddOption(const std::string& name, std::function<void()> run) = 0;
    virtual void RemoveOption(const std::string& name) = 0;
};

}  // namespace engine
