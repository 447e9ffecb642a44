/*
 * Models a stack of soldiers as a count plus the hit points of the front one, and rolls or
 * estimates the damage it deals. A roll starts a new DamageResult, draws the base, critical and
 * lightning damage in that order, and records each as a part. The draws come from a generator that
 * the stack only refers to, so their number and order decide what later rolls yield. Estimates use
 * the same statistics and limits without drawing. RandomSnapshot lets callers make real rolls and
 * then put the generators back.
 */
#include "rules/logic/damage/DamageSystem.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/damage/CounterTable.h"
#include <algorithm>
#include <cmath>

namespace BattleLogic {

namespace {

/// Chances above this value always succeed, without a roll.
constexpr double Certain = 0.99f;
/// Estimates treat chances from this value on as certain.
constexpr double CertainInEstimates = 0.999;

/// Returns the hit points of one soldier for use as a divisor. Throws if they are 0.
int32_t Divisor(const IStats& stats) {
    const int32_t hp = stats.HP();
    // Callers divide by this value as an integer, which would be undefined for 0.
    if (hp == 0) throw DizaGameModelException("A soldier has no hit points");
    return hp;
}

int32_t SoldiersWith(int32_t hp, int32_t hpOfOne) {
    // A wounded soldier still counts as one: 240 hit points at 100 each make 3 soldiers. A double
    // holds each 32-bit integer exactly.
    return CeilToInt(static_cast<double>(hp) / static_cast<double>(hpOfOne));
}

}  // namespace

RandomSnapshot::RandomSnapshot(std::initializer_list<DamageSystem*> participants) {
    size_t at = 0;
    for (const DamageSystem* participant : participants) {
        DetRNG& generator = participant->RandomGenerator();
        // There is room for two participants. For a third, at() throws std::out_of_range.
        _kept.at(at++) = {&generator, generator};
    }
}

void RandomSnapshot::Restore() {
    // The kept states survive this call, so the destructor also undoes rolls made after an early
    // Restore. Slots without a participant have no generator and are skipped.
    for (const Kept& kept : _kept)
        if (kept.generator) kept.generator->CopyFrom(kept.state);
}

DamageSystem::DamageSystem(Ptr<const IStats> unitStats, int32_t stackSize, DetRNG& generator, UnitClass unitClass)
    : _unitStats(std::move(unitStats)),
      _unitsLeft(stackSize),
      _randomGenerator(&generator),
      _class(unitClass),
      _residualHP(_unitStats->HP() + _unitStats->HPFlat()),
      _damageResult(Make<DamageResult>()) {
    // HP() needs the members above, so it runs in the body. The flat bonus goes to the front
    // soldier: 10 soldiers of 100 with a bonus of 20 start with 1020.
    _originalHP = HP();
}

// The stack

int32_t DamageSystem::HP() const {
    const int32_t hpOfOne = _unitStats->HP();
    // Each soldier behind the front one counts in full: 3 soldiers of 100 with 40 left on the
    // front one give 300 + 40 - 100 = 240.
    return hpOfOne * _unitsLeft + _residualHP - hpOfOne;
}

float DamageSystem::HPPercentage() const { return static_cast<float>(HP()) / static_cast<float>(_originalHP); }

int32_t DamageSystem::OriginalUnits() const { return Divide(_originalHP, Divisor(*_unitStats)); }

void DamageSystem::DealDamage(int32_t damage) {
    // Damage equal to the front soldier's hit points kills it, so that case goes on below.
    if (_residualHP > damage) {
        _residualHP -= damage;
        return;
    }
    const int32_t hpOfOne = Divisor(*_unitStats);
    const int32_t rest = damage - _residualHP;
    // The 1 is the front soldier. With 3 soldiers of 100, 40 left on the front one and 150 damage,
    // the rest is 110: two soldiers die, and the last keeps 100 - 10 = 90. Excess damage can push
    // the count below 0.
    _unitsLeft -= 1 + Divide(rest, hpOfOne);
    _residualHP = hpOfOne - Remainder(rest, hpOfOne);
}

int32_t DamageSystem::KillsEstimation(int32_t damage) const {
    // Uses the same arithmetic as DealDamage but changes nothing. The count isn't capped at the
    // soldiers left.
    return damage < _residualHP ? 0 : Divide(damage - _residualHP, Divisor(*_unitStats)) + 1;
}

int32_t DamageSystem::HealEstimation(double healPercentage) const {
    // The percentage refers to the original strength, not to the present one, and the result never
    // exceeds that strength.
    return std::min(_originalHP, HP() + RoundToInt(_originalHP * healPercentage));
}

int32_t DamageSystem::RisenEstimation(int32_t healAmount) const {
    // With 240 of 500 hit points in 3 soldiers of 100, healing 100 gives 340, which takes 4
    // soldiers, so 1 rises.
    return SoldiersWith(std::min(_originalHP, HP() + healAmount), Divisor(*_unitStats)) - _unitsLeft;
}

int32_t DamageSystem::Heal(double healPercentage) {
    const int32_t hpOfOne = Divisor(*_unitStats);
    const int32_t before = HP();
    const int32_t after = HealEstimation(healPercentage);
    // A total within one soldier's hit points leaves exactly one soldier, who then holds all of
    // it.
    _unitsLeft = after <= hpOfOne ? 1 : SoldiersWith(after, hpOfOne);
    _residualHP = after - hpOfOne * (_unitsLeft - 1);
    return after - before;
}

void DamageSystem::Heal(int32_t healAmount, int32_t& hpHealed, int32_t& unitsHealed) {
    const int32_t hpOfOne = Divisor(*_unitStats);
    const int32_t before = HP();
    const int32_t unitsBefore = _unitsLeft;
    // HP() is negative after excess damage, and healing has to make up for that first: from -60,
    // healing 100 leads to 40 and one soldier.
    const int32_t after = std::min(_originalHP, before + healAmount);
    _unitsLeft = SoldiersWith(after, hpOfOne);
    _residualHP = after - hpOfOne * (_unitsLeft - 1);
    hpHealed = after - before;
    unitsHealed = _unitsLeft - unitsBefore;
}

// The attack

int32_t DamageSystem::DamageMin() const {
    // The count can be negative after excess damage. Without the lower bound of 0, it would reduce
    // the flat damage.
    return _unitStats->DamageMinFlat() + _unitStats->DamageMin() * std::max(_unitsLeft, 0);
}

int32_t DamageSystem::DamageMax() const {
    return _unitStats->DamageMaxFlat() + _unitStats->DamageMax() * std::max(_unitsLeft, 0);
}

int32_t DamageSystem::GetDefenseValue(DamageType type) const {
    return type == DamageType::Magical ? _unitStats->Resist() : _unitStats->Defense();
}

double DamageSystem::EffectivenessMultiplier(int32_t defenseValue) const {
    if (defenseValue == 0) throw DizaGameModelException("defenseValue is Zero");
    const double ratio = _unitStats->Attack() / defenseValue;
    // With the default limits, an attack of 300 against a defence of 100 counts as 1.5 instead of
    // 3.
    return ratio < MinMultiplier ? MinMultiplier : ratio > MaxMultiplier ? MaxMultiplier : ratio;
}

int32_t DamageSystem::CalculateDamage(const DamageSystem* other, int32_t defenseValue) {
    // A new object leaves the results of earlier rolls intact for whoever still holds them.
    _damageResult = Make<DamageResult>();
    // Without an opponent the defence value isn't read, so PhysicalDamageAgainst() can pass -1.
    const double multiplier = other ? EffectivenessMultiplier(defenseValue) : 1.0;
    const int32_t base = RandomDamage(multiplier);
    const int32_t criticalBonus = CriticalBonusDamage();
    if (base >= 1 && other)
        if (const auto part = DecimateDamagePart(*other)) _damageResult->Add(*part);
    const int32_t critical = AddChanceDamage(_unitStats->CriticalHitChance(), multiplier, DamagePartType::Critical,
                                             criticalBonus, criticalBonus);
    const int32_t lightning =
        AddChanceDamage(_unitStats->LightningJumpChance(), multiplier, DamagePartType::Lightning,
                        _unitStats->LightningHitBonusDamageMin(), _unitStats->LightningHitBonusDamageMax());
    // The class factor is missing from this sum and takes effect only in the result's Final().
    // Base 100, a class factor of 1.5 and a critical hit of 30 return 130, while Final() gives
    // 180.
    return critical + base + lightning;
}

const Ptr<DamageResult>& DamageSystem::DamageAgainst(const DamageSystem& other, DamageType type) {
    CalculateDamage(&other, other.GetDefenseValue(type));
    // This refers to the member itself, so the next roll changes what the reference shows. Copy
    // the pointer to keep a result.
    return _damageResult;
}

int32_t DamageSystem::PhysicalDamageAgainst(const DamageSystem& other) {
    return CalculateDamage(&other, other._unitStats->Defense());
}

int32_t DamageSystem::MagicalDamageAgainst(const DamageSystem& other) {
    return CalculateDamage(&other, other._unitStats->Resist());
}

int32_t DamageSystem::CalculateRawDamage(const DamageSystem* other, int32_t defenseValue) {
    _damageResult = Make<DamageResult>();
    return RandomDamage(other ? EffectivenessMultiplier(defenseValue) : 1.0);
}

int32_t DamageSystem::RandomDamage(double multiplier) {
    const int32_t min = DamageMin();
    const int32_t max = DamageMax();
    // The limits are rounded outward so that they enclose the rounded amount: 15 to 25 times 1.5
    // gives limits of 22 and 38. The part goes into the current result, so callers create a new
    // one first.
    const int32_t amount = RoundToInt(Roll(min, max) * multiplier);
    _damageResult->Add({DamagePartType::Base, 0, amount, FloorToInt(min * multiplier), CeilToInt(max * multiplier),
                        DamagePartApplyType::NotApply});
    return amount;
}

int32_t DamageSystem::AddChanceDamage(double hitChance, double multiplier, DamagePartType type, int32_t damageMin,
                                      int32_t damageMax) {
    const bool isCertain = hitChance > Certain;
    // A certain hit skips the chance roll, so it draws one number less than an uncertain hit that
    // succeeds.
    if (!isCertain && !RollChanceHit(hitChance)) return 0;
    const int32_t amount = RoundToInt(Roll(damageMin, damageMax) * multiplier);
    // Lowest and highest outcome of a prediction only include hits that are certain.
    const int32_t min = isCertain ? FloorToInt(damageMin * multiplier) : 0;
    const int32_t max = isCertain ? CeilToInt(damageMax * multiplier) : 0;
    // PostAdditive keeps the class factor from scaling this hit. An uncertain hit that rolls 14 is
    // stored with limits of 0, so it adds to the actual total but not to a prediction's range.
    _damageResult->Add({type, 0, amount, min, max, DamagePartApplyType::PostAdditive});
    return amount;
}

int32_t DamageSystem::CriticalBonusDamage() const {
    return HasFeatureNewCritCalculationEvo1 ? CalculateNewCriticalBonusDamage() : _unitStats->CriticalHitBonusDamage();
}

int32_t DamageSystem::CalculateNewCriticalBonusDamage() const {
    // The full size of a summoned regiment is 0. It may still strike back after its last soldier has died.
    const float share =
        _unitsLeft > 0 ? static_cast<float>(_unitsLeft) / static_cast<float>(_unitStats->FullyRecoveredStackSize()) : 0;
    // The lower bound of 1 keeps the logarithm from going below 0, or to minus infinity for an
    // empty stack.
    const float percent = std::max(1.0f, share * 100.0f);
    // The last digits of a logarithm differ between machines. Rounding gives all of them the same battle.
    const double logarithm = RoundHalfEven(std::log10(static_cast<double>(percent)), 12);
    // With the default limits, a full stack gives 0.5 * 2 = 1, a tenth of it 0.5 * 1 = 0.5, and
    // one percent or less is raised from 0 to 0.1. A bonus of 200 is then worth 200, 100 or 20.
    const double factor =
        std::min(CriticalDamageMaximumPercentage, std::max(CriticalDamageMinimumPercentage, 0.5 * logarithm));
    return RoundToInt(factor * _unitStats->CriticalHitBonusDamage());
}

std::optional<DamagePart> DamageSystem::DecimateDamagePart(const DamageSystem& other) const {
    if (!CounterTable::Counters(_class, other._class)) return {};
    // The bonus becomes a factor on the whole running sum: 0.25 turns into 1.25.
    return DamagePart::Share(DamagePartType::Class, static_cast<float>(_unitStats->DecimateBonus()) + 1.0f,
                             DamagePartApplyType::PostMultiplicative);
}

int32_t DamageSystem::DecimateDamage(const DamageSystem& other, int32_t effectiveDamage) const {
    // Gives the same bonus as a separate amount, as the estimates need it: 0.25 of 100 is 25.
    return CounterTable::Counters(_class, other._class) ? RoundToInt(_unitStats->DecimateBonus() * effectiveDamage) : 0;
}

bool DamageSystem::RollChanceHit(double chance) {
    // The dice are tested first, so loaded dice fail without advancing the generator.
    return _dice == Dice::Fair && chance >= _randomGenerator->NextDouble();
}

int32_t DamageSystem::Roll(int32_t lowest, int32_t highest) {
    return _dice == Dice::Lowest    ? lowest
           : _dice == Dice::Highest ? highest
                                    : _randomGenerator->Next(lowest, highest + 1);
}

DamageSystem DamageSystem::WithModifiedStats(const StatsFunction& modifier) const {
    // The constructor gives the copy an unhurt front soldier and takes the present soldiers as its
    // original strength, so its hit points can differ from this unit's.
    DamageSystem modified(modifier(_unitStats), _unitsLeft, *_randomGenerator, _class);
    // Copies only the battle's parameters, which the constructor leaves at their defaults.
    static_cast<DamageParameters&>(modified) = *this;
    // Without this, a copy made inside WithDice would roll fair dice.
    modified._dice = _dice;
    return modified;
}

// Predictions

DamagePrediction DamageSystem::RawDamagePrediction(int32_t defenseValue, DamageType damageType,
                                                   float postMultiplier) const {
    const double multiplier = EffectivenessMultiplier(defenseValue) * static_cast<double>(postMultiplier);
    return {RoundToInt(multiplier * DamageMin()), RoundToInt(multiplier * DamageMax()), 0, 0, damageType, {}, {}};
}

DamagePrediction DamageSystem::DamagePrediction(const DamageSystem& other, int32_t defenseValue,
                                                DamageType damageType) {
    const double multiplier = EffectivenessMultiplier(defenseValue);
    int32_t min = RoundToInt(multiplier * DamageMin());
    int32_t max = RoundToInt(multiplier * DamageMax());
    // Like a real roll, an estimate below 1 gets no class bonus.
    if (min >= 1) {
        const int32_t classMin = DecimateDamage(other, min);
        const int32_t classMax = DecimateDamage(other, max);
        // Limits of 80 and 120 with a bonus of 0.25 gain 20 and 30, so the part holds 25 and the
        // range becomes 100 to 150. Without an advantage, a part of 0 is still added.
        const int32_t average = RoundToInt((classMin + classMax) * 0.5);
        _damageResult->Add(DamagePart::Exact(DamagePartType::Class, average, DamagePartApplyType::AdditiveAmount));
        min += classMin;
        max += classMax;
    }
    const int32_t averageCrit = AverageCritDamage();
    // A hit that counts as certain raises both limits. Any other hit shows up only in the
    // averages.
    if (_unitStats->CriticalHitChance() >= CertainInEstimates) {
        min += averageCrit;
        max += averageCrit;
    }
    if (_unitStats->LightningJumpChance() >= CertainInEstimates) {
        min += _unitStats->LightningHitBonusDamageMin();
        max += _unitStats->LightningHitBonusDamageMax();
    }
    return {min, max, averageCrit, AverageLightningDamage(), damageType, {}, {}};
}

DamagePrediction DamageSystem::PhysicalDamagePrediction(const DamageSystem& other) {
    return DamagePrediction(other, other._unitStats->Defense(), DamageType::Physical);
}

DamagePrediction DamageSystem::MagicalDamagePrediction(const DamageSystem& other) {
    return DamagePrediction(other, other._unitStats->Resist(), DamageType::Magical);
}

int32_t DamageSystem::AverageCritDamage() const {
    // A chance of 0.25 on a bonus of 200 gives 50.
    return RoundToInt(_unitStats->CriticalHitChance() * CriticalBonusDamage());
}

int32_t DamageSystem::AverageLightningDamage() const {
    const double chance = _unitStats->LightningJumpChance();
    // The fraction is dropped here, not rounded: a chance of 0.5 on 10 to 20 gives 7.5 and returns
    // 7.
    return Truncate(
        (chance * _unitStats->LightningHitBonusDamageMin() + chance * _unitStats->LightningHitBonusDamageMax()) * 0.5);
}

DamageEffectiveness DamageSystem::GetEffectiveness(const DamageSystem& other,
                                                   const IDamageEffectivenessSettings& setting,
                                                   DamageType damageType) const {
    const bool counters = CounterTable::Counters(_class, other._class);
    // This ratio is already clamped, so the settings are compared with a value between
    // MinMultiplier and MaxMultiplier.
    const float ratio = static_cast<float>(EffectivenessMultiplier(other.GetDefenseValue(damageType)));
    const bool isStrong = ratio > setting.MaxNeutralEffectiveness();
    if (counters && isStrong) return DamageEffectiveness::DoubleAdvantage;
    // A class advantage outweighs a poor ratio, so a countering unit never gets Neutral or
    // Disadvantage. Ratios equal to either limit of the settings are neutral.
    if (counters || isStrong) return DamageEffectiveness::SingleAdvantage;
    return ratio >= setting.MinNeutralEffectiveness() ? DamageEffectiveness::Neutral
                                                      : DamageEffectiveness::Disadvantage;
}

}  // namespace BattleLogic
