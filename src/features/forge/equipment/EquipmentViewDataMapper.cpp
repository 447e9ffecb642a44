#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "features/forge/smithy/IForgeService.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/itemRecords.h"
#include "model/items/EquipmentItemFactory.h"
#include "model/items/IEquipmentRarityService.h"
#include "model/items/IEquipmentService.h"
#include "rules/definitions/ParsedRegimentEquipment.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {
namespace {

using EquipmentStats = ParsedRegimentItemStats;

constexpr int LevelsAhead = 2;  // a statistic is listed from so many levels before the piece has it

constexpr std::pair<StatType, int (*)(const EquipmentStats&)> ShownEquipmentStats[] = {
    {StatType::AttackRating, [](const EquipmentStats& stats) { return stats.attackRating; }},
    {StatType::Armor, [](const EquipmentStats& stats) { return stats.armor; }},
    {StatType::Resistance, [](const EquipmentStats& stats) { return stats.resistance; }},
    {StatType::CriticalChance, [](const EquipmentStats& stats) { return RoundToInt(100 * stats.criticalChance); }},
    {StatType::CriticalBonus, [](const EquipmentStats& stats) { return stats.criticalBonus; }},
    {StatType::LightningJumpChance,
     [](const EquipmentStats& stats) { return RoundToInt(100 * stats.lightningJumpChance); }},
};

}  // namespace

EquipmentViewData EquipmentViewDataMapper::MapData(const EquipmentStateData& state) const {
    const auto current = _equipment.GetCurrentEquipment(state.RegimentId, state.Slot);
    const std::string category = _equipment.GetArtCategoryId(state.RegimentId, state.Slot, state.Level);

    EquipmentViewData data;
    data.ItemId = _equipment.GetItemId(state.RegimentId, state.Slot, state.Level);
    data.Rarity = _rarities.GetRarity(state.Level);
    data.RarityColor = Color::FromPacked(NamingConventions::Assets::RarityColorCode(NameOf(data.Rarity)));
    data.Name = Localized("equipment_name", Localized(NamingConventions::Localization::Rarity(data.Rarity)),
                          Localized("equipment_" + category));
    data.Description = Localized(Format("equipment_{0}_about", {state.Slot}));
    data.IconName = data.ItemId;
    data.Level = state.Level;
    data.Progress = current->level == state.Level ? current->upgradeProgress : 0;
    data.MaxProgress = _forge.GetMaterialCost(state.Level);
    data.Stats = StatsOf(state);
    data.DisplayOptions = {state.ShowImprovements && _forge.CanImprove(state.RegimentId, state.Slot),
                           state.Interactable, state.ShowItemLevel};
    return data;
}

EquipmentViewData EquipmentViewDataMapper::MapCurrent(const std::string& regimentId, Slot slot) const {
    return MapData({regimentId, slot, _equipment.GetCurrentEquipment(regimentId, slot)->level, true, true, true});
}

std::vector<EquipmentViewData> EquipmentViewDataMapper::MapAll(const std::string& regimentId) const {
    std::vector<EquipmentViewData> pieces;
    for (const Slot slot : EquipmentSlots) pieces.push_back(MapCurrent(regimentId, slot));
    return pieces;
}

std::vector<EquipmentStatViewData> EquipmentViewDataMapper::StatsOf(const EquipmentStateData& state) const {
    const ParsedRegimentItems& items = *_gameModel.Config().ConfigFile()->regimentItems.At(state.RegimentId);
    const auto& levels = (state.Slot == Slot::Weapon  ? items.weapon
                          : state.Slot == Slot::Armor ? items.armor
                                                      : items.banner)
                             ->statsByLevel;
    const auto at = [&](int level) -> const EquipmentStats& {
        return *levels.at(std::min<size_t>(std::max(level, 1), levels.size()) - 1);
    };

    std::vector<EquipmentStatViewData> rows;
    for (const auto& [type, valueOf] : ShownEquipmentStats) {
        if (valueOf(at(state.Level + LevelsAhead)) == 0) continue;
        const int value = valueOf(at(state.Level));
        rows.push_back({type, Localized(NamingConventions::Localization::StatTitle(type)),
                        NamingConventions::Assets::StatsIcon(type), value, valueOf(at(state.Level + 1)) - value});
    }
    return rows;
}

}  // namespace Diza
