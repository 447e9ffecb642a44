#pragma once

#include "battle/view/board/TileView.h"

namespace Diza {

using OverlayTemplates = OrderedMap<TileViewOverlay, Ref<engine::SceneObject>>;

/// The templates of what a battle puts on its tiles and units. The lists have one for each side.
class BattleRunnerPrototypes final : public engine::Component {
public:
    using Template = Ref<engine::SceneObject>;

    /// All but Spawn.
    OverlayTemplates DefaultOverlays() const;
    Template SpawnOverlayForPlayer(int playerIndex) const { return SpawnOverlayTileTemplate.at(playerIndex); }
    /// Gives the overlays the material that they have for this terrain. The templates themselves stay as they are.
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
    FIELDS(UnitViewStackSizePrototype, UnitViewPredictionsPrototype, BasePlatesDefault, BasePlatesSelected,
           RaidBossBasePlate, SpawnOverlayTileTemplate, TileTargetOverlayTemplate, MoveableOverlayTileTemplate,
           InteractableOverlayTileTemplate, InteractConfirmationOverlayTileTemplate, ControlOverlayTileTemplate,
           TerrorOverlayTileTemplate, ExtendedMovementOverlayTileTemplate, CastFriendlyOverlayTileTemplate,
           LineRenderer)
};

}  // namespace Diza
