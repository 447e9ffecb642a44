#pragma once
#include "base/Object.h"
#include "base/vectors.h"
#include "rules/logic/board/Tile.h"

namespace Diza {

class BattleRunner;
class ILineRenderer;
class ITileViewSourceDelegate;
class TileView;

enum class OutlineType;
enum class TileViewOverlay;

/// Shows a selection on the board.
class IBattleObjectSelection {
public:
    virtual ~IBattleObjectSelection() = default;

    /// Hides every overlay and outline.
    virtual void UnselectUnit() = 0;
    virtual void DisplayOutline(OutlineType type, const BattleLogic::Tiles& tilesSurroundedByOutline) = 0;
    virtual void HideOutline(OutlineType type) = 0;
    virtual void HideAllOutlines() = 0;
    virtual void ShowOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) = 0;
    virtual void HideOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) = 0;
    virtual void DisableAllOverlaysOfType(TileViewOverlay type) = 0;
    virtual void HideAllOverlays() = 0;
};

/// Draws outlines around groups of tiles, and switches the tiles' overlays.
class Battle3DUI final : public base::Object, public IBattleObjectSelection {
public:
    /// A corner of a tile, identified by the edge that ends there.
    struct Corner {
        Link<BattleLogic::ITile> Tile;
        BattleLogic::EdgeDirection Edge;
        bool IsClockwise = true;
    };

    Battle3DUI(ITileViewSourceDelegate& tileDelegate, BattleRunner& runner, ILineRenderer& lineRenderer)
        : _tileDelegate(tileDelegate), _runner(runner), _lineRenderer(lineRenderer) {}

    void UnselectUnit() override;
    void DisplayOutline(OutlineType type, const BattleLogic::Tiles& tilesSurroundedByOutline) override;
    void HideOutline(OutlineType type) override;
    void HideAllOutlines() override;
    void ShowOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) override;
    void HideOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) override;
    void DisableAllOverlaysOfType(TileViewOverlay type) override;
    void HideAllOverlays() override;

    /// Groups the tiles into connected areas.
    static std::vector<BattleLogic::Tiles> GroupTilesToAreas(BattleLogic::Tiles ungroupedTiles);
    /// Returns the corners clockwise around the area. The last corner repeats the first.
    static std::vector<Corner> CalculateOutlineForArea(const BattleLogic::Tiles& tiles);

private:
    Vec3 PlaceOf(const Corner& corner, const TileView& tile) const;

    ITileViewSourceDelegate& _tileDelegate;
    BattleRunner& _runner;
    ILineRenderer& _lineRenderer;
};

}  // namespace Diza
