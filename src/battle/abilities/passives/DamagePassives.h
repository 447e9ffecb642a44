#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

// Abilities that only add a damage modifier to their unit.

/// Once the unit has lost enough hit points, all attacks by it and on it deal more damage.
class BloodFrenzyAbility final : public Ability, public IPassiveAbility {
public:
    BloodFrenzyAbility(BaseUnit& unit, Ptr<const IBloodFrenzyDefinition> definition, DizaBattleState&)
        : BloodFrenzyAbility(unit, definition->ActivateIfBelowHP, definition->DamageBonus) {}
    BloodFrenzyAbility(BaseUnit& unit, double activateIfBelowHP, double damageBonus);

    const double ActivateIfBelowHP;  // share of the original hit points
    const double DamageBonus;

    bool IsActive() const { return _activated; }
    AbilityTypes Type() const override { return AbilityTypes::BloodFrenzy; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({Percentage(ActivateIfBelowHP), Percentage(DamageBonus)});
    }

private:
    void OnHit();

    bool _activated = false;
};

/// The first hits in each enemy turn deal less damage to the unit.
class DeviousStepAbility final : public Ability, public IPassiveAbility {
public:
    DeviousStepAbility(BaseUnit& unit, Ptr<const IDeviousStepDefinition> definition, DizaBattleState& state)
        : DeviousStepAbility(unit, state, definition->DamageReductionFactor, definition->NumAffectedAttacksPerTurn) {}
    DeviousStepAbility(BaseUnit& unit, DizaBattleState& state, double damageReductionFactor,
                       int numAffectedAttacksPerTurn);

    const double DamageReductionFactor;

    AbilityTypes Type() const override { return AbilityTypes::DeviousStep; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({Percentage(DamageReductionFactor)});
    }

private:
    void OnAddToBoard();
    void OnRemoveFromBoard();
    void OnTurnChanged(DizaBattleState& state);
    void OnHit();

    DizaBattleState& _state;
    int _numAffectedAttacksPerTurn;
    int _turnsLeft = 0;  // number of hits in this turn that are still reduced
    Ptr<IDamagePartModifier> _modifier;
};

/// Wounded attackers deal less damage to the unit.
class EmbraceThePain final : public Ability, public IPassiveAbility {
public:
    EmbraceThePain(BaseUnit& unit, Ptr<const IEmbraceThePainDefinition> definition, DizaBattleState&)
        : EmbraceThePain(unit, definition->AmountParsed) {}
    EmbraceThePain(BaseUnit& owner, double amount);

    const double Amount;

    AbilityTypes Type() const override { return AbilityTypes::EmbraceThePain; }
    std::string GetLocalizedDescription() const override { return DescriptionWith({Percentage(Amount)}); }
};

/// Limits the damage of each attack on the unit to its base damage plus a maximum bonus.
class EternalServitudeAbility final : public Ability,
                                      public IPassiveAbility,
                                      public IDamagePartsModifier,
                                      public IInitializeWithState {
public:
    EternalServitudeAbility(BaseUnit& unit, Ptr<const IEternalServitudeDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::EternalServitude; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({Percentage(_definition->MaxBonus + 1)});
    }
    void Initialize(DizaBattleState& state) override;
    void Modify(DamageResult& damageResult) override;

private:
    Ptr<const IEternalServitudeDefinition> _definition;
    DizaBattleState& _state;
};

/// Shots and magic deal less damage to the unit. If it is spawned during the battle, the effect applies twice.
class EvasionAbility final : public Ability, public IPassiveAbility, public IInitializeWithState {
public:
    EvasionAbility(BaseUnit& unit, Ptr<const IEvasionDefinition> definition, DizaBattleState&)
        : EvasionAbility(unit, static_cast<float>(definition->DamageBonus)) {}
    EvasionAbility(BaseUnit& unit, float damageBonus);

    const float DamageBonus;

    AbilityTypes Type() const override { return AbilityTypes::Evasion; }
    std::string GetLocalizedDescription() const override { return DescriptionWith({Percentage(DamageBonus)}); }
    void Initialize(DizaBattleState&) override { Install(); }

private:
    void Install();
};

/// The unit deals more damage to enemies on plains.
class MasterOfPlains final : public Ability, public IPassiveAbility {
public:
    MasterOfPlains(BaseUnit& unit, Ptr<const IMasterOfPlainsDefinition> definition, DizaBattleState&)
        : MasterOfPlains(unit, definition->MultiplierBonus) {}
    MasterOfPlains(BaseUnit& unit, double damageBonus);

    const double DamageBonus;  // multiplies the damage

    AbilityTypes Type() const override { return AbilityTypes::MasterOfPlains; }
    std::string GetLocalizedDescription() const override { return DescriptionWith({Percentage(DamageBonus - 1)}); }
};

/// Each ally at the unit's side strengthens its attack and defence.
class ProtectedFlanksAbility final : public Ability, public IPassiveAbility {
public:
    ProtectedFlanksAbility(BaseUnit& unit, Ptr<const IProtectedFlanksDefinition> definition, DizaBattleState& state);
    ProtectedFlanksAbility(BaseUnit& unit, Board& board, float damageBonus);

    const float DamageBonus;

    AbilityTypes Type() const override { return AbilityTypes::ProtectedFlanks; }
    std::string GetLocalizedDescription() const override { return DescriptionWith({Percentage(DamageBonus)}); }
};

/// Archers deal less damage to the unit.
class ThickSkinAbility final : public Ability, public IPassiveAbility {
public:
    ThickSkinAbility(BaseUnit& unit, Ptr<const IThickSkinDefinition> definition, DizaBattleState&)
        : ThickSkinAbility(unit, definition->DamageBonus) {}
    ThickSkinAbility(BaseUnit& unit, double damageBonus);

    const double DamageBonus;

    AbilityTypes Type() const override { return AbilityTypes::ThickSkin; }
    std::string GetLocalizedDescription() const override { return DescriptionWith({Percentage(DamageBonus)}); }
};

/// The unit deals more damage for each ally next to it.
class WeAreLegionAbility final : public Ability, public IPassiveAbility, public IInitializeWithState {
public:
    WeAreLegionAbility(BaseUnit& unit, Ptr<const IWeAreLegionDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::WeAreLegion; }
    std::string GetLocalizedDescription() const override {
        return DescriptionWith({Percentage(_definition->DamageBonus)});
    }
    void Initialize(DizaBattleState& state) override;

private:
    Ptr<const IWeAreLegionDefinition> _definition;
    Board& _board;
};

}  // namespace BattleLogic
