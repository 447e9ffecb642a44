#pragma once
#include "rules/abilities/AbilityAction.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

/// Shoots along one or two lines, and emits an event for each. The inner action is never executed, but describes the
/// planned attacks.
class PiercingShotAttackAction final : public AbilityAction {
public:
    using Units = std::vector<Link<BaseUnit>>;

    /// Each list contains the units of one line, nearest first. The second one may be empty.
    PiercingShotAttackAction(BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability,
                             Ptr<SequenceAction> action, Units primaryTargets, Units secondaryTargets, float modifier,
                             DamageType damageType, bool useAbility);

    const Units& PrimaryTargets() const { return _primaryTargets; }

    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;
    /// Tells what a shot along this line does.
    void ForeseeLine(Forecast& forecast, const Units& targets, bool isCertain) const;

private:
    void Shoot(const Units& targets);
    /// The hit on the first unit of a line, the second, and so on.
    AttackOptions Blow(size_t place) const;

    BaseUnit& _shooter;
    Units _primaryTargets;
    Units _secondaryTargets;
    float _modifier;  // applied once more for each further unit
    DamageType _damageType;
    bool _useAbility;
};

}  // namespace BattleLogic
