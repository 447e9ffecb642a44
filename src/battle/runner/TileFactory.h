#pragma once
#include "battle/definitions/IBattleDefinition.h"
#include "battle/logic/board/Board.h"

namespace Diza {

/// Makes the ground of a board as its definition describes it.
class TileFactory final : public BattleLogic::ITileFactory {
public:
    TileFactory(const BattleLogic::IBoardDefinition& board, const BattleLogic::IBattleParameterConfig& gameConfig,
                BattleLogic::DizaBattleState& state)
        : _board(board), _gameConfig(gameConfig), _state(state) {}

    Link<BattleLogic::ITile> GetTile(BattleLogic::PositionsContainer& positions, int x, int y, int offset) override;

    /// The kind that the rules know for one of a map; an error for a number that is none.
    static BattleLogic::TileType TypesToType(BattleLogic::TileTypes type);

private:
    const BattleLogic::IBoardDefinition& _board;
    const BattleLogic::IBattleParameterConfig& _gameConfig;
    BattleLogic::DizaBattleState& _state;
};

}  // namespace Diza
