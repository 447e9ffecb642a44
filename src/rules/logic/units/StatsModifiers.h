/*
 * Offers two ways to change the fighting values of a unit. Modifiers are battle objects whose
 * Affect takes statistics and returns the ones to use instead, so the result of one can feed the
 * next. Decorators wrap statistics for a single attack and override a few getters, while the
 * others pass through. Overriding modifiers replace a value and hide what came before, whereas
 * adding and multiplying ones build on it, so the order in which they are applied can matter.
 */
#pragma once
#include "rules/logic/BattleObjects.h"
#include "rules/logic/units/Stats.h"

namespace BattleLogic {

// A forward declaration is enough here, because this header only holds a reference to the unit;
// the source file includes the full class.
class BaseUnit;

/// A buff or debuff that changes the statistics of its unit.
class IStatsModifier : public BattleObject {
public:
    virtual std::string Name() const = 0;
    // Must leave the given statistics as they are. The result may be the same pointer if nothing
    // changes, so callers can't count on a new object.
    virtual Ptr<const IStats> Affect(const Ptr<const IStats>& stats) const = 0;
    /// Returns true if this is a buff for a unit with these statistics.
    virtual bool IsHelpful(const IStats& stats) const = 0;
};

/// Prevents other modifiers from being added to its unit.
class IImmuneModifier : public IStatsModifier {
public:
    // Only answers the question and changes nothing, since it is const; side effects belong in
    // OnTrigger.
    virtual bool IsImmuneTo(const IStatsModifier& modifier) const = 0;
    /// Called after it has prevented one.
    virtual void OnTrigger() = 0;
};

/// A named modifier that changes a copy of the statistics.
class NamedBuff : public IStatsModifier {
public:
    std::string Name() const override { return _name; }
    Ptr<const IStats> Affect(const Ptr<const IStats>& stats) const override;

protected:
    explicit NamedBuff(std::string name) : _name(std::move(name)) {}
    // Receives the private copy made by Affect, so implementations may overwrite values freely and
    // need to set only what they change.
    virtual void Change(Stats& stats) const = 0;

private:
    std::string _name;
};

// Replaces the chance instead of adding to it: 0.2 on a unit with 0.5 lowers it to 0.2, and
// IsHelpful is then false.
class CritHitChanceBuff final : public NamedBuff {
public:
    CritHitChanceBuff(std::string name, double critHitChance)
        : NamedBuff(std::move(name)), _newCritHitChance(critHitChance) {}
    // An equal chance still counts as helpful.
    bool IsHelpful(const IStats& stats) const override { return _newCritHitChance >= stats.CriticalHitChance(); }

private:
    void Change(Stats& stats) const override { stats.SetCriticalHitChance(_newCritHitChance); }
    double _newCritHitChance;
};

// Replaces the lightning jump chance by the same rules as CritHitChanceBuff.
class LightningJumpChanceBuff final : public NamedBuff {
public:
    LightningJumpChanceBuff(std::string name, double lightningJumpChance)
        : NamedBuff(std::move(name)), _newLightningJumpChance(lightningJumpChance) {}
    bool IsHelpful(const IStats& stats) const override {
        return _newLightningJumpChance >= stats.LightningJumpChance();
    }

private:
    void Change(Stats& stats) const override { stats.SetLightningJumpChance(_newLightningJumpChance); }
    double _newLightningJumpChance;
};

// Adds to the movement, so several of these add up. The increase may be negative, which makes it a
// debuff.
class MovementIncreasedBuff final : public NamedBuff {
public:
    MovementIncreasedBuff(std::string name, int increase) : NamedBuff(std::move(name)), _addMovementPoints(increase) {}
    // Depends on the sign alone, so the unit's statistics are not needed; an increase of 0 counts
    // as helpful.
    bool IsHelpful(const IStats&) const override { return _addMovementPoints >= 0; }

private:
    // The sum has no lower bound here: movement 2 with an increase of -3 gives -1.
    void Change(Stats& stats) const override { stats.SetMovement(stats.Movement() + _addMovementPoints); }
    int _addMovementPoints;
};

// Sets the movement to a fixed value. Not final, and MovementImmuneBuff recognises this type
// together with its subclasses.
class MovementOverrideDebuff : public NamedBuff {
public:
    MovementOverrideDebuff(std::string name, int value) : NamedBuff(std::move(name)), _newMovement(value) {}
    int NewMovement() const { return _newMovement; }
    // Takes effect at the next Affect; statistics that were already returned keep the old value.
    void SetNewMovement(int value) { _newMovement = value; }
    // The comparison is strict, unlike in the other overrides: a unit with movement 3 that is set
    // to 3 is not helped.
    bool IsHelpful(const IStats& stats) const override { return stats.Movement() < _newMovement; }

private:
    void Change(Stats& stats) const override { stats.SetMovement(_newMovement); }
    int _newMovement;
};

// Replaces the range, even by a smaller one. IsHelpful compares with the range before the change.
class RangeOverrideBuff final : public NamedBuff {
public:
    RangeOverrideBuff(std::string name, int value) : NamedBuff(std::move(name)), _newRange(value) {}
    bool IsHelpful(const IStats& stats) const override { return _newRange >= stats.Range(); }

private:
    void Change(Stats& stats) const override { stats.SetRange(_newRange); }
    int _newRange;
};

// Scales the multiplier that is already there, so buffs combine by multiplication: 1.5 and then 2
// on a base of 1 give 3. A base of 0 would stay 0.
class MultiplyBonusesMultiplierBuff final : public NamedBuff {
public:
    MultiplyBonusesMultiplierBuff(std::string name, double multiplier)
        : NamedBuff(std::move(name)), _multiplier(multiplier) {}
    bool IsHelpful(const IStats&) const override { return _multiplier >= 1.0; }

private:
    void Change(Stats& stats) const override { stats.SetBonusesMultiplier(stats.BonusesMultiplier() * _multiplier); }
    double _multiplier;
};

/// Prevents changes of its unit's movement range.
class MovementImmuneBuff final : public IImmuneModifier {
public:
    // The callback may be empty; OnTrigger checks for that before it calls.
    explicit MovementImmuneBuff(std::function<void()> onTrigger) : _onTrigger(std::move(onTrigger)) {}
    std::string Name() const override { return "MovementImmuneBuff"; }
    // Returns the same pointer without a copy, because the effect lies in IsImmuneTo and not in
    // the values.
    Ptr<const IStats> Affect(const Ptr<const IStats>& stats) const override { return stats; }
    bool IsHelpful(const IStats&) const override { return true; }
    bool IsImmuneTo(const IStatsModifier& modifier) const override;
    void OnTrigger() override;

private:
    std::function<void()> _onTrigger;
};

/// Increases most statistics by one, for experiments.
class MockStatModifier final : public IStatsModifier {
public:
    std::string Name() const override { return "MockStatModifier"; }
    Ptr<const IStats> Affect(const Ptr<const IStats>& stats) const override;
    bool IsHelpful(const IStats&) const override { return true; }
};

// Decorators for single attacks

/// Prevents critical hits.
class NoCriticalModifier final : public StatsDecorator {
public:
    using StatsDecorator::StatsDecorator;
    // Has the signature of StatsFunction, so it can be passed wherever one is expected.
    static Ptr<const IStats> ModifierFunc(const Ptr<const IStats>& stats);

    int32_t CriticalHitBonusDamage() const override { return 0; }
    double CriticalHitChance() const override { return 0; }
};

/// Multiplies and truncates all damage values, and prevents critical hits.
class MultiplyBaseDamagesModifier final : public StatsDecorator {
public:
    // The factor applies to the values that are overridden below. DamageMinFlat and DamageMaxFlat
    // are not among them and pass through unscaled.
    MultiplyBaseDamagesModifier(Ptr<const IStats> internalStats, double factor)
        : StatsDecorator(std::move(internalStats)), factor(factor) {}

    int32_t DamageMin() const override;
    int32_t DamageMax() const override;
    int32_t LightningHitBonusDamageMin() const override;
    int32_t LightningHitBonusDamageMax() const override;
    int32_t CriticalHitBonusDamage() const override;
    double CriticalHitChance() const override { return 0; }

private:
    const double factor;
};

/// Sets the base damage to a fixed value.
class SpecificDamageModifier final : public StatsDecorator {
public:
    // Keeps a reference to the target, which must therefore outlive this object.
    SpecificDamageModifier(Ptr<const IStats> internalStats, int damage, BaseUnit& target, bool ignoreHeightBonus,
                           bool ignoreAttackRating)
        : StatsDecorator(std::move(internalStats)),
          damage(damage),
          ignoreHeightBonus(ignoreHeightBonus),
          ignoreAttackRating(ignoreAttackRating),
          target(target) {}

    // The damage goes into the flat values, which count once for the stack. A damage of 50 thus
    // stays 50 for ten soldiers, and equal minimum and maximum leave no spread.
    int32_t DamageMin() const override { return 0; }
    int32_t DamageMax() const override { return 0; }
    int32_t DamageMinFlat() const override { return damage; }
    int32_t DamageMaxFlat() const override { return damage; }
    bool IgnoreHeightBonus() const override { return ignoreHeightBonus; }
    /// If the attack rating is ignored, attack equals the target's defence, so that the two cancel out.
    double Attack() const override;

private:
    const int damage;
    const bool ignoreHeightBonus;
    const bool ignoreAttackRating;
    BaseUnit& target;
};

}  // namespace BattleLogic
