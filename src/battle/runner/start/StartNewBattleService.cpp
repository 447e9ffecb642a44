#include "battle/runner/start/StartNewBattleService.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "battle/runner/context/battleInstallers.h"
#include "battle/runner/environment/EnvironmentFactory.h"
#include "engine/content/Resources.h"
#include "foundation/logging/DebugLog.h"
#include "frame/ILoadingScreenService.h"
#include "frame/routines/ICoroutineService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/KeptReport.h"
#include "net/messages/worldRequests.h"
#include "services/tracking/ITrackLoadingTimeService.h"

namespace Diza {

namespace {

struct MapTexts {
    AssetReference map, spawnData, itemData;
};

MapTexts FindMapTexts(const SceneSettings& scenes, const IMissionInfo& mission) {
    const SceneSettings::BattleSceneEntry* entry = scenes.GetBattleSceneEntryByID(mission.MapId());
    if (!entry) throw GameError("the scene settings don't list its map");
    const std::string spawns = mission.SpawnPointSetId().empty() ? "SpawnData" : mission.SpawnPointSetId();
    const auto* variation = entry->GetVariation(spawns);
    if (!variation) throw GameError("its map has no spawn points \"" + spawns + "\"");
    return {entry->MapData, variation->SpawnData, mission.ItemDataId() ? variation->ItemData : ObjectAssetReference()};
}

}  // namespace

StartNewBattleService::StartNewBattleService(GameModel& gameModel, ILoadingScreenService& loadingScreenService,
                                             ITrackLoadingTimeService& trackLoadingTimeService,
                                             IResourcesManager& resourcesManager, engine::SignalBus& signalBus,
                                             engine::Lazy<INetworkPopupSender> networkPopupSender,
                                             ICoroutineService& coroutineService, MasterAssetSettings& settings,
                                             MetaService<ServerBattleInstaller::JsonSourceFactory> battles)
    : _gameModel(gameModel),
      _loadingScreenService(loadingScreenService),
      _trackLoadingTimeService(trackLoadingTimeService),
      _resourcesManager(resourcesManager),
      _signalBus(signalBus),
      _networkPopupSender(networkPopupSender),
      _coroutineService(coroutineService),
      _settings(settings),
      _battles(battles) {}

void StartNewBattleService::StartBattle(const Ptr<APlayableMission>& mission, bool startImmediately) {
    if (std::exchange(_loadingMission, true)) return;
    const Ptr<PromiseEnumerator> start =
        _coroutineService.StartCoroutineWithPromise(StartNewBattle(mission, startImmediately));
    _start = start;
    start->OnFailure(Guard(this, [this](const PromiseFailureYieldInstruction& failure) { GiveUp(failure.Error); }));
}

void StartNewBattleService::StopLoadingBattle() {
    if (_start) _coroutineService.StopCoroutine(std::exchange(_start, nullptr));
    _loadingMission = false;
    _activeMission = nullptr;
}

engine::Routine StartNewBattleService::StartNewBattle(Ptr<APlayableMission> mission, bool startImmediately) {
    _trackLoadingTimeService.StartTrackingFor(TrackingLoadingTarget::Battle);
    _activeMission = mission;
    _loadingScreenService.SetCurrentMission(mission);
    co_yield _loadingScreenService.ShowLoadingScreen(GameModule::Battle);
    if (!mission) throw GameError("there is no mission");

    const MapTexts texts = FindMapTexts(*_settings.SceneSettings, *mission->MissionInfo());
    if (mission->Shire()) mission->Shire()->SaveAsLastPlayed();
    KeptReport::NoteBattle(mission->EnemyLeavesAt());
    if (mission->IsPvp())
        _networkPopupSender->SendWithDiff(Make<Network::StartPvpBattle>(mission->ShireId()), _gameModel);
    while (_resourcesManager.IsLoadingLevel()) co_yield engine::NextFrame{};

    DebugLog::Warning("Start ShowBattle");
    auto players = Make<PlayerConfigurations>();
    players->Players = {BuildPlayerDefinition(startImmediately), BuildEnemyDefinition()};
    co_yield _resourcesManager.PreloadAssetBundlesForAssetsEnum({texts.map, texts.spawnData, texts.itemData});

    auto data = Make<ServerJsonConfigurationSource::Data>();
    data->map = _resourcesManager.Get<engine::TextAsset>(texts.map)->Text();
    data->spawnData = _resourcesManager.Get<engine::TextAsset>(texts.spawnData)->Text();
    if (texts.itemData) data->itemData = _resourcesManager.Get<engine::TextAsset>(texts.itemData)->Text();
    auto environment = EnvironmentFactory(_gameModel.Config().ConfigFile()->environmentItems)
                           .GetEnvironment(mission->MissionInfo()->EnvironmentItems());

    if (const Ref<BattleInstaller> earlier = BattleInstaller::Instance()) earlier->Dispose();
    _battles->Create(data, mission, players, environment);
    BattleInstaller::Resolve<BattleLogic::IBattleDefinition>();  // reveals errors while the map is still open
    _signalBus.Fire(ChangeGameModuleSignal{GameModule::Battle});
    _loadingMission = false;
}

void StartNewBattleService::GiveUp(const std::string& reason) {
    const Ptr<IMissionInfo> mission = _activeMission ? _activeMission->MissionInfo() : nullptr;
    DebugLog::Error("The battle of the mission \"{0}\" on the map \"{1}\" can't be started: {2}",
                    mission ? mission->MissionId() : "", mission ? mission->MapId() : "", reason);
    _loadingMission = false;
    _trackLoadingTimeService.StopTrackingFor(TrackingLoadingTarget::Battle);
    BattleInstaller::LeaveForWorldMap();
}

BattleLogic::PlayerTypes StartNewBattleService::EnemyTypeFor(std::string_view strategy) {
    using BattleLogic::PlayerTypes;
    static constexpr std::pair<std::string_view, PlayerTypes> Strategies[] = {
        {"antimage", PlayerTypes::AntiMagesAI},
        {"antiranged", PlayerTypes::AntiRangedAI},
        {"prevent", PlayerTypes::DamagePreventionAI},
    };
    for (const auto& [name, type] : Strategies)
        if (name == strategy) return type;
    return PlayerTypes::FastGreedyAI;
}

Ptr<MonoPlayerConfiguration> StartNewBattleService::BuildEnemyDefinition() const {
    const Ptr<MonoPlayerConfiguration> enemy = _activeMission->CreateEnemyDefinition(_gameModel);
    enemy->Type = EnemyTypeFor(_activeMission->MissionInfo()->Strategy());
    return enemy;
}

Ptr<MonoPlayerConfiguration> StartNewBattleService::BuildPlayerDefinition(bool startImmediately) const {
    const auto player = Make<JsonStatePlayerServerConfiguration>();
    player->UserState = _gameModel.User().State();
    player->Items = _gameModel.Config().ConfigFile()->items;
    player->MissionData = _activeMission;
    player->PlayerId = _gameModel.User().PlayerState()->uuid;
    player->Placement = startImmediately ? BattleLogic::PlacementTypes::NoSetup : BattleLogic::PlacementTypes::Manual;
    if (player->UserState->player->playerType == PlayerTypeBot) {
        player->Placement = BattleLogic::PlacementTypes::Auto;
        player->Type = BattleLogic::PlayerTypes::FastGreedyAI;
    }
    return player;
}

}  // namespace Diza
