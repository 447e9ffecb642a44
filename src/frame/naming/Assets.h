#pragma once
#include "base/Color.h"
#include "base/vectors.h"
#include "rules/definitions/unitTypes.h"

namespace BattleLogic {
class IAbility;
struct IUnitViewDefinition;
enum class AbilityTypes;
enum class DamagePartType;
}  // namespace BattleLogic

namespace Diza {
enum class AffectedStats;
enum class ItemWaitingType;
enum class OutlineType;
enum class UpgradeSetState;
class IRegimentPresenter;
class Item;
struct RegimentUpgradeStats;
class StatefulRegiment;
}  // namespace Diza

/// Derives the names of sprites, models and colours from ids, so that all views show the same thing in the same way.
namespace Diza::NamingConventions::Assets {

// Colours for the markup of labels.
inline constexpr const char* COLOR_GREEN = "00a014";
inline constexpr const char* COLOR_RANKUP = "ffffff";
inline constexpr const char* COLOR_RED = "FF3214";
inline constexpr const char* COLOR_BLUE = "2675c9";
inline constexpr const char* COLOR_BLACK = "3F3934";
inline constexpr const char* COLOR_TEXT_BROWN = "403934";

inline constexpr const char* REWARD_ICON_EXPERIENCE = "Generic_Icon_UnitLevel";
inline constexpr const char* ABILITY_ICON_ATTACK = "AB_Attack";
inline constexpr const char* GenericParticleCounter = "Counter";
inline constexpr int DEFAULT_WEAPON_NUMBER = 1;
inline constexpr int DEFAULT_ARMOR_NUMBER = 1;

/// Returns "07", "12" or "0-1", for example.
std::string AddLeadingZeroIfNecessary(int number);

// Regiments

std::string ClassName(UnitType type);
std::string ClassName(BattleLogic::UnitTypes type);
std::string ClassIcon(UnitType type);
std::string ClassIcon(BattleLogic::UnitTypes type);
std::string ClassIcon(UnitType type, BattleLogic::DamageType damage);
std::string ClassIcon(BattleLogic::UnitTypes type, BattleLogic::DamageType damage);
std::string DamageTypePostfix(BattleLogic::DamageType damage);
std::string SpeciesName(BattleLogic::SpecieTypes species);
std::string HeadName(int head);
/// Returns a name like "S02_C06_H03". It is the same for both sides.
std::string RegimentIcon(BattleLogic::SpecieTypes species, UnitType type, int head, bool isEnemy);
std::string RegimentPlaceholderIcon(UnitType type);
std::string RegimentIllustrationTexture(IRegimentPresenter& regiment);
std::string BossSpriteName(std::string_view name);
std::string RegimentAttackIconByType(BattleLogic::DamageType damage);
std::string RegimentAttackIconByType(BattleLogic::AbilityTypes attack);
std::string RegimentAttackIconByType(std::string_view attackType);
std::string RankIcon(int level);
std::string StackSizeIcon(bool isEnemy);
std::string SpeciesClassHashRaw(int unitType, int species);
std::string SpeciesClassHash(const BattleLogic::IUnitViewDefinition& view);
std::string UnlockedRegimentCinematicId(std::string_view regimentId);

// Upgrades

std::string RegimentUpgradeStackSizeIcon(UnitType type);
std::string RegimentUpgradeStatsIncrease(const RegimentUpgradeStats& upgrade);
std::string RegimentUpgradeBackgroundIcon(const RegimentUpgradeStats& upgrade);
std::string RegimentUpgradePromotionIcon(const RegimentUpgradeStats& upgrade);
std::string UpgradeSetStateIconName(UpgradeSetState state);

// Items

std::string ItemIcon(const Item& item);
std::string ItemWaitingIcon(ItemWaitingType type);
std::string EmptyItemSlotIcon(std::string_view slot);
std::string ItemRarityIcon(std::string_view rarity);
std::string ArmorName(int number);
std::string BannerName(int number);
std::string RelicName(int number);
std::string WeaponName(std::string_view artCategoryId, std::string_view artPackageId);
std::string WeaponName(std::string_view artCategoryId, int artPackageId);
std::string WeaponName(const BattleLogic::IUnitViewDefinition& view);
/// Returns an empty string for a regiment without a weapon.
std::string WeaponName(StatefulRegiment& regiment);

// Abilities and stats. If there is no number or icon, these functions log an error and return 0 or an empty string.

std::string AbilityBackground();
std::string AbilityName(int abilityNumber);
std::string AbilityIcon(int abilityNumber);
int AbilityNumber(BattleLogic::AbilityTypes type);
int AbilityNumber(std::string_view typeName);
int AbilityNumber(const BattleLogic::IAbility& ability);
std::string StatsIcon(std::string_view stat);
std::string StatsIcon(StatType stat);
std::string StatsIcon(AffectedStats stat);
std::string BITStatsIcon(std::string_view stat);
std::string BITStatsIcon(StatType stat);

// Battles

std::string DamageBonusIcon(BattleLogic::DamagePartType part);
std::string TerrainEffectIcon(std::string_view effectType);
std::string UnitPortraitInactiveBackgroundSpriteName(int playerIndex);
std::string UnitPortraitActiveBackgroundSpriteName(int playerIndex);
std::string SpeciesBattleIndicator(BattleLogic::SpecieTypes species);
std::string ParticleName(std::string_view particleType, int variation);

// Rewards and the shop

std::string RewardChestIcon(std::string_view quality);
std::string ShopItemIcon(std::string_view quality);
std::string RewardIconPrefix(std::string_view supplyType);
std::string RegimentTokenResourceIcon(std::string_view regimentId);
std::string SupplyIcon(std::string_view supplyType);
std::string ConsumableSprite(std::string_view artId);
std::string BrigandIslandMedalSprite(std::string_view medal);
/// Returns an empty string for brackets outside 1 to 6.
std::string LeaderboardBracketSprite(int bracket);

// The world map

std::string PointOfInterestDecorationSpriteName(std::string_view id);
std::string PointOfInterestDecorationSpriteNameGrey(std::string_view id);
std::string WorldMapBattleIndicatorPath(std::string_view indicatorId);
std::string GetGrey(std::string_view id);

// Colours. Packed colours have the format 0xRRGGBBAA, as in Color::FromPacked.

uint32_t RGBAtoInt(uint32_t r, uint32_t g, uint32_t b, uint32_t a);
uint32_t DefaultColorCode();
/// Ignores the case of the name.
uint32_t RarityColorCode(std::string_view rarity);
Vec3 EnoughResourcesForPurchaseColor(bool isAffordable);
Vec3 ItemRecoveryColor(ItemWaitingType type);
Color BattlefieldOutlineColor(OutlineType type);

}  // namespace Diza::NamingConventions::Assets
