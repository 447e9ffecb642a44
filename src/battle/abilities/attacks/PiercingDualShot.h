#pragma once
#include "battle/abilities/attacks/PiercingShotAbility.h"

namespace BattleLogic {

/// One piercing shot at the target, and one at an enemy that chance finds beside it.
class PiercingDualShot final : public PiercingShotAbility {
public:
    using PiercingShotAbility::PiercingShotAbility;

    AbilityTypes Type() const override { return AbilityTypes::PiercingDualShot; }
    /// The second target is chosen here.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
};

/// Marks a unit whose shots pierce, and explains it.
class PiercingPassiveAbility final : public Ability, public IPassiveAbility {
public:
    PiercingPassiveAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                           DizaBattleState& state);

    const float DamageMultiplier;

    AbilityTypes Type() const override { return AbilityTypes::PiercingPassive; }
    std::string GetLocalizedDescription() const override;
};

}  // namespace BattleLogic
