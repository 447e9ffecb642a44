/*
 * Cancels the first hit that would kill the unit and all further hits until the turn changes. The
 * status moves from Ready to Activating in Modify and on to Done in Deactivate, and never back,
 * which limits the shield to one use.
 */
#include "rules/abilities/passives/ShieldOfLightAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/SequenceEvent.h"
#include "rules/logic/DizaBattleState.h"

namespace BattleLogic {

namespace {

// The indexes of the ability's visual effects.
constexpr int Activation = 0;
// Reported for each absorbed hit, including the one that activates the shield.
constexpr int AbsorbedHit = 1;
constexpr int End = 2;

}  // namespace

ShieldOfLightAbility::ShieldOfLightAbility(BaseUnit& unit, Ptr<const IShieldOfLightDefinition> definition,
                                           DizaBattleState& state)
    : Ability(unit), _definition(std::move(definition)) {
    PassiveAbilityExtensions::AddPassiveHook(
        unit, [this](DizaBattleState& started) { AddListeners(started); }, state);
}

void ShieldOfLightAbility::AddListeners(DizaBattleState& state) {
    // Nothing here takes the modifier out again. Once the status is Done, Modify returns without
    // touching the damage.
    Owner().DamagePartsModifiers.push_back(this);
    state.OnTurnWillChangeEventHandler.AddAction(this, &ShieldOfLightAbility::Deactivate);
}

void ShieldOfLightAbility::Modify(DamageResult& damageResult, bool isForecast) {
    // A hit equal to the remaining HP counts as deadly: at 40 HP, 40 damage triggers the shield
    // and 39 doesn't.
    const bool isNeeded = _status == Status::Ready && damageResult.Final() >= Owner().HP();
    // A forecast shows the hit as absorbed but leaves the status alone, so that looking at an
    // attack doesn't use up the shield.
    if (isNeeded && !isForecast) {
        _status = Status::Activating;
        if (Owner().EventDispatcher()) {
            _activateEvent = Make<UnitVfxWithDurationEvent>(_definition, Owner(), Activation);
            Emit(_activateEvent);
        }
    }
    if (!isNeeded && _status != Status::Activating) return;
    damageResult.Clear();
    damageResult.Add(DamagePart(0));
    if (!isForecast) Owner().Report<UnitHitVfxQueuingEvent>(_definition, Owner(), AbsorbedHit);
}

void ShieldOfLightAbility::Deactivate() {
    // A shield that hasn't been triggered stays Ready for later turns.
    if (_status != Status::Activating) return;
    _status = Status::Done;
    Owner().Report<UnitVfxWithDurationEvent>(_definition, Owner(), End);
    // Undo the effect in a GenericEvent, which keeps the order of the steps. During a nova or a whirlwind the view
    // receives the activation only later.
    if (_activateEvent) Owner().Report<GenericEvent>([shown = _activateEvent] { shown->Undo(); });
    _activateEvent = nullptr;
}

}  // namespace BattleLogic
