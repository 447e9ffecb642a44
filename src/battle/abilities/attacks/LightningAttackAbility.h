#pragma once
#include "battle/abilities/attacks/AttackAbility.h"

namespace BattleLogic {

/// An attack that may turn into a lightning, which jumps to the enemies around its target.
class LightningAttackAbility final : public AttackAbility {
public:
    LightningAttackAbility(SimpleRanged& unit, Ptr<const ILightningAttackDefinition> definition,
                           DizaBattleState& state);
    LightningAttackAbility(SimpleRanged& unit, double ignitionChance, bool damageFalloff,
                           BattleLogic::DamageType baseDamageType);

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

}  // namespace BattleLogic
