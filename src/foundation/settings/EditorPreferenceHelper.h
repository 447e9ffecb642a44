#pragma once
#include <string>

namespace Diza {

/// What the developers' cheat tools know of the player and the servers in use.
struct EditorPreferenceHelper {
    static constexpr const char* DeviceKey = "deviceKey";
    static constexpr const char* DeviceIdKey = "deviceId";
    static constexpr const char* UserKey = "userId";

    static std::string UserId();
    /// The host of the server address that overrides the build's own; empty without an override.
    static std::string BackendEndpointHost();
    static std::string AppendCurrentHost(std::string text) { return text; }
    /// The device forgets its player, so that the next start makes a new one.
    static void DeleteActiveUser();
    static std::string GetActiveUserAdmintoolUrl();
};

}  // namespace Diza
