#pragma once
#include "rules/abilities/IAbility.h"
#include "rules/logic/BattleObjects.h"
#include "rules/logic/damage/DamageTypes.h"

namespace BattleLogic {

class BaseDizaPlayer;
class SimpleRanged;

/// Prefers attacks with high damage, and above all those that kill. It rates both attacks and abilities, without
/// changing the battle or its random generator.
class DamageMaximizer : public BattleObject, public IAttackFitness {
public:
    /// Returns the instance for computer players without preferences of their own.
    static const Ptr<DamageMaximizer>& Instance();

    float Apply(AttackAction& attackAction, ITile& from, DizaBattleState& state) final;
    float Apply(BaseUnit& attacker, BaseUnit& target, ITile& from, const DamagePrediction& damagePrediction,
                Board& board) final;

protected:
    /// Returns true for targets whose attacks count twice.
    virtual bool Prefers(BaseUnit&) const { return false; }
};

class ClassPreference final : public DamageMaximizer {
public:
    explicit ClassPreference(UnitClass klass) : klass(klass) {}

private:
    bool Prefers(BaseUnit& target) const override;

    UnitClass klass;
};

class MeleePreference final : public DamageMaximizer {
    bool Prefers(BaseUnit& target) const override;
};

class RangedPreference final : public DamageMaximizer {
    bool Prefers(BaseUnit& target) const override;
};

/// Prefers to attack the enemies that can deal the most damage to the side's units.
class MaxDamageMinimizer final : public BattleObject, public IAttackFitness {
public:
    explicit MaxDamageMinimizer(BaseDizaPlayer& ai) : AI(ai) {}

    BaseDizaPlayer& AI;

    float Apply(AttackAction& attackAction, ITile& from, DizaBattleState& state) override;
    float Apply(BaseUnit& attacker, BaseUnit& target, ITile& from, const DamagePrediction& damagePrediction,
                Board& board) override;
    float CalculateDamage(BaseUnit& target) const;
    /// Returns the highest damage that the enemy can deal to one of the side's units. Throws if the side has none.
    int32_t MaxDamage(SimpleRanged& enemy) const;
};

}  // namespace BattleLogic
