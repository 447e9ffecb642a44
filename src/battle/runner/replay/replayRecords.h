#pragma once

#include "base/fields.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/logic/damage/DamageTypes.h"

// The records of a replay file. The members are named like the keys in the file.
namespace Diza::Replays {

struct ActionRecord {
    std::string Type;    // "move", "attack", "sequence" or "ability"
    std::string Action;  // JSON of the record for this type
    /// The turn in which the action was played. Sides may end a turn early. In files without turn numbers, a turn ends
    /// only when all units have acted.
    std::optional<int> Turn;
    bool KeepsTurn = false;  // true for a player's move after which the unit can still act
    FIELDS(Type, Action, Turn, KeepsTurn)
};

struct ActionRecords {
    std::vector<ActionRecord> Records;
    FIELDS(Records)
};

struct MoveRecord {
    int FromX = 0, FromY = 0, ToX = 0, ToY = 0;
    FIELDS(FromX, FromY, ToX, ToY)
};

struct AttackRecord {
    std::optional<std::string> AbilityId;  // set only for plain attacks and the abilities in AbilityIds
    std::optional<BattleLogic::AbilityTypes> Ability;
    int CasterX = 0, CasterY = 0, TargetX = 0, TargetY = 0;
    FIELDS(AbilityId, Ability, CasterX, CasterY, TargetX, TargetY)
};

/// The abilities that are stored with an id.
inline constexpr std::pair<std::string_view, BattleLogic::AbilityTypes> AbilityIds[] = {
    {"rain", BattleLogic::AbilityTypes::RainOfFire},
    {"lance", BattleLogic::AbilityTypes::LanceDance},
    {"nova", BattleLogic::AbilityTypes::LightningNova},
    {"push", BattleLogic::AbilityTypes::PushBack},
};

struct SequenceRecord {
    int SourceX = 0, SourceY = 0;
    ActionRecords Records;
    FIELDS(SourceX, SourceY, Records)
};

struct PlacementRecord {
    std::string UnitName;
    int PlayerIndex = 0, X = 0, Y = 0;
    FIELDS(UnitName, PlayerIndex, X, Y)
};

struct BattleConfigRecord : BattleLogic::IBattleParameterConfig {
    FIELDS(EffectivenessMax, EffectivenessDefenseFactor, EffectivenessMin, EffectivenessAttackFactor,
           (TileLowGroundBonus, "AttackModifierUnitStandingLower"),
           (TileHighGroundBonus, "AttackModifierUnitStandingHigher"), VillageHealBonus, ForestDamageReduction,
           SwampDamageFactor, CriticalDamageMinimumPercentage, CriticalDamageMaximumPercentage,
           HasFeatureNewCritCalculationEvo1)
};

struct TileRecord : BattleLogic::ITileDefinition {
    FIELDS(Type, Height, Rotation, Bonus)
};

struct SpawnRecord : BattleLogic::ISpawnData {
    FIELDS(Player, X, Y, (Index, "Spawn"))
};

struct ItemRecord : BattleLogic::IItemData {
    FIELDS(ItemId, X, Y)
};

struct BoardRecord {
    int Width = 0, Height = 0;
    std::vector<TileRecord> Tiles;  // column by column
    std::vector<SpawnRecord> SpawnData;
    std::vector<ItemRecord> Items;  // older files have none
    FIELDS(Width, Height, Tiles, SpawnData, Items)
};

/// An ability of a unit. Its parameters are those of the battle.
struct AbilityRecord {
    BattleLogic::AbilityTypes Type{};
    BattleLogic::DamageType DamageType{};
    FIELDS(Type, DamageType)
};

struct StatsRecord {
    int Movement = 0, Range = 0, StackSize = 0, Attack = 0, HP = 0, DamageMin = 0, DamageMax = 0, Defense = 0;
    int Resist = 0, CriticalHitBonusDamage = 0;
    double CriticalHitChance = 0, DecimateBonus = 0;
    std::vector<AbilityRecord> Abilities;
    // Older files have none of these:
    int LightningHitBonusDamageMin = 0, LightningHitBonusDamageMax = 0;
    double LightningJumpChance = 0;
    BattleLogic::MovementType MovementType = BattleLogic::MovementType::Walking;
    std::vector<std::string> Tags;
    FIELDS(Movement, Range, StackSize, Attack, HP, DamageMin, DamageMax, Defense, Resist, CriticalHitBonusDamage,
           CriticalHitChance, DecimateBonus, Abilities, LightningHitBonusDamageMin, LightningHitBonusDamageMax,
           LightningJumpChance, MovementType, Tags)
};

struct ViewRecord : BattleLogic::IUnitViewDefinition {
    FIELDS(Type, UnitSide, Specie, HeadId, ArmorCategoryId, ArmorId, WeaponCategoryId, WeaponId, Level, SmoothMove,
           UnitId, UnitName, PortraitFrame, PortraitFrameRarity, I18nTitle)
};

struct UnitRecord {
    StatsRecord Stats;
    ViewRecord View;
    int X = 0, Y = 0;
    std::optional<int> FullStackSize;  // after full recovery; older files have none
    FIELDS(Stats, View, X, Y, FullStackSize)
};

struct PlayerRecord {
    BattleLogic::PlayerTypes Type{};
    BattleLogic::PlacementTypes Placement{};
    std::vector<UnitRecord> Units;
    FIELDS(Type, Placement, Units)
};

struct DefinitionRecord {
    int Seed = 0;
    std::string Map;
    BattleConfigRecord Battle;
    BoardRecord Board;
    BattleLogic::WinningConditionTypes Condition{};
    std::vector<PlayerRecord> Players;
    FIELDS(Seed, Map, Battle, Board, Condition, Players)
};

/// The content of a whole file.
struct Records {
    DefinitionRecord Definition;
    std::vector<PlacementRecord> Placements;
    std::vector<ActionRecord> Actions;
    FIELDS(Definition, Placements, (Actions, "Records"))

    std::string FileName;  // the file that was read, for error messages
};

}  // namespace Diza::Replays
