#pragma once

#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/setup/configurationSources.h"
#include "engine/scene/described.h"
#include "model/missions/playerConfigurations.h"

// The installers for battles from different sources.
namespace Diza {

namespace Replays {
struct Records;
}
class EnvironmentConfiguration;
class TessanBattleEndBehaviour;

/// Installs the battle of a mission.
class ServerBattleInstaller final : public BattleInstaller {
public:
    using Data = Ptr<ServerJsonConfigurationSource::Data>;
    using Environment = Ptr<BattleLogic::IEnvironmentDefinition>;
    /// Bound in the container of the meta game. Each Create makes the container of one battle.
    using JsonSourceFactory = engine::Factory<ServerJsonConfigurationSource, Data, Ptr<APlayableMission>,
                                              Ptr<PlayerConfigurations>, Environment>;
    static void BindFactory(engine::Container& container, Ref<engine::SceneObject> battleContext);

    /// Binds what follows the battle of a mission, an IBattleEndBehaviour. Set at start-up.
    static inline void (*bindEnd)(engine::Container& battle) = nullptr;

    void Inject(Data data, Ptr<APlayableMission> playableMission, Ptr<PlayerConfigurations> playerDefinitions,
                Environment environmentDefinition);
    void InstallBindings(engine::Container& container) override;

    FIELDS_OF(BattleInstaller)

private:
    Data _data;
    Ptr<APlayableMission> _playableMission;
    Ptr<PlayerConfigurations> _playerDefinitions;
    Environment _environmentDefinition;
};

/// Installs a battle that is played back from a replay file.
class ReplayBattleInstaller final : public BattleInstaller {
public:
    static void BindFactory(engine::Container& container, Ref<engine::SceneObject> replayContext);
    /// Leaves the world map or the current battle and plays the replay. If the file can't be played, it throws an error
    /// that names the file.
    static void Play(const std::string& filename);

    void Inject(Ptr<Replays::Records> records) { _records = std::move(records); }
    void InstallBindings(engine::Container& container) override;

    FIELDS_OF(BattleInstaller)

private:
    Ptr<Replays::Records> _records;
};

/// Installs a developer's battle, which is authored in a scene.
class StandaloneBattleInstaller final : public BattleInstaller {
public:
    void InstallBindings(engine::Container& container) override;

    FIELDS_OF(BattleInstaller, _environmentDefinition, _battleEndBehaviour, _mapConfiguration, _playerConfigs,
              _localFileJsonConfiguration)

private:
    struct Side : ArmyPlayerConfiguration {
        FIELDS(Type, Placement, ArmyName)
    };

    Ref<EnvironmentConfiguration> _environmentDefinition;
    Ref<TessanBattleEndBehaviour> _battleEndBehaviour;
    Ref<MapConfiguration> _mapConfiguration;
    std::vector<Side> _playerConfigs;
    Ref<LocalFileJsonConfiguration> _localFileJsonConfiguration;
};

}  // namespace Diza

DESCRIBED_ONCE(Diza::StandaloneBattleInstaller)
