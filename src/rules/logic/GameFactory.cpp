#include "rules/logic/GameFactory.h"
#include "base/numbers.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

DizaBattleState& GameFactory::State(BattleObjects& objects, DizaBattleState::Sides players,
                                    Link<GameStateEventDispatcher> dispatcher) {
    auto& state = objects.Make<DizaBattleState>(objects, std::move(players), dispatcher, DetRNG(0));
    state.SetBoard(objects.Make<Board>(objects, 7, 7));
    return state;
}

DizaBattleState& GameFactory::EmptyGameState(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher) {
    return StateWithPlayersOfType<StupidAIExample>(objects, dispatcher);
}

void GameFactory::AddUnits(DizaBattleState& state) {
    Board& board = state.Board();
    for (int row = 0; row < 5; ++row) {
        SimpleMelee::Create(state.Objects(), At(state.Players(), 0), &board.TileAt(0, row), &board, 3, 10, 2,
                            state.EventDispatcher());
        SimpleMelee::Create(state.Objects(), At(state.Players(), 1), &board.TileAt(4, row), &board, 3, 10, 2,
                            state.EventDispatcher());
    }
}

DizaBattleState& GameFactory::SimpleBattleState(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher) {
    DizaBattleState& state = EmptyGameState(objects, dispatcher);
    AddUnits(state);
    return state;
}

KillThemAllDizaGame& GameFactory::KillThemAllGame(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher) {
    return objects.Make<KillThemAllDizaGame>(SimpleBattleState(objects, dispatcher));
}

KillThemAllDizaGame& GameFactory::GameOfGuardians(DizaBattleState& state) {
    Board& board = state.Board();
    for (int row = 0; row < 5; ++row) {
        SimpleRanged::Create(state.Objects(), At(state.Players(), 0), &board.TileAt(0, row), &board, 8, 10, 2, 1);
        SimpleRanged::Create(state.Objects(), At(state.Players(), 1), &board.TileAt(2, row), &board, 8, 10, 2, 1);
    }
    return state.Objects().Make<KillThemAllDizaGame>(state);
}

}  // namespace BattleLogic
