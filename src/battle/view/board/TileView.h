#pragma once

#include "engine/scene/Component.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/logic/board/Tile.h"

namespace Diza {

class AParticle;

enum class TileViewOverlay {
    Moveable,
    InteractableConfirm,
    Spawn,
    Interactable,
    TileTarget,
    Control,
    Terror,
    ExtendedMovement,
    CastFriendly,
};
ENUM_NAMES(TileViewOverlay, Moveable, InteractableConfirm, Spawn, Interactable, TileTarget, Control, Terror,
           ExtendedMovement, CastFriendly)

enum class TileCornerDirection { NorthEast, East, SouthEast, SouthWest, West, NorthWest };

/// The two corners of an edge.
struct TileCornerDirectionHelper {
    static TileCornerDirection CornerClockwise(BattleLogic::EdgeDirection edge) {
        return static_cast<TileCornerDirection>(edge);
    }
    static TileCornerDirection CornerCounterClockwise(BattleLogic::EdgeDirection edge) {
        return static_cast<TileCornerDirection>((static_cast<int>(edge) + 5) % 6);
    }
};

/// The component on a tile's scene object. It holds the tile's overlays.
class Tile3dView final : public engine::Component {
public:
    static constexpr float EDGE_LENGTH = 0.5f;
    static constexpr float HEX_HEIGHT = 0.4330127f;  // from the centre to an edge

    Vec3 Position() const { return Transform().Position(); }
    Vec3 RelativeEdgeCorner(TileCornerDirection direction) const;

    /// Adds an overlay, which is hidden at first. Throws if the tile already has one of this type.
    void AddOverlay(TileViewOverlay type, Ref<engine::SceneObject> source);
    /// Throws if the tile has no overlay of this type.
    void ActivateOverlay(TileViewOverlay type, bool activate);
    bool ShowsOverlay(TileViewOverlay type) const;
    void DeactivateOverlays();

    int X = 0;
    int Y = 0;

private:
    /// Most overlays are never shown, so each is copied from its template when it is first needed.
    struct Overlay {
        Ref<engine::SceneObject> source;
        Ref<engine::SceneObject> object;
    };

    OrderedMap<TileViewOverlay, Overlay> _overlays;
};

/// The view of one tile of the board.
class TileView final : public Object {
public:
    TileView(BattleLogic::ITile& tile, Tile3dView& view, const BattleLogic::ITileDefinition& tileDef)
        : _tile(tile), _view(view), _type(tileDef.Type) {}

    int X() const { return _tile->X(); }
    int Y() const { return _tile->Y(); }
    BattleLogic::TileTypes Type() const { return _type; }

    /// Returns null once the view is gone.
    Ref<engine::SceneObject> GetTransform() const { return _view ? &_view->Object() : nullptr; }
    Vec3 Position() const { return _view->Position(); }
    Vec3 AbsoluteCornerPositionOfEdgeClockwise(BattleLogic::EdgeDirection edge) const;
    Vec3 AbsoluteCornerPositionOfEdgeCounterClockwise(BattleLogic::EdgeDirection edge) const;

    void AddOverlay(TileViewOverlay type, Ref<engine::SceneObject> source) { _view->AddOverlay(type, source); }
    void ActivateOverlay(TileViewOverlay overlay, bool activate) { _view->ActivateOverlay(overlay, activate); }
    bool ShowsOverlay(TileViewOverlay overlay) const { return _view->ShowsOverlay(overlay); }
    void DeactivateOverlays() { _view->DeactivateOverlays(); }

    /// Loads the effect, unless the tile already has one of this name.
    void AddParticle(const std::string& name, Ptr<AParticle> particle);
    void RemoveParticle(const std::string& name);

    void Destroy();

private:
    Link<BattleLogic::ITile> _tile;
    Ref<Tile3dView> _view;
    BattleLogic::TileTypes _type;
    OrderedMap<std::string, Ptr<AParticle>> _particles;
};

}  // namespace Diza
