#pragma once
#include "base/Ptr.h"
#include "base/numbers.h"
#include "rules/logic/damage/DamageParts.h"
#include "rules/logic/damage/DamageTypes.h"
#include <span>
#include <string>
#include <vector>

namespace BattleLogic {

/// One part of a damage computation. It is exact if its amount, minimum and maximum are equal.
class DamagePart {
public:
    constexpr DamagePart(DamagePartType type, float percentage, int32_t amount, int32_t min, int32_t max,
                         DamagePartApplyType apply)
        : _type(type), _percentage(percentage), _amount(amount), _min(min), _max(max), _applyType(apply) {}
    /// Creates the base part of direct damage.
    explicit constexpr DamagePart(int32_t baseAmount)
        : DamagePart(DamagePartType::Base, 0, baseAmount, baseAmount, baseAmount, DamagePartApplyType::NotApply) {}
    static constexpr DamagePart Share(DamagePartType type, float percentage, DamagePartApplyType apply) {
        return {type, percentage, 0, 0, 0, apply};
    }
    static constexpr DamagePart Exact(DamagePartType type, int32_t amount, DamagePartApplyType apply) {
        return {type, 0, amount, amount, amount, apply};
    }

    /// Returns a copy with another amount. If the part is exact, its minimum and maximum change as well.
    DamagePart WithAmount(int32_t newAmount) const;
    /// Returns a copy with its amount truncated, its minimum rounded down and its maximum rounded up. The percentage
    /// stays the same.
    DamagePart Multiplied(float multiplier) const;

    DamagePartType Type() const { return _type; }
    float Percentage() const { return _percentage; }
    int32_t Amount() const { return _amount; }
    int32_t Min() const { return _min; }
    int32_t Max() const { return _max; }
    DamagePartApplyType ApplyType() const { return _applyType; }
    bool IsExact() const { return _amount == _min && _amount == _max; }

    std::string ToString() const;
    friend bool operator==(const DamagePart&, const DamagePart&) = default;

    /// Returned by modifiers that don't apply.
    static const DamagePart None;

private:
    DamagePartType _type;
    float _percentage;  // a factor for PostMultiplicative, a share of the base for AdditivePercentage
    int32_t _amount;
    int32_t _min;  // used for the lowest outcome
    int32_t _max;  // used for the highest outcome
    DamagePartApplyType _applyType;
};

inline constexpr DamagePart DamagePart::None{DamagePartType::Other, 0, 0, 0, 0, DamagePartApplyType::AdditiveAmount};

using DamagePartList = std::vector<DamagePart>;

/// Returns null if there is no part of this type.
const DamagePart* FirstOfType(const DamagePartList& parts, DamagePartType type);
/// Returns one part for each type with the sum of its amounts, in order of first appearance.
DamagePartList GroupedByType(const DamagePartList& parts);

/// The predicted damage of an attack, from its lowest to its highest outcome.
struct DamagePrediction {
    int32_t Min = 0;
    int32_t Max = 0;
    int32_t AvgCrit = 0;
    int32_t AvgLightning = 0;
    BattleLogic::DamageType DamageType = BattleLogic::DamageType::Physical;
    // Shared with the computation, which may still add parts. Null for plain estimates.
    Ptr<DamagePartList> MinDamageParts;
    Ptr<DamagePartList> MaxDamageParts;
    bool IsHeal = false;  // if true, the numbers are hit points that the target gains

    static DamagePrediction Zero() { return {}; }
    static DamagePrediction Heal(int32_t min, int32_t max) {
        return {.Min = min, .Max = max, .DamageType = BattleLogic::DamageType::Magical, .IsHeal = true};
    }

    /// Returns the number by which computer players compare attacks.
    int32_t ExpectedValue() const;
};

/// An itemized damage computation: an ordered list of parts, and the rules for adding them up.
class DamageResult {
public:
    enum class AmountType { Actual, Min, Max };

    /// The types of parts that ApplyBonusMultiplier doesn't change.
    static constexpr DamagePartTypes IgnoreBonusMultiplier{DamagePartType::Base, DamagePartType::Critical,
                                                           DamagePartType::Lightning, DamagePartType::Class};

    DamageResult();

    /// Returns the total of the actual outcome.
    int32_t Final() const;
    /// Returns the amount of the first Base part. Throws if there is none.
    int32_t Base() const;
    const DamagePartList& Parts() const { return *_parts; }
    const Ptr<DamagePartList>& SharedParts() const { return _parts; }

    /// Returns the total of the actual, lowest or highest outcome. Throws if a sum exceeds 32 bits.
    int32_t Compute(AmountType amountType) const;
    static int32_t GetAmount(const DamagePart& part, AmountType amountType);

    /// Adds a part. A share of the base is converted into an amount, using the base of the last total that was
    /// computed.
    void Add(const DamagePart& part) { Append(Process(part)); }
    void AddRange(std::span<const DamagePart> parts);
    /// Removes the first part of the same type, and adds this one at the end. Throws if there is no part of this type.
    void Replace(const DamagePart& part);
    template <class Predicate>
    void KeepOnly(Predicate keep) {
        std::erase_if(Renew(), [&](const DamagePart& part) { return !keep(part); });
    }
    void Clear();
    /// Multiplies the first part of this type and moves it to the end. Does nothing if there is none.
    void Multiply(DamagePartType type, float multiplier);
    /// Multiplies all parts in place.
    void Multiply(float multiplier);
    /// Increases bonuses and decreases penalties.
    void ApplyBonusMultiplier(double bonusMultiplier);

    /// Multiplies a bonus, or divides a penalty. A multiplier of 0 leaves penalties unchanged.
    static int32_t ScaledBonus(int32_t amount, double multiplier) {
        if (amount > 0) return Truncate(multiplier * amount);
        return multiplier == 0 ? amount : Truncate(amount / multiplier);
    }

    DamagePart Process(const DamagePart& part) const;
    int32_t ComputeAdditivePercentageAmount(const DamagePart& part) const;
    static bool IgnoreBonus(const DamagePart& part);

    DamagePrediction CreatePrediction(DamageType damageType) const;
    std::string ToString() const;

private:
    void Append(const DamagePart& part);
    /// Returns the list for changes that must not affect existing predictions.
    DamagePartList& Renew();

    Ptr<DamagePartList> _parts;
    mutable bool _cached = false;
    mutable int32_t _final = 0;
    // These belong to the last total that was computed.
    mutable int32_t _base = 0;
    mutable int32_t _additiveAmounts = 0;
    mutable int32_t _additivePercentages = 0;
};

}  // namespace BattleLogic
