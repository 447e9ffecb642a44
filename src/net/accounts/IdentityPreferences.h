#pragma once
#include <string>
#include <string_view>

namespace Diza {

/// Who the player is on this device, in the engine's key/value store: "userId", "deviceId" and "deviceKey". A value
/// that is set with a password is enciphered, others are plain text. The caller must save the store.
class IdentityPreferences {
public:
    static constexpr std::string_view UserIdKey = "userId";
    static constexpr std::string_view DeviceIdKey = "deviceId";
    static constexpr std::string_view DeviceKeyKey = "deviceKey";  // enciphered

    /// The stored user id; empty before the first authentication.
    static std::string UserId() { return GetIdentity(UserIdKey); }

    /// Each server has given the device an identity of its own. This brings back the one for this server, and keeps the
    /// other for the return. `unnamed` is the server of an identity that was stored without one, by an earlier version.
    static void UseServer(std::string_view server, std::string_view unnamed);

    static void SetIdentity(std::string_view key, std::string_view value, std::string_view password = {});
    /// Returns an empty text when the value is absent or can't be deciphered.
    static std::string GetIdentity(std::string_view key, std::string_view password = {});
    static std::string GetIdentity(std::string_view key, std::string_view defaultValue, std::string_view password);
    static void DeleteIdentity(std::string_view key, bool encrypted = false);
    static bool HasIdentity(std::string_view key, bool encrypted = false);
};

}  // namespace Diza
