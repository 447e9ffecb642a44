#include "frame/naming/Assets.h"
#include "base/text.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/nameBuilding.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/logic/damage/DamageParts.h"

namespace Diza::NamingConventions::Assets {
namespace {

using BattleLogic::AbilityTypes;
using BattleLogic::DamagePartType;
using BattleLogic::DamageType;

constexpr std::pair<std::string_view, uint32_t> colorCodes[] = {
    {"base", 0x808080FF}, {"common", 0xFFFFFFFF},    {"uncommon", 0x00FF00FF}, {"rare", 0x0080FFFF},
    {"epic", 0xC800FFFF}, {"legendary", 0xFF8000FF}, {"mythical", 0xFFE100FF}, {"sacred", 0xFF1919FF},
};

struct StatWords {
    StatType stat;
    const char* word;
    const char* battleWord;  // used in battle tooltips; null if they show no icon
};
constexpr StatWords statWords[] = {
    {StatType::Hitpoints, "Hitpoints", "Hitpoints"},
    {StatType::AttackRating, "Attack", "Attack"},
    {StatType::Armor, "Defense", "Defense"},
    {StatType::Resistance, "Resistance", "Resistance"},
    {StatType::MovementRange, "Move", "Move"},
    {StatType::AttackRange, "Range", "Range"},
    {StatType::MinAttackPower, "Damage", "Damage"},
    {StatType::MaxAttackPower, "Damage", "Damage"},
    {StatType::AverageAttackPower, "Damage", "Damage"},
    {StatType::CriticalChance, "CriticalChance", "Critical"},
    {StatType::CriticalMultiplier, "CriticalMultiplier", nullptr},
    {StatType::CriticalBonus, "CriticalBonus", nullptr},
    {StatType::Decimate, "DecimateBonus", "DecimateBonus"},
    {StatType::Stacksize, "Units", "Units"},
    {StatType::XPBonus, "XPBonus", "XPBonus"},
    {StatType::VorgauntLevelXp, "VorgauntLevelXp", nullptr},
    {StatType::RecoveryBonus, "RecoveryBonus", nullptr},
    {StatType::ResourceBonus, "ResourceBonus", nullptr},
    {StatType::Rank, "Rank", nullptr},
    {StatType::Name, "RegimentName", nullptr},
    {StatType::ClassType, "ClassType", nullptr},
    {StatType::XP, "XP", "XP"},
    {StatType::DecimateTargets, "DecimateTargets", "DecimateTargets"},
    {StatType::DamageType, "DamageType", "DamageType"},
    {StatType::Abilities, "Abilities", nullptr},
    {StatType::CommanderItems, "CommanderItems", nullptr},
    {StatType::StarLevel, "StarLevel", nullptr},
    {StatType::LightningBonusMinMax, "LightningMinMax", nullptr},
    {StatType::LightningJumpChance, "LightningJump", nullptr},
};

constexpr std::pair<DamagePartType, const char*> damageBonusWords[] = {
    {DamagePartType::Critical, "Critical"},
    {DamagePartType::Class, "Decimate"},
    {DamagePartType::Forest, "Forest"},
    {DamagePartType::Downhill, "Downhill"},
    {DamagePartType::SwampDamage, "Swamp"},
    {DamagePartType::Evasion, "Evasion"},
    {DamagePartType::ProtectedFlanks, "ProtectedFlanks"},
    {DamagePartType::Rush, "Rush"},
    {DamagePartType::Lock, "Lock"},
    {DamagePartType::MasterOfPlains, "MasterOfPlains"},
    {DamagePartType::BloodFrenzy, "BloodFrenzy"},
    {DamagePartType::ThickSkin, "ThickSkin"},
    {DamagePartType::DeviousStep, "DeviousStep"},
    {DamagePartType::MagicalAura, "MagicalAura"},
    {DamagePartType::Weakness, "Weakness"},
    {DamagePartType::Battlecraft, "IncreasedDamage"},
    {DamagePartType::WeAreLegion, "IncreasedDamage"},
    {DamagePartType::EternalServitude, "Defense"},
    {DamagePartType::DivinePresence, "Defense"},
    {DamagePartType::SandStorm, "Defense"},
    {DamagePartType::Other, "Other"},
};

constexpr std::pair<int, const char*> bracketMetals[] = {
    {1, "bronze"}, {2, "silver"}, {3, "gold"}, {4, "platinum"}, {5, "diamond"}, {6, "star"},
};

/// Appends a number or the value of an enumeration to a prefix, with at least two digits.
template <class Number>
std::string Coded(std::string_view prefix, Number number) {
    return Concat(prefix, AddLeadingZeroIfNecessary(static_cast<int>(number)));
}

std::string GenericIcon(std::string_view word) { return Concat("Generic_Icon_", word); }

std::string StatIcon(StatType stat, const char* StatWords::*word) {
    for (const StatWords& row : statWords)
        if (row.stat == stat && row.*word) return GenericIcon(row.*word);
    DebugLog::Warning("2D Assets.StatsIcon: No icon for stat {0}", stat);
    return {};
}

}  // namespace

std::string AddLeadingZeroIfNecessary(int number) { return (number > 9 ? "" : "0") + std::to_string(number); }
std::string ClassName(UnitType type) { return Coded("C", type); }
std::string ClassName(BattleLogic::UnitTypes type) { return Coded("C", type); }
std::string ClassIcon(UnitType type) { return "ClassIcon_" + ClassName(type); }
std::string ClassIcon(BattleLogic::UnitTypes type) { return "ClassIcon_" + ClassName(type); }
std::string ClassIcon(UnitType type, BattleLogic::DamageType damage) {
    return ClassIcon(type) + DamageTypePostfix(damage);
}
std::string ClassIcon(BattleLogic::UnitTypes type, BattleLogic::DamageType damage) {
    return ClassIcon(type) + DamageTypePostfix(damage);
}
std::string DamageTypePostfix(BattleLogic::DamageType damage) { return damage == DamageType::Magical ? "b" : "a"; }
std::string SpeciesName(BattleLogic::SpecieTypes species) { return Coded("S", species); }
std::string HeadName(int head) { return Coded("H", head); }
std::string RegimentIcon(BattleLogic::SpecieTypes species, UnitType type, int head, [[maybe_unused]] bool isEnemy) {
    return Concat(SpeciesName(species), "_", ClassName(type), "_", HeadName(head));
}
std::string RegimentPlaceholderIcon(UnitType type) { return ClassName(type); }
std::string BossSpriteName(std::string_view name) { return std::string(name); }
std::string RegimentAttackIconByType(BattleLogic::DamageType damage) {
    return GenericIcon(damage == DamageType::Magical ? "Magical" : "Physical");
}
std::string RegimentAttackIconByType(BattleLogic::AbilityTypes attack) {
    return GenericIcon(attack == AbilityTypes::MagicalAttack ? "Magical" : "Physical");
}
std::string RegimentAttackIconByType(std::string_view attackType) { return GenericIcon(attackType); }
std::string RankIcon(int level) { return Coded("Generic_Icon_UnitRank_", level); }
std::string StackSizeIcon(bool isEnemy) { return GenericIcon(isEnemy ? "EnemyStackSize" : "FriendlyStackSize"); }
std::string SpeciesClassHashRaw(int unitType, int species) { return Coded("S", species) + Coded("_C", unitType); }
std::string SpeciesClassHash(const BattleLogic::IUnitViewDefinition& view) {
    return SpeciesClassHashRaw(static_cast<int>(view.Type), static_cast<int>(view.Specie));
}
std::string UnlockedRegimentCinematicId(std::string_view regimentId) { return Concat(regimentId, "_Unlock"); }
std::string RegimentUpgradeStackSizeIcon(UnitType type) { return "Regiment_Upgrade_StackSize_" + ClassName(type); }
std::string RegimentUpgradeBackgroundIcon([[maybe_unused]] const RegimentUpgradeStats& upgrade) {
    return "Generic_Frame_BorderBrown";
}
std::string EmptyItemSlotIcon(std::string_view slot) { return Concat("Empty_", slot, "_Icon"); }
std::string ItemRarityIcon(std::string_view rarity) { return Concat("ItemFrame_", rarity); }
std::string ArmorName(int number) { return Coded("A", number); }
std::string BannerName(int number) { return Coded("B", number); }
std::string RelicName(int number) { return Coded("R", number); }
std::string WeaponName(std::string_view artCategoryId, std::string_view artPackageId) {
    return Concat(artCategoryId, "_", artPackageId);
}
std::string WeaponName(std::string_view artCategoryId, int artPackageId) {
    return WeaponName(artCategoryId, AddLeadingZeroIfNecessary(artPackageId));
}
std::string WeaponName(const BattleLogic::IUnitViewDefinition& view) {
    return WeaponName(view.WeaponCategoryId, view.WeaponId);
}
std::string AbilityBackground() { return "Generic_MenuButton"; }
std::string AbilityName(int abilityNumber) { return Coded("AB", abilityNumber); }
std::string AbilityIcon(int abilityNumber) {
    if (abilityNumber == -1) return "AB_Attack_magic";
    return abilityNumber == 0 ? ABILITY_ICON_ATTACK : AbilityName(abilityNumber);
}
int AbilityNumber(BattleLogic::AbilityTypes type) {
    if (const auto number = BattleLogic::AbilitiesManager::IconNumber(type)) return *number;
    CoreLogger::Error(LoggerDavorudad::Davorudad_Resources,
                      Concat("Assets::AbilityNumber: No ability-number defined for AbilityTypes.", NameOf(type),
                             ". Will return default 0"));
    return 0;
}
int AbilityNumber(std::string_view typeName) {
    if (AbilityTypes type{}; Parse(typeName, type)) return AbilityNumber(type);
    CoreLogger::Error(
        LoggerDavorudad::Davorudad_Resources,
        Concat("Assets::AbilityNumber: Can't parse string to enum 'AbilityType'. No type defined for string '",
               typeName, "'. Will return default 0"));
    return 0;
}
int AbilityNumber(const BattleLogic::IAbility& ability) {
    const auto* lightning = dynamic_cast<const BattleLogic::LightningAttackAbility*>(&ability);
    if (lightning && lightning->BaseDamageType == DamageType::Physical)
        return AbilityNumber(AbilityTypes::PhysicalAttack);
    return AbilityNumber(BattleLogic::AbilitiesManager::GetAbilityEnum(typeid(ability)));
}
std::string StatsIcon(std::string_view stat) { return GenericIcon(stat); }
std::string StatsIcon(StatType stat) { return StatIcon(stat, &StatWords::word); }
std::string BITStatsIcon(std::string_view stat) { return GenericIcon(stat); }
std::string BITStatsIcon(StatType stat) { return StatIcon(stat, &StatWords::battleWord); }
std::string DamageBonusIcon(BattleLogic::DamagePartType part) {
    const auto* row = FindPair(damageBonusWords, part);
    return GenericIcon(row ? row->second : "EmptyBonus");
}
std::string TerrainEffectIcon(std::string_view effectType) { return Concat("Generic_Icon_TerrainEffect_", effectType); }
std::string UnitPortraitInactiveBackgroundSpriteName(int playerIndex) {
    return playerIndex == 0 ? "Background_Friendly_Inactive" : "Background_Enemy_Inactive";
}
std::string UnitPortraitActiveBackgroundSpriteName(int playerIndex) {
    return playerIndex == 0 ? "Background_Friendly_Active" : "Background_Enemy_Active";
}
std::string SpeciesBattleIndicator(BattleLogic::SpecieTypes species) {
    return Concat("BattleIndicator_", NameOf(species));
}
std::string ParticleName(std::string_view particleType, int variation) {
    return Concat("Generic_", particleType, Coded("_", variation), "_Pt");
}
std::string RewardChestIcon(std::string_view quality) { return Concat("Generic_Icon_Chest_", quality); }
std::string ShopItemIcon(std::string_view quality) { return Concat("illustration_shop_", quality); }
std::string RewardIconPrefix(std::string_view supplyType) { return Concat("Reward_Icon_", supplyType); }
std::string RegimentTokenResourceIcon(std::string_view regimentId) {
    return Concat("Reward_Icon_", regimentId, "_token");
}
std::string SupplyIcon(std::string_view supplyType) { return GenericIcon(supplyType); }
std::string ConsumableSprite(std::string_view artId) { return std::string(artId); }
std::string BrigandIslandMedalSprite(std::string_view medal) {
    const std::string_view first = Cut(medal, 1);
    return Concat("Brigand_", ToUpper(first), medal.substr(first.size()), "Medal");
}
std::string LeaderboardBracketSprite(int bracket) {
    const auto* row = FindPair(bracketMetals, bracket);
    return row ? Concat("icon_leaderboard_", row->second) : "";
}
std::string PointOfInterestDecorationSpriteName(std::string_view id) { return Concat("map_indicator_", id); }
std::string PointOfInterestDecorationSpriteNameGrey(std::string_view id) {
    return Concat("map_indicator_", id, "_grey");
}
std::string WorldMapBattleIndicatorPath(std::string_view indicatorId) {
    return Concat("WorldMap/BattleIndicators/", indicatorId);
}
std::string GetGrey(std::string_view id) { return Concat(id, "_Grey"); }
uint32_t RGBAtoInt(uint32_t r, uint32_t g, uint32_t b, uint32_t a) { return r << 24 | g << 16 | b << 8 | a; }
uint32_t DefaultColorCode() { return 0xFFFFFFFF; }
uint32_t RarityColorCode(std::string_view rarity) {
    if (const auto* row = FindPair(colorCodes, ToLower(rarity))) return row->second;
    DebugLog::Warning("Unknown item rarity type '{0}'. Defaulting to white color.", rarity);
    return DefaultColorCode();
}
Vec3 EnoughResourcesForPurchaseColor(bool isAffordable) { return isAffordable ? Vec3(1, 1, 1) : Vec3(1, 0, 0); }

}  // namespace Diza::NamingConventions::Assets
