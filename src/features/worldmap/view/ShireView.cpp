#include "features/worldmap/view/ShireView.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/Shire.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"

namespace Diza {

Color ShireView::GetColorForState(ShireState state) {
    switch (state) {
    case ShireState::ReachableNoMission:
        return {1, 0, 0, 0};
    case ShireState::UnreachableNoMission:
        return {1, 1, 0, 0};
    case ShireState::ReachableMission:
        return {0, 0, 0, 0};
    case ShireState::UnreachableMission:
        return {0, 1, 0, 0};
    }
    return {0, 0, 0, 1};
}

Ref<engine::Material> ShireView::GetMaterialForState(const WorldMapVisualConfig::WorldMapAsset& asset,
                                                     ShireState state) {
    switch (state) {
    case ShireState::ReachableNoMission:
        return asset.ReachableNoMissionMaterial;
    case ShireState::UnreachableNoMission:
        return asset.UnreachableNoMissionMaterial;
    case ShireState::ReachableMission:
        return asset.ReachableMissionMaterial;
    case ShireState::UnreachableMission:
        return asset.UnreachableMissionMaterial;
    }
    return nullptr;
}

ShireState ShireView::GetShireState() const {
    using enum ShireState;
    if (!shire) return UnreachableNoMission;
    if (shire->Type == ShireTypePvse)
        return _presenters.PVSEPresenter()->IsFeatureUnlocked() ? ReachableNoMission : UnreachableNoMission;
    const bool hasMission = shire->HasMission();
    if (shire->Reachable)
        return hasMission && shire->Type != ShireTypeStronghold ? ReachableMission : ReachableNoMission;
    const bool awaitsEvent = !shire->Unlocked && DavorudadEventTypeExtensions::IsEventShire(shire->Id);
    return hasMission && !awaitsEvent ? UnreachableMission : UnreachableNoMission;
}

void ShireView::SetState(ShireState state, const Continent* continent) {
    const Color color = GetColorForState(state);
    StateManager->UpdatePixel(PixelId, color);
    for (const auto& renderer : SkinnedMeshRenderers) renderer->Material()->SetColor("_StateColor", color);
    if (!continent) return;
    for (const auto& props : AdditionalProps)
        for (const auto& asset : continent->Assets)
            if (props && asset.Id == "props") props->SetSharedMaterial(GetMaterialForState(asset, GetShireState()));
}

void ProvinceView::SetVisibility(bool visible) const {
    StateManager->UpdatePixel(PixelId, visible ? Color::FromPacked(0xFFFFFF80) : Color(0, 0, 0, 0));
}

}  // namespace Diza
