#pragma once
#include "rules/definitions/EnvironmentUnitTypes.h"
#include "rules/definitions/IUnitDefinition.h"
#include <optional>

namespace BattleLogic {

// The definition of a battle, in plain records that any source can fill. They must not change once they are handed out.
// Units are identified by their index in the list of their side.

enum class PlayerTypes {
    StupidAI,
    AggressiveAI,
    FastGreedyAI,
    AntiMagesAI,
    DamagePreventionAI,
    AntiRangedAI,
    MCTS,
    Human,
    Networked,
    Replay,
    Environment,
};
ENUM_NAMES(PlayerTypes, StupidAI, AggressiveAI, FastGreedyAI, AntiMagesAI, DamagePreventionAI, AntiRangedAI, MCTS,
           Human, Networked, Replay, Environment)

/// How the units of a side are placed: by the player, automatically, or not at all before the battle.
enum class PlacementTypes { Manual, Auto, NoSetup };
ENUM_NAMES(PlacementTypes, Manual, Auto, NoSetup)

enum class WinningConditionTypes { KillThemAll };
ENUM_NAMES(WinningConditionTypes, KillThemAll)

/// The types of tiles on maps. The rules have fewer types (TileType).
enum class TileTypes { Default, Village, Swamp, Forest, Bridge, Tower, Road, Rock, CropField, Harbour, Water, Empty };
ENUM_NAMES(TileTypes, Default, Village, Swamp, Forest, Bridge, Tower, Road, Rock, CropField, Harbour, Water, Empty)

enum class TileRotation { TopRight, BottomRight, Bottom, BottomLeft, TopLeft, Top, Count };
ENUM_NAMES(TileRotation, TopRight, BottomRight, Bottom, BottomLeft, TopLeft, Top, Count)

struct ITileDefinition {
    TileTypes Type = TileTypes::Default;
    int Height = 0;
    TileRotation Rotation = TileRotation::TopRight;
    double Bonus = 0;  // healing share of a village, or defence bonus of any other tile
};

/// A tile on which a side may place a unit.
struct ISpawnData {
    int Player = 0;  // index in Players
    int Index = 0;   // number of the spawn point within its side
    int X = 0;
    int Y = 0;
};

/// An item on a tile, or an anchor point for the environment.
struct IItemData {
    std::string ItemId;
    int X = 0;
    int Y = 0;
};

struct IBoardDefinition {
    int Width = 0;
    int Height = 0;
    std::vector<ITileDefinition> Tiles;  // column by column: x * Height + y
    std::vector<ISpawnData> SpawnData;
    std::optional<std::vector<IItemData>> ItemData;  // if it is missing, the battle has no environment
};

struct IPlayerDefinition {
    PlayerTypes Type = PlayerTypes::StupidAI;
    PlacementTypes Placement = PlacementTypes::Manual;
    std::vector<Ptr<const IUnitDefinition>> Units;
    std::string Id;  // identifies the side in the battle's results
};

struct IEnvironmentViewDefinition {
    EnvironmentUnitTypes Type = EnvironmentUnitTypes::Mortar;
    std::string ArtId;
    std::string SubArtId;
};

struct IEnvironmentUnitDefinition {
    Ptr<const IUnitStats> BattleDefinition;
    IEnvironmentViewDefinition ViewDefinition;
    int AllyIndex = -1;  // index in Players of the side it fights for, or -1
    int X = 0;
    int Y = 0;
};

struct IEnvironmentDefinition {
    std::vector<IEnvironmentUnitDefinition> Units;
};

/// The parameters of a battle. Shares are fractions, so 1 means 100 %.
struct IBattleParameterConfig {
    double ForestDamageReduction = 0;
    double VillageHealBonus = 0;
    double TileHighGroundBonus = 0;
    double TileLowGroundBonus = 0;
    double SwampDamageFactor = 0;
    double EffectivenessAttackFactor = 0;
    double EffectivenessDefenseFactor = 0;
    double EffectivenessMin = 0;
    double EffectivenessMax = 0;
    double CriticalDamageMinimumPercentage = 0;
    double CriticalDamageMaximumPercentage = 0;
    bool HasFeatureNewCritCalculationEvo1 = false;
    int MinUnitsToBringByPlayer = 0;
    int MaxUnitsToBringByPlayer = 0;
    int MaxUnitsToBringByPlayerExtended = 0;
    std::vector<std::string> ExtendedSpawnsBattleTypes;
};

struct IBattleConfig : IBattleParameterConfig {
    /// The parameters for abilities of units that define none themselves. May be null.
    Ptr<const IAbilitiesDefinition> AbilitiesConfig;
};

struct IBattleDefinition {
    WinningConditionTypes WinningCondition = WinningConditionTypes::KillThemAll;
    std::vector<IPlayerDefinition> Players;  // in turn order
    Ptr<const IEnvironmentDefinition> Environment;
    Ptr<const IBoardDefinition> Board;
    Ptr<const IBattleConfig> BattleConfig;
    int32_t Seed = 0;
};

}  // namespace BattleLogic
