/*
 * Keeps an ordered list of damage parts and turns it into a total for the actual, lowest or
 * highest outcome. New parts pass through Process, which turns a share of the base into an amount,
 * and then through Append, which drops the cached total. Compute leaves the base it used in _base,
 * where Process reads it, so the order of computing and adding matters. Predictions hold the same
 * list as the result: added parts show up in them, while changes made through Renew go to a
 * separate copy.
 */
#include "rules/logic/damage/DamageResult.h"
#include "base/format.h"
#include "rules/logic/DizaGameModelException.h"
#include <algorithm>

namespace BattleLogic {

namespace {

void AddTo(int32_t& sum, int32_t amount) {
    // The builtin reports whether the exact sum fits into 32 bits, so no signed overflow occurs.
    if (__builtin_add_overflow(sum, amount, &sum))
        throw DizaGameModelException("The damage is too high to be summed up");
}

/// Returns a share of this amount, without its fraction.
int32_t ShareOf(int32_t amount, float percentage) { return Truncate(percentage * static_cast<float>(amount)); }

// Taking the list as auto& yields a const iterator for a const list and a writable one otherwise,
// which GroupedByType and Replace need.
auto FirstOf(auto& parts, DamagePartType type) {
    return std::find_if(parts.begin(), parts.end(), [&](const DamagePart& part) { return part.Type() == type; });
}

}  // namespace

// An exact part of 10 set to 15 has limits of 15 too. A part of 10 with limits 8 and 12 becomes 15
// and keeps 8 and 12.
DamagePart DamagePart::WithAmount(int32_t newAmount) const {
    return IsExact() ? DamagePart(_type, _percentage, newAmount, newAmount, newAmount, _applyType)
                     : DamagePart(_type, _percentage, newAmount, _min, _max, _applyType);
}

// Rounding the limits outward can make an exact part inexact: 5 times 1.5 gives the amount 7 with
// limits 7 and 8. WithAmount then no longer moves the limits.
DamagePart DamagePart::Multiplied(float multiplier) const {
    const float amount = static_cast<float>(_amount) * multiplier;
    const float min = static_cast<float>(_min) * multiplier;
    const float max = static_cast<float>(_max) * multiplier;
    return {_type, _percentage, Truncate(amount), FloorToInt(min), CeilToInt(max), _applyType};
}

std::string DamagePart::ToString() const {
    return Format("Type = {0}, Amount = {1}, Min = {2}, Max = {3}, Perc = {4}, Apply = {5}\n",
                  {_type, _amount, _min, _max, _percentage, _applyType});
}

const DamagePart* FirstOfType(const DamagePartList& parts, DamagePartType type) {
    const auto found = FirstOf(parts, type);
    return found == parts.end() ? nullptr : &*found;
}

DamagePartList GroupedByType(const DamagePartList& parts) {
    DamagePartList groups;
    groups.reserve(parts.size());
    for (const DamagePart& part : parts) {
        // The first part of a type supplies the group's percentage and apply type. Later ones
        // contribute only their amounts.
        const auto same = FirstOf(groups, part.Type());
        if (same == groups.end())
            groups.push_back(part);
        else
            *same = same->WithAmount(same->Amount() + part.Amount());
    }
    return groups;
}

// Integer division drops a half: limits 10 and 15 with averages 3 and 2 give 3 + 12 + 2 = 17.
int32_t DamagePrediction::ExpectedValue() const { return AvgCrit + (Min + Max) / 2 + AvgLightning; }

DamageResult::DamageResult() : _parts(Make<DamagePartList>()) {
    _parts->reserve(10);  // enough for most attacks, which avoids further allocations
}

int32_t DamageResult::Final() const {
    if (!_cached) {
        // If this throws, _cached stays false and the next call computes again.
        _final = Compute(AmountType::Actual);
        _cached = true;
    }
    return _final;
}

int32_t DamageResult::Base() const {
    const DamagePart* base = FirstOfType(*_parts, DamagePartType::Base);
    if (!base) throw DizaGameModelException("The damage has no base");
    return base->Amount();
}

int32_t DamageResult::GetAmount(const DamagePart& part, AmountType amountType) {
    switch (amountType) {
    case AmountType::Min:
        return part.Min();
    case AmountType::Max:
        return part.Max();
    default:
        return part.Amount();
    }
}

// Base 100, a share of 0.25, an additive amount of 10, a factor of 1.5 and a PostAdditive 5 give
// 100 + 25 + 10 = 135, then 202.5, truncated to 202, and finally 207.
int32_t DamageResult::Compute(AmountType amountType) const {
    const DamagePart* base = FirstOfType(*_parts, DamagePartType::Base);
    _base = base ? GetAmount(*base, amountType) : 0;
    _additiveAmounts = 0;
    _additivePercentages = 0;
    int32_t after = 0;
    for (const DamagePart& part : *_parts) {
        // Parts marked NotApply match no branch. The usual base part is one of them, because it
        // has already been counted through _base.
        if (part.ApplyType() == DamagePartApplyType::AdditiveAmount)
            AddTo(_additiveAmounts, GetAmount(part, amountType));
        else if (part.ApplyType() == DamagePartApplyType::AdditivePercentage)
            AddTo(_additivePercentages, ShareOf(_base, part.Percentage()));
        else if (part.ApplyType() == DamagePartApplyType::PostAdditive)
            AddTo(after, GetAmount(part, amountType));
    }
    int32_t sum = _base;
    AddTo(sum, _additivePercentages);
    AddTo(sum, _additiveAmounts);
    float running = static_cast<float>(sum);
    // The factors need a second pass, because the sum must be complete first. A factor therefore
    // also covers additive parts that come after it in the list.
    for (const DamagePart& part : *_parts)
        if (part.ApplyType() == DamagePartApplyType::PostMultiplicative) running = part.Percentage() * running;
    AddTo(after, Truncate(running));
    return after;
}

void DamageResult::Append(const DamagePart& part) {
    _cached = false;
    _parts->push_back(part);
}

DamagePartList& DamageResult::Renew() {
    _cached = false;
    // A count of 1 means that nobody else holds the list, so it can be changed without copying.
    if (_parts.Shared().use_count() > 1)  // a prediction shares the list
        _parts = Make<DamagePartList>(*_parts);
    return *_parts;
}

void DamageResult::AddRange(std::span<const DamagePart> parts) {
    // Converting into a separate list first means that `parts` may even view this result's own
    // list, which the insertion could reallocate.
    DamagePartList processed;
    processed.reserve(parts.size());
    for (const DamagePart& part : parts) processed.push_back(Process(part));
    _cached = false;
    _parts->insert(_parts->end(), processed.begin(), processed.end());
}

void DamageResult::Replace(const DamagePart& part) {
    _cached = false;
    const auto replaced = FirstOf(*_parts, part.Type());
    if (replaced == _parts->end())
        throw DizaGameModelException("The damage has no " + std::string(NameOf(part.Type())) + " part to replace");
    const DamagePart added = part;  // copied, because `part` may refer to the replaced one
    _parts->erase(replaced);
    Add(added);
}

void DamageResult::Clear() {
    _cached = false;
    _parts->clear();
}

void DamageResult::Multiply(DamagePartType type, float multiplier) {
    const auto found = FirstOf(*_parts, type);
    // Nothing has changed here, so the cached total stays valid. Otherwise Add resets it.
    if (found == _parts->end()) return;
    const DamagePart multiplied = found->Multiplied(multiplier);
    _parts->erase(found);
    Add(multiplied);
}

void DamageResult::Multiply(float multiplier) {
    _cached = false;
    for (DamagePart& part : *_parts) part = part.Multiplied(multiplier);
}

void DamageResult::ApplyBonusMultiplier(double bonusMultiplier) {
    // With a multiplier of 1.5, a bonus of 10 becomes 15 and a penalty of -9 becomes -6.
    for (DamagePart& part : Renew())
        if (!IgnoreBonus(part)) part = part.WithAmount(ScaledBonus(part.Amount(), bonusMultiplier));
}

// A part made by Share has three zeros and counts as exact, so its limits take the converted
// amount too. Before the first total, _base is 0 and so is that amount.
DamagePart DamageResult::Process(const DamagePart& part) const {
    return part.ApplyType() == DamagePartApplyType::AdditivePercentage
               ? part.WithAmount(ComputeAdditivePercentageAmount(part))
               : part;
}

int32_t DamageResult::ComputeAdditivePercentageAmount(const DamagePart& part) const {
    return ShareOf(_base, part.Percentage());
}

bool DamageResult::IgnoreBonus(const DamagePart& part) {
    return part.ApplyType() == DamagePartApplyType::NotApply || IgnoreBonusMultiplier.Has(part.Type());
}

DamagePrediction DamageResult::CreatePrediction(DamageType damageType) const {
    // Calling Compute directly leaves the cached actual total alone. Critical and lightning hits
    // count only through the limits of their parts, so both averages are 0.
    const int32_t min = Compute(AmountType::Min);
    const int32_t max = Compute(AmountType::Max);
    return {min, max, 0, 0, damageType, _parts, _parts};
}

std::string DamageResult::ToString() const {
    std::string text = "Parts = \n";
    for (const DamagePart& part : *_parts) text += part.ToString();
    return text;
}

}  // namespace BattleLogic
