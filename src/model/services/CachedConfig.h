#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Diza {

/// A text in the device's temporary cache. Failing to read or write it is an error.
class CachedConfig {
public:
    explicit CachedConfig(std::string_view name);

    const std::string& Path() const { return _path; }
    /// Returns false for an empty file.
    bool Exists() const;
    /// Returns nothing when there is no cached text.
    std::optional<std::string> Md5() const;
    std::string Load() const;
    void Save(std::string_view text) const;

private:
    std::string _path;
};

}  // namespace Diza
