/*
 * Turns attacks into lists of damage parts and then into lost hit points. ComputeDamageTo serves
 * real blows and previews alike, and its purpose argument decides whether and how the defender's
 * own parts modifiers take part. DealDamageTo applies a finished result and reports it, either as
 * an attack or as received damage. Damage without a roll starts in FixedDamage and skips the
 * multipliers and bonuses, but shares the closing steps in PostProcess. The list of multipliers
 * travels beside the result, because both the closing parts and the attack event need it.
 */
#include "rules/events/AttackEvents.h"
#include "rules/logic/GameStateEventDispatcher.h"
#include "rules/logic/units/BaseUnit.h"
#include <algorithm>

// Computes and deals the damage of units. The order of the steps and the places where fractions are truncated are part
// of the rules.

namespace BattleLogic {

namespace {

/// Adds a part that shows how much of the damage comes from the multiplier of this type.
void AddPartOfMultiplier(DamageResult& result, const std::vector<DamageMultiplier>& multipliers, DamagePartType type) {
    const int32_t damage = result.Final();
    const auto found = std::find_if(multipliers.begin(), multipliers.end(),
                                    [&](const DamageMultiplier& multiplier) { return multiplier.Type == type; });
    // A type that is not in the list counts as multiplier 0 and gives a bonus of -1, so it adds no
    // part, just like a multiplier of 1 or less.
    const double bonus = (found == multipliers.end() ? 0.0 : found->Multiplier) - 1;
    // Divides the multiplier out again to find its share. With 150 damage and a multiplier of 1.5,
    // the bonus is 0.5, the damage without it is 100, and the part is 50.
    if (bonus > 0)
        result.Add(
            DamagePart::Exact(type, Truncate(bonus * (damage / (bonus + 1))), DamagePartApplyType::AdditiveAmount));
}

// Adds the closing parts. The multipliers may be empty, as for fixed damage; then there is no Lock
// or Weakness part.
void PostProcess(DamageResult& result, const std::vector<DamageMultiplier>& multipliers, const BaseUnit& defender) {
    // The loss can't exceed the hit points that are left: 120 damage against 80 HP gives a Capped
    // part of 80.
    const int32_t loss = std::min(result.Final(), defender.HP());
    result.Add(DamagePart::Exact(DamagePartType::Capped, loss, DamagePartApplyType::NotApply));
    AddPartOfMultiplier(result, multipliers, DamagePartType::Lock);
    AddPartOfMultiplier(result, multipliers, DamagePartType::Weakness);
    result.Add(DamagePart::Exact(DamagePartType::Final, result.Final(), DamagePartApplyType::NotApply));
}

}  // namespace

DamagePartList BaseUnit::Attack(BaseUnit& defender, const AttackOptions& options) {
    std::vector<DamageMultiplier> multipliers;
    const Ptr<DamageResult> result =
        ComputeDamageTo(DamagePurpose::Blow, *CurrentTile(), *defender.CurrentTile(), multipliers, defender, options);
    // A result without parts means that there was nothing to attack, for example because the
    // defender was already dead. Then no damage is dealt and no event is sent.
    if (!result->Parts().empty()) DealDamageTo(defender, options.DamageType, options.AnimationID, result, multipliers);
    return result->Parts();
}

// Works in a fixed order: roll, multipliers, additive bonuses, tile, filters, scaling of bonuses,
// the defender's modifiers, closing parts. The multipliers are an output that is refilled on each
// call. The tiles are parameters so that a prediction can assume other positions.
Ptr<DamageResult> BaseUnit::ComputeDamageTo(DamagePurpose purpose, ITile& attackerTile, ITile& defenderTile,
                                            std::vector<DamageMultiplier>& multipliers, BaseUnit& defender,
                                            const AttackOptions& options) {
    // Cleared before the early returns, so that a reused list can't keep entries of an earlier
    // attack.
    multipliers.clear();
    if (defender._damageSystem->IsDead()) return Make<DamageResult>();
    // A unit explodes after its death, and a target may have left the board by then.
    if (!Board() && !defender.Board()) return Make<DamageResult>();

    // Must stay in scope until the end, because dice refers to its content when the attack has a
    // StatsModifier.
    std::optional<BattleLogic::DamageSystem> modified;
    if (options.StatsModifier) modified.emplace(_damageSystem->WithModifiedStats(options.StatsModifier));
    BattleLogic::DamageSystem& dice = modified ? *modified : *_damageSystem;
    // Taken from the chosen system, so a StatsModifier also governs the bonus multiplier and the
    // ignored parts below.
    const Ptr<const IStats> stats = dice.UnitStats();

    const Ptr<DamageResult> result = dice.DamageAgainst(*defender._damageSystem, options.DamageType);
    result->Multiply(DamagePartType::Class, static_cast<float>(stats->BonusesMultiplier()));
    const double product = ComputeMultipliers(*stats, defender, attackerTile, options.PreMultiplier, multipliers);
    result->Multiply(static_cast<float>(product));
    // The common base of the bonuses that follow, so they don't build on each other. With 80 basic
    // damage, a DamageBonus of 0.25 adds 20, no matter which parts were added before it.
    const int32_t basicDamage = result->Final();

    const auto addBonuses = [&](const std::vector<Ptr<IDamagePartModifier>>& modifiers) {
        for (const Ptr<IDamagePartModifier>& modifier : modifiers) {
            const DamagePart part =
                modifier->GetDamagePart(basicDamage, *this, attackerTile, defender, defenderTile, options.DamageType);
            // A part is left out only if its amount and its percentage are both 0.
            if (part.Amount() != 0 || part.Percentage() != 0) result->Add(part);
        }
    };
    addBonuses(_additiveBonusModifiers);
    // A unit that hits itself would otherwise count the same modifiers twice.
    if (&defender != this) addBonuses(defender._additiveBonusModifiers);
    if (options.DamageBonus != 0)
        result->Add(DamagePart::Exact(DamagePartType::Other, RoundToInt(basicDamage * options.DamageBonus),
                                      DamagePartApplyType::AdditiveAmount));

    // One of the two boards exists, since the check at the top returned if both were missing. The
    // attacker's own board has priority.
    BattleLogic::Board& board = Board() ? *Board() : *defender.Board();
    attackerTile.ComputeDamageResult(*result, board, defenderTile, options.DamageType, this);
    // One side with IgnoreHeightBonus is enough. The filter has to follow the steps that add
    // parts, or later ones would escape it.
    if (stats->IgnoreHeightBonus() || defender._damageSystem->UnitStats()->IgnoreHeightBonus())
        result->KeepOnly([](const DamagePart& part) { return part.Type() != DamagePartType::Downhill; });
    if (const DamagePartTypes ignored = stats->IgnoreBonuses(); !ignored.IsEmpty())
        result->KeepOnly([&](const DamagePart& part) { return !ignored.Has(part.Type()); });
    // Comes after the filters, so it works on the parts that are left.
    result->ApplyBonusMultiplier(stats->BonusesMultiplier());
    // An estimate leaves these modifiers out. A forecast includes them but tells them that no real
    // hit takes place, so that they can avoid using themselves up.
    if (purpose != DamagePurpose::Estimate)
        defender.ApplyDamagePartsModifiers(*result, purpose == DamagePurpose::Forecast);
    PostProcess(*result, multipliers, defender);
    return result;
}

// Returns the product of the initial value and the multipliers of both units. Starting from 1,
// multipliers of 1.5 and 0.8 give 1.2. The initial value itself is not added to the list.
double BaseUnit::ComputeMultipliers(const IStats& unitStats, BaseUnit& defender, ITile& attackerTile,
                                    double initialMultiplier, std::vector<DamageMultiplier>& multipliers) {
    const DamagePartTypes ignored = unitStats.IgnoreBonuses();
    double product = initialMultiplier;
    for (const BaseUnit* unit : {this, &defender})
        for (const Ptr<IDamagePostMultiplier>& modifier : unit->_multiplicativeBonusModifiers) {
            const DamageMultiplier multiplier =
                modifier->GetDamageMultiplier(*this, attackerTile, defender, *defender.CurrentTile());
            // Skipped before both steps below, so an ignored multiplier neither changes the damage
            // nor appears in the event.
            if (ignored.Has(multiplier.Type)) continue;
            multipliers.push_back(multiplier);
            product *= multiplier.Multiplier;
        }
    return product;
}

// Each modifier sees the result as the previous one left it, so their order can matter. Changes to
// the list during the loop count from the next call on.
void BaseUnit::ApplyDamagePartsModifiers(DamageResult& result, bool isForecast) {
    const auto modifiers = DamagePartsModifiers;  // copied, because a modifier may remove itself when it is used up
    for (const Link<IDamagePartsModifier> modifier : modifiers) modifier->Modify(result, isForecast);
}

// Expects a finished result, since its total is applied without further calculation.
void BaseUnit::DealDamageTo(BaseUnit& defender, DamageType damageType, int animationID, const Ptr<DamageResult>& result,
                            const std::vector<DamageMultiplier>& multipliers) {
    const int32_t total = result->Final();
    const auto report = [&] {
        // The sign of the ID selects the report: 0 and above mean an attack with an animation,
        // negative values stand for a type of received damage.
        if (animationID >= 0)
            DispatchAttackEvent(defender, total, damageType, result->Parts(), true, multipliers, animationID);
        else
            Report<DamageReceivedEvent>(DamageReceivedEventTypeExtensions::FromAnimationID(animationID), defender,
                                        total, defender._damageSystem->IsDead(), result->Parts());
    };
    // The report is passed by reference and itself refers to local variables, so it must not be
    // kept beyond this call. It reads IsDead when it runs, not when it is created.
    defender.TakeDamage(total, this, std::cref(report));
}

void BaseUnit::DispatchAttackEvent(BaseUnit& defender, int32_t totalDamage, DamageType type,
                                   const DamagePartList& parts, bool triggerPostEvents,
                                   const std::vector<DamageMultiplier>& postMultipliers, int animationID) {
    // Set before the check for a dispatcher, so the value is also kept when nobody receives
    // events.
    _lastDamageDealt = totalDamage;
    const auto dispatcher = EventDispatcher();
    if (!dispatcher) return;
    const auto attacked =
        Make<UnitAttackedEvent>(*this, defender, totalDamage, type, defender._damageSystem->IsDead(), animationID);
    attacked->DamageParts = GroupedByType(parts);
    attacked->PostMultipliers = postMultipliers;
    // Modifiers that wait for the attack are told before the event goes out, so whatever they emit
    // themselves comes first.
    for (const Ptr<IDamagePartModifier>& modifier : _additiveBonusModifiers)
        if (auto* waiting = dynamic_cast<IBeforeAttackEventDispatcher*>(modifier.Get())) waiting->OnBeforeAttack();
    dispatcher->EmitEvent(attacked);
    // Raised after the event was emitted, with the same event object. Without a dispatcher this is
    // not reached.
    if (triggerPostEvents) OnUnitAttacked.Raise(attacked);
}

// Damage without an attack roll

Ptr<DamageResult> BaseUnit::FixedDamage(int32_t amount, BaseUnit& defender, bool isForecast) {
    const auto result = Make<DamageResult>();
    result->Add(DamagePart(amount));
    defender.ApplyDamagePartsModifiers(*result, isForecast);
    PostProcess(*result, {}, defender);
    return result;
}

// The event type travels as an animation ID, and DealDamageTo turns a negative ID back into an
// event type for its report.
Ptr<DamageResult> BaseUnit::DealDirectDamage(int32_t baseDamage, BaseUnit& defender, DamageType damageType,
                                             DamageReceivedEventType eventType) {
    const Ptr<DamageResult> result = FixedDamage(baseDamage, defender);
    DealDamageTo(defender, damageType, DamageReceivedEventTypeExtensions::ToAnimationID(eventType), result, {});
    return result;
}

// The unit is source and target at once. It reports the given event type itself instead of going
// through DealDamageTo.
Ptr<DamageResult> BaseUnit::GetDirectDamage(int32_t baseDamage, DamageReceivedEventType eventType) {
    const Ptr<DamageResult> result = FixedDamage(baseDamage, *this);
    const int32_t total = result->Final();
    const auto report = [&] {
        Report<DamageReceivedEvent>(eventType, *this, total, _damageSystem->IsDead(), result->Parts());
    };
    TakeDamage(total, this, std::cref(report));
    return result;
}

void BaseUnit::RawAttack(BaseUnit& defender, DamageType damageType, float multiplier, int animationID) {
    RawAttackInternal(defender, RawDamage(defender, damageType, multiplier), animationID);
}

// The damage type selects which defence value counts. The result is rounded down after the
// multiplication: 25 with a multiplier of 1.5 gives 37.
int32_t BaseUnit::RawDamage(BaseUnit& defender, DamageType damageType, float multiplier) {
    const int32_t defense = defender._damageSystem->GetDefenseValue(damageType);
    const float raw = static_cast<float>(_damageSystem->CalculateRawDamage(defender._damageSystem.Get(), defense));
    return FloorToInt(raw * multiplier);
}

// Uses the current hit points as the amount, which still passes through the defender's modifiers.
void BaseUnit::RawKill(BaseUnit& defender, int animationID) { RawAttackInternal(defender, defender.HP(), animationID); }

void BaseUnit::RawAttackInternal(BaseUnit& defender, int32_t damage, int animationID) {
    // The check comes before FixedDamage, so a dead defender's modifiers are not run for nothing.
    if (!defender._damageSystem->IsDead())
        DealDamageTo(defender, DamageType::Physical, animationID, FixedDamage(damage, defender), {});
}

// Predictions

int32_t BaseUnit::ComputeAttackDamage(BaseUnit& defender, const AttackOptions& options) {
    // Needs a name to last until the method returns; an unnamed temporary would be gone before the
    // damage is computed.
    const auto snapshot = BattleLogic::DamageSystem::Snapshot({_damageSystem.Get(), defender._damageSystem.Get()});
    std::vector<DamageMultiplier> multipliers;
    return ComputeDamageTo(DamagePurpose::Estimate, *CurrentTile(), *defender.CurrentTile(), multipliers, defender,
                           options)
        ->Final();
}

// An empty tile link stands for the current tile of that unit, so a move can be judged before it
// is made.
DamagePrediction BaseUnit::DamagePrediction(BaseUnit& defender, const AttackOptions& options, Link<ITile> attackerTile,
                                            Link<ITile> defenderTile) {
    const auto snapshot = BattleLogic::DamageSystem::Snapshot({_damageSystem.Get(), defender._damageSystem.Get()});
    std::vector<DamageMultiplier> multipliers;
    return ComputeDamageTo(DamagePurpose::Estimate, attackerTile ? *attackerTile : *CurrentTile(),
                           defenderTile ? *defenderTile : *defender.CurrentTile(), multipliers, defender, options)
        ->CreatePrediction(options.DamageType);
}

// Goes straight to the damage system, so the bonus modifiers of the two units are not consulted
// here.
DamagePrediction BaseUnit::RawDamagePrediction(BaseUnit& defender, float multiplier, DamageType damageType) {
    return _damageSystem->RawDamagePrediction(defender._damageSystem->GetDefenseValue(damageType), damageType,
                                              multiplier);
}

// Has no defender, so only the unit's own roll and the given multiplier count. A roll of 15 with
// 1.5 gives 22, because the fraction is cut off.
int32_t BaseUnit::ComputeFakeAttackDamage(double preMultiplier, const StatsFunction& statsModifier) {
    const auto snapshot = BattleLogic::DamageSystem::Snapshot({_damageSystem.Get()});
    const int32_t roll = statsModifier ? _damageSystem->WithModifiedStats(statsModifier).PhysicalDamageAgainst()
                                       : _damageSystem->PhysicalDamageAgainst();
    return Truncate(roll * preMultiplier);
}

// Includes the defender's parts modifiers, unlike ComputeAttackDamage. A dead defender gives 0.
int32_t BaseUnit::ForeseenDamage(BaseUnit& defender, const AttackOptions& options) {
    std::vector<DamageMultiplier> multipliers;
    const Ptr<DamageResult> result = ComputeDamageTo(DamagePurpose::Forecast, *CurrentTile(), *defender.CurrentTile(),
                                                     multipliers, defender, options);
    return result->Parts().empty() ? 0 : result->Final();
}

// Asks what this unit would lose to direct damage. The true marks a forecast for its own
// modifiers.
int32_t BaseUnit::ForeseenLoss(int32_t directDamage) { return FixedDamage(directDamage, *this, true)->Final(); }

// Lists bonuses without applying them. Only offensive modifiers of the first list and defensive
// ones of the second count, and parts of 0 are kept, unlike in ComputeDamageTo.
DamagePartList BaseUnit::CalculateAdditiveBonuses(const std::vector<Ptr<IDamagePartModifier>>& attackerModifiers,
                                                  const std::vector<Ptr<IDamagePartModifier>>& defenderModifiers,
                                                  int32_t baseDamage, BaseUnit& unit, ITile& attackerTile,
                                                  BaseUnit& defender, ITile& defenderTile, DamageType type) {
    DamagePartList parts;
    const auto add = [&](const std::vector<Ptr<IDamagePartModifier>>& modifiers, ModifierType side) {
        for (const Ptr<IDamagePartModifier>& modifier : modifiers)
            if (Has(modifier->ModifierType(), side))
                parts.push_back(modifier->GetDamagePart(baseDamage, unit, attackerTile, defender, defenderTile, type));
    };
    add(attackerModifiers, ModifierType::Offensive);
    add(defenderModifiers, ModifierType::Defensive);
    return parts;
}

}  // namespace BattleLogic
