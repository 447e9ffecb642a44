#pragma once
#include "base/Ptr.h"
#include "engine/container/lifecycle.h"

namespace BattleLogic {
class IJsonConfigurationSource;
}

namespace Diza {

class ITaskScheduler;
class TerrainParticleTrigger;

/// Adapts the loaded battle map to its continent and variant: props, materials, and terrain effects. The effects
/// continue until Dispose is called.
class BattlefieldVisualsLoader final : public Object, public engine::IDisposable {
public:
    BattlefieldVisualsLoader(BattleLogic::IJsonConfigurationSource& source, ITaskScheduler& scheduler)
        : _jsonConfigurationSource(source), _taskScheduler(scheduler) {}

    void Load(const std::string& continent, const std::string& mapName, const std::string& visualSwapId);
    void Dispose() override;

private:
    void LoadMapVisuals(const std::string& continent, const std::string& mapName, const std::string& visualSwapId);
    void LoadMapParticles();

    BattleLogic::IJsonConfigurationSource& _jsonConfigurationSource;
    ITaskScheduler& _taskScheduler;
    std::vector<Ptr<TerrainParticleTrigger>> _triggers;
};

}  // namespace Diza
