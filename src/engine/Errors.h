#pragma once
#include "base/Event.h"
#include "engine/scene/Object.h"

namespace engine {

/// The receiver of all uncaught exceptions. What a hook, an action, a tick or a reply throws is reported here, and the
/// game continues.
class Errors {
public:
    /// Logs the error and raises OnReport. Any thread.
    static void Report(const std::exception& error, const Object* context = nullptr);
    /// Reports the exception that is being handled, whatever its type. Call it inside a catch block.
    static void ReportCurrent(const Object* context = nullptr);

    /// Raised on the main thread for each reported error.
    static Event<const std::exception&, const Object*>& OnReport();

    /// Runs the action and reports its exception, if any. Returns false if it has thrown.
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
