#pragma once
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/actions/AttackActions.h"

namespace BattleLogic {

/// An attack that may turn into a lightning. The lightning strikes the target and then jumps from unit to unit in
/// waves. Each unit passes on the lightning damage that it has taken.
class LightningAttackAction final : public AttackAction {
public:
    LightningAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double ignitionChance, bool damageFalloff,
                          DamageType baseDamageType)
        : AttackAction(attacker, target),
          IgnitionChance(ignitionChance),
          DamageFalloff(damageFalloff),
          BaseDamageType(baseDamageType) {}

    double IgnitionChance;
    bool DamageFalloff;
    DamageType BaseDamageType;

    /// The attack without a lightning.
    AttackOptions Blow() const override;
    std::string ToString() const override;

private:
    struct UnitDamagePair {
        Link<BaseUnit> Unit;
        int32_t Damage;
    };

    void ApplyInternal(DizaBattleState& state) override;
    std::vector<ChainLightingEvent::Wave> ChainLightingApply(DizaBattleState& state);
    /// Returns the lightning damage that was dealt.
    int32_t Strike(const UnitDamagePair& next, int32_t lower);
};

}  // namespace BattleLogic
