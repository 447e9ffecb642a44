#pragma once
#include "engine/Log.h"
#include "foundation/logging/LoggerSink.h"

namespace Diza {

/// Shows the core logger's lines in the engine's console, each in the colour of its tag. It never throws to the code
/// that logs.
class CoreLoggerTessanHandler final : public LoggerSink {
public:
    explicit CoreLoggerTessanHandler(std::shared_ptr<engine::ILogWriter> tessanLogger);

private:
    void Write(LoggerLevel level, const LoggerTag& tag, const Value& message, const engine::Object* context) override;
    void WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message, const Value::List& args,
                     const engine::Object* context) override;
    void WriteException(const LoggerTag& tag, const std::exception& exception, const engine::Object* context) override;

    void Show(LoggerLevel level, const TagSettings& settings, const std::string& text, const engine::Object* context);

    std::shared_ptr<engine::ILogWriter> _tessanLogger;
    Ref<LoggerSettingsSO> _loggerSettings;
    TagTable _tags;
};

/// Takes the place of the engine's log writer: whatever is logged there goes through the core logger, as Tessan_Debug.
class CoreLoggerTessanRedirect final : public engine::ILogWriter {
public:
    explicit CoreLoggerTessanRedirect(std::shared_ptr<engine::ILogWriter> original) : _original(std::move(original)) {}

    /// Once at start-up; adds the sink that shows the lines.
    static void Enable();
    static bool IsEnabled();

    void Write(engine::LogType type, const engine::Object* context, std::string_view format,
               const Value::List& args) override;
    void WriteException(const std::exception& error, const engine::Object* context) override;

private:
    /// Whether a later game in this process has replaced this redirect. It then passes lines straight to the original
    /// writer, so that they don't loop back into that game's logger.
    bool IsOfAnotherGame() const;

    std::shared_ptr<engine::ILogWriter> _original;
};

class ConsoleLogRedirector {
public:
    /// What is written to std::cout becomes lines of the engine's log.
    static void Redirect();
};

}  // namespace Diza
