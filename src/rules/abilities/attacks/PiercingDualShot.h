#pragma once
#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

/// Two piercing shots, one at the target and one at a random enemy next to it.
class PiercingDualShot final : public PiercingShotAbility {
public:
    using PiercingShotAbility::PiercingShotAbility;

    AbilityTypes Type() const override { return AbilityTypes::PiercingDualShot; }
    /// Also chooses the second target at random.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    void Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) override;
};
ABILITY(PiercingDualShot, PiercingDualShot, 8)

class PiercingPassiveAbilitySOConfig final
    : public AbilitySOConfig<IPiercingPassiveAbilityDefinition, AbilityTypes::PiercingPassive> {
public:
    PiercingPassiveAbilitySOConfig() {
        DamageMultiplier = 0.5f;
        Range = 3;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"), (Range, "_range"))
};

/// Only marks a unit whose shots pierce, and explains the effect to the player.
class PiercingPassiveAbility final : public Ability, public IPassiveAbility {
public:
    PiercingPassiveAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                           DizaBattleState& state);

    const float DamageMultiplier;

    AbilityTypes Type() const override { return AbilityTypes::PiercingPassive; }
};
ABILITY(PiercingPassiveAbility, PiercingPassive, 52)

}  // namespace BattleLogic
