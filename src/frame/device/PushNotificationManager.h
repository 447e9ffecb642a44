#pragma once
#include "engine/services/Device.h"
#include <string>

namespace Diza {

/// Handles messages from a server to the device. This build doesn't register for any, and only uses the platform's id.
class PushNotificationManager {
public:
    // Keys of the key/value store
    static constexpr const char* RegistrationIdKey = "registrationIdGCM";
    static constexpr const char* AppVersionKey = "appVersionGCM";

    static constexpr bool registeringDeviceOnGCM = false;
    static constexpr bool registrationIdChanged = false;

    /// Returns "ANDROID" or "IOS", or an empty string on any other platform.
    static std::string GetPlatformId(engine::PlatformKind platform);

    static void RegisterGCMEvents() {}
    static void CheckGCMRegistrationAndUpdateIfNecessary() {}
};

}  // namespace Diza
