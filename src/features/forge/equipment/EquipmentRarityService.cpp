#include "features/forge/equipment/EquipmentRarityService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/equipmentRecords.h"

namespace Diza {

Rarity EquipmentRarityService::GetRarity(int level) const {
    const auto& rarities = _gameModel.Config().ConfigFile()->regimentItemRarities->rarities;
    Rarity reached = Rarity::Base;
    for (const Rarity rarity : Rarities)
        if (const auto levels = rarities.Get(ToLower(NameOf(rarity))); levels && levels->minLevel <= level)
            reached = rarity;
    return reached;
}

}  // namespace Diza
