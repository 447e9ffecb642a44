#pragma once
#include "battle/abilities/attacks/PiercingShotAbility.h"

namespace BattleLogic {

/// Two piercing shots, one at the target and one at a random enemy next to it.
class PiercingDualShot final : public PiercingShotAbility {
public:
    using PiercingShotAbility::PiercingShotAbility;

    AbilityTypes Type() const override { return AbilityTypes::PiercingDualShot; }
    /// Also chooses the second target at random.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
};

/// Only marks a unit whose shots pierce, and explains the effect to the player.
class PiercingPassiveAbility final : public Ability, public IPassiveAbility {
public:
    PiercingPassiveAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                           DizaBattleState& state);

    const float DamageMultiplier;

    AbilityTypes Type() const override { return AbilityTypes::PiercingPassive; }
    std::string GetLocalizedDescription() const override;
};

}  // namespace BattleLogic
