#pragma once
#include "battle/abilities/auras/AuraPassiveAbility.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Weakens shots at the allies around the unit.
class SandStormAbility final : public AuraPassiveAbility {
public:
    SandStormAbility(BaseUnit& owner, Ptr<const ISandStormDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::SandStorm; }
    std::string GetLocalizedDescription() const override;

private:
    TerrainEffect& CreateEffect() override;
    bool IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const override;

    Ptr<const ISandStormDefinition> _definition;
};

/// Creates the description for screens that have only the parameters of the ability.
struct SandStormExtensions {
    static std::string LocalizedDescription(const ISandStormDefinition& definition, std::string_view localizedText);
};

}  // namespace BattleLogic
