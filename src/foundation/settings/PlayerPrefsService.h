#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Diza {

/// Small persistent values, in a file of the game's own. Nothing is written before Flush. A value of another type reads
/// as missing, but is never overwritten by a default.
class PlayerPrefsService {
public:
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteAll();
    /// Gives each value the key that is returned for its present one.
    static void RenameAll(const std::function<std::string(const std::string& key)>& newKey);

    static void SetString(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int32_t value);
    static void SetLong(std::string_view key, int64_t value);
    static void SetFloat(std::string_view key, float value);
    static void SetBool(std::string_view key, bool value);

    /// Any value as text.
    static std::optional<std::string> GetString(std::string_view key);
    static int32_t GetInt(std::string_view key);
    static int64_t GetLong(std::string_view key);
    static float GetFloat(std::string_view key);
    static bool GetBool(std::string_view key);

    // These store the default value when the key is missing.

    static std::string GetString(std::string_view key, std::string_view defaultValue);
    static int32_t GetInt(std::string_view key, int32_t defaultValue);
    static int64_t GetLong(std::string_view key, int64_t defaultValue);
    static float GetFloat(std::string_view key, float defaultValue);
    static bool GetBool(std::string_view key, bool defaultValue);

    /// Writes the file if anything has changed.
    static void Flush();

    static void EnableEncryption(bool isEnabled);
    static bool WasReadPlayerPrefsFileEncrypted();

    static std::string EscapeNonSeperators(std::string_view text, const std::vector<std::string>& seperators);
    static std::string DeEscapeNonSeperators(std::string_view text, const std::vector<std::string>& seperators);
};

}  // namespace Diza
