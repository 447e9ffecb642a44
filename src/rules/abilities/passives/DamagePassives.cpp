#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/AbilityModifiers.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/PlayerAction.h"

namespace BattleLogic {

BloodFrenzyAbility::BloodFrenzyAbility(BaseUnit& unit, double activateIfBelowHP, double damageBonus)
    : Ability(unit), ActivateIfBelowHP(activateIfBelowHP), DamageBonus(damageBonus) {
    unit.OnHitEventHandler.Add(this, &BloodFrenzyAbility::OnHit);
}

void BloodFrenzyAbility::OnHit() {
    const DamageSystem& stack = Owner().DamageSystem();
    if (_activated || stack.IsDead()) return;
    if (ActivateIfBelowHP < static_cast<double>(stack.HP()) / stack.OriginalHP()) return;
    _activated = true;
    Owner().Report<BloodFrenzyActivatedEvent>(Owner());
    Owner().AddDamageBonus(Make<BloodFrenzyDamageModifier>(Owner(), DamageBonus));
}

DeviousStepAbility::DeviousStepAbility(BaseUnit& unit, DizaBattleState& state, double damageReductionFactor,
                                       int numAffectedAttacksPerTurn)
    : Ability(unit),
      DamageReductionFactor(damageReductionFactor),
      _state(state),
      _numAffectedAttacksPerTurn(numAffectedAttacksPerTurn),
      _modifier(Make<DeviousStepDamageModifier>(unit, damageReductionFactor)) {
    unit.OnAddToBoardEventHandler.AddAction(this, &DeviousStepAbility::OnAddToBoard);
    unit.OnRemoveFromBoardEventHandler.AddAction(this, &DeviousStepAbility::OnRemoveFromBoard);
    unit.OnHitEventHandler.Add(this, &DeviousStepAbility::OnHit);
}

void DeviousStepAbility::OnAddToBoard() {
    _state.OnTurnChangedEventHandler.AddAction(this, &DeviousStepAbility::OnTurnChanged);
    OnTurnChanged(_state);
}

void DeviousStepAbility::OnRemoveFromBoard() {
    _state.OnTurnChangedEventHandler.RemoveAction(this, &DeviousStepAbility::OnTurnChanged);
}

void DeviousStepAbility::OnTurnChanged(DizaBattleState& state) {
    Owner().RemoveDamageBonus(_modifier);
    if (Owner().Owner() == &state.CurrentPlayer()) return;
    _turnsLeft = _numAffectedAttacksPerTurn;
    Owner().AddDamageBonus(_modifier);
}

void DeviousStepAbility::OnHit() {
    if (--_turnsLeft <= 0) Owner().RemoveDamageBonus(_modifier);
}

EmbraceThePain::EmbraceThePain(BaseUnit& owner, double amount) : Ability(owner), Amount(amount) {
    owner.AddDamageBonus(Make<EmbraceThePainDamageModifier>(owner, Amount));
}

EternalServitudeAbility::EternalServitudeAbility(BaseUnit& unit, Ptr<const IEternalServitudeDefinition> definition,
                                                 DizaBattleState& state)
    : Ability(unit), _definition(std::move(definition)), _state(state) {
    PassiveAbilityExtensions::AddPassiveHook(
        unit, [this](DizaBattleState& started) { Initialize(started); }, state);
}

void EternalServitudeAbility::Initialize(DizaBattleState&) { Owner().DamagePartsModifiers.push_back(this); }

void EternalServitudeAbility::Modify(DamageResult& damageResult, bool isForecast) {
    const float highest = (_definition->MaxBonus + 1) * static_cast<float>(damageResult.Base());
    const int32_t excess = damageResult.Final() - FloorToInt(highest);
    if (excess <= 0) return;
    damageResult.Add(DamagePart::Exact(DamagePartType::EternalServitude, -excess, DamagePartApplyType::PostAdditive));
    if (isForecast) return;
    _state.ActionSideEffects.PushAction(
        Make<GenericAction>(Owner().Owner(), [this] { Owner().Report<EternalServitudeEvent>(_definition, Owner()); }));
}

EvasionAbility::EvasionAbility(BaseUnit& unit, float damageBonus) : Ability(unit), DamageBonus(damageBonus) {
    Install();
}

void EvasionAbility::Install() { Owner().AddDamageBonus(Make<EvasionDamageModifier>(DamageBonus, Owner())); }

MasterOfPlains::MasterOfPlains(BaseUnit& unit, double damageBonus) : Ability(unit), DamageBonus(damageBonus) {
    unit.AddDamageBonus(Make<MasterOfPlainsDamageModifier>(unit, DamageBonus));
}

ProtectedFlanksAbility::ProtectedFlanksAbility(BaseUnit& unit, Ptr<const IProtectedFlanksDefinition> definition,
                                               DizaBattleState& state)
    : ProtectedFlanksAbility(unit, state.Board(), static_cast<float>(definition->DamageBonus)) {}

ProtectedFlanksAbility::ProtectedFlanksAbility(BaseUnit& unit, Board& board, float damageBonus)
    : Ability(unit), DamageBonus(damageBonus) {
    unit.AddDamageBonus(Make<ProtectedFlanksDamageModifier>(DamageBonus, unit, board));
}

ThickSkinAbility::ThickSkinAbility(BaseUnit& unit, double damageBonus) : Ability(unit), DamageBonus(damageBonus) {
    unit.AddDamageBonus(Make<ThickSkinDamageModifier>(unit, DamageBonus));
}

WeAreLegionAbility::WeAreLegionAbility(BaseUnit& unit, Ptr<const IWeAreLegionDefinition> definition,
                                       DizaBattleState& state)
    : Ability(unit), _definition(std::move(definition)), _board(state.Board()) {
    PassiveAbilityExtensions::AddPassiveHook(
        unit, [this](DizaBattleState& started) { Initialize(started); }, state);
}

void WeAreLegionAbility::Initialize(DizaBattleState&) {
    Owner().AddDamageBonus(Make<WeAreLegionDamageModifier>(_definition, Owner(), _board));
}

}  // namespace BattleLogic
