/*
 * Declares the lightning variant of the default attack with its definition and config. The ability
 * takes its values from a definition or directly from the caller, and hands them to the action
 * that it builds for an attack.
 */
#pragma once
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct ILightningAttackDefinition : IAbilityDefinition {
    // A share from 0 to 1 that is compared with a random number when the attack is applied.
    double IgnitionChance = 0;
    bool DamageFalloff = false;
};

class LightningAttackSOConfig final
    : public AbilitySOConfig<ILightningAttackDefinition, AbilityTypes::LightningAttack> {
public:
    // The config starts at 1, so the attack ignites unless a lower chance is set, while a bare
    // definition starts at 0.
    LightningAttackSOConfig() { IgnitionChance = 1.0; }
    FIELDS_OF(BaseAbilitySOConfig, (IgnitionChance, "_ignitionChance"), (DamageFalloff, "_damageFalloff"))
};

/// An attack that may turn into a lightning, which jumps to the enemies around its target.
class LightningAttackAbility final : public AttackAbility {
public:
    LightningAttackAbility(SimpleRanged& unit, Ptr<const ILightningAttackDefinition> definition,
                           DizaBattleState& state);
    // For callers that have no definition. The other constructor delegates to this one.
    LightningAttackAbility(SimpleRanged& unit, double ignitionChance, bool damageFalloff,
                           BattleLogic::DamageType baseDamageType);

    // Can be changed during the battle, and is read when an action is built.
    double IgnitionChance;
    bool DamageFalloff;
    BattleLogic::DamageType BaseDamageType;  // used for attacks that don't turn into a lightning

    AbilityTypes Type() const override { return AbilityTypes::LightningAttack; }
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;

protected:
    AbilityTypes TextType() const override;

private:
    Ptr<AttackAction> BuildAttackAction(ITile& from, ITile& to, Board& board) override;
};
ABILITY(LightningAttackAbility, LightningAttack, 0)

}  // namespace BattleLogic
