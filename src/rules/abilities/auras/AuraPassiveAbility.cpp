/*
 * Keeps two maps in step with the owner's position: allies under the aura, each with an event, and
 * tiles, each with a terrain effect. Once the passive hook has run, a move by a listed unit leads
 * to RecalculateEffects, which builds the wanted lists and has two functions apply the difference
 * to the maps. When the owner leaves the board, DisableAura passes empty lists to those same
 * functions and then unsubscribes.
 */
#include "rules/abilities/auras/AuraPassiveAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/PassiveAuraEvent.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include <algorithm>

namespace BattleLogic {

AuraPassiveAbility::AuraPassiveAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state)
    : Ability(unit), _definition(std::move(definition)), _board(state.Board()) {
    // AddListeners leads to the virtual CreateEffect, so it must not run before the derived
    // constructor has finished. Hence a hook instead of a direct call.
    PassiveAbilityExtensions::AddPassiveHook(
        unit, [this](DizaBattleState&) { AddListeners(); }, state);
}

bool AuraPassiveAbility::Reaches(const ITile&, const ITile&) const { return true; }

std::vector<Link<BaseUnit>> AuraPassiveAbility::GetAffectedUnits(ITile& ownerTile) const {
    std::vector<Link<BaseUnit>> units;
    for (const Link<ITile> next : ownerTile.Neighbors()) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*next, _board);
        if (unit && unit != &Owner() && unit->Owner() == Owner().Owner() && Reaches(ownerTile, *next))
            units.push_back(unit);
    }
    // The owner is covered without asking Reaches. The loop leaves it out, so it can't be listed
    // twice.
    units.push_back(Owner());
    return units;
}

Tiles AuraPassiveAbility::GetAffectedTiles(ITile& ownerTile) {
    const auto neighbors = ownerTile.Neighbors();
    Tiles tiles(neighbors.begin(), neighbors.end());
    tiles.push_back(ownerTile);
    return tiles;
}

void AuraPassiveAbility::AddListeners() {
    BaseDizaPlayer& side = *Owner().Owner();
    // Units that are already present raise no OnUnitAdded after this point, so they are hooked by
    // hand.
    for (const Link<TileObject> unit : side.GetUnits()) OnUnitAddedHandler(*unit);
    side.OnUnitAdded.Add(this, &AuraPassiveAbility::OnUnitAddedHandler);
    side.OnUnitRemoved.Add(this, &AuraPassiveAbility::OnUnitRemovedHandler);
    Owner().OnRemoveFromBoardEventHandler.AddAction(this, &AuraPassiveAbility::DisableAura);
    // The aura has not waited for a move, so the first coverage is set up here.
    RecalculateEffects();
}

void AuraPassiveAbility::RemoveListeners() {
    BaseDizaPlayer& side = *Owner().Owner();
    for (const Link<TileObject> unit : side.GetUnits()) OnUnitRemovedHandler(*unit);
    side.OnUnitAdded.Remove(this, &AuraPassiveAbility::OnUnitAddedHandler);
    side.OnUnitRemoved.Remove(this, &AuraPassiveAbility::OnUnitRemovedHandler);
    Owner().OnRemoveFromBoardEventHandler.RemoveAction(this, &AuraPassiveAbility::DisableAura);
}

void AuraPassiveAbility::OnUnitAddedHandler(TileObject& object) {
    if (const Link<BaseUnit> unit = object.AsUnit())
        unit->OnAfterMoveEventHandler.AddAction(this, &AuraPassiveAbility::RecalculateEffects);
}

void AuraPassiveAbility::OnUnitRemovedHandler(TileObject& object) {
    if (const Link<BaseUnit> unit = object.AsUnit())
        unit->OnAfterMoveEventHandler.RemoveAction(this, &AuraPassiveAbility::RecalculateEffects);
}

void AuraPassiveAbility::RecalculateEffects() {
    if (!Owner().ExistsOnBoard()) return;  // a consequence of the same move may have killed it
    ITile& tile = *Owner().CurrentTile();
    RecalculateAffectedAllies(GetAffectedUnits(tile));
    RecalculateAffectedTiles(GetAffectedTiles(tile));
}

void AuraPassiveAbility::RecalculateAffectedAllies(const std::vector<Link<BaseUnit>>& wanted) {
    for (const Link<BaseUnit> unit : _activeEvents.Keys()) {
        if (std::ranges::count(wanted, unit)) continue;
        // The local pointer keeps the event alive after its map entry is gone, and End runs when
        // the map no longer lists the unit.
        const Ptr<PassiveAuraEvent> event = _activeEvents.At(unit);
        _activeEvents.Remove(unit);
        event->End();
    }
    for (const Link<BaseUnit> unit : wanted) {
        if (_activeEvents.Has(unit)) continue;
        const auto event =
            Make<PassiveAuraEvent>(_definition, Owner(), *unit, [this](BaseUnit& attacker, BaseUnit& target) {
                return IsValidAttacker(attacker, target);
            });
        // Recorded before it is emitted, and even without a dispatcher, so that a later pass can
        // find the event and end it.
        _activeEvents.Add(unit, event);
        if (const auto dispatcher = Owner().EventDispatcher()) dispatcher->EmitEvent(event);
    }
}

// Tiles in both the old and the new area keep their effect. On an open hex board, a step to the
// next tile keeps 4 of the 7 tiles, so 3 effects are removed and 3 are created.
void AuraPassiveAbility::RecalculateAffectedTiles(const Tiles& wanted) {
    for (const Link<ITile> tile : _affectedTiles.Keys()) {
        if (std::ranges::count(wanted, tile)) continue;
        tile->RemoveTerrainEffect(_board, *_affectedTiles.At(tile));
        _affectedTiles.Remove(tile);
    }
    for (const Link<ITile> tile : wanted) {
        if (_affectedTiles.Has(tile)) continue;
        TerrainEffect& effect = CreateEffect();
        _affectedTiles.Add(tile, effect);
        tile->AddTerrainEffect(_board, effect);
    }
}

// RecalculateEffects returns early for an owner that is off the board, so the empty lists go
// straight to the two functions.
void AuraPassiveAbility::DisableAura() {
    RecalculateAffectedTiles({});
    RecalculateAffectedAllies({});
    RemoveListeners();
}

}  // namespace BattleLogic
