#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IReignInBloodDefinition : IAbilityDefinition {
    float DamageBonusPerDeath = 0;
    float DamageBonusCap = 0;
    bool GainStackFromAllyDeath = false;
    bool GainStackFromEnemyDeath = false;

    Value::List Numbers() const override { return {Percent(DamageBonusPerDeath), Percent(DamageBonusCap)}; }
};

class ReignInBloodSOConfig final : public AbilitySOConfig<IReignInBloodDefinition, AbilityTypes::ReignInBlood> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonusPerDeath, "_damageBonusPerDeath"), (DamageBonusCap, "_damageBonusCap"),
              (GainStackFromAllyDeath, "_gainStackFromAllyDeath"),
              (GainStackFromEnemyDeath, "_gainStackFromEnemyDeath"))
};

/// Each death in the battle increases the unit's damage. The parameters decide whether deaths of allies, of enemies or
/// of both count.
class ReignInBloodAbility final : public Ability, public IPassiveAbility {
public:
    ReignInBloodAbility(BaseUnit& unit, Ptr<const IReignInBloodDefinition> definition, DizaBattleState& state);

    static float CurrentBonus(const IReignInBloodDefinition& definition, int stackSize);
    float CurrentBonus() const { return CurrentBonus(*_definition, _stackSize); }
    /// Returns the number of deaths so far, which may exceed MaxStack.
    int StackSize() const { return _stackSize; }
    /// Returns the number of deaths at which the bonus reaches its cap.
    int MaxStack() const;

    AbilityTypes Type() const override { return AbilityTypes::ReignInBlood; }

private:
    void SetupHooks();
    bool CountsDeathsOf(Link<BaseDizaPlayer> side) const;
    void UpdateModifier(TileObject& dead);
    void RenewModifier(BaseUnit& dead);
    void RemoveModifier();
    void OnOwningUnitRemoved();

    Ptr<const IReignInBloodDefinition> _definition;
    DizaBattleState& _state;
    Ptr<IDamagePartModifier> _modifier;
    int _stackSize = 0;
};
ABILITY(ReignInBloodAbility, ReignInBlood, 38)

}  // namespace BattleLogic
