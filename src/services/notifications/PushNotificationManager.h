#pragma once
#include <string>

namespace Diza {

/// Messages from a server to the device. This build registers for none; only the platform's id is of use.
class PushNotificationManager {
public:
    // Keys of the store
    static constexpr const char* RegistrationIdKey = "registrationIdGCM";
    static constexpr const char* AppVersionKey = "appVersionGCM";

    static constexpr bool registeringDeviceOnGCM = false;
    static constexpr bool registrationIdChanged = false;

    /// "ANDROID" or "IOS"; empty on any other platform.
    static std::string GetPlatformId();

    static void RegisterGCMEvents() {}
    static void CheckGCMRegistrationAndUpdateIfNecessary() {}
};

}  // namespace Diza
