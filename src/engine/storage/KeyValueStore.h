#pragma once
#include "base/namespaces.h"
#include <functional>
#include <string>
#include <string_view>

namespace engine {

/// Small values that outlive the run, by key. A value of another type is read as the default. The file is written
/// soon after a change, at each pause, at the end, and by Save.
class KeyValueStore {
public:
    static int GetInt(std::string_view key, int missing = 0);
    static float GetFloat(std::string_view key, float missing = 0);
    static std::string GetText(std::string_view key, std::string_view missing = {});

    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string_view value);

    /// Returns true for an empty text too.
    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();
    /// Gives each value the key that is returned for its present one.
    static void RenameAll(const std::function<std::string(const std::string& key)>& newKey);

    /// Returns false if the file can't be written. This is reported, and the old file is kept.
    static bool Save();
};

}  // namespace engine
