#include "features/forge/smithy/ForgeAssetSettings.h"
#include "frame/naming/Assets.h"

namespace Diza {

std::string ForgeMaterialSettings::MaterialId(ForgeMaterialType type, Rarity rarity) {
    return (type == ForgeMaterialType::UpgradeMaterial ? "item_upgrade_" : "item_reforge_") + ToLower(NameOf(rarity));
}

std::vector<std::string> ForgeMaterialSettings::Materials(ForgeMaterialType type) {
    std::vector<std::string> ids;
    for (const Rarity rarity : Rarities) ids.push_back(MaterialId(type, rarity));
    return ids;
}

std::string ForgeMaterialSettings::GetIconNameForMaterial(const std::string& id) {
    return NamingConventions::Assets::RewardIconPrefix(id);
}

Rarity ForgeMaterialSettings::GetRarityForMaterial(const std::string& id) {
    for (const Rarity rarity : Rarities)
        for (const auto type : {ForgeMaterialType::UpgradeMaterial, ForgeMaterialType::ReforgeMaterial})
            if (MaterialId(type, rarity) == id) return rarity;
    throw GameError("\"" + id + "\" is no material of the forge");
}

}  // namespace Diza
