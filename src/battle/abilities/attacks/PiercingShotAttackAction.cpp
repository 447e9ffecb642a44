/*
 * Carries out a piercing shot by attacking the units of one or two lines in the order given. Apply
 * shoots the primary line, then the secondary one, and only then calls Use on the ability, once
 * for both. Each line runs as a batch of its own, which ends in one event emitted through the
 * ability.
 */
#include "battle/abilities/attacks/PiercingShotAttackAction.h"
#include "battle/abilities/attacks/PiercingModifier.h"
#include "battle/abilities/attacks/PiercingShotAbility.h"
#include "battle/logic/GameStateEventDispatcher.h"

namespace BattleLogic {

PiercingShotAttackAction::PiercingShotAttackAction(BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability,
                                                   Ptr<SequenceAction> action, Units primaryTargets,
                                                   Units secondaryTargets, float modifier, DamageType damageType,
                                                   bool useAbility)
    : AbilityAction(unit, target, ability, std::move(action)),
      _shooter(unit),
      _primaryTargets(std::move(primaryTargets)),
      _secondaryTargets(std::move(secondaryTargets)),
      _modifier(modifier),
      _damageType(damageType),
      _useAbility(useAbility) {}

void PiercingShotAttackAction::Apply(DizaBattleState&) {
    Shoot(_primaryTargets);
    Shoot(_secondaryTargets);
    if (const Link<IActiveAbility> active = Ability.As<IActiveAbility>(); active && _useAbility) active->Use();
}

void PiercingShotAttackAction::Shoot(const Units& targets) {
    // An empty line makes no batch and no event, and front() and back() below need at least one
    // unit.
    if (targets.empty()) return;
    const Link<GameStateEventDispatcher> dispatcher = _shooter.EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) dispatcher->StartBatching();

    _shooter.Attack(*targets.front(), {.DamageType = _damageType});
    float factor = _modifier;
    for (size_t at = 1; at < targets.size(); ++at) {
        // Captures the factor by value, since it changes after each unit. With a modifier of 0.5
        // the first unit takes a plain attack, the second gets 0.5 and the third 0.25.
        const auto weaker = [factor](const Ptr<const IStats>& stats) { return Make<PiercingModifier>(stats, factor); };
        _shooter.Attack(*targets[at], {.StatsModifier = weaker, .DamageType = _damageType});
        factor *= _modifier;
    }

    // This closes the batch.
    if (const Link<PiercingShotAbility> shot = Ability.As<PiercingShotAbility>())
        shot->EmitEvent(*targets.back()->CurrentTile());
    else
        Ability->EmitEvent(*this);
}

}  // namespace BattleLogic
