#pragma once
#include "battle/abilities/auras/AuraPassiveAbility.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Protects the unit and the allies around it from the undead.
class DivinePresenceAbility final : public AuraPassiveAbility {
public:
    DivinePresenceAbility(BaseUnit& unit, Ptr<const IDivinePresenceDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::DivinePresence; }
    std::string GetLocalizedDescription() const override;

private:
    TerrainEffect& CreateEffect() override;
    bool IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const override;
    bool Reaches(const ITile& ownerTile, const ITile& neighbour) const override;

    Ptr<const IDivinePresenceDefinition> _definition;
};

/// Creates the description for screens that have only the parameters of the ability.
struct DivinePresenceExtensions {
    static std::string LocalizedDescription(const IDivinePresenceDefinition& definition,
                                            std::string_view localizedText);
};

}  // namespace BattleLogic
