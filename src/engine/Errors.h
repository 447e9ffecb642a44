#pragma once
#include "base/Event.h"
#include "engine/scene/Object.h"

namespace engine {

/// The last catch of the game: what a hook, an action, a tick or a reply throws is reported here, and the game goes on.
class Errors {
public:
    /// Writes the log and tells OnReport. Any thread.
    static void Report(const std::exception& error, const Object* context = nullptr);
    /// The same inside a catch block, whatever was thrown.
    static void ReportCurrent(const Object* context = nullptr);

    /// Raised on the main thread; the crash reporter listens.
    static Event<const std::exception&, const Object*>& OnReport();

    /// Runs the action and reports what escapes from it. False when something did.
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
