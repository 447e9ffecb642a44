#include "foundation/logging/LoggerSink.h"

namespace Diza {

void LoggerSink::Verbose(LoggerTag tag, const Value& message, const engine::Object* context) {
    Write(LoggerLevel::Verbose, tag, message, context);
}

void LoggerSink::VerboseFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                               const Value::List& args) {
    WriteFormat(LoggerLevel::Verbose, tag, message, args, context);
}

void LoggerSink::Log(LoggerTag tag, const Value& message, const engine::Object* context) {
    Write(LoggerLevel::Log, tag, message, context);
}

void LoggerSink::LogFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                           const Value::List& args) {
    WriteFormat(LoggerLevel::Log, tag, message, args, context);
}

void LoggerSink::Info(LoggerTag tag, const Value& message, const engine::Object* context) {
    Write(LoggerLevel::Info, tag, message, context);
}

void LoggerSink::InfoFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                            const Value::List& args) {
    WriteFormat(LoggerLevel::Info, tag, message, args, context);
}

void LoggerSink::Warning(LoggerTag tag, const Value& message, const engine::Object* context) {
    Write(LoggerLevel::Warning, tag, message, context);
}

void LoggerSink::WarningFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                               const Value::List& args) {
    WriteFormat(LoggerLevel::Warning, tag, message, args, context);
}

void LoggerSink::Error(LoggerTag tag, const Value& message, const engine::Object* context) {
    Write(LoggerLevel::Error, tag, message, context);
}

void LoggerSink::ErrorFormat(LoggerTag tag, const engine::Object* context, std::string_view message,
                             const Value::List& args) {
    WriteFormat(LoggerLevel::Error, tag, message, args, context);
}

void LoggerSink::Exception(LoggerTag tag, const std::exception& exception, const engine::Object* context) {
    WriteException(tag, exception, context);
}

bool LoggerSink::Shows(const TagSettings& settings, LoggerLevel level) {
    switch (level) {
    case LoggerLevel::Verbose:
        return settings.Verbose;
    case LoggerLevel::Log:
        return settings.Log;
    case LoggerLevel::Info:
        return settings.Info;
    case LoggerLevel::Warning:
        return settings.Warning;
    case LoggerLevel::Error:
        return settings.Error;
    case LoggerLevel::Exception:
        return settings.Exception;
    }
    return false;
}

std::string LoggerSink::CallStackOf(const std::exception& exception) {
    const auto* error = dynamic_cast<const GameError*>(&exception);
    return error ? error->CallStack() : std::string();
}

}  // namespace Diza
