#include "visuals/scenery/MaterialSwitcher.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/PrefabEntryList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MainGameInstaller.h"
#include "visuals/EffectServices.h"
#include "visuals/scenery/BattleVisualConfigSettings.h"

namespace Diza {
namespace {

struct SwapInstruction {
    Ref<engine::Renderer> Rend;
    size_t MaterialIndex;
};
using SwapInstructions = std::vector<SwapInstruction>;

std::map<std::string, SwapInstructions> SlotsByMaterial(const engine::SceneObject& root) {
    std::map<std::string, SwapInstructions> slots;
    for (engine::Renderer* renderer : root.GetAllInChildren<engine::Renderer>())
        for (size_t index = 0; const Ref<engine::Material>& material : renderer->SharedMaterials()) {
            if (material) slots[material->Name()].push_back({renderer, index});
            ++index;
        }
    return slots;
}

void SwapAll(const SwapInstructions& slots, const Ref<engine::Material>& replacement) {
    for (const auto& [renderer, index] : slots) {
        if (!renderer || !replacement) continue;
        std::vector<Ref<engine::Material>> materials = renderer->SharedMaterials();
        if (index < materials.size()) materials[index] = replacement;
        renderer->SetSharedMaterials(std::move(materials));
    }
}

}  // namespace

void MaterialSwitcher::LookForSwap(std::string_view world, std::string_view battleId,
                                   const engine::SceneObject* rootObject, std::string_view mapName) {
    if (!rootObject) return DebugLog::Error("Could not switch materials on map {0}", mapName);
    using Config = BattleVisualConfigSettings;
    const Config* config = MainGameInstaller::Resolve<MasterAssetSettings>().BattleVisualConfigSettings.Get();
    if (!config) return;
    const auto* continent = FindRow(config->Continents, &Config::WorldMapContinent::Id, world);
    if (!continent)
        return DebugLog::Notice(
            "Cannot find a continent with id '{0}' for dynamic material swap, default materials will be used.", world);
    const auto* battle = FindRow(continent->Battles, &Config::BattleConfig::BattleId, battleId);
    if (!battle || battle->Swaps.empty())
        return DebugLog::Notice(
            "Cannot find a battle with id '{0}' for dynamic material swap, default materials will be used.", battleId);

    auto slots = SlotsByMaterial(*rootObject);
    for (const Config::MaterialSwap& swap : battle->Swaps)
        EffectServices::Resources().LoadAsync<engine::Material>(
            swap.Replacement, [own = slots[swap.Source]](Ref<engine::Material> material) { SwapAll(own, material); });
}

}  // namespace Diza
