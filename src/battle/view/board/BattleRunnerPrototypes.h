#pragma once

#include "battle/view/board/TileView.h"
#include "engine/drawing/Material.h"

namespace Diza {

using OverlayTemplates = OrderedMap<TileViewOverlay, Ref<engine::SceneObject>>;

/// Marks the template of an overlay that has a different material for each terrain.
class OverlayInformation final : public engine::Component {
public:
    std::vector<Ref<engine::Material>> MaterialsPerTerrainType;
    FIELDS(MaterialsPerTerrainType)
};

/// The templates of the objects that a battle puts on its tiles and units. Each battle has its own copy. Lists have one
/// template for each side.
class BattleRunnerPrototypes final : public engine::Component {
public:
    using Template = Ref<engine::SceneObject>;

    /// Returns all overlays except Spawn.
    OverlayTemplates DefaultOverlays() const;
    Template SpawnOverlayForPlayer(int playerIndex) const { return SpawnOverlayTileTemplate.at(playerIndex); }
    /// Gives each overlay its material for this terrain.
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
    float ModelScale = 1;  // scales the units' models to the size of a tile
    FIELDS(UnitViewStackSizePrototype, UnitViewPredictionsPrototype, BasePlatesDefault, BasePlatesSelected,
           RaidBossBasePlate, SpawnOverlayTileTemplate, TileTargetOverlayTemplate, MoveableOverlayTileTemplate,
           InteractableOverlayTileTemplate, InteractConfirmationOverlayTileTemplate, ControlOverlayTileTemplate,
           TerrorOverlayTileTemplate, ExtendedMovementOverlayTileTemplate, CastFriendlyOverlayTileTemplate,
           LineRenderer, ModelScale)
};

}  // namespace Diza
