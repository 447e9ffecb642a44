/*
 * Builds ready-made battle states and kill-them-all games from objects that it makes in the
 * caller's BattleObjects. The public templates choose the player types, make one player for each
 * side and pass both to State; GameOfPlayers then hands the finished state to GameOfGuardians. The
 * dispatcher is optional and is passed on unchanged, even when the link is empty.
 */
#pragma once
#include "rules/logic/BaseDizaGame.h"
#include "rules/logic/BaseDizaPlayer.h"

namespace BattleLogic {

/// Creates small default battles on 7 × 7 plain tiles, for simulations.
struct GameFactory {
    template <class T1, class T2>
    static DizaBattleState& StateWithPlayers(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher = {}) {
        // T1 is made before T2, so the objects are created in the order of the sides.
        BaseDizaPlayer& first = objects.Make<T1>();
        return State(objects, {first, objects.Make<T2>()}, dispatcher);
    }
    template <class T>
    static DizaBattleState& StateWithPlayersOfType(BattleObjects& objects,
                                                   Link<GameStateEventDispatcher> dispatcher = {}) {
        // Equal type arguments still give two separate players, because Make runs once for each
        // side.
        return StateWithPlayers<T, T>(objects, dispatcher);
    }
    static DizaBattleState& EmptyGameState(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher = {});
    /// Adds five melee units to each side.
    static void AddUnits(DizaBattleState& state);
    static DizaBattleState& SimpleBattleState(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher = {});
    static KillThemAllDizaGame& KillThemAllGame(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher = {});
    /// Gives each side five guardians whose range covers the whole board.
    template <class T>
    static KillThemAllDizaGame& GameOfPlayers(BattleObjects& objects, Link<GameStateEventDispatcher> dispatcher = {}) {
        return GameOfGuardians(StateWithPlayersOfType<T>(objects, dispatcher));
    }

private:
    static DizaBattleState& State(BattleObjects& objects, DizaBattleState::Sides players,
                                  Link<GameStateEventDispatcher> dispatcher);
    static KillThemAllDizaGame& GameOfGuardians(DizaBattleState& state);
};

}  // namespace BattleLogic
