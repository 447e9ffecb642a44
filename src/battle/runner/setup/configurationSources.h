#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"
#include "rules/definitions/parsers/IJsonConfigurationSource.h"

// The sources of a battle's configuration texts. Each one serves one battle and caches what it has read.
namespace Diza {

class GameModel;
class IResourcesManager;
class MapConfiguration;
class MasterAssetSettings;

class StoredJsonConfigurationSource : public BattleLogic::IJsonConfigurationSource {
public:
    Text GetMap() override { return _map; }
    Text GetSpawnData() override { return _spawnData; }
    Text GetItemData() override { return _itemData; }
    Text GetTileType() override { return _tileType; }
    Text GetBattleConfig() override { return _battleConfig; }
    Text GetUnitTemplates() override { return _unitsTemplates; }
    Text GetRegiments() override { return _regiments; }
    Text GetArmies() override { return _armies; }
    Text GetShires() override { return _shires; }
    const Text& GetScalarTables() const { return _scalarTables; }

protected:
    Text _map, _spawnData, _itemData, _tileType, _scalarTables, _unitsTemplates, _regiments, _armies, _battleConfig;
    Text _shires = "";
};

/// Serves battles of the game, with the mission's map, the player's state and the downloaded configuration.
class ServerJsonConfigurationSource final : public StoredJsonConfigurationSource {
public:
    struct Data {
        Text map;
        Text itemData;
        Text spawnData;
    };

    ServerJsonConfigurationSource(Ptr<Data> data, GameModel& gameModel, MasterAssetSettings& settings,
                                  IResourcesManager& resources);
};

/// The names of the texts of a developer's battle.
class LocalFileJsonConfiguration final : public SettingsBase {
public:
    ObjectAssetReference _tileTyp, _scalarTable, _effects, _unitsTemplates, _regiment, _armies, _battleConfig;
    FIELDS(_tileTyp, _scalarTable, _effects, _unitsTemplates, _regiment, _armies, _battleConfig)
};

/// Serves developers' battles, with authored texts and the map that the scene names.
class LocalFileJsonConfigurationSource final : public StoredJsonConfigurationSource {
public:
    LocalFileJsonConfigurationSource(MapConfiguration& mapConfig, LocalFileJsonConfiguration& jsonConfiguration,
                                     MasterAssetSettings& settings, IResourcesManager& resources);

    const Text& GetEffects() const { return _effects; }

private:
    Text _effects;
};

}  // namespace Diza
