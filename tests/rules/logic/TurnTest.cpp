/*
 * Passes turns between two sides and the environment in a small battle and checks who comes next,
 * which events are reported and in what order handlers run. The tests place units, end turns, and
 * then read the current player and the recorded events; Forget clears what the preparation caused.
 * The last two tests leave turns aside and check how units get their dispatcher and how a side
 * keeps its list of units.
 */
#include "rules/events/TurnEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;

class Turns : public testing::Test, public SmallBattle {
protected:
    std::string Name(const BaseDizaPlayer& side) const {
        return &side == &first ? "A" : &side == &second ? "B" : "environment";
    }
    // Looks at the top level of the list only; events kept inside another event are not counted.
    int CountTurnEvents() const {
        return static_cast<int>(std::count_if(events.begin(), events.end(),
                                              [](auto& event) { return !!event.template As<TurnChangedEvent>(); }));
    }
    Ptr<PlayerAction> Do(std::function<void()> action) { return Make<GenericAction>(first, std::move(action)); }
};

TEST_F(Turns, SidesAndEnvironmentTakeTurns) {
    Unit(first, 0, 0);
    Unit(second, 0, 6);
    // The environment gets turns here because it owns a unit; without one it would be skipped.
    EnvironmentUnit::Create(objects, {}, state.EnvironmentPlayer(), At(3, 3), board, 0, 1, 0, 1,
                            UnitClass::Environment);
    int changes = 0;
    state.OnTurnChangedEventHandler.AddAction([&](DizaBattleState&) { ++changes; });
    std::string order;
    for (int i = 0; i < 6; ++i) {
        // Noted before the turn ends, so the sixth change shows in the counts below but not in the
        // string. The number rises when the environment hands over to a side.
        order += Name(state.CurrentPlayer()) + std::to_string(state.CurrentTurn()) + ' ';
        EndTurn();
    }
    EXPECT_EQ(order, "A0 environment0 B1 environment1 A2 environment2 ");
    EXPECT_EQ(CountTurnEvents(), 6);
    EXPECT_EQ(changes, 3);  // changes to the environment's turn don't count
}

TEST_F(Turns, AnEnvironmentWithoutUnitsIsSkipped) {
    auto& unit = Unit(first, 0, 0);
    auto& other = Unit(second, 0, 6);
    StepExecutorHelper::ChangeTurnIfNeeded(state);
    EXPECT_EQ(&state.CurrentPlayer(), &first);  // a unit can still act

    // Ends the turn of a unit whose side isn't acting yet, so the check below proves that the
    // change of turn makes it ready again.
    other.FinishTurn();
    Forget();
    EndTurn();
    EXPECT_EQ(&state.CurrentPlayer(), &second);
    EXPECT_EQ(CountTurnEvents(), 1);
    EXPECT_EQ(Last<TurnChangedEvent>()->Player, &second);
    EXPECT_FALSE(other.IsTurnOver());
    EXPECT_FALSE(unit.HasMoved());
    EXPECT_TRUE(unit.IsTurnOver());

    other.RemoveUnit();  // a side without units is skipped
    StepExecutorHelper::ChangeTurnIfNeeded(state);
    EXPECT_EQ(&state.CurrentPlayer(), &first);
}

TEST_F(Turns, WhatHappensInATurnChangeComesInsideItsEvent) {
    Unit(first, 0, 0);
    Unit(second, 0, 6);
    Forget();
    state.OnTurnWillChangeEventHandler.AddAction([&](DizaBattleState&) {
        dispatcher.Emit<SequenceEvent>();
        // Pushed actions wait in a queue: the one pushed from inside this action runs after the
        // one pushed below it. Hence the two CheckGameEndEvents stand side by side, with the last
        // SequenceEvent behind them.
        state.ActionSideEffects.PushAction(Do([&] {
            dispatcher.Emit<CheckGameEndEvent>();
            state.ActionSideEffects.PushAction(Do([&] { dispatcher.Emit<SequenceEvent>(); }));
        }));
        state.ActionSideEffects.PushAction(Do([&] { dispatcher.Emit<CheckGameEndEvent>(); }));
    });
    state.OnTurnChangedEventHandler.AddAction([&](DizaBattleState&) { dispatcher.Emit<GenericEvent>(nullptr); });
    EndTurn();
    EXPECT_EQ(Story(), "TurnChangedEvent GenericEvent");
    events = Last<TurnChangedEvent>()->Events->Events;
    EXPECT_EQ(Story(), "SequenceEvent[] CheckGameEndEvent CheckGameEndEvent SequenceEvent[]");
}

TEST_F(Turns, AnErrorInATurnChangeLeavesNoBatchOpen) {
    Unit(first, 0, 0);
    Unit(second, 0, 6);
    Forget();
    state.OnTurnWillChangeEventHandler.AddAction([&](DizaBattleState&) {
        dispatcher.Emit<CheckGameEndEvent>();
        throw DizaGameModelException("defenseValue is Zero");
    });
    EXPECT_THROW(EndTurn(), DizaGameModelException);
    // A batch still open would swallow this event and show it within the brackets.
    dispatcher.Emit<GenericEvent>(nullptr);
    EXPECT_EQ(Story(), "SequenceEvent[CheckGameEndEvent] GenericEvent");
}

TEST_F(Turns, ANewDispatcherReachesEveryUnit) {
    auto& unit = Unit(first, 0, 0);
    auto& barrel = EnvironmentUnit::Create(objects, {}, state.EnvironmentPlayer(), At(3, 3), board, 0, 1, 0, 1,
                                           UnitClass::Environment);
    // Without a dispatcher of its own, the unit shows whether the state hands one down.
    unit.SetEventDispatcher({});
    state.SetEventDispatcher(dispatcher);  // the same dispatcher again changes nothing
    EXPECT_FALSE(unit.EventDispatcher());
    auto& other = objects.Make<GameStateEventDispatcher>();
    state.SetEventDispatcher(other);
    EXPECT_EQ(unit.EventDispatcher(), &other);
    EXPECT_EQ(barrel.EventDispatcher(), &other);
}

TEST_F(Turns, SidesKeepTheirUnitsInOrder) {
    std::string story;
    // The size is read inside the handler, so +1 for the first unit means that it is already in
    // the list by then.
    const auto added =
        first.OnUnitAdded.Listen([&](TileObject&) { story += '+' + std::to_string(first.GetUnits().size()); });
    const auto removed = first.OnUnitRemoved.Listen([&](TileObject&) { story += '-'; });
    auto& a = Unit(first, 0, 0);
    auto& b = Unit(first, 0, 1);
    auto& c = Unit(first, 0, 2);
    // Neither this refused duplicate nor the second removal of b leaves a mark in the story.
    EXPECT_THROW(first.AddUnit(a), DizaGameModelException);
    b.FinishTurn();
    EXPECT_THAT(first.UnusedUnits(), ElementsAre(&a, &c));
    first.RemoveUnit(b);
    first.RemoveUnit(b);
    EXPECT_EQ(story, "+1+2+3-");
}

}  // namespace
}  // namespace BattleLogic
