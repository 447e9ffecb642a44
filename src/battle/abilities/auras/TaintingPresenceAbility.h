#pragma once
#include "battle/abilities/auras/PresenceAbility.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Damages the weakest enemy next to the unit, except in the turns of the environment.
class TaintingPresenceAbility final : public PresenceAbility {
public:
    TaintingPresenceAbility(BaseUnit& unit, Ptr<const ITaintingPresenceDefinition> definition, DizaBattleState& state)
        : TaintingPresenceAbility(unit, state, definition->DamageMultiplier) {}
    TaintingPresenceAbility(BaseUnit& unit, DizaBattleState& state, double multiplier)
        : PresenceAbility(unit, state), DamagePercentage(multiplier) {}

    const double DamagePercentage;  // share of the victim's original hit points

    AbilityTypes Type() const override { return AbilityTypes::TaintingPresence; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({std::to_string(Percentage(DamagePercentage))});
    }

private:
    void Work(DizaBattleState& state) override;
    Link<BaseUnit> FindVictim(const DizaBattleState& state) const;
};

}  // namespace BattleLogic
