#pragma once
#include "battle/definitions/EnvironmentUnitTypes.h"
#include "battle/definitions/IUnitDefinition.h"
#include <optional>

namespace BattleLogic {

// What a battle is built from: plain records, whatever source has filled them, and read-only once handed out. Units are
// known by their place in the list of their side.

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

/// How the units of a side come onto the board: by the player's hand, by themselves, or not before the battle.
enum class PlacementTypes { Manual, Auto, NoSetup };
ENUM_NAMES(PlacementTypes, Manual, Auto, NoSetup)

enum class WinningConditionTypes { KillThemAll };
ENUM_NAMES(WinningConditionTypes, KillThemAll)

/// The ground as maps know it; the rules know fewer kinds (TileType).
enum class TileTypes { Default, Village, Swamp, Forest, Bridge, Tower, Road, Rock, CropField, Harbour, Water, Empty };
ENUM_NAMES(TileTypes, Default, Village, Swamp, Forest, Bridge, Tower, Road, Rock, CropField, Harbour, Water, Empty)

enum class TileRotation { TopRight, BottomRight, Bottom, BottomLeft, TopLeft, Top, Count };
ENUM_NAMES(TileRotation, TopRight, BottomRight, Bottom, BottomLeft, TopLeft, Top, Count)

struct ITileDefinition {
    TileTypes Type = TileTypes::Default;
    int Height = 0;
    TileRotation Rotation = TileRotation::TopRight;
    double Bonus = 0;  // what a village heals, the defending bonus of any other tile
};

/// Where a side may place a unit.
struct ISpawnData {
    int Player = 0;  // place in Players
    int Index = 0;   // number within the side
    int X = 0;
    int Y = 0;
};

/// An item on a tile, or an anchor of the environment.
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
    std::optional<std::vector<IItemData>> ItemData;  // without it there is no environment either
};

struct IPlayerDefinition {
    PlayerTypes Type = PlayerTypes::StupidAI;
    PlacementTypes Placement = PlacementTypes::Manual;
    std::vector<Ptr<const IUnitDefinition>> Units;
    std::string Id;  // under which its results are reported
};

struct IEnvironmentViewDefinition {
    EnvironmentUnitTypes Type = EnvironmentUnitTypes::Mortar;
    std::string ArtId;
    std::string SubArtId;
};

struct IEnvironmentUnitDefinition {
    Ptr<const IUnitStats> BattleDefinition;
    IEnvironmentViewDefinition ViewDefinition;
    int AllyIndex = -1;  // the side it fights for, by its place in Players
    int X = 0;
    int Y = 0;
};

struct IEnvironmentDefinition {
    std::vector<IEnvironmentUnitDefinition> Units;
};

/// The parameters of a battle. Shares are fractions, 1 is 100 %.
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
    /// For the abilities whose units bring no parameters of their own; may be none.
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
