#pragma once
#include "rules/definitions/IBattleDefinition.h"
#include "rules/logic/board/Board.h"

namespace Diza {

/// Creates the tiles of a board from its definition.
class TileFactory final : public BattleLogic::ITileFactory {
public:
    TileFactory(const BattleLogic::IBoardDefinition& board, const BattleLogic::IBattleParameterConfig& gameConfig,
                BattleLogic::DizaBattleState& state)
        : _board(board), _gameConfig(gameConfig), _state(state) {}

    Link<BattleLogic::ITile> GetTile(BattleLogic::PositionsContainer& positions, int x, int y, int offset) override;

    /// Converts the tile type of a map into that of the rules. Throws for an unknown value.
    static BattleLogic::TileType TypesToType(BattleLogic::TileTypes type);

private:
    const BattleLogic::IBoardDefinition& _board;
    const BattleLogic::IBattleParameterConfig& _gameConfig;
    BattleLogic::DizaBattleState& _state;
};

}  // namespace Diza
