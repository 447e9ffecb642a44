#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

// Abilities that only add a damage modifier to their unit.

struct IBloodFrenzyDefinition : IAbilityDefinition {
    double ActivateIfBelowHP = 0;  // share of the hit points
    double DamageBonus = 0;

    Value::List Numbers() const override { return {Percent(ActivateIfBelowHP), Percent(DamageBonus)}; }
};

class BloodFrenzySOConfig final : public AbilitySOConfig<IBloodFrenzyDefinition, AbilityTypes::BloodFrenzy> {
public:
    BloodFrenzySOConfig() {
        ActivateIfBelowHP = 0.4;
        DamageBonus = 0.2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (ActivateIfBelowHP, "_activateIfBelowHP"), (DamageBonus, "_damageBonus"))
};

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

private:
    void OnHit();

    bool _activated = false;
};
ABILITY(BloodFrenzyAbility, BloodFrenzy, 25)

struct IDeviousStepDefinition : IAbilityDefinition {
    double DamageReductionFactor = 0;
    int NumAffectedAttacksPerTurn = 0;

    Value::List Numbers() const override { return {Percent(DamageReductionFactor)}; }
};

class DeviousStepSOConfig final : public AbilitySOConfig<IDeviousStepDefinition, AbilityTypes::DeviousStep> {
public:
    DeviousStepSOConfig() {
        DamageReductionFactor = 0.2;
        NumAffectedAttacksPerTurn = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionFactor, "_damageReductionFactor"),
              (NumAffectedAttacksPerTurn, "_numAffectedAttacksPerTurn"))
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
ABILITY(DeviousStepAbility, DeviousStep, 20)

struct IEmbraceThePainDefinition : IAbilityDefinition {
    double AmountParsed = 0;

    Value::List Numbers() const override { return {Percent(AmountParsed)}; }
};

class EmbraceThePainSOConfig final : public AbilitySOConfig<IEmbraceThePainDefinition, AbilityTypes::EmbraceThePain> {
public:
    EmbraceThePainSOConfig() { AmountParsed = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (AmountParsed, "_amountParsed"))
};

/// Wounded attackers deal less damage to the unit.
class EmbraceThePain final : public Ability, public IPassiveAbility {
public:
    EmbraceThePain(BaseUnit& unit, Ptr<const IEmbraceThePainDefinition> definition, DizaBattleState&)
        : EmbraceThePain(unit, definition->AmountParsed) {}
    EmbraceThePain(BaseUnit& owner, double amount);

    const double Amount;

    AbilityTypes Type() const override { return AbilityTypes::EmbraceThePain; }
};
ABILITY(EmbraceThePain, EmbraceThePain, 31)

struct IEternalServitudeDefinition : IAbilityDefinition {
    float MaxBonus = 0;

    Value::List Numbers() const override { return {Percent(MaxBonus + 1)}; }
};

class EternalServitudeSOConfig final
    : public AbilitySOConfig<IEternalServitudeDefinition, AbilityTypes::EternalServitude> {
public:
    EternalServitudeSOConfig() { MaxBonus = 0.25f; }
    FIELDS_OF(BaseAbilitySOConfig, (MaxBonus, "_maxBonus"))
};

/// Limits the damage of each attack on the unit to its base damage plus a maximum bonus.
class EternalServitudeAbility final : public Ability,
                                      public IPassiveAbility,
                                      public IDamagePartsModifier,
                                      public IInitializeWithState {
public:
    EternalServitudeAbility(BaseUnit& unit, Ptr<const IEternalServitudeDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::EternalServitude; }
    void Initialize(DizaBattleState& state) override;
    void Modify(DamageResult& damageResult, bool isForecast) override;

private:
    Ptr<const IEternalServitudeDefinition> _definition;
    DizaBattleState& _state;
};
ABILITY(EternalServitudeAbility, EternalServitude, 37)

struct IEvasionDefinition : IAbilityDefinition {
    double DamageBonus = 0;

    Value::List Numbers() const override { return {Percent(DamageBonus)}; }
};

class EvasionSOConfig final : public AbilitySOConfig<IEvasionDefinition, AbilityTypes::Evasion> {
public:
    EvasionSOConfig() { DamageBonus = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

/// Shots and magic deal less damage to the unit. If it is spawned during the battle, the effect applies twice.
class EvasionAbility final : public Ability, public IPassiveAbility, public IInitializeWithState {
public:
    EvasionAbility(BaseUnit& unit, Ptr<const IEvasionDefinition> definition, DizaBattleState&)
        : EvasionAbility(unit, static_cast<float>(definition->DamageBonus)) {}
    EvasionAbility(BaseUnit& unit, float damageBonus);

    const float DamageBonus;

    AbilityTypes Type() const override { return AbilityTypes::Evasion; }
    void Initialize(DizaBattleState&) override { Install(); }

private:
    void Install();
};
ABILITY(EvasionAbility, Evasion, 12)

struct IMasterOfPlainsDefinition : IAbilityDefinition {
    double MultiplierBonus = 0;

    Value::List Numbers() const override { return {Percent(MultiplierBonus - 1)}; }
};

class MasterOfPlainsSOConfig final : public AbilitySOConfig<IMasterOfPlainsDefinition, AbilityTypes::MasterOfPlains> {
public:
    MasterOfPlainsSOConfig() { MultiplierBonus = 1.2; }
    FIELDS_OF(BaseAbilitySOConfig, (MultiplierBonus, "_multiplierBonus"))
};

/// The unit deals more damage to enemies on plains.
class MasterOfPlains final : public Ability, public IPassiveAbility {
public:
    MasterOfPlains(BaseUnit& unit, Ptr<const IMasterOfPlainsDefinition> definition, DizaBattleState&)
        : MasterOfPlains(unit, definition->MultiplierBonus) {}
    MasterOfPlains(BaseUnit& unit, double damageBonus);

    const double DamageBonus;  // multiplies the damage

    AbilityTypes Type() const override { return AbilityTypes::MasterOfPlains; }
};
ABILITY(MasterOfPlains, MasterOfPlains, 17)

struct IProtectedFlanksDefinition : IEvasionDefinition {};

class ProtectedFlanksSOConfig final
    : public AbilitySOConfig<IProtectedFlanksDefinition, AbilityTypes::ProtectedFlanks> {
public:
    ProtectedFlanksSOConfig() { DamageBonus = 0.1; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

/// Each ally at the unit's side strengthens its attack and defence.
class ProtectedFlanksAbility final : public Ability, public IPassiveAbility {
public:
    ProtectedFlanksAbility(BaseUnit& unit, Ptr<const IProtectedFlanksDefinition> definition, DizaBattleState& state);
    ProtectedFlanksAbility(BaseUnit& unit, Board& board, float damageBonus);

    const float DamageBonus;

    AbilityTypes Type() const override { return AbilityTypes::ProtectedFlanks; }
};
ABILITY(ProtectedFlanksAbility, ProtectedFlanks, 14)

struct IThickSkinDefinition : IAbilityDefinition {
    double DamageBonus = 0;

    Value::List Numbers() const override { return {Percent(DamageBonus)}; }
};

class ThickSkinSOConfig final : public AbilitySOConfig<IThickSkinDefinition, AbilityTypes::ThickSkin> {
public:
    ThickSkinSOConfig() { DamageBonus = 0.3; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

/// Archers deal less damage to the unit.
class ThickSkinAbility final : public Ability, public IPassiveAbility {
public:
    ThickSkinAbility(BaseUnit& unit, Ptr<const IThickSkinDefinition> definition, DizaBattleState&)
        : ThickSkinAbility(unit, definition->DamageBonus) {}
    ThickSkinAbility(BaseUnit& unit, double damageBonus);

    const double DamageBonus;

    AbilityTypes Type() const override { return AbilityTypes::ThickSkin; }
};
ABILITY(ThickSkinAbility, ThickSkin, 22)

struct IWeAreLegionDefinition : IAbilityDefinition {
    float DamageBonus = 0;

    Value::List Numbers() const override { return {Percent(DamageBonus)}; }
};

class WeAreLegionSoConfig final : public AbilitySOConfig<IWeAreLegionDefinition, AbilityTypes::WeAreLegion> {
public:
    WeAreLegionSoConfig() { DamageBonus = 0.1f; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

/// The unit deals more damage for each ally next to it.
class WeAreLegionAbility final : public Ability, public IPassiveAbility, public IInitializeWithState {
public:
    WeAreLegionAbility(BaseUnit& unit, Ptr<const IWeAreLegionDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::WeAreLegion; }
    void Initialize(DizaBattleState& state) override;

private:
    Ptr<const IWeAreLegionDefinition> _definition;
    Board& _board;
};
ABILITY(WeAreLegionAbility, WeAreLegion, 48)

}  // namespace BattleLogic
