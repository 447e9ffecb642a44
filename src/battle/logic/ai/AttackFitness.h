#pragma once
#include "battle/abilities/IAbility.h"
#include "battle/logic/BattleObjects.h"
#include "battle/logic/damage/DamageTypes.h"

namespace BattleLogic {

class BaseDizaPlayer;
class SimpleRanged;

/// Wants as much damage as possible, kills most of all. Attacks and abilities are compared by it; it changes nothing
/// and uses up no chance.
class DamageMaximizer : public BattleObject, public IAttackFitness {
public:
    /// Shared by all who have no taste of their own.
    static const Ptr<DamageMaximizer>& Instance();

    float Apply(AttackAction& attackAction, ITile& from, DizaBattleState& state) final;
    float Apply(BaseUnit& attacker, BaseUnit& target, ITile& from, const DamagePrediction& damagePrediction,
                Board& board) final;

protected:
    /// An attack on such a target counts twice.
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

/// Wants to hit whoever could hurt the side's units most.
class MaxDamageMinimizer final : public BattleObject, public IAttackFitness {
public:
    explicit MaxDamageMinimizer(BaseDizaPlayer& ai) : AI(ai) {}

    BaseDizaPlayer& AI;

    float Apply(AttackAction& attackAction, ITile& from, DizaBattleState& state) override;
    float Apply(BaseUnit& attacker, BaseUnit& target, ITile& from, const DamagePrediction& damagePrediction,
                Board& board) override;
    float CalculateDamage(BaseUnit& target) const;
    /// The most that the enemy deals to one of them; an error when there are none.
    int32_t MaxDamage(SimpleRanged& enemy) const;
};

}  // namespace BattleLogic
