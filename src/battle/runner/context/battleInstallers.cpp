#include "battle/runner/context/battleInstallers.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "battle/runner/replay/ReplayBattleDefinition.h"
#include "battle/runner/replay/ReplayReproducer.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "battle/runner/setup/FileBattleConfig.h"
#include "battle/runner/setup/sceneConfigurations.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "engine/content/Resources.h"
#include "frame/GameModule.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/missions/APlayableMission.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"

DESCRIBE(Diza::StandaloneBattleInstaller)

namespace Diza {

namespace {

void BindServerSource(engine::Container& container, Ptr<ServerJsonConfigurationSource::Data> data) {
    container.Bind<ServerJsonConfigurationSource::Data>().FromInstance(data);
    container.Bind<ServerJsonConfigurationSource, BattleLogic::IJsonConfigurationSource>().Single();
}

}  // namespace

void ServerBattleInstaller::BindFactory(engine::Container& container, Ref<engine::SceneObject> battleContext) {
    container
        .BindFactory<ServerJsonConfigurationSource, Data, Ptr<APlayableMission>, Ptr<PlayerConfigurations>,
                     Environment>()
        .FromSubContainer<ServerBattleInstaller>(battleContext);
}

void ServerBattleInstaller::Inject(Data data, Ptr<APlayableMission> playableMission,
                                   Ptr<PlayerConfigurations> playerDefinitions, Environment environmentDefinition) {
    _data = std::move(data);
    _playableMission = std::move(playableMission);
    _playerDefinitions = std::move(playerDefinitions);
    _environmentDefinition = std::move(environmentDefinition);
}

void ServerBattleInstaller::InstallBindings(engine::Container& container) {
    BindServerSource(container, _data);
    container.Bind<APlayableMission>().FromInstance(_playableMission);
    container.Bind<PlayerConfigurations>().FromInstance(_playerDefinitions);
    container.Bind<BattleLogic::IEnvironmentDefinition>().FromInstance(_environmentDefinition);
    container.Bind<Replays::Records>().ToNone();
    container.Bind<BattleLogic::IBattleDefinition>().To<FileBattleConfig>().Single();
    bindEnd(container);
    container.Bind<MapConfiguration>().FromNewObject().Single();
    BattleInstaller::InstallBindings(container);
}

void ReplayBattleInstaller::BindFactory(engine::Container& container, Ref<engine::SceneObject> replayContext) {
    container.BindFactory<BattleLogic::IBattleDefinition, Ptr<Replays::Records>>()
        .FromSubContainer<ReplayBattleInstaller>(replayContext);
}

void ReplayBattleInstaller::Play(const std::string& filename) {
    const Ptr<Replays::Records> records = ReplayReproducer::Load(filename);
    if (Instance()) Instance()->Dispose();
    try {
        MetaGameInstaller::Resolve<engine::Factory<BattleLogic::IBattleDefinition, Ptr<Replays::Records>>>().Create(
            Ptr(records));
    } catch (const GameError& error) {
        if (Instance()) Instance()->Dispose();
        throw GameError(Format("the replay \"{0}\" can't be played: {1}", {filename, error.what()}));
    }
    Resolve<MapConfiguration>().MapName = records->Definition.Map;
    Resolve<CustomEndBehaviour>().Init(LeaveForWorldMap, LeaveForWorldMap);
    Resolve<engine::SignalBus>().Fire(ChangeGameModuleSignal{GameModule::Battle});
}

void ReplayBattleInstaller::InstallBindings(engine::Container& container) {
    auto& settings = container.Resolve<MasterAssetSettings>();
    const auto* map = settings.SceneSettings->GetBattleSceneEntryByID(_records->Definition.Map);
    if (!map) throw GameError("there is no map \"" + _records->Definition.Map + "\"");
    const auto data = Make<ServerJsonConfigurationSource::Data>();
    data->map = container.Resolve<IResourcesManager>().Get<engine::TextAsset>(map->MapData)->Text();
    BindServerSource(container, data);

    // Abilities use the game's current parameters.
    auto& source = container.Resolve<BattleLogic::IJsonConfigurationSource>();
    const auto config = settings.BattleSettings().ComputeBattleConfig(
        Make<BattleLogic::BattleConfigJsonParser>(*source.GetBattleConfig()));
    const auto definition = Make<ReplayBattleDefinition>(_records->Definition, config->AbilitiesConfig);
    definition->PrepareForPlayback(_records->Placements);

    container.Bind<Replays::Records>().FromInstance(_records);
    container.Bind<BattleLogic::IBattleDefinition>().FromInstance(definition);
    container.Bind<APlayableMission>().ToNone();
    container.Bind<CustomEndBehaviour, IBattleEndBehaviour>().FromNewObject().Single();
    container.Bind<MapConfiguration>().FromNewObject().Single();
    BattleInstaller::InstallBindings(container);
}

void StandaloneBattleInstaller::InstallBindings(engine::Container& container) {
    BattleInstaller::InstallBindings(container);
    const auto players = Make<PlayerConfigurations>();
    for (const Side& side : _playerConfigs) players->Players.push_back(Make<ArmyPlayerConfiguration>(side));

    container.Bind<LocalFileJsonConfiguration>().FromInstance(_localFileJsonConfiguration);
    container.Bind<LocalFileJsonConfigurationSource, BattleLogic::IJsonConfigurationSource>().Single();
    container.Bind<APlayableMission>().ToNone();
    container.Bind<Replays::Records>().ToNone();
    container.Bind<PlayerConfigurations>().FromInstance(players);
    container.Bind<BattleLogic::IEnvironmentDefinition>().FromInstance(
        _environmentDefinition ? _environmentDefinition->Definition() : nullptr);
    container.Bind<BattleLogic::IBattleDefinition>().To<FileBattleConfig>().Single();
    container.Bind<IBattleEndBehaviour>().FromInstance(_battleEndBehaviour);
    container.Bind<MapConfiguration>().FromInstance(_mapConfiguration);
}

}  // namespace Diza
