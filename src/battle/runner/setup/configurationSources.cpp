#include "battle/runner/setup/configurationSources.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "battle/runner/setup/sceneConfigurations.h"
#include "engine/content/Assets.h"
#include "foundation/json/JsonMapper.h"
#include "model/GameModel.h"
#include "model/config/allConfigRecords.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/allStateRecords.h"
#include "rules/definitions/LevelTableScaler.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"

namespace Diza {

namespace {

std::optional<std::string> LoadText(IResourcesManager& resources, const IAssetReference& reference) {
    const Ref<engine::TextAsset> asset = reference.IsNone() ? nullptr : resources.Get<engine::TextAsset>(reference);
    return asset ? std::optional(asset->Text()) : std::nullopt;
}

}  // namespace

ServerJsonConfigurationSource::ServerJsonConfigurationSource(Ptr<Data> data, GameModel& gameModel,
                                                             MasterAssetSettings& settings,
                                                             IResourcesManager& resources) {
    const ParsedConfigFile& configuration = *gameModel.Config().ConfigFile();
    _map = data->map;
    _spawnData = data->spawnData;
    _itemData = data->itemData;
    _tileType = LoadText(resources, settings.LoadingConstantsSettings->TERRAIN_TYPES);
    _shires = JsonMapper::ToJson(gameModel.User().State()->world->shires);
    _scalarTables = JsonMapper::ToJson(configuration.scalarTables);
    _unitsTemplates = JsonMapper::ToJson(configuration.regiment_templates);
    _regiments = JsonMapper::ToJson(configuration.regiments);
    _battleConfig = JsonMapper::ToJson(*configuration.battleconfig);
    _armies = LoadText(resources, settings.LoadingConstantsSettings->CONFIGS_ARMIES);
}

LocalFileJsonConfigurationSource::LocalFileJsonConfigurationSource(MapConfiguration& mapConfig,
                                                                   LocalFileJsonConfiguration& jsonConfiguration,
                                                                   MasterAssetSettings& settings,
                                                                   IResourcesManager& resources) {
    const auto* entry = settings.SceneSettings->GetBattleSceneEntryByID(mapConfig.MapName);
    const auto* variation = entry ? entry->GetVariation("SpawnData") : nullptr;
    if (!variation) throw GameError("there is no battle map \"" + mapConfig.MapName + "\" with spawn points");
    _map = LoadText(resources, entry->MapData);
    _spawnData = LoadText(resources, variation->SpawnData);
    _itemData = LoadText(resources, variation->ItemData);
    _tileType = LoadText(resources, jsonConfiguration._tileTyp);
    _scalarTables = LoadText(resources, jsonConfiguration._scalarTable);
    _effects = LoadText(resources, jsonConfiguration._effects);
    _unitsTemplates = LoadText(resources, jsonConfiguration._unitsTemplates);
    _regiments = LoadText(resources, jsonConfiguration._regiment);
    _armies = LoadText(resources, jsonConfiguration._armies);
    _battleConfig = LoadText(resources, jsonConfiguration._battleConfig);
}

}  // namespace Diza
