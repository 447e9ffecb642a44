#include "foundation/logging/CoreLoggerNativeBridge.h"

#include "engine/Log.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

CoreLoggerNativeBridge::NativeLoggerParsedMessage CoreLoggerNativeBridge::ParseMessage(std::string_view nativeMessage) {
    const size_t nameEnd = nativeMessage.find('|');
    const size_t tagEnd = nameEnd == nativeMessage.npos ? nameEnd : nativeMessage.find('|', nameEnd + 1);
    if (tagEnd == nativeMessage.npos) return {};

    const std::string_view fullName = nativeMessage.substr(0, nameEnd);
    const std::string_view tagName = nativeMessage.substr(nameEnd + 1, tagEnd - nameEnd - 1);
    const LoggerTagType* type = LoggerTagType::Find(fullName);
    const auto tag = type ? LoggerTag::Find(*type, tagName) : std::nullopt;
    if (!type)
        engine::Warn(nullptr, "{0}", "[NativeLogger] Could not find type: " + std::string(fullName));
    else if (!tag)
        engine::Warn(nullptr, "{0}",
                     "[NativeLogger] Could not parse: " + std::string(fullName) + "." + std::string(tagName) +
                         "\nCheck that the native tags match the tag enumeration: it has no such value");
    return {tag, std::string(nativeMessage.substr(tagEnd + 1))};
}

// Below an error a native line only has to be well formed: game code logs no such levels either.

void CoreLoggerNativeBridge::Native_CoreLogger_Verbose(const std::string& msg) { ParseMessage(msg); }

void CoreLoggerNativeBridge::Native_CoreLogger_Log(const std::string& msg) { ParseMessage(msg); }

void CoreLoggerNativeBridge::Native_CoreLogger_Info(const std::string& msg) { ParseMessage(msg); }

void CoreLoggerNativeBridge::Native_CoreLogger_Warning(const std::string& msg) { ParseMessage(msg); }

void CoreLoggerNativeBridge::Native_CoreLogger_Error(const std::string& msg) {
    const auto [tag, text] = ParseMessage(msg);
    if (tag) CoreLogger::Error(*tag, *text);
}

}  // namespace Diza
