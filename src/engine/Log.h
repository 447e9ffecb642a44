#pragma once
#include "base/Value.h"
#include "engine/scene/Object.h"

namespace engine {

enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

/// The destination of the log. It is called on any thread.
class ILogWriter {
public:
    virtual ~ILogWriter() = default;
    virtual void Write(LogType type, const Object* context, std::string_view format, const Value::List& args) = 0;
    virtual void WriteException(const std::exception& error, const Object* context) = 0;
};

/// The engine's log. "{0}" is replaced by the first argument, and "{{" stands for a single brace. A missing argument is
/// an error of the caller.
class Log {
public:
    template <class... Args>
    static void Write(LogType type, const Object* context, std::string_view format, const Args&... args) {
        WriteLine(type, context, format, Value::List{Value(args)...});
    }
    static void WriteLine(LogType type, const Object* context, std::string_view format, const Value::List& args);
    static void WriteException(const std::exception& error, const Object* context = nullptr);

    /// Replaces the writer and returns the old one. Null restores the default writer.
    static std::shared_ptr<ILogWriter> SetWriter(std::shared_ptr<ILogWriter> writer);
};

template <class... Args>
void Warn(const Object* context, std::string_view format, const Args&... args) {
    Log::Write(LogType::Warning, context, format, args...);
}

}  // namespace engine
