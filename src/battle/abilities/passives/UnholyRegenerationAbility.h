#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Heals its unit by a share of the damage that its allies take.
class UnholyRegenerationAbility final : public Ability, public IPassiveAbility, public IInitializeWithState {
public:
    UnholyRegenerationAbility(BaseUnit& unit, Ptr<const IUnholyRegenerationDefinition> definition,
                              DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::UnholyRegeneration; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({Percentage(_definition->RegenPercentage)});
    }
    void Initialize(DizaBattleState& state) override;

private:
    void OwnerOnUnitAdded(TileObject& object);
    void OnAllyDamaged(BaseUnit& ally, int damage);
    void OnDead();

    Ptr<const IUnholyRegenerationDefinition> _definition;
    std::vector<Link<BaseUnit>> _allyUnits;
};

}  // namespace BattleLogic
