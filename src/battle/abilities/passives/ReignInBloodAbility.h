#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Each death in the battle increases the unit's damage. The parameters decide whether deaths of allies, of enemies or
/// of both count.
class ReignInBloodAbility final : public Ability, public IPassiveAbility {
public:
    ReignInBloodAbility(BaseUnit& unit, Ptr<const IReignInBloodDefinition> definition, DizaBattleState& state);

    static float CurrentBonus(const IReignInBloodDefinition& definition, int stackSize);
    float CurrentBonus() const { return CurrentBonus(*_definition, _stackSize); }
    /// Returns the number of deaths so far, which may exceed MaxStack.
    int StackSize() const { return _stackSize; }
    /// Returns the number of deaths at which the bonus reaches its cap.
    int MaxStack() const;

    AbilityTypes Type() const override { return AbilityTypes::ReignInBlood; }
    std::string GetLocalizedDescription() const override;

private:
    void SetupHooks();
    bool CountsDeathsOf(Link<BaseDizaPlayer> side) const;
    void UpdateModifier(TileObject& dead);
    void RenewModifier(BaseUnit& dead);
    void RemoveModifier();
    void OnOwningUnitRemoved();

    Ptr<const IReignInBloodDefinition> _definition;
    DizaBattleState& _state;
    Ptr<IDamagePartModifier> _modifier;
    int _stackSize = 0;
};

}  // namespace BattleLogic
