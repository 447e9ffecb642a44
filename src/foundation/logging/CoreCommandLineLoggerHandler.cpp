/*
 * Prints log lines to the standard output if their tag and level are to be shown. Each write
 * method first asks Start for the prefix, and stops if there is none, so a filtered message is
 * never turned into text. The handler's own lock covers its settings, while Print has another for
 * the output.
 */
#include "foundation/logging/CoreCommandLineLoggerHandler.h"

#include <iostream>

#include "base/format.h"
#include "base/text.h"
#include "foundation/logging/credentials.h"

namespace Diza {

namespace {

void Print(const std::string& line) {
    // Being static, the lock is shared by all handlers of this class, since they write to the same
    // stream.
    static std::mutex lock;  // lines of several threads don't mix
    const std::lock_guard guard(lock);
    std::cout << WithoutCredentials(line) + "\n" << std::flush;
}

}  // namespace

void CoreCommandLineLoggerHandler::SetShowTimestamp(bool show) {
    const std::lock_guard guard(_lock);
    _showTimestamp = show;
}

void CoreCommandLineLoggerHandler::SetLoggerCategories(const std::vector<LoggerCategory>& loggerCategories) {
    // The table is built before the lock is taken, so logging threads wait just for the move.
    TagTable tags(loggerCategories);
    const std::lock_guard guard(_lock);
    _tags = std::move(tags);
}

std::optional<std::string> CoreCommandLineLoggerHandler::Start(LoggerLevel level, const LoggerTag& tag) {
    // `settings` points into _tags, which SetLoggerCategories may replace. The prefix is therefore
    // copied out under the lock, which is free again before Print runs.
    const std::lock_guard guard(_lock);
    const TagSettings* settings = _tags.Find(tag);
    if (!settings || !Shows(*settings, level)) return std::nullopt;
    return (_showTimestamp ? CoreLoggerHelpers::GetTimeStamp() : "") + "[" + ToUpper(NameOf(level)) + "][" +
           settings->CategoryName + "][" + settings->TagName + "] ";
}

void CoreCommandLineLoggerHandler::Write(LoggerLevel level, const LoggerTag& tag, const Value& message,
                                         const engine::Object*) {
    if (const auto start = Start(level, tag)) Print(*start + ToText(message));
}

void CoreCommandLineLoggerHandler::WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message,
                                               const Value::List& args, const engine::Object*) {
    if (const auto start = Start(level, tag)) Print(Format(*start + std::string(message), args));
}

void CoreCommandLineLoggerHandler::WriteException(const LoggerTag& tag, const std::exception& exception,
                                                  const engine::Object*) {
    const auto start = Start(LoggerLevel::Exception, tag);
    if (!start) return;
    const std::string calls = CallStackOf(exception);
    Print(*start + exception.what() + (calls.empty() ? "" : "\n" + calls));
}

}  // namespace Diza
