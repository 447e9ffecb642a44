#include "battle/view/board/BattleRunnerPrototypes.h"

#include "engine/drawing/Renderer.h"

namespace Diza {

OverlayTemplates BattleRunnerPrototypes::DefaultOverlays() const {
    return {
        {TileViewOverlay::Moveable, MoveableOverlayTileTemplate},
        {TileViewOverlay::Interactable, InteractableOverlayTileTemplate},
        {TileViewOverlay::InteractableConfirm, InteractConfirmationOverlayTileTemplate},
        {TileViewOverlay::TileTarget, TileTargetOverlayTemplate},
        {TileViewOverlay::Control, ControlOverlayTileTemplate},
        {TileViewOverlay::Terror, TerrorOverlayTileTemplate},
        {TileViewOverlay::ExtendedMovement, ExtendedMovementOverlayTileTemplate},
        {TileViewOverlay::CastFriendly, CastFriendlyOverlayTileTemplate},
    };
}

void BattleRunnerPrototypes::UseTerrain(std::string_view terrainType) {
    static constexpr std::string_view Terrains[] = {"C01", "C02", "C04"};
    const auto terrain = std::ranges::find(Terrains, terrainType);
    if (terrain == std::end(Terrains)) return;
    for (const auto& [type, overlay] : DefaultOverlays()) {
        auto* renderer = overlay->Get<engine::Renderer>();
        const auto* information = overlay->Get<OverlayInformation>();
        if (renderer && information)
            renderer->SetSharedMaterial(information->MaterialsPerTerrainType.at(terrain - Terrains));
    }
}

}  // namespace Diza
