#include "visuals/scenery/BattlefieldVisualsLoader.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/DebugLog.h"
#include "model/config/battleRecords.h"
#include "rules/definitions/parsers/IJsonConfigurationSource.h"
#include "visuals/scenery/MaterialSwitcher.h"
#include "visuals/scenery/TerrainParticleTrigger.h"

namespace Diza {
namespace {

struct ParsedMapVisualsInformation {
    std::vector<Ptr<ParsedDynamicMapElement>> Props;
    FIELDS(Props)
};

bool ReadsAsMapVisuals(const std::string& map) {
    try {
        return static_cast<bool>(JsonMapper::ToObject<ParsedMapVisualsInformation>(map));
    } catch (const JsonException&) {
        return false;
    }
}

}  // namespace

void BattlefieldVisualsLoader::Load(const std::string& continent, const std::string& mapName,
                                    const std::string& visualSwapId) {
    LoadMapVisuals(continent, mapName, visualSwapId);
    const std::vector<engine::SceneObject*>& roots = engine::Scenes::Active().Roots();
    const auto root = std::ranges::find(roots, "FinalizedContent", &engine::SceneObject::Name);
    MaterialSwitcher::LookForSwap(continent, visualSwapId, root == roots.end() ? nullptr : *root, mapName);
    LoadMapParticles();
}

void BattlefieldVisualsLoader::LoadMapVisuals(const std::string& continent, const std::string& mapName,
                                              const std::string& visualSwapId) {
    if (!ReadsAsMapVisuals(_jsonConfigurationSource.GetMap().value_or("")))
        return DebugLog::Warning("Battlefield Visuals can't load. Cannot find file for map \"{0}\"", mapName);
    if (const engine::SceneObject* props = engine::SceneObject::Find("PropsMeshGrp"))
        for (PropTileSetup* tile : props->GetAllInChildren<PropTileSetup>())
            tile->SelectPropForSetup(continent, visualSwapId);
}

void BattlefieldVisualsLoader::LoadMapParticles() {
    Dispose();
    for (TerrainParticleData* spot : engine::FindComponents<TerrainParticleData>())
        if (!spot->Particles().empty())
            _triggers.push_back(
                Make<TerrainParticleTrigger>(static_cast<int>(_triggers.size()), *spot, _taskScheduler));
}

void BattlefieldVisualsLoader::Dispose() {
    for (const Ptr<TerrainParticleTrigger>& trigger : std::exchange(_triggers, {})) trigger->Destroy();
}

}  // namespace Diza
