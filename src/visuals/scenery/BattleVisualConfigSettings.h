#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// Which materials of a battle map are replaced for a continent and a visual swap id.
class BattleVisualConfigSettings final : public SettingsBase {
public:
    struct MaterialSwap {
        std::string Source;  // the material's name in the map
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
