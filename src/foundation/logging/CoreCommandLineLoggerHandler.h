#pragma once
#include "foundation/logging/LoggerSink.h"
#include <mutex>

namespace Diza {

/// Writes to the standard output: "[ERROR][Davorudad][Debug] text".
class CoreCommandLineLoggerHandler final : public LoggerSink {
public:
    CoreCommandLineLoggerHandler(const std::vector<LoggerCategory>& loggerCategories, bool showTimeStamp)
        : _tags(loggerCategories), _showTimestamp(showTimeStamp) {}

    void SetShowTimestamp(bool show);
    void SetLoggerCategories(const std::vector<LoggerCategory>& loggerCategories);

private:
    void Write(LoggerLevel level, const LoggerTag& tag, const Value& message, const engine::Object* context) override;
    void WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message, const Value::List& args,
                     const engine::Object* context) override;
    void WriteException(const LoggerTag& tag, const std::exception& exception, const engine::Object* context) override;

    /// The prefix of a line, or nothing when the line is filtered out.
    std::optional<std::string> Start(LoggerLevel level, const LoggerTag& tag);

    std::mutex _lock;
    TagTable _tags;
    bool _showTimestamp;
};

}  // namespace Diza
