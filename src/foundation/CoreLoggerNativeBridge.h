#pragma once
#include "engine/Component.h"
#include "foundation/loggerTags.h"

namespace Diza {

/// Gets the log lines of the native plug-ins, "enumeration|tag|text", and hands the errors to the core logger.
class CoreLoggerNativeBridge final : public engine::Component {
public:
    struct NativeLoggerParsedMessage {
        std::optional<LoggerTag> EnumType;
        std::optional<std::string> Message;
    };

    /// An unknown enumeration or tag is warned of; a line with fewer than three parts has neither tag nor text.
    static NativeLoggerParsedMessage ParseMessage(std::string_view nativeMessage);

    // Called by name by the plug-in.

    void Native_CoreLogger_Verbose(const std::string& msg);
    void Native_CoreLogger_Log(const std::string& msg);
    void Native_CoreLogger_Info(const std::string& msg);
    void Native_CoreLogger_Warning(const std::string& msg);
    void Native_CoreLogger_Error(const std::string& msg);

    ACTIONS(Native_CoreLogger_Verbose, Native_CoreLogger_Log, Native_CoreLogger_Info, Native_CoreLogger_Warning,
            Native_CoreLogger_Error)
};

}  // namespace Diza
