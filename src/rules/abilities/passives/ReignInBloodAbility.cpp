/*
 * Raises a unit's damage with each counted death, up to a cap. A hook subscribes UpdateModifier to
 * the removal events of the sides whose deaths count. UpdateModifier takes the old modifier off,
 * raises _stackSize and pushes an action, in which RenewModifier adds a modifier for the new stack
 * and reports it. Leaving the board ends the subscriptions.
 */
#include "rules/abilities/passives/ReignInBloodAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/AbilityModifiers.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include <algorithm>

namespace BattleLogic {

ReignInBloodAbility::ReignInBloodAbility(BaseUnit& unit, Ptr<const IReignInBloodDefinition> definition,
                                         DizaBattleState& state)
    : Ability(unit), _definition(std::move(definition)), _state(state) {
    PassiveAbilityExtensions::AddPassiveHook(
        unit, [this](DizaBattleState&) { SetupHooks(); }, state);
}

// With 0.125 per death and a cap of 0.5, three deaths give 0.375, while six would give 0.75 and
// are held at 0.5.
float ReignInBloodAbility::CurrentBonus(const IReignInBloodDefinition& definition, int stackSize) {
    return std::min(definition.DamageBonusCap, definition.DamageBonusPerDeath * static_cast<float>(stackSize));
}

// A cap of 0.5 with 0.125 per death gives 4. The definition must have a bonus per death above
// zero.
int ReignInBloodAbility::MaxStack() const {
    const float deaths = _definition->DamageBonusCap / _definition->DamageBonusPerDeath;
    return FloorToInt(deaths);
}

// Any side other than the owner's own is treated as an enemy.
bool ReignInBloodAbility::CountsDeathsOf(Link<BaseDizaPlayer> side) const {
    return side == Owner().Owner() ? _definition->GainStackFromAllyDeath : _definition->GainStackFromEnemyDeath;
}

void ReignInBloodAbility::SetupHooks() {
    for (const Link<BaseDizaPlayer> side : _state.Players())
        if (CountsDeathsOf(side)) side->OnUnitRemoved.Add(this, &ReignInBloodAbility::UpdateModifier);
    Owner().OnRemoveFromBoardEventHandler.AddAction(this, &ReignInBloodAbility::OnOwningUnitRemoved);
}

void ReignInBloodAbility::OnOwningUnitRemoved() {
    for (const Link<BaseDizaPlayer> side : _state.Players())
        side->OnUnitRemoved.Remove(this, &ReignInBloodAbility::UpdateModifier);
    Owner().OnRemoveFromBoardEventHandler.RemoveAction(this, &ReignInBloodAbility::OnOwningUnitRemoved);
}

void ReignInBloodAbility::UpdateModifier(TileObject& dead) {
    const auto& allies = Owner().Owner()->GetUnits();
    // No stack is gained once the owner has left its side's units.
    if (std::find(allies.begin(), allies.end(), &Owner()) == allies.end()) return;
    if (!CountsDeathsOf(dead.Owner()) || Owner().DamageSystem().IsDead()) return;
    const Link<BaseUnit> unit = dead.AsUnit();
    if (!unit) return;
    RemoveModifier();
    // The count isn't limited here; CurrentBonus applies the cap.
    ++_stackSize;
    // The action reads _stackSize when it runs, not when it is pushed. If two deaths come before
    // the first action, both actions work with a stack of 2.
    _state.ActionSideEffects.PushAction(Make<GenericAction>(Owner().Owner(), [this, unit] { RenewModifier(*unit); }));
}

void ReignInBloodAbility::RenewModifier(BaseUnit& dead) {
    RemoveModifier();  // several units may have died in one action
    _modifier = Make<ReignInBloodDamageModifier>(_definition, Owner(), _stackSize);
    Owner().AddDamageBonus(_modifier);
    Owner().Report<ReignInBloodEvent>(_definition, Owner(), dead, _stackSize, MaxStack());
}

// Can be called repeatedly: clearing _modifier makes a second call do nothing.
void ReignInBloodAbility::RemoveModifier() {
    if (_modifier) Owner().RemoveDamageBonus(_modifier);
    _modifier = nullptr;
}

}  // namespace BattleLogic
