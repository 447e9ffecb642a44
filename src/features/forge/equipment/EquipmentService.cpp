#include "features/forge/equipment/EquipmentService.h"
#include "foundation/StringUtils.h"
#include "model/GameModel.h"
#include "model/config/allConfigRecords.h"
#include "model/items/EquipmentItemFactory.h"
#include "model/items/StatefulItem.h"
#include "model/items/weaponCategories.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/state/allStateRecords.h"
#include "rules/definitions/ItemConfiguration.h"
#include "rules/definitions/UnitStats.h"

namespace Diza {

namespace {

constexpr int LevelsPerArtPackage = 6;

int LevelOfStars(int starLevel) { return 1 + starLevel * LevelsPerArtPackage; }

/// Levels above the last one that is listed have the statistics of the last one.
Ptr<const BattleLogic::IUnitStats> StatsAtLevel(const ParsedRegimentItem& item, int level) {
    const ParsedRegimentItemStats& from =
        *item.statsByLevel.at(std::min<size_t>(std::max(level, 1), item.statsByLevel.size()) - 1);
    BattleLogic::ParsedItemStats stats;
    stats.attackRating = from.attackRating;
    stats.criticalChance = from.criticalChance;
    stats.criticalBonus = from.criticalBonus;
    stats.armor = from.armor;
    stats.resistance = from.resistance;
    stats.lightningJumpChance = from.lightningJumpChance;
    stats.lightningBonusMin = from.lightningBonusMin;
    stats.lightningBonusMax = from.lightningBonusMax;
    return stats.ToUnitStats();
}

}  // namespace

const ParsedStatefulRegiment& EquipmentService::StoredRegiment(const std::string& regimentId) const {
    const ParsedUserState& state = *_gameModel.User().State();
    if (const auto owned = state.regiments.Get(regimentId)) return *owned;
    if (const auto locked = state.transientState->lockedRegiments.Get(regimentId)) return *locked;
    throw GameError("the player's state has no regiment \"" + regimentId + "\"");
}

Ptr<BattleLogic::ParsedRegimentEquipmentState> EquipmentService::GetCurrentEquipment(const std::string& regimentId,
                                                                                     Slot slot) const {
    return EquipmentIn(*StoredRegiment(regimentId).equipment, slot);
}

Ptr<const BattleLogic::IUnitStats> EquipmentService::GetRegimentAndItemsStats(const std::string& regimentId) const {
    const ParsedRegimentTemplateStats& stored = *StoredRegiment(regimentId).stats;
    const Ptr<BattleLogic::UnitStats> bare = stored.ToUnitStats();
    bare->SetStackSize(stored.stackSize);
    Ptr<const BattleLogic::IUnitStats> stats = bare;
    for (const Slot slot : EquipmentSlots)
        stats = GetItem(regimentId, slot, GetCurrentEquipment(regimentId, slot)->level)->Apply(stats);
    return WithWornItems(regimentId, stats);
}

Ptr<const BattleLogic::IUnitStats> EquipmentService::WithWornItems(const std::string& regimentId,
                                                                   Ptr<const BattleLogic::IUnitStats> stats) const {
    if (const auto regiment = _regiments->GetPlayerRegiment(regimentId))
        for (const auto& [slot, item] : regiment->Items()) stats = item->ApplyItemStats(*stats, item->Level());
    return stats;
}

Ptr<const BattleLogic::IItemDefinition> EquipmentService::GetItem(const std::string& regimentId, Slot slot,
                                                                  int level) const {
    const Ptr<ParsedRegimentItems> items = _gameModel.Config().ConfigFile()->regimentItems.Get(regimentId);
    if (!items) throw GameError("the configuration has no equipment for \"" + regimentId + "\"");
    const auto& item = slot == Slot::Weapon ? items->weapon : slot == Slot::Armor ? items->armor : items->banner;
    return Make<BattleLogic::ItemConfiguration>(std::string(NameOf(slot)), GetArtPackageId(regimentId, slot, level),
                                                GetArtCategoryId(regimentId, slot, level), 1,
                                                std::vector{StatsAtLevel(*item, level)});
}

std::string EquipmentService::GetItemId(const std::string& regimentId, Slot slot, int level) const {
    return Format("Equipment_{0}_{1}",
                  {GetArtCategoryId(regimentId, slot, level), GetArtPackageId(regimentId, slot, level)});
}

int EquipmentService::GetArtPackageId(const std::string&, Slot, int level) const {
    return 1 + (std::max(level, 1) - 1) / LevelsPerArtPackage;
}

std::string EquipmentService::GetArtCategoryId(const std::string& regimentId, Slot slot, int) const {
    if (slot != Slot::Weapon) return slot == Slot::Armor ? "Mail" : "Banner";
    const ConfigModel& config = _gameModel.Config();
    const auto unitTemplate = config.GetRegimentTemplate(config.GetRegimentConfig(regimentId)->templateId);
    return WeaponCategoryOf(StringUtils::StringToUnitType(unitTemplate->baseClass));
}

int EquipmentService::GetArtPackageIdByStarLevel(const std::string& regimentId, Slot slot, int starLevel) const {
    return GetArtPackageId(regimentId, slot, LevelOfStars(starLevel));
}

std::string EquipmentService::GetArtCategoryIdByStarLevel(const std::string& regimentId, Slot slot,
                                                          int starLevel) const {
    return GetArtCategoryId(regimentId, slot, LevelOfStars(starLevel));
}

}  // namespace Diza
