#pragma once
#include <optional>
#include <string>

namespace BattleLogic {

/// Provides the texts from which a battle is read. A function returns nothing if the source has no such text.
class IJsonConfigurationSource {
public:
    using Text = std::optional<std::string>;

    virtual ~IJsonConfigurationSource() = default;
    virtual Text GetMap() = 0;
    virtual Text GetSpawnData() = 0;
    virtual Text GetItemData() = 0;
    virtual Text GetTileType() = 0;
    virtual Text GetBattleConfig() = 0;
    virtual Text GetUnitTemplates() = 0;
    virtual Text GetRegiments() = 0;
    virtual Text GetArmies() = 0;
    virtual Text GetShires() = 0;
};

}  // namespace BattleLogic
