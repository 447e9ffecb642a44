#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// After an ordinary attack on a neighbour, the unit's bird may attack the same target.
class BirdAttackAbility final : public Ability, public IPassiveAbility {
public:
    BirdAttackAbility(BaseUnit& unit, Ptr<const IBirdAttackDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::BirdAttack; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({Percentage(_definition->Chance), Percentage(_definition->AttackMultiplier)});
    }

private:
    void OnAfterAttack(DizaBattleState& state, ITile& from, ITile& attacked);

    Ptr<const IBirdAttackDefinition> _definition;
};

}  // namespace BattleLogic
