#pragma once
#include "base/Event.h"

namespace engine {

/// The running program, as its device sees it.
class Application {
public:
    /// Frames a second.
    static void SetTargetFrameRate(int framesPerSecond);
    /// After this frame.
    static void Quit();
    static bool IsQuitting();

    /// Gives the device back to its user; the game pauses until it is called again.
    static void SendToBackground();
    /// Raised by SendToBackground: whoever owns the window hides it.
    static Event<>& OnSendToBackground();
    /// The device asks for memory.
    static Event<>& OnLowMemory();

    /// The same program for players, developers and tests.
    static constexpr bool IsEditor() { return false; }
    static constexpr bool IsDebugBuild() { return false; }
    static constexpr std::string_view Version() { return "1.0.0"; }
    static constexpr std::string_view EngineVersion() { return "1.0.0"; }
};

}  // namespace engine
