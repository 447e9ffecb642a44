#pragma once

#include "battle/view/board/TileView.h"

namespace Diza {

class BattleRunnerPrototypes;

/// Finds what shows the tiles of a board.
class ITileViewSourceDelegate {
public:
    virtual ~ITileViewSourceDelegate() = default;

    // Null for a tile that the scene doesn't have; an error outside the board.
    virtual TileView* GetTileView(const BattleLogic::ITile& tile) const = 0;
    virtual TileView* GetTileView(int x, int y) const = 0;

    /// Sides that place no units have no spawn points.
    virtual bool isSpawnPoint(const BattleLogic::ITile& tile) const = 0;
    /// An error for a tile that is none.
    virtual int GetOwnerIndexOfSpawnPoint(const BattleLogic::ITile& tile) const = 0;
    /// As the board defines them, also for a side that places no units.
    virtual int AmountOfSpawnPoints(int playerIndex) const = 0;
};

/// Joins the tiles of a board to the objects "Collision_x_y" of the map's scene.
class BoardView final : public Object, public ITileViewSourceDelegate {
public:
    BoardView(const BattleRunnerPrototypes& prototypes, BattleLogic::Board& board,
              Ptr<const BattleLogic::IBoardDefinition> boardDef,
              const std::vector<BattleLogic::IPlayerDefinition>& players);

    TileView* GetTileView(const BattleLogic::ITile& tile) const override { return GetTileView(tile.X(), tile.Y()); }
    TileView* GetTileView(int x, int y) const override;
    bool isSpawnPoint(const BattleLogic::ITile& tile) const override;
    int GetOwnerIndexOfSpawnPoint(const BattleLogic::ITile& tile) const override;
    int AmountOfSpawnPoints(int playerIndex) const override;

    void HideSpawns();

private:
    int IndexOf(int x, int y) const;

    BattleLogic::Board& _board;
    Ptr<const BattleLogic::IBoardDefinition> _boardDef;
    std::vector<Ptr<TileView>> _tiles;          // column by column
    OrderedMap<int, int> _spawnPointsByPlayer;  // from a tile's place in _tiles to its side
};

}  // namespace Diza
