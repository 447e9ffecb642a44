#pragma once
#include "base/Link.h"
#include "rules/logic/DetRNG.h"
#include "rules/logic/damage/DamageResult.h"
#include "rules/logic/units/Stats.h"
#include <array>
#include <exception>
#include <optional>

namespace BattleLogic {

class ITile;
class DamageSystem;

enum class DamageEffectiveness { Disadvantage, Neutral, SingleAdvantage, DoubleAdvantage };
ENUM_NAMES(DamageEffectiveness, Disadvantage, Neutral, SingleAdvantage, DoubleAdvantage)

/// The limits between which the effectiveness of an attack counts as neutral.
class IDamageEffectivenessSettings {
public:
    virtual ~IDamageEffectivenessSettings() = default;
    virtual float MinNeutralEffectiveness() const = 0;
    virtual float MaxNeutralEffectiveness() const = 0;
};

/// The battle's parameters for computing damage. The battle factory sets them.
struct DamageParameters {
    // Limits of the ratio of attack to defence.
    double MinMultiplier = 0.7;
    double MaxMultiplier = 1.5;
    // Limits of the stack size's factor in the newer critical bonus.
    double CriticalDamageMinimumPercentage = 0.1;
    double CriticalDamageMaximumPercentage = 1.0;
    bool HasFeatureNewCritCalculationEvo1 = false;
};

/// Restores the random generators of an attack's participants, at the latest in its destructor. A prediction therefore
/// never changes the rolls of the real attack, even if it throws.
class RandomSnapshot {
public:
    explicit RandomSnapshot(std::initializer_list<DamageSystem*> participants);
    RandomSnapshot(const RandomSnapshot&) = delete;
    RandomSnapshot& operator=(const RandomSnapshot&) = delete;
    ~RandomSnapshot() { Restore(); }
    void Restore();

private:
    struct Kept {
        Link<DetRNG> generator;
        DetRNG state{0};
    };
    std::array<Kept, 2> _kept;
};

/// How damage is rolled. Loaded dice draw no random numbers, and chances that aren't certain fail.
enum class Dice { Fair, Lowest, Highest };

/// The soldiers of one unit, and the random rolls of its attacks.
class DamageSystem : public DamageParameters {
public:
    /// The generator belongs to the battle and must outlive this object. Throws MissingObject without statistics.
    DamageSystem(Ptr<const IStats> unitStats, int32_t stackSize, DetRNG& generator,
                 UnitClass unitClass = UnitClass::Guardian);

    const Ptr<const IStats>& UnitStats() const { return _unitStats; }
    void SetUnitStats(Ptr<const IStats> stats) { _unitStats = std::move(stats); }
    int32_t UnitsLeft() const { return _unitsLeft; }
    void SetUnitsLeft(int32_t units) { _unitsLeft = units; }
    DetRNG& RandomGenerator() const { return *_randomGenerator; }
    void SetRandomGenerator(DetRNG& generator) { _randomGenerator = &generator; }
    UnitClass Class() const { return _class; }
    void SetClass(UnitClass unitClass) { _class = unitClass; }
    int32_t OriginalHP() const { return _originalHP; }
    void SetOriginalHP(int32_t hp) { _originalHP = hp; }

    // The stack

    /// Returns a value below 1 if the unit is dead. Excess damage makes it negative.
    int32_t HP() const;
    float HPPercentage() const;
    int32_t ResidualHP() const { return _residualHP; }
    bool IsDead() const { return HP() < 1; }
    bool HasDamage() const { return HP() < _originalHP; }
    int32_t OriginalUnits() const;
    void DealDamage(int32_t damage);
    int32_t KillsEstimation(int32_t damage) const;
    int32_t HealEstimation(double healPercentage) const;
    /// Returns the number of soldiers that rise again when the unit gains these hit points.
    int32_t RisenEstimation(int32_t healAmount) const;
    /// Heals by a share of the full strength. Returns the hit points gained.
    int32_t Heal(double healPercentage);
    void Heal(int32_t healAmount, int32_t& hpHealed, int32_t& unitsHealed);

    // The attack

    int32_t DamageMin() const;
    int32_t DamageMax() const;
    int32_t GetDefenseValue(DamageType type) const;
    /// Throws if the defence is 0.
    double EffectivenessMultiplier(int32_t defenseValue) const;
    /// Rolls the damage against another stack, or against none. Each roll creates a new result.
    int32_t CalculateDamage(const DamageSystem* other, int32_t defenseValue);
    const Ptr<DamageResult>& DamageAgainst(const DamageSystem& other, DamageType type);
    int32_t PhysicalDamageAgainst(const DamageSystem& other);
    int32_t MagicalDamageAgainst(const DamageSystem& other);
    int32_t PhysicalDamageAgainst() { return CalculateDamage(nullptr, -1); }
    /// Makes the base roll only.
    int32_t CalculateRawDamage(const DamageSystem* other, int32_t defenseValue);
    /// Returns the result of the last roll.
    const Ptr<DamageResult>& Result() const { return _damageResult; }
    const DamagePartList& DamageParts() const { return _damageResult->Parts(); }

    // The steps of an attack
    int32_t RandomDamage(double multiplier);
    int32_t AddChanceDamage(double hitChance, double multiplier, DamagePartType type, int32_t damageMin,
                            int32_t damageMax);
    /// Uses the formula that is in force for this battle.
    int32_t CriticalBonusDamage() const;
    int32_t CalculateNewCriticalBonusDamage() const;
    std::optional<DamagePart> DecimateDamagePart(const DamageSystem& other) const;
    int32_t DecimateDamage(const DamageSystem& other, int32_t effectiveDamage) const;
    /// Draws one random number.
    bool RollChanceHit(double chance);
    /// Calls the function while the dice are loaded this way.
    template <class Function>
    auto WithDice(Dice dice, const Function& roll) {
        struct Reset {
            Dice& dice;
            ~Reset() { dice = Dice::Fair; }
        } const reset{_dice};
        _dice = dice;
        return roll();
    }

    /// Returns a copy for computing attacks, which must not take damage. It uses the same generator.
    DamageSystem WithModifiedStats(const StatsFunction& modifier) const;
    [[nodiscard]] static RandomSnapshot Snapshot(std::initializer_list<DamageSystem*> participants) {
        return RandomSnapshot(participants);
    }

    // Predictions, which draw no random numbers

    BattleLogic::DamagePrediction RawDamagePrediction(int32_t defenseValue, DamageType damageType,
                                                      float postMultiplier) const;
    /// If the unit's class has an advantage, adds a Class part to the result of the last roll.
    BattleLogic::DamagePrediction DamagePrediction(const DamageSystem& other, int32_t defenseValue,
                                                   DamageType damageType);
    BattleLogic::DamagePrediction PhysicalDamagePrediction(const DamageSystem& other);
    BattleLogic::DamagePrediction MagicalDamagePrediction(const DamageSystem& other);
    int32_t AverageCritDamage() const;
    int32_t AverageLightningDamage() const;
    DamageEffectiveness GetEffectiveness(const DamageSystem& other, const IDamageEffectivenessSettings& setting,
                                         DamageType damageType) const;

private:
    int32_t Roll(int32_t lowest, int32_t highest);

    Ptr<const IStats> _unitStats;
    int32_t _unitsLeft;
    Link<DetRNG> _randomGenerator;
    UnitClass _class;
    int32_t _originalHP = 0;
    int32_t _residualHP = 0;  // hit points of the front soldier
    Ptr<DamageResult> _damageResult;
    Dice _dice = Dice::Fair;
};

}  // namespace BattleLogic
