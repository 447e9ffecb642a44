#pragma once
#include "base/Event.h"

namespace engine {

/// The running program, as the device sees it.
class Application {
public:
    /// Limits the number of frames a second.
    static void SetTargetFrameRate(int framesPerSecond);
    /// Ends the program after this frame.
    static void Quit();
    static bool IsQuitting();

    /// Sends the game to the background, where it is paused until the user returns to it.
    static void SendToBackground();
    /// Raised by SendToBackground. The owner of the window listens and hides it.
    static Event<>& OnSendToBackground();
    /// Raised when the device is low on memory.
    static Event<>& OnLowMemory();

    /// Always false: players, developers and tests run the same program.
    static constexpr bool IsEditor() { return false; }
    static constexpr bool IsDebugBuild() { return false; }
    static constexpr std::string_view Version() { return "1.0.0"; }
    static constexpr std::string_view EngineVersion() { return "1.0.0"; }
};

}  // namespace engine
