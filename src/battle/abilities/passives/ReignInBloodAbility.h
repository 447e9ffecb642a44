#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Hits harder with every death in the battle that counts for it.
class ReignInBloodAbility final : public Ability, public IPassiveAbility {
public:
    ReignInBloodAbility(BaseUnit& unit, Ptr<const IReignInBloodDefinition> definition, DizaBattleState& state);

    static float CurrentBonus(const IReignInBloodDefinition& definition, int stackSize);
    float CurrentBonus() const { return CurrentBonus(*_definition, _stackSize); }
    /// Deaths counted; they may go on when the bonus has reached its cap.
    int StackSize() const { return _stackSize; }
    /// As many as the bonus grows with.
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
