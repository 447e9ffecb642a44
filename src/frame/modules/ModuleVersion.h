#pragma once
#include "base/enums.h"
#include <string>

namespace Diza {

/// The generations of the framework that modules are made for.
enum class ModularityVersion { Arkanoid, Battleship, CongoBongo, DonkeyKong, Elite };
ENUM_NAMES(ModularityVersion, Arkanoid, Battleship, CongoBongo, DonkeyKong, Elite)
/// Returns the version's name, or its number when it has none.
std::string ModularityText(ModularityVersion version);

/// "Elite-1.4.2"
class ModuleVersion {
public:
    ModuleVersion() : ModuleVersion(ModularityVersion::Elite, 0, 0, 0) {}
    ModuleVersion(ModularityVersion modularity, int major, int minor, int fixes);
    /// Throws a ModularityException that names the file when the text can't be parsed.
    ModuleVersion(std::string_view versionText, const std::string& fileName);

    ModularityVersion Modularity() const { return _modularity; }
    int Major() const { return _major; }
    int Minor() const { return _minor; }
    int Fixes() const { return _fixes; }
    const std::string& ToString() const { return _fullVersion; }

private:
    ModularityVersion _modularity;
    int _major;
    int _minor;
    int _fixes;
    std::string _fullVersion;
};

}  // namespace Diza
