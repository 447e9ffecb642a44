#include "rules/abilities/attacks/PiercingShotAttackAction.h"
#include "rules/abilities/attacks/PiercingModifier.h"
#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/logic/GameStateEventDispatcher.h"
#include "rules/logic/actions/Forecast.h"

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

AttackOptions PiercingShotAttackAction::Blow(size_t place) const {
    if (place == 0) return {.DamageType = _damageType};
    float factor = _modifier;
    for (size_t at = 1; at < place; ++at) factor *= _modifier;
    const auto weaker = [factor](const Ptr<const IStats>& stats) { return Make<PiercingModifier>(stats, factor); };
    return {.StatsModifier = weaker, .DamageType = _damageType};
}

void PiercingShotAttackAction::Foresee(Forecast& forecast) {
    ForeseeLine(forecast, _primaryTargets, true);
    ForeseeLine(forecast, _secondaryTargets, true);
}

void PiercingShotAttackAction::ForeseeLine(Forecast& forecast, const Units& targets, bool isCertain) const {
    for (size_t at = 0; at < targets.size(); ++at)
        if (isCertain)
            forecast.Attack(_shooter, *targets[at], Blow(at));
        else
            forecast.MaybeAttack(_shooter, *targets[at], Blow(at));
}

void PiercingShotAttackAction::Shoot(const Units& targets) {
    if (targets.empty()) return;
    const Link<GameStateEventDispatcher> dispatcher = _shooter.EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) dispatcher->StartBatching();

    for (size_t at = 0; at < targets.size(); ++at) _shooter.Attack(*targets[at], Blow(at));

    // This closes the batch.
    if (const Link<PiercingShotAbility> shot = Ability.As<PiercingShotAbility>())
        shot->EmitEvent(*targets.back()->CurrentTile());
    else
        Ability->EmitEvent(*this);
}

}  // namespace BattleLogic
