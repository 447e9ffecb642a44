#pragma once
#include "base/Event.h"
#include "engine/scene/Object.h"

namespace engine {

/// Where uncaught exceptions end. What a hook, an action, a tick or a reply throws is reported here, and the game goes
/// on.
class Errors {
public:
    /// Logs the error and raises OnReport. Any thread.
    static void Report(const std::exception& error, const Object* context = nullptr);
    /// Reports the exception that is being handled, whatever its type. Call it inside a catch block.
    static void ReportCurrent(const Object* context = nullptr);

    /// Raised on the main thread; the crash reporter listens.
    static Event<const std::exception&, const Object*>& OnReport();

    /// Runs the action and reports what it throws. Returns false when it has thrown.
    template <class F>
    static bool Try(const Object* context, F&& action) {
        try {
            action();
            return true;
        } catch (...) {
            ReportCurrent(context);
            return false;
        }
    }
};

}  // namespace engine
