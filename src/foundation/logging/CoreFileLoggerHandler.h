/*
 * Declares a log sink that filters lines by tag and level and appends them to one file, with its
 * tag table fixed at construction.
 */
#pragma once
#include "foundation/logging/LoggerSink.h"
#include <filesystem>
#include <mutex>

namespace Diza {

/// Appends to a text file: "[ERROR] [09:05:03.0421] [Davorudad][Debug] text". A file that can't be written is an error.
class CoreFileLoggerHandler final : public LoggerSink {
public:
    CoreFileLoggerHandler(const std::filesystem::path& directory, const std::string& file);

private:
    void Write(LoggerLevel level, const LoggerTag& tag, const Value& message, const engine::Object* context) override;
    void WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message, const Value::List& args,
                     const engine::Object* context) override;
    void WriteException(const LoggerTag& tag, const std::exception& exception, const engine::Object* context) override;

    // Returns null when the tag isn't found or its settings hide the level.
    const TagSettings* FindShown(LoggerLevel level, const LoggerTag& tag) const;
    static std::string CreateMessage(const TagSettings& settings, LoggerLevel level, std::string_view message);
    void WriteToFile(const std::string& message);

    // Set in the constructor and only read afterwards, so FindShown takes no lock.
    TagTable _tags;
    std::filesystem::path _directory;
    std::filesystem::path _file;
    // Guards the writing of the file, not the tag table.
    std::mutex _lock;
};

}  // namespace Diza
