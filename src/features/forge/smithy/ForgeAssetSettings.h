#pragma once
#include "features/forge/equipment/Rarity.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

enum class ForgeMaterialType { UpgradeMaterial, ReforgeMaterial };
ENUM_NAMES(ForgeMaterialType, UpgradeMaterial, ReforgeMaterial)

/// The forge's materials: one of each type for each rarity, named "item_upgrade_rare" and "item_reforge_rare".
struct ForgeMaterialSettings {
    static std::string MaterialId(ForgeMaterialType type, Rarity rarity);
    /// Ordered by rarity.
    static std::vector<std::string> Materials(ForgeMaterialType type);
    static std::vector<std::string> UpgradeMaterials() { return Materials(ForgeMaterialType::UpgradeMaterial); }
    static std::vector<std::string> ReforgeMaterials() { return Materials(ForgeMaterialType::ReforgeMaterial); }

    static std::string GetIconNameForMaterial(const std::string& id);
    /// An id that is no material is an error.
    static Rarity GetRarityForMaterial(const std::string& id);
};

class ForgeAssetSettings final : public SettingsBase {
public:
    ForgeMaterialSettings MaterialSettings;

    FIELDS()
};

}  // namespace Diza
