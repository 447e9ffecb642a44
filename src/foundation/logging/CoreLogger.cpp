/*
 * Hands each log call to the sinks registered for its level. A sink is added once and lands in
 * every level whose interface it implements. The lists are replaced rather than changed, so
 * Dispatch can take the current one under the lock and call the sinks without it. The registry
 * belongs to the current Foundation, which must exist before anything is logged.
 */
#include "foundation/logging/CoreLogger.h"

#include "base/format.h"
#include "foundation/Foundation.h"

namespace Diza {

namespace {

/// The sinks of one level. A line goes to a snapshot of them, so that another thread may add and remove sinks.
template <class Handler>
struct Level {
    // `handler` is the same object as `keep`, cast once when added. `keep` holds it alive, even if
    // it is removed while a snapshot is in use.
    struct Entry {
        Ptr<ICoreLoggerHandlerBase> keep;
        Handler* handler;
    };
    using Entries = std::vector<Entry>;
    // A published list must not be modified, since other threads may be going through it. Add and
    // Remove change a copy and then swap it in.
    std::shared_ptr<const Entries> entries = std::make_shared<Entries>();

    // Compares the exact dynamic type, so a base class doesn't find a sink derived from it.
    static auto Place(const Entries& entries, const std::type_info& type) {
        return std::find_if(entries.begin(), entries.end(),
                            [&](const Entry& entry) { return typeid(*entry.keep) == type; });
    }
    bool Add(const Ptr<ICoreLoggerHandlerBase>& added) {
        const auto handler = dynamic_cast<Handler*>(added.Get());
        // A null sink fails the cast and is refused as well. A level takes one sink of each type;
        // a second is turned down even if it is another object.
        if (!handler || Place(*entries, typeid(*handler)) != entries->end()) return false;
        auto changed = std::make_shared<Entries>(*entries);
        changed->push_back({added, handler});
        entries = std::move(changed);
        return true;
    }
    bool Remove(const std::type_info& type) {
        auto changed = std::make_shared<Entries>(*entries);
        const auto place = Place(*changed, type);
        if (place == changed->end()) return false;
        changed->erase(place);
        entries = std::move(changed);
        return true;
    }
};

struct Handlers {
    std::mutex lock;
    std::tuple<Level<ICoreLoggerHandlerVerbose>, Level<ICoreLoggerHandlerLog>, Level<ICoreLoggerHandlerInfo>,
               Level<ICoreLoggerHandlerWarning>, Level<ICoreLoggerHandlerError>, Level<ICoreLoggerHandlerException>>
        levels;

    /// Applies the change to every level, and returns whether any of them accepted it.
    template <class F>
    bool OnAll(F change) {
        const std::lock_guard guard(lock);
        // The results are added up because || would stop at the first level that accepts. A sink
        // for Log and Error gives 0+1+0+0+1+0 = 2, hence true.
        return std::apply([&](auto&... level) { return (int(change(level)) + ...) > 0; }, levels);
    }
};

// The method pointer's class selects the level, so the method must be declared in that level's own
// interface, not inherited.
template <class Handler, class Method, class... Args>
void Dispatch(Method(Handler::*method), const Args&... args) {
    Handlers& handlers = Foundation::Current().Part<Handlers>();
    std::unique_lock guard(handlers.lock);
    const auto now = std::get<Level<Handler>>(handlers.levels).entries;
    // Unlocked before the calls, so a sink may log or add and remove sinks without a deadlock. A
    // sink removed meanwhile can still get this line.
    guard.unlock();
    // Sinks run on the calling thread in the order they were added. If one throws, the rest don't
    // get the line.
    for (const auto& entry : *now) (entry.handler->*method)(args...);
}

}  // namespace

bool CoreLogger::AddHandler(Ptr<ICoreLoggerHandlerBase> handler) {
    return Foundation::Current().Part<Handlers>().OnAll([&](auto& level) { return level.Add(handler); });
}

// Takes the sink out of every level it was in. False means that no level had one of this type.
bool CoreLogger::RemoveHandler(const std::type_info& type) {
    return Foundation::Current().Part<Handlers>().OnAll([&](auto& level) { return level.Remove(type); });
}

void CoreLogger::Verbose(LoggerTag tag, const Value& message, const engine::Object* context) {
    Dispatch(&ICoreLoggerHandlerVerbose::Verbose, tag, message, context);
}

void CoreLogger::VerboseFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                               const Value::List& args) {
    // Message and arguments go out unformatted, so a sink can filter the line before it spends
    // time on formatting.
    Dispatch(&ICoreLoggerHandlerVerbose::VerboseFormat, tag, context, message, args);
}

void CoreLogger::Log(LoggerTag tag, const Value& message, const engine::Object* context) {
    Dispatch(&ICoreLoggerHandlerLog::Log, tag, message, context);
}

void CoreLogger::LogFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                           const Value::List& args) {
    Dispatch(&ICoreLoggerHandlerLog::LogFormat, tag, context, message, args);
}

void CoreLogger::Info(LoggerTag tag, const Value& message, const engine::Object* context) {
    Dispatch(&ICoreLoggerHandlerInfo::Info, tag, message, context);
}

void CoreLogger::InfoFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                            const Value::List& args) {
    Dispatch(&ICoreLoggerHandlerInfo::InfoFormat, tag, context, message, args);
}

void CoreLogger::Warning(LoggerTag tag, const Value& message, const engine::Object* context) {
    Dispatch(&ICoreLoggerHandlerWarning::Warning, tag, message, context);
}

void CoreLogger::WarningFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                               const Value::List& args) {
    Dispatch(&ICoreLoggerHandlerWarning::WarningFormat, tag, context, message, args);
}

void CoreLogger::Error(LoggerTag tag, const Value& message, const engine::Object* context) {
    Dispatch(&ICoreLoggerHandlerError::Error, tag, message, context);
}

void CoreLogger::ErrorFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                             const Value::List& args) {
    Dispatch(&ICoreLoggerHandlerError::ErrorFormat, tag, context, message, args);
}

void CoreLogger::Exception(LoggerTag tag, const std::exception& exception, const engine::Object* context) {
    Dispatch(&ICoreLoggerHandlerException::Exception, tag, exception, context);
}

std::string CoreLoggerHelpers::GetString(const Value& message) { return message.IsNone() ? "Null" : ToText(message); }

std::string CoreLoggerHelpers::GetTimeStamp() {
    const TimeSpan time = Foundation::Current().DeviceLocal().TimeOfDay();
    char text[32];
    // The rest of the second in ticks, divided by 1000, is padded to four digits: 421,000 ticks
    // give 0421. Without the padding it would read as 421.
    std::snprintf(text, sizeof text, "[%02d:%02d:%02d.%04d]", time.Hours(), time.Minutes(), time.Seconds(),
                  static_cast<int>(time.Ticks() % TimeSpan::TicksPerSecond / 1000));
    return text;
}

}  // namespace Diza
