#pragma once
#include "base/Ptr.h"
#include "base/numbers.h"
#include "battle/logic/damage/DamageTypes.h"
#include <span>
#include <string>
#include <vector>

namespace BattleLogic {

/// One line of a damage computation. Exact when amount, minimum and maximum are the same.
class DamagePart {
public:
    constexpr DamagePart(DamagePartType type, float percentage, int32_t amount, int32_t min, int32_t max,
                         DamagePartApplyType apply)
        : _type(type), _percentage(percentage), _amount(amount), _min(min), _max(max), _applyType(apply) {}
    /// The base of direct damage.
    explicit constexpr DamagePart(int32_t baseAmount)
        : DamagePart(DamagePartType::Base, 0, baseAmount, baseAmount, baseAmount, DamagePartApplyType::NotApply) {}
    static constexpr DamagePart Share(DamagePartType type, float percentage, DamagePartApplyType apply) {
        return {type, percentage, 0, 0, 0, apply};
    }
    static constexpr DamagePart Exact(DamagePartType type, int32_t amount, DamagePartApplyType apply) {
        return {type, 0, amount, amount, amount, apply};
    }

    /// The same with another amount; minimum and maximum follow when the part is exact.
    DamagePart WithAmount(int32_t newAmount) const;
    /// Amount, minimum and maximum scaled: cut off, rounded down and rounded up. The percentage stays.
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

    /// What a modifier answers when it does not apply.
    static const DamagePart None;

private:
    DamagePartType _type;
    float _percentage;  // a factor for PostMultiplicative, a share of the base for AdditivePercentage
    int32_t _amount;
    int32_t _min;  // in the computation of the lowest outcome
    int32_t _max;  // in that of the highest
    DamagePartApplyType _applyType;
};

inline constexpr DamagePart DamagePart::None{DamagePartType::Other, 0, 0, 0, 0, DamagePartApplyType::AdditiveAmount};

using DamagePartList = std::vector<DamagePart>;

/// Null when there is none.
const DamagePart* FirstOfType(const DamagePartList& parts, DamagePartType type);
/// One part for each type, in order of first appearance, with the sum of the amounts.
DamagePartList GroupedByType(const DamagePartList& parts);

/// What an attack would do, from its lowest to its highest outcome.
struct DamagePrediction {
    int32_t Min = 0;
    int32_t Max = 0;
    int32_t AvgCrit = 0;
    int32_t AvgLightning = 0;
    BattleLogic::DamageType DamageType = BattleLogic::DamageType::Physical;
    // Those of the computation itself, which may still grow; none for plain estimates.
    Ptr<DamagePartList> MinDamageParts;
    Ptr<DamagePartList> MaxDamageParts;
    bool IsHeal = false;  // hit points given, not taken; the view marks the target as helped

    static DamagePrediction Zero() { return {}; }
    static DamagePrediction Heal(int32_t min, int32_t max) {
        return {.Min = min, .Max = max, .DamageType = BattleLogic::DamageType::Magical, .IsHeal = true};
    }

    /// The one number by which computer players compare attacks.
    int32_t ExpectedValue() const;
};

/// An itemised damage computation: an ordered list of parts and the rule that sums them up.
class DamageResult {
public:
    enum class AmountType { Actual, Min, Max };

    /// ApplyBonusMultiplier leaves these alone.
    static constexpr DamagePartTypes IgnoreBonusMultiplier{DamagePartType::Base, DamagePartType::Critical,
                                                           DamagePartType::Lightning, DamagePartType::Class};

    DamageResult();

    /// The actual total.
    int32_t Final() const;
    /// The amount of the first Base part; an error when there is none.
    int32_t Base() const;
    const DamagePartList& Parts() const { return *_parts; }
    const Ptr<DamagePartList>& SharedParts() const { return _parts; }

    /// The total of the actual, lowest or highest outcome. A sum beyond 32 bits is an error.
    int32_t Compute(AmountType amountType) const;
    static int32_t GetAmount(const DamagePart& part, AmountType amountType);

    /// A share of the base gets its amount here, from the base of the last total computed.
    void Add(const DamagePart& part) { Append(Process(part)); }
    void AddRange(std::span<const DamagePart> parts);
    /// In place of the first part of the same type, but at the end; an error when there is none.
    void Replace(const DamagePart& part);
    template <class Predicate>
    void KeepOnly(Predicate keep) {
        std::erase_if(Renew(), [&](const DamagePart& part) { return !keep(part); });
    }
    void Clear();
    /// The first part of this type, multiplied and moved to the end; nothing without one.
    void Multiply(DamagePartType type, float multiplier);
    /// Every part, in place.
    void Multiply(float multiplier);
    /// Enlarges bonuses and shrinks penalties.
    void ApplyBonusMultiplier(double bonusMultiplier);

    /// A bonus grows with the multiplier, a penalty shrinks by it; a multiplier of 0 leaves penalties alone.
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
    /// The list for edits that predictions made before don't follow.
    DamagePartList& Renew();

    Ptr<DamagePartList> _parts;
    mutable bool _cached = false;
    mutable int32_t _final = 0;
    // of the last total computed
    mutable int32_t _base = 0;
    mutable int32_t _additiveAmounts = 0;
    mutable int32_t _additivePercentages = 0;
};

}  // namespace BattleLogic
