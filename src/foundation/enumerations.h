#pragma once
#include "base/enums.h"

/// What texts of the game's configuration name; read by StringUtils.
namespace Diza {

enum class UnitType {
    None = 0,
    Guardian = 1,
    Ranged = 2,
    Warrior = 3,
    LightCavalry = 4,
    Mage = 5,
    Pike = 6,
    Boss = 7,
    All = 255,
};
ENUM_NAMES(UnitType, None, Guardian, Ranged, Warrior, LightCavalry, Mage, Pike, Boss, All)

enum class UnitRangeType { None, Ranged, Melee };
ENUM_NAMES(UnitRangeType, None, Ranged, Melee)

enum class RewardType {
    None,
    Resource,
    Feature,
    RewardTable,
    Regiment,
    RegimentUpgrade,
    Item,
    ShopItem,
    Potion,
    DailyLoginRewardPlaceholder,
    Subscription,
    Scroll,
    Voucher,
    ForgeMaterial,
};
ENUM_NAMES(RewardType, None, Resource, Feature, RewardTable, Regiment, RegimentUpgrade, Item, ShopItem, Potion,
           DailyLoginRewardPlaceholder, Subscription, Scroll, Voucher, ForgeMaterial)

enum class RewardPreviewType {
    Resource,
    ItemOrTrainingCard,
    Special3starReward,
    SpecificItem,
    SpecificUpgrade,
    Loot,
    Scroll,
    Upgrade,
    ForgeMaterial,
    ForgeMaterialRandom,
};
ENUM_NAMES(RewardPreviewType, Resource, ItemOrTrainingCard, Special3starReward, SpecificItem, SpecificUpgrade, Loot,
           Scroll, Upgrade, ForgeMaterial, ForgeMaterialRandom)

enum class RegimentUpgradeType {
    None,
    GenericStack,
    Promotion,
    RegimentStats,
    Ability,
    XPBonus,
    RecoveryBonus,
    ResourceBonus,
};
ENUM_NAMES(RegimentUpgradeType, None, GenericStack, Promotion, RegimentStats, Ability, XPBonus, RecoveryBonus,
           ResourceBonus)

enum class ItemSlot { Weapon, Armor, Banner, Relic, Count, None };
ENUM_NAMES(ItemSlot, Weapon, Armor, Banner, Relic, Count, None)

/// Where the enemy army of a battle comes from: the mission's configuration, or another player's army in the user
/// state.
enum class MissionLoadingType { None, Config, UserStateInvasion };
ENUM_NAMES(MissionLoadingType, None, Config, UserStateInvasion)

enum class LoadingScreenType { StartBattle, BattleVictory, BattleDefeat, BattleSurrender };
ENUM_NAMES(LoadingScreenType, StartBattle, BattleVictory, BattleDefeat, BattleSurrender)

enum class StatType {
    Hitpoints,
    AttackRating,
    Armor,
    Resistance,
    MovementRange,
    AttackRange,
    MinAttackPower,
    MaxAttackPower,
    AverageAttackPower,
    AbilitySlots,
    CriticalChance,
    CriticalMultiplier,
    CriticalBonus,
    Decimate,
    Stacksize,
    XPBonus,
    VorgauntLevelXp,
    RecoveryBonus,
    ResourceBonus,
    Rank,
    Name,
    ClassType,
    XP,
    DecimateTargets,
    DamageType,
    Abilities,
    CommanderItems,
    StarLevel,
    LightningBonusMinMax,
    LightningJumpChance,
};
ENUM_NAMES(StatType, Hitpoints, AttackRating, Armor, Resistance, MovementRange, AttackRange, MinAttackPower,
           MaxAttackPower, AverageAttackPower, AbilitySlots, CriticalChance, CriticalMultiplier, CriticalBonus,
           Decimate, Stacksize, XPBonus, VorgauntLevelXp, RecoveryBonus, ResourceBonus, Rank, Name, ClassType, XP,
           DecimateTargets, DamageType, Abilities, CommanderItems, StarLevel, LightningBonusMinMax, LightningJumpChance)

}  // namespace Diza
