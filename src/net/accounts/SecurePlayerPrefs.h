#pragma once
#include <string>
#include <string_view>

namespace Diza {

/// DES in CBC mode, its key derived from a password. Stored identities have this format, so no detail of it may change.
class DESEncryption {
public:
    static constexpr int Iterations = 1000;

    /// Returns Base64 of eight random bytes, which are salt and initialisation vector, followed by the cipher bytes.
    static std::string Encrypt(std::string_view plainText, std::string_view password);
    /// Returns false and an empty `plainText` for a wrong password or a damaged text.
    static bool TryDecrypt(std::string_view cipherText, std::string_view password, std::string& plainText);
};

/// Entries of the engine's key/value store whose names are hashed and whose values are enciphered.
class SecurePlayerPrefs {
public:
    static void SetString(std::string_view key, std::string_view value, std::string_view password,
                          std::string_view deviceId);
    /// Returns an empty text when the value is absent or can't be deciphered.
    static std::string GetString(std::string_view key, std::string_view password, std::string_view deviceId);
    static std::string GetString(std::string_view key, std::string_view defaultValue, std::string_view password,
                                 std::string_view deviceId);
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);

    /// In upper-case hexadecimal digits.
    static std::string GenerateMD5(std::string_view text);
};

}  // namespace Diza
