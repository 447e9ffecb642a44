#include "battle/view/board/BoardView.h"

#include "battle/view/board/BattleRunnerPrototypes.h"
#include "rules/logic/board/Board.h"

namespace Diza {

namespace {

Ptr<TileView> BuildTileView(BattleLogic::ITile& tile, engine::SceneObject& mesh, const OverlayTemplates& overlays,
                            const BattleLogic::ITileDefinition& tileDef) {
    Tile3dView& view = mesh.AddComponent<Tile3dView>();
    view.X = tile.X();
    view.Y = tile.Y();
    for (const auto& [type, source] : overlays) view.AddOverlay(type, source);
    return Make<TileView>(tile, view, tileDef);
}

}  // namespace

BoardView::BoardView(const BattleRunnerPrototypes& prototypes, BattleLogic::Board& board,
                     Ptr<const BattleLogic::IBoardDefinition> boardDef,
                     const std::vector<BattleLogic::IPlayerDefinition>& players)
    : _board(board), _boardDef(std::move(boardDef)), _tiles(board.Tiles().size()) {
    const OverlayTemplates overlays = prototypes.DefaultOverlays();
    for (const Link<BattleLogic::ITile>& tile : board.Tiles()) {
        const int index = IndexOf(tile->X(), tile->Y());
        if (auto* mesh = engine::SceneObject::Find(Format("Collision_{0}_{1}", {tile->X(), tile->Y()})))
            _tiles.at(index) = BuildTileView(*tile, *mesh, overlays, _boardDef->Tiles.at(index));
    }

    for (const BattleLogic::ISpawnData& spawn : _boardDef->SpawnData) {
        if (players.at(spawn.Player).Placement == BattleLogic::PlacementTypes::NoSetup) continue;
        TileView* view = GetTileView(spawn.X, spawn.Y);
        if (!view) continue;
        _spawnPointsByPlayer[IndexOf(spawn.X, spawn.Y)] = spawn.Player;
        view->AddOverlay(TileViewOverlay::Spawn, prototypes.SpawnOverlayForPlayer(spawn.Player));
        view->ActivateOverlay(TileViewOverlay::Spawn, true);
    }
}

int BoardView::IndexOf(int x, int y) const {
    _board.TileAt(x, y);  // throws for coordinates outside the board
    return x * _board.Height() + y;
}

TileView* BoardView::GetTileView(int x, int y) const { return _tiles.at(IndexOf(x, y)).Get(); }

bool BoardView::isSpawnPoint(const BattleLogic::ITile& tile) const {
    return _spawnPointsByPlayer.Has(IndexOf(tile.X(), tile.Y()));
}

int BoardView::GetOwnerIndexOfSpawnPoint(const BattleLogic::ITile& tile) const {
    const int* owner = _spawnPointsByPlayer.Find(IndexOf(tile.X(), tile.Y()));
    if (!owner) throw GameError(Format("the tile {0}, {1} is no spawn point", {tile.X(), tile.Y()}));
    return *owner;
}

int BoardView::AmountOfSpawnPoints(int playerIndex) const {
    return static_cast<int>(std::ranges::count(_boardDef->SpawnData, playerIndex, &BattleLogic::ISpawnData::Player));
}

void BoardView::HideSpawns() {
    for (const auto& [index, player] : _spawnPointsByPlayer)
        _tiles[index]->ActivateOverlay(TileViewOverlay::Spawn, false);
}

}  // namespace Diza
