#include "foundation/logging/CoreLoggerTessanHandler.h"

#include <iostream>
#include <streambuf>

#include "base/format.h"
#include "base/text.h"
#include "foundation/Foundation.h"
#include "foundation/logging/credentials.h"

namespace Diza {

namespace {

struct Redirection {
    std::atomic<const CoreLoggerTessanRedirect*> writer = nullptr;
    std::shared_ptr<CoreLoggerTessanRedirect> kept;
};

/// Reports a failure in the engine's log, unless that log leads back to the failing sink.
void Tell(std::string_view fault, const Value::List& args) {
    if (!CoreLoggerTessanRedirect::IsEnabled())
        engine::Log::Write(engine::LogType::Error, nullptr, "{0}", WithoutCredentials(Format(fault, args)));
}

engine::LogType TypeOf(LoggerLevel level) {
    if (level == LoggerLevel::Error) return engine::LogType::Error;
    return level == LoggerLevel::Warning ? engine::LogType::Warning : engine::LogType::Log;
}

}  // namespace

CoreLoggerTessanHandler::CoreLoggerTessanHandler(std::shared_ptr<engine::ILogWriter> tessanLogger)
    : _tessanLogger(std::move(tessanLogger)), _loggerSettings(LoggerSettingsSO::Instance()) {
    if (_loggerSettings) _tags = TagTable(_loggerSettings->LoggerCategories);
}

void CoreLoggerTessanHandler::Write(LoggerLevel level, const LoggerTag& tag, const Value& message,
                                    const engine::Object* context) {
    const TagSettings* settings = _tags.Find(tag);
    if (!settings || !Shows(*settings, level)) return;
    try {
        if (!message.IsNone()) message.As<std::string>();  // throws for a message that isn't a text
        Show(level, *settings, CoreLoggerHelpers::GetString(message), context);
    } catch (const std::exception& failure) {
        Tell("Error logging [{0}] message with Tag [{1}] and Message {2}.\n{3}",
             {NameOf(level), tag.Name(), CoreLoggerHelpers::GetString(message), failure.what()});
    }
}

void CoreLoggerTessanHandler::WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message,
                                          const Value::List& args, const engine::Object* context) {
    const TagSettings* settings = _tags.Find(tag);
    if (!settings || !Shows(*settings, level)) return;
    try {
        Show(level, *settings, Format(message, args), context);
    } catch (const std::exception& failure) {
        Tell("Error logging [{0}Format] message my Tag [{1}] and Message {2}.\n{3}",
             {NameOf(level), tag.Name(), message, failure.what()});
    }
}

void CoreLoggerTessanHandler::WriteException(const LoggerTag& tag, const std::exception& exception,
                                             const engine::Object* context) {
    const TagSettings* settings = _tags.Find(tag);
    if (!settings || !settings->Error) return;  // in this sink the Error switch also governs exceptions
    try {
        const std::string shown = WithoutCredentials(exception.what());
        if (shown == exception.what())
            _tessanLogger->WriteException(exception, context);
        else
            _tessanLogger->Write(engine::LogType::Exception, context, "{0}", {shown});
    } catch (const std::exception& failure) {
        Tell("Error logging [Exception] message with Tag [{0}]\n{1}", {tag.Name(), failure.what()});
    }
}

void CoreLoggerTessanHandler::Show(LoggerLevel level, const TagSettings& settings, const std::string& text,
                                   const engine::Object* context) {
    const std::string time = _loggerSettings && _loggerSettings->LogTime ? CoreLoggerHelpers::GetTimeStamp() : "";
    const std::string line =
        time + "[" + settings.CategoryName + "][" + settings.TagName + "] " + WithoutCredentials(text);
    _tessanLogger->Write(TypeOf(level), context, "{0}",
                         {"<color=#" + settings.Color.ToHtml() + ">" + line + "</color>"});
}

// CoreLoggerTessanRedirect

void CoreLoggerTessanRedirect::Enable() {
    auto& redirection = Foundation::Current().Part<Redirection>();
    if (!redirection.kept) {
        const auto original = engine::Log::SetWriter(nullptr);
        engine::Log::SetWriter(original);  // the next line throws when the settings are faulty
        CoreLogger::AddHandler(Make<CoreLoggerTessanHandler>(original));
        redirection.kept = std::make_shared<CoreLoggerTessanRedirect>(original);
        redirection.writer = redirection.kept.get();
    }
    engine::Log::SetWriter(redirection.kept);
}

bool CoreLoggerTessanRedirect::IsEnabled() { return Foundation::Current().Part<Redirection>().writer != nullptr; }

bool CoreLoggerTessanRedirect::IsOfAnotherGame() const {
    return Foundation::Current().Part<Redirection>().writer != this;
}

void CoreLoggerTessanRedirect::Write(engine::LogType type, const engine::Object* context, std::string_view format,
                                     const Value::List& args) {
    if (IsOfAnotherGame()) return _original->Write(type, context, format, args);
    switch (type) {
    case engine::LogType::Error:
    case engine::LogType::Assert:
    case engine::LogType::Exception:
        CoreLogger::ErrorFormat(TessanRedirectCategory::Tessan_Debug, context, format, args);
        break;
    case engine::LogType::Warning:
        CoreLogger::WarningFormat(TessanRedirectCategory::Tessan_Debug, context, format, args);
        break;
    case engine::LogType::Log:
        CoreLogger::LogFormat(TessanRedirectCategory::Tessan_Debug, context, format, args);
        break;
    }
}

void CoreLoggerTessanRedirect::WriteException(const std::exception& error, const engine::Object* context) {
    if (IsOfAnotherGame()) return _original->WriteException(error, context);
    CoreLogger::Exception(TessanRedirectCategory::Tessan_Debug, error, context);
}

// ConsoleLogRedirector

namespace {

/// Collects text until a line is complete or somebody flushes. Any thread.
class TessanTextWriter final : public std::streambuf {
protected:
    int_type overflow(int_type character) override {
        if (traits_type::eq_int_type(character, traits_type::eof())) return traits_type::not_eof(character);
        const char c = traits_type::to_char_type(character);
        xsputn(&c, 1);
        return character;
    }
    std::streamsize xsputn(const char* text, std::streamsize count) override {
        std::unique_lock guard(_lock);
        _buffer.append(text, static_cast<size_t>(count));
        if (_buffer.ends_with('\n')) Send(std::move(guard));
        return count;
    }
    int sync() override {
        Send(std::unique_lock(_lock));
        return 0;
    }

private:
    void Send(std::unique_lock<std::mutex> guard) {
        const std::string text = std::exchange(_buffer, {});
        guard.unlock();
        // A sink that prints must not be fed what it prints.
        static thread_local bool isLogging = false;
        if (text.empty() || isLogging) return;
        isLogging = true;
        const Scope done([] { isLogging = false; });
        engine::Log::Write(engine::LogType::Log, nullptr, "{0}", text);
    }

    std::mutex _lock;
    std::string _buffer;
};

}  // namespace

void ConsoleLogRedirector::Redirect() {
    static auto* const writer = new TessanTextWriter;  // std::cout uses it to the last moment
    std::cout.rdbuf(writer);
}

}  // namespace Diza
