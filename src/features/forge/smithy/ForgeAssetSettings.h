#pragma once
#include "foundation/settings/SettingsBase.h"
#include "model/items/Rarity.h"

namespace Diza {

enum class ForgeMaterialType { UpgradeMaterial, ReforgeMaterial };
ENUM_NAMES(ForgeMaterialType, UpgradeMaterial, ReforgeMaterial)

/// The names of the forge's materials. There is one of each type for each rarity, such as "item_upgrade_rare" and
/// "item_reforge_rare".
struct ForgeMaterialSettings {
    static std::string MaterialId(ForgeMaterialType type, Rarity rarity);
    /// Ordered by rarity.
    static std::vector<std::string> Materials(ForgeMaterialType type);
    static std::vector<std::string> UpgradeMaterials() { return Materials(ForgeMaterialType::UpgradeMaterial); }
    static std::vector<std::string> ReforgeMaterials() { return Materials(ForgeMaterialType::ReforgeMaterial); }

    static std::string GetIconNameForMaterial(const std::string& id);
    /// Throws for an id that isn't a material.
    static Rarity GetRarityForMaterial(const std::string& id);
};

class ForgeAssetSettings final : public SettingsBase {
public:
    ForgeMaterialSettings MaterialSettings;

    FIELDS()
};

}  // namespace Diza
