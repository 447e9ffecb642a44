/*
 * Carries out attacks, kills, health trades and heals, and predicts their results. Apply changes
 * the battle, Foresee writes the expected outcome into a Forecast, and MyDamagePrediction returns
 * a damage range. The attack classes differ mainly in the stats function and the multiplier that
 * they pass through Options to the attacker. Apply and Foresee of an action are written
 * separately, so a change to one has to be matched in the other.
 */
#include "rules/logic/actions/AttackActions.h"
#include "base/format.h"
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/abilities/spells/SoulTradeAbility.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/Forecast.h"
#include <algorithm>
#include <cmath>

namespace BattleLogic {

namespace {

/// The number of the attacker's animation that turns a unit to dust.
constexpr int DustAnimation = 3;

// Runs within the initialiser of the base class, so a null attacker is refused before any part of
// the action has been built.
Link<BaseUnit> MustExist(Link<BaseUnit> attacker) {
    if (!attacker) throw DizaGameModelException("Attacker cannot be null");
    return attacker;
}

}  // namespace

AttackAction::AttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double bonus, double preMultiplier,
                           int animationID, DamageType damageType)
    : YieldAction(MustExist(attacker)),
      Attacker(attacker),
      Target(target),
      bonus(bonus),
      damageType(damageType),
      _preMultiplier(preMultiplier),
      _animationID(animationID) {}

void AttackAction::Apply(DizaBattleState& state) {
    ApplyInternal(state);
    // Listeners find the attack already carried out. If ApplyInternal throws, they are not called.
    OnAfterAttack.Raise(state);
}

void AttackAction::Foresee(Forecast& forecast) {
    if (!Target) return;
    // The blow is entered before the followers are asked, so they add to a forecast that already
    // contains it. Without after-attack steps they are not asked at all.
    forecast.Attack(*Attacker, *Target, Blow());
    if (AfterAttackSteps.empty()) return;
    for (const Link<IPassiveAbility> ability : Attacker->PassiveAbilities)
        if (const Link<IForeseenFollower> follower = ability.As<IForeseenFollower>())
            follower->ForeseeAttack(forecast, *Target);
}

AttackOptions AttackAction::Options(StatsFunction statsModifier, double preMultiplier, DamageType damageType,
                                    int animationID) const {
    // The bonus comes from the action itself, while the other values are arguments, so a subclass
    // can replace them without changing its fields.
    return {.DamageBonus = bonus,
            .StatsModifier = std::move(statsModifier),
            .PreMultiplier = preMultiplier,
            .DamageType = damageType,
            .AnimationID = animationID};
}

DamagePrediction AttackAction::MyDamagePrediction(ITile& attackerTile, const StatsFunction& modifier) {
    // The tile is passed separately because the attacker need not stand there yet: AttackRules
    // rates a move and an attack from the target of the move.
    return Attacker->DamagePrediction(*Target, Options(modifier, _preMultiplier, damageType), &attackerTile,
                                      Target->CurrentTile());
}

std::string AttackAction::ToString() const {
    return Format("[AttackAction: Attacker={0}, Target={1}, Bonus={2} Premultiplier={3}]",
                  {TextOf(Attacker), TextOf(Target), bonus, _preMultiplier});
}

// Magical attacks

std::string MagicalAttackAction::ToString() const {
    return Format("[MagicalAttackAction: Attacker={0}, Target={1}]", {TextOf(Attacker), TextOf(Target)});
}

// Attacks without critical hits

NoCritsAttackAction::NoCritsAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double bonus,
                                         double preMultiplier, DamageType damageType)
    : AttackAction(attacker, target, bonus, 1, 0, damageType), _preMultiplier(preMultiplier) {}

DamagePrediction NoCritsAttackAction::MyDamagePrediction(ITile& attackerTile, const StatsFunction&) {
    // The modifier of the caller is ignored in favour of the one without critical hits. The
    // multiplier is the field of this class; the base class was given 1.
    return Attacker->DamagePrediction(*Target, Options(NoCriticalModifier::ModifierFunc, _preMultiplier, damageType),
                                      &attackerTile, Target->CurrentTile());
}

NoCritsPhysicalAttackAction::NoCritsPhysicalAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double bonus,
                                                         double preMultiplier)
    : AttackAction(attacker, target, bonus), _preMultiplier(preMultiplier) {}

DamagePrediction NoCritsPhysicalAttackAction::MyDamagePrediction(ITile& attackerTile, const StatsFunction&) {
    // The damage type is fixed here and not read from the damageType field.
    return Attacker->DamagePrediction(*Target,
                                      Options(NoCriticalModifier::ModifierFunc, _preMultiplier, DamageType::Physical),
                                      &attackerTile, Target->CurrentTile());
}

// Attacks with a given damage

SpecificAttackAction::SpecificAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, int damage,
                                           DamageType damageType, double bonus, bool ignoreHeightBonus,
                                           bool ignoreAttackRating)
    : AttackAction(attacker, target, bonus, 1, 0, damageType),
      _damage(damage),
      _ignoreHeightBonus(ignoreHeightBonus),
      _ignoreAttackRating(ignoreAttackRating) {}

StatsFunction SpecificAttackAction::Wrapper() const {
    // The function captures this action and reads Target only when it is called. It must therefore
    // not outlive the action, and Target must not be null by then.
    return [this](const Ptr<const IStats>& stats) {
        return Make<SpecificDamageModifier>(stats, _damage, *Target, _ignoreHeightBonus, _ignoreAttackRating);
    };
}

DamagePrediction SpecificAttackAction::MyDamagePrediction(ITile& attackerTile, const StatsFunction&) {
    // The modifier of the caller is replaced by the wrapper, which brings in the given damage. The
    // multiplier of 1 leaves that damage unscaled.
    return Attacker->DamagePrediction(*Target, Options(Wrapper(), 1, damageType), &attackerTile, Target->CurrentTile());
}

std::string SpecificAttackAction::ToString() const {
    return Format("[SpecificAttackAction: Attacker={0}, Target={1}, Damage={2}]",
                  {TextOf(Attacker), TextOf(Target), _damage});
}

// Actions without an attack roll

RawKillAction::RawKillAction(Link<BaseUnit> attacker, BaseUnit& target, int animationID, DamageType damageType)
    : YieldAction(MustExist(attacker)),
      _attacker(attacker),
      _target(target),
      _animationID(animationID),
      _damageType(damageType) {}

void RawKillAction::Apply(DizaBattleState&) { _attacker->RawKill(_target, _animationID); }

void RawKillAction::Foresee(Forecast& forecast) {
    // A kill takes exactly what the target has left, so with 30 HP both the least and the most
    // damage are 30.
    forecast.Damage(_attacker, _target, _target.HP(), _target.HP(), _damageType);
}

DamagePrediction RawKillAction::MyDamagePrediction(ITile&, const StatsFunction&) {
    return {.Min = _target.HP(), .Max = _target.HP(), .DamageType = _damageType};
}

std::string RawKillAction::ToString() const {
    return Format("[RawKillAction: Attacker={0}, Target={1}, DamageType={2}]",
                  {TextOf(_attacker), _target.ToString(), _damageType});
}

ReturnToDustAction::ReturnToDustAction(BaseUnit& attacker, BaseUnit& target,
                                       Ptr<const IReturnToDustDefinition> definition)
    : YieldAction(&attacker), _attacker(attacker), _target(target), _definition(std::move(definition)) {}

bool ReturnToDustAction::Kills() const { return _definition->HPPercentage > _target.DamageSystem().HPPercentage(); }

void ReturnToDustAction::Apply(DizaBattleState&) {
    if (Kills())
        _attacker.RawKill(_target, DustAnimation);
    else
        _attacker.RawAttack(_target, _definition->DamageType, _definition->DamagePercentage, DustAnimation);
}

void ReturnToDustAction::Foresee(Forecast& forecast) {
    // Makes the same choice as Apply and uses the same damage type and percentage, so that the
    // forecast fits the later result.
    const auto [least, most] = Kills() ? std::pair(_target.HP(), _target.HP()) : forecast.Range(_attacker, [this] {
        return _attacker.RawDamage(_target, _definition->DamageType, _definition->DamagePercentage);
    });
    forecast.Damage(_attacker, _target, least, most, _definition->DamageType);
}

DamagePrediction ReturnToDustAction::MyDamagePrediction(ITile&, const StatsFunction&) {
    if (Kills()) return {.Min = _target.HP(), .Max = _target.HP(), .DamageType = DamageType::Physical};
    return _attacker.RawDamagePrediction(_target, _definition->DamagePercentage, _definition->DamageType);
}

SoulTradeAction::SoulTradeAction(BaseUnit& caster, BaseUnit& target, Ptr<const ISoulTradeDefinition> definition)
    : YieldAction(&caster), _caster(caster), _target(target), _definition(std::move(definition)) {}

void SoulTradeAction::Apply(DizaBattleState& state) {
    // Both shares are read before either unit changes; otherwise the second unit would receive the
    // new share of the first. With a minimum of 0.5, a caster at 0.25 and a target at 0.75, both
    // with 100 original HP, the caster rises to 0.75 and gains 50. The target falls only to 0.5
    // and loses 25.
    const float ofTarget = std::max(_target.DamageSystem().HPPercentage(), _definition->MinPercentage);
    const float ofCaster = std::max(_caster.DamageSystem().HPPercentage(), _definition->MinPercentage);
    ApplyHealthChange(_caster, ofTarget, state);
    ApplyHealthChange(_target, ofCaster, state);
}

void SoulTradeAction::ApplyHealthChange(BaseUnit& unit, float share, DizaBattleState& state) {
    const DamageSystem& stack = unit.DamageSystem();
    const float current = stack.HPPercentage();
    const float change = std::abs((current - share) * static_cast<float>(stack.OriginalHP()));
    const int32_t amount = Truncate(change);
    // Only a real gain heals. Equal shares take the path below with an amount of 0.
    if (share > current) {
        unit.Heal(amount);
        return;
    }
    unit.TakeDamage(amount, &_caster, {});
    // Comes after TakeDamage because the event also tells whether the unit has died.
    if (const auto dispatcher = state.EventDispatcher())
        dispatcher->Emit<DamageReceivedEvent>(DamageReceivedEventType::SoulTrade, unit, amount, stack.IsDead(),
                                              DamagePartList{DamagePart(amount)});
}

HealAfterAttackAction::HealAfterAttackAction(BaseUnit& unit) : YieldAction(&unit), _unit(unit) {
    // Listening starts in the constructor, so the action has to exist before the attack whose
    // damage it returns as health. It ends with the first attack, so a later one cannot overwrite
    // the amount.
    _recording = unit.OnUnitAttacked.Listen([this](const Ptr<UnitAttackedEvent>& attack) {
        _attackDamage = attack->Damage;
        _recording.End();
    });
}

void HealAfterAttackAction::Apply(DizaBattleState&) { _unit.Heal(_attackDamage); }

void HealAfterAttackAction::Foresee(Forecast& forecast) {
    // No real attack takes place in a forecast, so the recorded damage cannot be used. The last
    // hit stands in for it, and the blow must therefore be entered first: a hit of 8 to 12 gives a
    // heal of 8 to 12.
    forecast.Heal(_unit, forecast.LastHit().Min, forecast.LastHit().Max);
}

std::string HealAfterAttackAction::ToString() const {
    return Format("[HealAfterAttackAction: Unit={0}]", {_unit.ToString()});
}

AttackedEmptyTileAction::AttackedEmptyTileAction(TileObject& unit, ITile& to, DizaBattleState& state)
    : YieldAction(&unit), To(&to), _state(state) {}

void AttackedEmptyTileAction::Apply(DizaBattleState&) {
    // Uses the state given to the constructor, not the argument, so that state must outlive the
    // action. Without a dispatcher nothing happens.
    if (const auto dispatcher = _state.EventDispatcher())
        dispatcher->Emit<AttackedEmptyTileEvent>(Source->AsUnit(), *To);
}

std::string AttackedEmptyTileAction::ToString() const {
    return Format("[AttackedEmptyTileAction: Source={0}, To={1}]", {TextOf(Source), TextOf(To)});
}

}  // namespace BattleLogic
