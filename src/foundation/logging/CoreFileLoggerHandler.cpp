/*
 * Appends log lines to a file, which is opened anew for each line. The write methods pass through
 * the same steps: FindShown filters, CreateMessage builds the line, and WriteToFile removes
 * credentials and writes. The tag table is taken from the shared settings once, at construction,
 * but whether to show the time is looked up for every line.
 */
#include "foundation/logging/CoreFileLoggerHandler.h"

#include <fstream>

#include "base/format.h"
#include "base/text.h"
#include "foundation/logging/credentials.h"

namespace Diza {

CoreFileLoggerHandler::CoreFileLoggerHandler(const std::filesystem::path& directory, const std::string& file)
    : _directory(directory), _file(directory / file) {
    if (const auto settings = LoggerSettingsSO::Instance()) _tags = TagTable(settings->LoggerCategories);
}

void CoreFileLoggerHandler::Write(LoggerLevel level, const LoggerTag& tag, const Value& message,
                                  const engine::Object*) {
    if (const TagSettings* settings = FindShown(level, tag))
        WriteToFile(CreateMessage(*settings, level, message.IsNone() ? "" : message.As<std::string>()));
}

void CoreFileLoggerHandler::WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message,
                                        const Value::List& args, const engine::Object*) {
    // Without arguments the message isn't formatted, so braces in it stay as they are.
    if (const TagSettings* settings = FindShown(level, tag))
        WriteToFile(CreateMessage(*settings, level, args.empty() ? std::string(message) : Format(message, args)));
}

void CoreFileLoggerHandler::WriteException(const LoggerTag& tag, const std::exception& exception,
                                           const engine::Object*) {
    if (const TagSettings* settings = FindShown(LoggerLevel::Exception, tag))
        WriteToFile(CreateMessage(*settings, LoggerLevel::Exception, exception.what()) + CallStackOf(exception));
}

const TagSettings* CoreFileLoggerHandler::FindShown(LoggerLevel level, const LoggerTag& tag) const {
    const TagSettings* settings = _tags.Find(tag);
    return settings && Shows(*settings, level) ? settings : nullptr;
}

std::string CoreFileLoggerHandler::CreateMessage(const TagSettings& settings, LoggerLevel level,
                                                 std::string_view message) {
    const auto shared = LoggerSettingsSO::Instance();
    // An empty time leaves its blanks behind: "[ERROR]  [Davorudad][Debug] text" has two after the
    // level.
    const std::string time = shared && shared->LogTime ? CoreLoggerHelpers::GetTimeStamp() : "";
    return Format("[{0}] {1} [{2}][{3}] {4}",
                  {ToUpper(NameOf(level)), time, settings.CategoryName, settings.TagName, message});
}

void CoreFileLoggerHandler::WriteToFile(const std::string& message) {
    // Held from creating the directory to the flush, so that lines from several threads don't mix
    // within this handler.
    const std::lock_guard guard(_lock);
    std::filesystem::create_directories(_directory);
    // Binary mode keeps the line break a single '\n' on Windows too.
    std::ofstream file(_file, std::ios::app | std::ios::binary);
    file << WithoutCredentials(message) << '\n';
    // A failed opening also leaves the stream in a failed state, so this one check covers opening,
    // writing and flushing. The error reaches the code that logged the line.
    if (!file.flush()) throw GameError("can't write the log file " + _file.string());
}

}  // namespace Diza
