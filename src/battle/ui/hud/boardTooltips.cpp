#include "battle/ui/hud/boardTooltips.h"
#include "frame/naming/Localization.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

template <class... Args>
BoardTooltip TooltipOfKeys(const std::string& prefix, const Args&... args) {
    return {Localized(prefix + "_Title"), Localized(prefix + "_Description", args...)};
}

BoardTooltip TooltipOfTerrain(BattleLogic::TileTypes type, std::string sprite, double share = 0) {
    namespace Keys = NamingConventions::Localization;
    // The small offset keeps rounding errors from turning 0.29 into 28 %.
    return {Localized(Keys::TerrainTypeTitle(type)),
            Localized(Keys::TerrainTypeDescription(type), Truncate(share * 100 + 1e-4)), std::move(sprite)};
}

BoardTooltip TooltipOfTree(const std::string& prefix, const BattleLogic::BaseUnit& tree, double share) {
    const auto life = tree.FindAbility<BattleLogic::RemoveAfterTurns>();
    return TooltipOfKeys(prefix, PlainText(static_cast<float>(share * 100)) + "%", life ? life->TurnsLeft() : 0);
}

}  // namespace

std::optional<BoardTooltip> BoardTooltip::OfTile(const BattleLogic::ITile& tile,
                                                 const BattleLogic::IBattleParameterConfig& config) {
    using BattleLogic::TileType, BattleLogic::TileTypes;
    if (tile.Item()) return TooltipOfKeys("Terrain_Tooltip_Item");
    if (tile.TileType() == TileType::Swamp) return TooltipOfTerrain(TileTypes::Swamp, "Debuff_Swamp");
    if (tile.TileType() == TileType::Forest)
        return TooltipOfTerrain(TileTypes::Forest, "Buff_Forest", config.ForestDamageReduction);
    if (dynamic_cast<const BattleLogic::VillageTile*>(&tile))
        return TooltipOfTerrain(TileTypes::Village, "Buff_Village", config.VillageHealBonus);
    if (dynamic_cast<const BattleLogic::TowerTile*>(&tile)) return TooltipOfTerrain(TileTypes::Tower, "Buff_Range");
    return std::nullopt;
}

std::optional<BoardTooltip> BoardTooltip::OfEnvironmentUnit(const BattleLogic::BaseUnit& unit,
                                                            const BattleLogic::IEnvironmentViewDefinition& look) {
    switch (look.Type) {
    case BattleLogic::EnvironmentUnitTypes::Mortar:
        return TooltipOfKeys("Env_Tooltip_Mortar");
    case BattleLogic::EnvironmentUnitTypes::Barrel:
        return TooltipOfKeys("Env_Tooltip_Barrel");
    case BattleLogic::EnvironmentUnitTypes::Scarab:
        return TooltipOfKeys("Env_Tooltip_Scarab");
    case BattleLogic::EnvironmentUnitTypes::Tree:
        break;
    }
    if (look.ArtId == "Prop_HealingTree_01") {
        const auto heal = unit.FindAbility<BattleLogic::TreeHealAbility>();
        return TooltipOfTree("Env_Tooltip_Tree", unit, heal ? heal->HealBonus : 0);
    }
    if (look.ArtId == "Prop_TreeOfDispair_01") {
        const auto corrupt = unit.FindAbility<BattleLogic::TreeCorruptAbility>();
        return TooltipOfTree("Env_Tooltip_Corrupt_Tree", unit, corrupt ? corrupt->DamageBonus : 0);
    }
    return std::nullopt;
}

}  // namespace Diza
