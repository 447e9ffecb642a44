#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/definitions/IUnitFactories.h"
#include "battle/events/ChoreographyEvents.h"

namespace BattleLogic {

/// Makes a beetle serve the unit that has brought it. Whenever that unit's side begins its turn, one of all beetles on
/// the field turns into a regiment, the others heal their masters.
class ScarabAbility final : public Ability, public IPassiveAbility, public ISpawnAbility {
public:
    /// Does nothing before Initialize.
    ScarabAbility(BaseUnit& unit, BaseUnit& caster, DizaBattleState& state,
                  Ptr<const IScarabAbilityDefinition> definition, IUnitDefinitionFactory& definitionFactory,
                  IBattleUnitFactory& unitFactory, Ptr<const IBattleConfig> config);
    void Initialize();

    AbilityTypes Type() const override { return AbilityTypes::Scarab; }
    /// Of the regiment it has turned into, or none.
    Ptr<const IUnitDefinition> UnitDefinition() const override { return _unitDefinition; }

private:
    void OnTurnWillChange(DizaBattleState& state);
    void OnTurnChanged(DizaBattleState& state);
    void OnDead();
    /// Not when it has fallen earlier in the same turn change.
    bool IsItsTurn(const DizaBattleState& state) const;
    void Heal();
    void Transform();
    Link<BaseUnit> InstantiateNewUnit();
    const ISpawnedRegimentDefinition& ChooseRegiment() const;
    int CalculateAverageStarLevel(const BaseDizaPlayer& player) const;
    int CalculateStackSize(const BaseDizaPlayer& player, float baseScore) const;

    BaseUnit& _caster;
    DizaBattleState& _state;
    Ptr<const IScarabAbilityDefinition> _definition;
    IUnitDefinitionFactory& _definitionFactory;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    Link<BaseUnit> _selectedUnit;
    ScarabEvent::EventType _dyingCause = ScarabEvent::EventType::Die;
    Ptr<const IUnitDefinition> _unitDefinition;
};

}  // namespace BattleLogic
