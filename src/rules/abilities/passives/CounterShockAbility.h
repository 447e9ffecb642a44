#pragma once
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/actions/Forecast.h"

namespace BattleLogic {

struct ICounterShockDefinition : IEvasionDefinition {
    int CountersPerTurn = 0;

    Value::List Numbers() const override { return {Percent(DamageBonus), CountersPerTurn}; }
};

class CounterShockSOConfig final : public AbilitySOConfig<ICounterShockDefinition, AbilityTypes::CounterShock> {
public:
    CounterShockSOConfig() {
        DamageBonus = 0.2f;
        CountersPerTurn = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"), (CountersPerTurn, "_countersPerTurn"))
};

/// Strikes back at neighbours that attack the unit, a limited number of times between two turns of its side.
class CounterShockAbility final : public Ability,
                                  public IEventAwareAbility,
                                  public IPassiveAbility,
                                  public IForeseenReaction {
public:
    CounterShockAbility(BaseUnit& unit, Ptr<const ICounterShockDefinition> definition, DizaBattleState& state)
        : CounterShockAbility(unit, state, definition->DamageBonus, definition->CountersPerTurn,
                              definition->DamageType) {}
    CounterShockAbility(BaseUnit& unit, DizaBattleState& state, double damageFactor, int numCountersPerTurn,
                        DamageType damageType);

    const double DamageFactor;
    const int NumCountersPerTurn;

    bool Used() const { return _countersLeft < 1; }
    AbilityTypes Type() const override { return AbilityTypes::CounterShock; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    void ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit> attacker,
                    const DamagePrediction& loss) override;

private:
    void OnTurnWillChange();
    void OnHit(Link<BaseUnit> attacker);
    bool Answers(Link<BaseUnit> attacker) const;
    bool IsAdjacent(BaseUnit& attacker) const;
    AttackOptions Blow() const { return {.PreMultiplier = DamageFactor, .DamageType = _damageType}; }

    DizaBattleState& _battleState;
    DamageType _damageType;
    int _countersLeft;
};
ABILITY(CounterShockAbility, CounterShock, 13)

}  // namespace BattleLogic
