#pragma once
#include <string>
#include <string_view>

namespace Diza {

/// Who the player is on this device, in the engine's key/value store: "userId", "deviceId" and "deviceKey". A value
/// that is set with a password is enciphered, others are plain text. The caller must save the store.
class IdentityPreferences {
public:
    static constexpr std::string_view UserIdKey = "userId";

    /// The stored user id; empty before the first authentication.
    static std::string UserId() { return GetIdentity(UserIdKey); }

    static void SetIdentity(std::string_view key, std::string_view value, std::string_view password = {});
    /// Returns an empty text when the value is absent or can't be deciphered.
    static std::string GetIdentity(std::string_view key, std::string_view password = {});
    static std::string GetIdentity(std::string_view key, std::string_view defaultValue, std::string_view password);
    static void DeleteIdentity(std::string_view key, bool encrypted = false);
    static bool HasIdentity(std::string_view key, bool encrypted = false);
};

}  // namespace Diza
