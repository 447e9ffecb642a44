/*
 * Declares a passive ability that heals its unit when allies lose health, together with its
 * settings. The definition holds a single share, which the config class sets to a default and maps
 * to a named field. The ability gets the battle state through Initialize and takes part in
 * forecasts through ForeseeHit. Its private handlers cover added units, damaged allies and death,
 * and HealedBy turns an amount of damage into an amount of healing.
 */
#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/actions/Forecast.h"

namespace BattleLogic {

struct IUnholyRegenerationDefinition : IAbilityDefinition {
    float RegenPercentage = 0;

    Value::List Numbers() const override { return {Percent(RegenPercentage)}; }
};

class UnholyRegenerationSOConfig final
    : public AbilitySOConfig<IUnholyRegenerationDefinition, AbilityTypes::UnholyRegeneration> {
public:
    // The share is a fraction, so 0.5 stands for half of the damage.
    UnholyRegenerationSOConfig() { RegenPercentage = 0.5f; }
    FIELDS_OF(BaseAbilitySOConfig, (RegenPercentage, "_regenPercentage"))
};

/// Heals its unit by a share of the damage that its allies take.
class UnholyRegenerationAbility final : public Ability,
                                        public IPassiveAbility,
                                        public IInitializeWithState,
                                        public IForeseenReaction {
public:
    UnholyRegenerationAbility(BaseUnit& unit, Ptr<const IUnholyRegenerationDefinition> definition,
                              DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::UnholyRegeneration; }
    void Initialize(DizaBattleState& state) override;
    void ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit> attacker,
                    const DamagePrediction& loss) override;

private:
    void OwnerOnUnitAdded(TileObject& object);
    void OnAllyDamaged(BaseUnit& ally, int damage);
    void OnDead();
    int32_t HealedBy(int32_t damage) const;

    // Points to const settings, so the ability can read them but not change them.
    Ptr<const IUnholyRegenerationDefinition> _definition;
    std::vector<Link<BaseUnit>> _allyUnits;
};
ABILITY(UnholyRegenerationAbility, UnholyRegeneration, 35)

}  // namespace BattleLogic
