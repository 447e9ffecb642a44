#pragma once
#include "engine/scene/Component.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/ParsedAbilityDefinitions.h"

// A battle's settings in its scene: the map, and for developers' battles also the board and the environment.
namespace Diza {

class APlayableMission;

/// The map that the battle's scene loads, and its look.
class MapConfiguration final : public engine::Component {
public:
    /// Keeps the authored values if there is no mission.
    void Inject(Ptr<APlayableMission> mission);

    std::string ContinentId = "C01";
    std::string MapName = "PVE_C01_P01_S02";
    std::string TerrainType;
    std::string MaterialSwapId = "None";
    FIELDS(ContinentId, MapName, TerrainType, MaterialSwapId)
};

class MonoSpawnConfiguration final : public engine::Component {
public:
    int PlayerIndex = 0;
    int SpawnIndex = 0;
    int PositionX = 0;
    int PositionY = 0;
    FIELDS(PlayerIndex, SpawnIndex, PositionX, PositionY)
};

class MonoItemDataConfiguration final : public engine::Component {
public:
    std::string Id;
    int PositionX = 0;
    int PositionY = 0;
    FIELDS(Id, PositionX, PositionY)
};

struct TileConfiguration : BattleLogic::ITileDefinition {
    FIELDS(Type, Height, Rotation, Bonus)
};

class BoardConfiguration final : public engine::Component {
public:
    /// Tiles that are missing at the end of the list are plain.
    Ptr<BattleLogic::IBoardDefinition> Definition() const;

    int MapWidth = 0;
    int MapHeight = 0;
    std::vector<Ref<MonoSpawnConfiguration>> spawnData;
    std::vector<Ref<MonoItemDataConfiguration>> itemData;
    std::vector<TileConfiguration> TileList;  // column by column
    FIELDS(MapWidth, MapHeight, spawnData, itemData, TileList)
};

struct BaseUnitStats {
    int Hitpoints = 1;
    int MovementPoints = 1;
    int AttackValue = 1;
    int AttackRange = 1;
    int RegimentStackSize = 1;
    int DamageMinimum = 10;
    int DamageMaximum = 10;
    int DefenseRating = 1;
    int ResistRating = 1;
    int CritBonus = 0;
    double CritChance = 0;
    double Decimate = 0;
    int LightningBonusDamageMin = 0;
    int LightningBonusDamageMax = 0;
    double LightningChance = 0;
    BattleLogic::MovementType MoveType = BattleLogic::MovementType::Walking;
    FIELDS(Hitpoints, MovementPoints, AttackValue, AttackRange, RegimentStackSize, DamageMinimum, DamageMaximum,
           DefenseRating, ResistRating, CritBonus, CritChance, Decimate, LightningBonusDamageMin,
           LightningBonusDamageMax, LightningChance, MoveType)

    Ptr<BattleLogic::UnitStats> ToUnitStats() const;
};

class EnvironmentUnitConfiguration final : public engine::Component {
public:
    struct EnvironmentViewConfig : BattleLogic::IEnvironmentViewDefinition {
        FIELDS((Type, "EnvType"), (ArtId, "EnvArtId"), (SubArtId, "EnvSubArtId"))
    };

    BattleLogic::IEnvironmentUnitDefinition Definition() const;

    BaseUnitStats Stats;
    int AllyIdx = 1;
    Vec2 Position;
    Ptr<BattleLogic::ParsedAbilitiesConfig> Abilities;
    EnvironmentViewConfig EnvViewConfig;
    FIELDS(Stats, AllyIdx, Position, Abilities, EnvViewConfig)
};

class EnvironmentConfiguration final : public engine::Component {
public:
    Ptr<BattleLogic::IEnvironmentDefinition> Definition() const;

    std::vector<Ref<EnvironmentUnitConfiguration>> EnvironmentUnitConfigurations;
    FIELDS(EnvironmentUnitConfigurations)
};

}  // namespace Diza
