#pragma once
#include "battle/abilities/AbilityAction.h"
#include "battle/logic/units/BaseUnit.h"

namespace BattleLogic {

/// Shoots along one line or two, and reports each as an event of its own. The inner action only says what is planned.
class PiercingShotAttackAction final : public AbilityAction {
public:
    using Units = std::vector<Link<BaseUnit>>;

    /// The units of a line, nearest first; the second line may be empty.
    PiercingShotAttackAction(BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability,
                             Ptr<SequenceAction> action, Units primaryTargets, Units secondaryTargets, float modifier,
                             DamageType damageType, bool useAbility);

    const Units& PrimaryTargets() const { return _primaryTargets; }
    const Units& SecondaryTargets() const { return _secondaryTargets; }

    void Apply(DizaBattleState& state) override;

private:
    void Shoot(const Units& targets);

    BaseUnit& _shooter;
    Units _primaryTargets;
    Units _secondaryTargets;
    float _modifier;  // for each further unit
    DamageType _damageType;
    bool _useAbility;
};

}  // namespace BattleLogic
