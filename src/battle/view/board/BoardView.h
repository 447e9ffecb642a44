#pragma once

#include "battle/view/board/TileView.h"

namespace Diza {

class BattleRunnerPrototypes;

/// Looks up the views of a board's tiles.
class ITileViewSourceDelegate {
public:
    virtual ~ITileViewSourceDelegate() = default;

    // Returns null for a tile that the scene doesn't have; throws outside the board.
    virtual TileView* GetTileView(const BattleLogic::ITile& tile) const = 0;
    virtual TileView* GetTileView(int x, int y) const = 0;

    /// Returns false for the spawn tiles of a side that places no units.
    virtual bool isSpawnPoint(const BattleLogic::ITile& tile) const = 0;
    /// Throws for a tile that isn't a spawn point.
    virtual int GetOwnerIndexOfSpawnPoint(const BattleLogic::ITile& tile) const = 0;
    /// Counts the spawn points in the board's definition, even for a side that places no units.
    virtual int AmountOfSpawnPoints(int playerIndex) const = 0;
};

/// Connects the tiles of a board to the objects "Collision_x_y" in the map's scene.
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
    OrderedMap<int, int> _spawnPointsByPlayer;  // from a tile's index in _tiles to its side
};

}  // namespace Diza
