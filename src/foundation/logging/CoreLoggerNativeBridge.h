#pragma once
#include "engine/scene/Component.h"
#include "foundation/logging/loggerTags.h"

namespace Diza {

/// What the native plug-ins call on the object that gets their lines.
struct CoreLoggerNativeExposedApi {
    static constexpr const char* Verbose = "Native_CoreLogger_Verbose";
    static constexpr const char* Log = "Native_CoreLogger_Log";
    static constexpr const char* Info = "Native_CoreLogger_Info";
    static constexpr const char* Warning = "Native_CoreLogger_Warning";
    static constexpr const char* Error = "Native_CoreLogger_Error";
};

/// Gets the log lines of the native plug-ins, "enumeration|tag|text", and hands the errors to the core logger.
class CoreLoggerNativeBridge final : public engine::Component {
public:
    struct NativeLoggerParsedMessage {
        std::optional<LoggerTag> EnumType;
        std::optional<std::string> Message;
    };

    /// An unknown enumeration or tag is warned of; a line with fewer than three parts has neither tag nor text.
    static NativeLoggerParsedMessage ParseMessage(std::string_view nativeMessage);

    // Called by these names.

    void Native_CoreLogger_Verbose(const std::string& msg);
    void Native_CoreLogger_Log(const std::string& msg);
    void Native_CoreLogger_Info(const std::string& msg);
    void Native_CoreLogger_Warning(const std::string& msg);
    void Native_CoreLogger_Error(const std::string& msg);

    ACTIONS(Native_CoreLogger_Verbose, Native_CoreLogger_Log, Native_CoreLogger_Info, Native_CoreLogger_Warning,
            Native_CoreLogger_Error)
};

}  // namespace Diza
