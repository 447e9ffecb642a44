#pragma once
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/LoggerSettings.h"

namespace Diza {

enum class LoggerLevel { Verbose, Log, Info, Warning, Error, Exception };
ENUM_NAMES(LoggerLevel, Verbose, Log, Info, Warning, Error, Exception)

/// The base of sinks that treat all levels alike: it reduces the eleven operations of the interface to three. Any
/// thread.
class LoggerSink : public Object, public ICoreLoggerHandler {
public:
    void Verbose(LoggerTag tag, const Value& message, const engine::Object* context) final;
    void VerboseFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                       const Value::List& args) final;
    void Log(LoggerTag tag, const Value& message, const engine::Object* context) final;
    void LogFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                   const Value::List& args) final;
    void Info(LoggerTag tag, const Value& message, const engine::Object* context) final;
    void InfoFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                    const Value::List& args) final;
    void Warning(LoggerTag tag, const Value& message, const engine::Object* context) final;
    void WarningFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                       const Value::List& args) final;
    void Error(LoggerTag tag, const Value& message, const engine::Object* context) final;
    void ErrorFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                     const Value::List& args) final;
    void Exception(LoggerTag tag, const std::exception& exception, const engine::Object* context) final;

protected:
    virtual void Write(LoggerLevel level, const LoggerTag& tag, const Value& message,
                       const engine::Object* context) = 0;
    virtual void WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message, const Value::List& args,
                             const engine::Object* context) = 0;
    virtual void WriteException(const LoggerTag& tag, const std::exception& exception,
                                const engine::Object* context) = 0;

    /// Whether the settings show lines of this level.
    static bool Shows(const TagSettings& settings, LoggerLevel level);
    /// The call stack of a GameError; empty for any other exception.
    static std::string CallStackOf(const std::exception& exception);
};

}  // namespace Diza
