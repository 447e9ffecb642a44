#pragma once

#include "battle/view/board/TileView.h"
#include "engine/drawing/Material.h"

namespace Diza {

using OverlayTemplates = OrderedMap<TileViewOverlay, Ref<engine::SceneObject>>;

/// Stands on the template of an overlay that has a material for each kind of land.
class OverlayInformation final : public engine::Component {
public:
    std::vector<Ref<engine::Material>> MaterialsPerTerrainType;
    FIELDS(MaterialsPerTerrainType)
};

/// The templates of what a battle puts on its tiles and units; each battle has a copy of its own. The lists have one
/// for each side.
class BattleRunnerPrototypes final : public engine::Component {
public:
    using Template = Ref<engine::SceneObject>;

    /// All but Spawn.
    OverlayTemplates DefaultOverlays() const;
    Template SpawnOverlayForPlayer(int playerIndex) const { return SpawnOverlayTileTemplate.at(playerIndex); }
    /// Gives the overlays the material that they have for this terrain.
    void UseTerrain(std::string_view terrainType);

    Template UnitViewStackSizePrototype;
    Template UnitViewPredictionsPrototype;
    std::vector<Template> BasePlatesDefault;
    std::vector<Template> BasePlatesSelected;
    Template RaidBossBasePlate;
    std::vector<Template> SpawnOverlayTileTemplate;
    Template TileTargetOverlayTemplate;
    Template MoveableOverlayTileTemplate;
    Template InteractableOverlayTileTemplate;
    Template InteractConfirmationOverlayTileTemplate;
    Template ControlOverlayTileTemplate;
    Template TerrorOverlayTileTemplate;
    Template ExtendedMovementOverlayTileTemplate;
    Template CastFriendlyOverlayTileTemplate;
    Template LineRenderer;
    float ModelScale = 1;  // fits the units' models to a tile
    FIELDS(UnitViewStackSizePrototype, UnitViewPredictionsPrototype, BasePlatesDefault, BasePlatesSelected,
           RaidBossBasePlate, SpawnOverlayTileTemplate, TileTargetOverlayTemplate, MoveableOverlayTileTemplate,
           InteractableOverlayTileTemplate, InteractConfirmationOverlayTileTemplate, ControlOverlayTileTemplate,
           TerrorOverlayTileTemplate, ExtendedMovementOverlayTileTemplate, CastFriendlyOverlayTileTemplate,
           LineRenderer, ModelScale)
};

}  // namespace Diza
