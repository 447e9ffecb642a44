#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The materials of a battle map to replace, by continent and visual swap id.
class BattleVisualConfigSettings final : public SettingsBase {
public:
    struct MaterialSwap {
        std::string Source;  // name of the material in the map
        MaterialAssetReference Replacement;
        FIELDS(Source, Replacement)
    };
    struct BattleConfig {
        std::string BattleId;
        std::vector<MaterialSwap> Swaps;
        FIELDS(BattleId, Swaps)
    };
    struct WorldMapContinent {
        std::string Id;
        std::vector<BattleConfig> Battles;
        FIELDS(Id, Battles)
    };

    std::vector<WorldMapContinent> Continents;

    FIELDS(Continents)
};

}  // namespace Diza
