#pragma once
#include "base/Ptr.h"
#include "base/Value.h"
#include "foundation/logging/loggerTags.h"

namespace engine {
class Object;
}

namespace Diza {

// A sink of the core logger implements any of these interfaces, or all of them.

class ICoreLoggerHandlerBase {
public:
    virtual ~ICoreLoggerHandlerBase() = default;
};

class ICoreLoggerHandlerVerbose : public virtual ICoreLoggerHandlerBase {
public:
    virtual void Verbose(LoggerTag tag, const Value& message, const engine::Object* context) = 0;
    virtual void VerboseFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                               const Value::List& args) = 0;
};

class ICoreLoggerHandlerLog : public virtual ICoreLoggerHandlerBase {
public:
    virtual void Log(LoggerTag tag, const Value& message, const engine::Object* context) = 0;
    virtual void LogFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                           const Value::List& args) = 0;
};

class ICoreLoggerHandlerInfo : public virtual ICoreLoggerHandlerBase {
public:
    virtual void Info(LoggerTag tag, const Value& message, const engine::Object* context) = 0;
    virtual void InfoFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                            const Value::List& args) = 0;
};

class ICoreLoggerHandlerWarning : public virtual ICoreLoggerHandlerBase {
public:
    virtual void Warning(LoggerTag tag, const Value& message, const engine::Object* context) = 0;
    virtual void WarningFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                               const Value::List& args) = 0;
};

class ICoreLoggerHandlerError : public virtual ICoreLoggerHandlerBase {
public:
    virtual void Error(LoggerTag tag, const Value& message, const engine::Object* context) = 0;
    virtual void ErrorFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                             const Value::List& args) = 0;
};

class ICoreLoggerHandlerException : public virtual ICoreLoggerHandlerBase {
public:
    virtual void Exception(LoggerTag tag, const std::exception& exception, const engine::Object* context) = 0;
};

class ICoreLoggerHandler : public ICoreLoggerHandlerVerbose,
                           public ICoreLoggerHandlerLog,
                           public ICoreLoggerHandlerInfo,
                           public ICoreLoggerHandlerWarning,
                           public ICoreLoggerHandlerError,
                           public ICoreLoggerHandlerException {};

/// Passes each line to the sinks of its level, in the order in which they were added, on the caller's thread. What a
/// sink throws reaches the caller. Game code wraps Verbose to Warning in CORE_LOGGER_DEBUG.
class CoreLogger {
public:
    /// Adds the handler to each level that it implements, unless that level has a handler of the same class. Returns
    /// false when it was added to none.
    static bool AddHandler(Ptr<ICoreLoggerHandlerBase> handler);
    /// Returns false when there was no handler of this class.
    static bool RemoveHandler(const std::type_info& type);
    static bool RemoveHandler(const ICoreLoggerHandlerBase& handler) { return RemoveHandler(typeid(handler)); }

    static void Verbose(LoggerTag tag, const Value& message, const engine::Object* context = nullptr);
    static void VerboseFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                              const Value::List& args);
    static void Log(LoggerTag tag, const Value& message, const engine::Object* context = nullptr);
    static void LogFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                          const Value::List& args);
    static void Info(LoggerTag tag, const Value& message, const engine::Object* context = nullptr);
    static void InfoFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                           const Value::List& args);
    static void Warning(LoggerTag tag, const Value& message, const engine::Object* context = nullptr);
    static void WarningFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                              const Value::List& args);
    static void Error(LoggerTag tag, const Value& message, const engine::Object* context = nullptr);
    static void ErrorFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                            const Value::List& args);
    static void Exception(LoggerTag tag, const std::exception& exception, const engine::Object* context = nullptr);
};

/// CORE_LOGGER_DEBUG(Warning(LoggerDavorudad::Davorudad_Shop, text)) logs in debug builds only. Other builds don't even
/// evaluate its arguments.
#ifdef DEBUG
#define CORE_LOGGER_DEBUG(...) ::Diza::CoreLogger::__VA_ARGS__
#else
#define CORE_LOGGER_DEBUG(...) static_cast<void>(0)
#endif

class CoreLoggerHelpers {
public:
    /// The text of a message, or "Null".
    static std::string GetString(const Value& message);
    /// The device's local time of day: "[09:05:03.0421]"
    static std::string GetTimeStamp();
};

}  // namespace Diza
