/*
 * Lets planted trees heal or damage the units next to them at turn changes, and removes units
 * whose time has run out. TreeAbility listens for the turn change and calls Work, which the two
 * kinds of tree implement on top of Neighbours. Both collect the resulting events in a batch and
 * wrap it in an event of the tree if the work had an effect. RemoveAfterTurns is independent of
 * the trees and keeps its own countdown. Each ability stops listening when its unit leaves the
 * board.
 */
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/abilities/regiments.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/TreeEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

TreeAbility::TreeAbility(DizaBattleState& state, BaseUnit& tree) : Ability(tree), State(state) {
    state.OnTurnWillChangeEventHandler.AddAction(this, &TreeAbility::OnTurnChanged);
    tree.OnRemoveFromBoardEventHandler.AddAction(this, &TreeAbility::OnRemovedTree);
}

void TreeAbility::OnRemovedTree() {
    State.OnTurnWillChangeEventHandler.RemoveAction(this, &TreeAbility::OnTurnChanged);
}

// Trees rest when the environment player is the current one.
void TreeAbility::OnTurnChanged(DizaBattleState& state) {
    // The tree may have been destroyed earlier in the same turn change.
    if (Owner().ExistsOnBoard() && &state.CurrentPlayer() != &state.EnvironmentPlayer()) Work();
}

// The environment player may own a tree that belongs to side A. Units owned by A are then friends,
// and so are environment units of side A, while environment units of side B are not, although they
// share the tree's owner.
std::vector<Link<BaseUnit>> TreeAbility::Neighbours(bool friends) const {
    const BaseUnit& tree = Owner();
    std::vector<Link<BaseUnit>> found;
    for (const Link<BaseUnit> unit : TileHelpers::AttackableNeighbors(*tree.CurrentTile(), State.Board())) {
        const bool sameSide =
            unit->Owner() == tree.Owner() && (!unit->AsEnvironmentUnit() || unit->Side() == tree.Side());
        if ((sameSide || unit->Owner() == tree.Side()) == friends) found.push_back(unit);
    }
    return found;
}

void TreeHealAbility::Work() {
    const Link<GameStateEventDispatcher> dispatcher = State.EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) dispatcher->StartBatching();
    bool healed = false;
    // The operator |= always evaluates its right side, so every neighbour is healed even after one
    // has succeeded.
    for (const Link<BaseUnit> unit : Neighbours(true)) healed |= HealByShare(*unit, HealBonus, dispatcher);
    if (!dispatcher) return;
    Ptr<SequenceEvent> batch = dispatcher->StopBatching();
    // If nobody was healed, the batch is dropped and nothing is shown.
    if (healed) dispatcher->Emit<TreeHealedEvent>(Owner(), std::move(batch));
}

void TreeCorruptAbility::Work() {
    const Link<GameStateEventDispatcher> dispatcher = State.EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) dispatcher->StartBatching();
    bool damaged = false;
    // Raid bosses are left out, so a tree with no other hostile neighbour does no damage.
    for (const Link<BaseUnit> unit : Neighbours(false))
        if (!IsRaidBoss(*unit)) damaged |= DamageUnit(*unit);
    if (!dispatcher) return;
    Ptr<SequenceEvent> batch = dispatcher->StopBatching();
    if (damaged)
        dispatcher->Emit<TreeCorruptedEvent>(Owner(), std::move(batch));
    else
        dispatcher->EmitEvent(batch);
}

// Based on the original HP, so the damage doesn't fall as the unit weakens. A share of 0.1 of 128
// HP is 12.8, rounded to 13.
int32_t TreeCorruptAbility::DamageTo(const BaseUnit& defender, double share) {
    return RoundToInt(share * defender.DamageSystem().OriginalHP());
}

// Compares the HP before and after, so a hit that was fully absorbed returns false.
bool TreeCorruptAbility::DamageUnit(BaseUnit& defender) {
    const int32_t before = defender.HP();
    Owner().DealDirectDamage(DamageTo(defender, DamageBonus), defender, DamageType::Magical,
                             DamageReceivedEventType::Corrupt);
    return defender.HP() < before;
}

RemoveAfterTurns::RemoveAfterTurns(DizaBattleState& state, BaseUnit& unit, int turnsLeft)
    : Ability(unit), _state(state), _turnsLeft(turnsLeft) {
    state.OnTurnWillChangeEventHandler.AddAction(this, &RemoveAfterTurns::OnTurnChanged);
    unit.OnRemoveFromBoardEventHandler.AddAction(this, &RemoveAfterTurns::OnRemovedUnit);
}

void RemoveAfterTurns::OnRemovedUnit() {
    _state.OnTurnWillChangeEventHandler.RemoveAction(this, &RemoveAfterTurns::OnTurnChanged);
}

void RemoveAfterTurns::OnTurnChanged(DizaBattleState& state) {
    // Counts only turn changes at which the first player is current. Starting at 2, the first one
    // leaves 1 and the second removes the unit. A start value below 1 never reaches the countdown,
    // so the unit stays.
    if (!Owner().ExistsOnBoard() || &state.CurrentPlayer() != At(state.Players(), 0).Get() || _turnsLeft < 1) return;
    if (--_turnsLeft == 0) Owner().RemoveUnit();
}

}  // namespace BattleLogic
