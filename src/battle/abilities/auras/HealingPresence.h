#pragma once
#include "battle/abilities/auras/PresenceAbility.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Heals the regiment next to the unit that has the lowest share of its health.
class HealingPresence final : public PresenceAbility {
public:
    HealingPresence(BaseUnit& unit, Ptr<const IHealingPresenceDefinition> definition, DizaBattleState& state)
        : HealingPresence(unit, state, definition->HealPercentage) {}
    HealingPresence(BaseUnit& unit, DizaBattleState& state, double healPercentage)
        : PresenceAbility(unit, state), HealPercentage(healPercentage) {}

    const double HealPercentage;  // share of the full strength

    AbilityTypes Type() const override { return AbilityTypes::HealingPresence; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({std::to_string(Percentage(HealPercentage))});
    }

private:
    void Work(DizaBattleState& state) override;
    Link<BaseUnit> GetTargetUnit(const DizaBattleState& state) const;
};

}  // namespace BattleLogic
