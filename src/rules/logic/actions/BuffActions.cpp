#include "rules/logic/actions/BuffActions.h"
#include "base/format.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/actions/Forecast.h"
#include <algorithm>

namespace BattleLogic {

ExpireBuffAction::ExpireBuffAction(BaseUnit& caster, BaseUnit& target, DizaBattleState& turnSystem,
                                   int expireAfterTurns, bool countOnEachTurnChange)
    : YieldAction(&caster),
      Caster(&caster),
      Target(&target),
      TurnSystem(turnSystem),
      _expireAfterTurns(expireAfterTurns),
      _countOnEachTurnChange(countOnEachTurnChange) {}

void ExpireBuffAction::Apply(DizaBattleState&) {
    AddBuff();
    if (_expireAfterTurns >= 0) AddBuffToTurnSystem();
}

void ExpireBuffAction::RemoveSelf() {
    const Ptr<ExpireBuffAction> self = Self(this);  // the list may hold the last reference
    RemoveBuffFromTurnSystem();
    RemoveBuff();
}

void ExpireBuffAction::OnTurnChanged(DizaBattleState& state) {
    const bool isCounted = _countOnEachTurnChange ? _expireAfterTurns > 0 : Target->Owner() == &state.CurrentPlayer();
    if (isCounted) {
        --_expireAfterTurns;
    } else if (_expireAfterTurns <= 0) {
        RemoveBuffFromTurnSystem();
        Expire();
    }
}

void ExpireBuffAction::AddBuffToTurnSystem() {
    TurnSystem.OnTurnWillChangeEventHandler.AddAction(Self(this), &ExpireBuffAction::OnTurnChanged);
}

void ExpireBuffAction::RemoveBuffFromTurnSystem() {
    TurnSystem.OnTurnWillChangeEventHandler.RemoveAction(this, &ExpireBuffAction::OnTurnChanged);
}

std::vector<Ptr<ExpireBuffAction>> ExpireBuffAction::Running(const DizaBattleState& state) {
    return state.OnTurnWillChangeEventHandler.BoundObjects(&ExpireBuffAction::OnTurnChanged);
}

// Changes of statistics

AddStatsBuffAction::AddStatsBuffAction(BaseUnit& caster, BaseUnit& target, Ptr<IStatsModifier> buff,
                                       DizaBattleState& turnSystem, int expireAfterTurns, bool countOnEachTurnChange)
    : ExpireBuffAction(caster, target, turnSystem, expireAfterTurns, countOnEachTurnChange), Buff(std::move(buff)) {}

bool AddStatsBuffAction::IsHelpful() const { return Buff->IsHelpful(*Target->UnitStats()); }
void AddStatsBuffAction::Foresee(Forecast& forecast) {
    if (Target == Caster) forecast.Assume(*Target, Buff);  // those of others don't count for this cast
}
void AddStatsBuffAction::AddBuff() { Target->AddModifier(Buff); }
void AddStatsBuffAction::RemoveBuff() { Target->RemoveModifier(Buff); }

std::string AddStatsBuffAction::ToString() const {
    return Format("[AddStatsBuffAction: Caster={0}, Target={1}, Buff={2}]",
                  {TextOf(Caster), TextOf(Target), Buff->Name()});
}

// Changes of damage

AddDamageBuffAction::AddDamageBuffAction(BaseUnit& caster, BaseUnit& target,
                                         Ptr<IDamagePostMultiplier> damageMultiplier, DizaBattleState& turnSystem,
                                         int expireAfterTurns, bool countOnEachTurnChange)
    : ExpireBuffAction(caster, target, turnSystem, expireAfterTurns, countOnEachTurnChange),
      _damageMultiplier(std::move(damageMultiplier)) {}

bool AddDamageBuffAction::IsHelpful() const { return _damageMultiplier->IsHelpful(); }
void AddDamageBuffAction::Foresee(Forecast& forecast) { forecast.Assume(*Target, _damageMultiplier); }
void AddDamageBuffAction::AddBuff() { Target->AddDamageBonus(_damageMultiplier); }
void AddDamageBuffAction::RemoveBuff() { Target->RemoveDamageBonus(_damageMultiplier); }

std::string AddDamageBuffAction::ToString() const {
    const IDamagePostMultiplier& multiplier = *_damageMultiplier;
    return Format("[AddDamageBuffAction: Caster={0}, Target={1}, Multiplier={2}]",
                  {TextOf(Caster), TextOf(Target), ReadableName(typeid(multiplier).name())});
}

// Relocation

AddRelocationBuffAction::AddRelocationBuffAction(BaseUnit& caster, BaseUnit& target, bool canBeRelocated,
                                                 DizaBattleState& turnSystem, int expireAfterTurns,
                                                 bool countOnEachTurnChange)
    : ExpireBuffAction(caster, target, turnSystem, expireAfterTurns, countOnEachTurnChange),
      _canBeRelocated(canBeRelocated) {}

void AddRelocationBuffAction::AddBuff() { Target->SetCanBeRelocated(_canBeRelocated); }
void AddRelocationBuffAction::RemoveBuff() { Target->SetCanBeRelocated(!_canBeRelocated); }

std::string AddRelocationBuffAction::ToString() const {
    return Format("[AddRelocationBuffAction: Caster={0}, Target={1}, CanBeRelocated={2}]",
                  {TextOf(Caster), TextOf(Target), _canBeRelocated});
}

// Bleeding

AddMovementDamageBuffAction::AddMovementDamageBuffAction(BaseUnit& caster, BaseUnit& target,
                                                         DizaBattleState& turnSystem, int damage, int expireAfterTurns,
                                                         bool countOnEachTurnChange)
    : ExpireBuffAction(caster, target, turnSystem, expireAfterTurns, countOnEachTurnChange), _damage(damage) {}

void AddMovementDamageBuffAction::AddBuff() {
    if (!Target->ExistsOnBoard())  // the attack has killed it
        return;
    TurnSystem.OnTurnChangedEventHandler.AddAction(Self(this), &AddMovementDamageBuffAction::Bleed);
    Target->OnRemoveFromBoardEventHandler.AddAction(Self(this), &AddMovementDamageBuffAction::OnTargetRemoved);
}

void AddMovementDamageBuffAction::RemoveBuff() {
    TurnSystem.OnTurnChangedEventHandler.RemoveAction(this, &AddMovementDamageBuffAction::Bleed);
    Target->OnRemoveFromBoardEventHandler.RemoveAction(this, &AddMovementDamageBuffAction::OnTargetRemoved);
}

void AddMovementDamageBuffAction::Bleed(DizaBattleState& state) {
    if (!Target->ExistsOnBoard() || Target->Owner() == &state.CurrentPlayer()) return;
    if (_isLastTime) RemoveBuff();
    Target->GetDirectDamage(_damage, DamageReceivedEventType::Bleeding);
    if (const auto dispatcher = TurnSystem.EventDispatcher()) dispatcher->Emit<CheckGameEndEvent>();
}

bool AddMovementDamageBuffAction::IsBleeding(const BaseUnit& unit, const DizaBattleState& state) {
    const auto wounds = state.OnTurnChangedEventHandler.BoundObjects(&AddMovementDamageBuffAction::Bleed);
    return std::ranges::any_of(wounds, [&](const auto& wound) { return wound->Target == &unit; });
}

std::string AddMovementDamageBuffAction::ToString() const {
    return Format("[AddMovementDamageBuffAction: Caster={0}, Target={1}]", {TextOf(Caster), TextOf(Target)});
}

// Removing buffs and units

RemoveBuffAction::RemoveBuffAction(BaseUnit& caster, BaseUnit& buffedUnit, Ptr<IStatsModifier> buff)
    : YieldAction(&caster), Caster(&caster), BuffedUnit(&buffedUnit), Buff(std::move(buff)) {}

void RemoveBuffAction::Apply(DizaBattleState&) { BuffedUnit->RemoveModifier(Buff); }

std::string RemoveBuffAction::ToString() const {
    return Format("[RemoveBuffAction: Caster={0}, BuffedUnit={1}, Buff={2}]",
                  {TextOf(Caster), TextOf(BuffedUnit), Buff->Name()});
}

RemoveAllUnitsWithCondition::RemoveAllUnitsWithCondition(TileObject& unit, Condition condition)
    : YieldAction(&unit), _condition(std::move(condition)) {}

std::vector<Link<BaseUnit>> RemoveAllUnitsWithCondition::GetUnits(DizaBattleState& state, const Condition& condition) {
    std::vector<Link<BaseUnit>> units;
    for (const Link<TileObject> object : state.Board().TileObjects())
        if (const Link<BaseUnit> unit = object->AsUnit(); unit && condition(*unit)) units.push_back(unit);
    return units;
}

Tiles RemoveAllUnitsWithCondition::GetTiles(DizaBattleState& state, const Condition& condition) {
    Tiles tiles;
    for (const Link<BaseUnit> unit : GetUnits(state, condition)) tiles.push_back(unit->CurrentTile());
    return tiles;
}

void RemoveAllUnitsWithCondition::Apply(DizaBattleState& state) {
    for (const Link<BaseUnit> unit : GetUnits(state, _condition)) unit->RemoveUnit();
}

// Fire

AddFireEffectAction::AddFireEffectAction(BaseUnit& unit, ITile& to, DizaBattleState& turnSystem,
                                         double damagePercentage)
    : YieldAction(&unit),
      To(&to),
      Unit(&unit),
      _turnSystem(turnSystem),
      _damageSystem(Make<DamageSystem>(unit.DamageSystem().WithModifiedStats(NoCriticalModifier::ModifierFunc))),
      _damagePercentage(damagePercentage) {}

void AddFireEffectAction::Apply(DizaBattleState&) {
    auto& fire =
        _turnSystem.Objects().Make<FireEffect>(*To, _turnSystem, _damageSystem, *Unit->Owner(), _damagePercentage);
    To->AddTerrainEffect(_turnSystem.Board(), fire);
    if (const auto dispatcher = _turnSystem.EventDispatcher())
        dispatcher->Emit<FireEffectActivatedEvent>(*Unit, *To, fire.TurnsRemaining);
}

void AddFireEffectAction::Foresee(Forecast& forecast) {
    const Link<BaseUnit> unit = TileHelpers::UnitOn(*To, _turnSystem.Board());
    if (!unit) return;
    const auto burn = [&] {
        return FireEffect::Burning(*_damageSystem, _damagePercentage, *To, _turnSystem.Board(), *unit).TotalDamage;
    };
    forecast.Damage({}, *unit, _damageSystem->WithDice(Dice::Lowest, burn),
                    _damageSystem->WithDice(Dice::Highest, burn), DamageType::Magical);
}

std::string AddFireEffectAction::ToString() const {
    return Format("[TerrainEffectAction: Source={0}, To={1}]", {TextOf(Source), TextOf(To)});
}

}  // namespace BattleLogic
