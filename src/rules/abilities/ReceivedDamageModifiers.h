/*
 * Scales the damage that one unit takes by a fixed factor. Two subclasses differ only in the
 * damage part type under which the factor is reported.
 */
#pragma once
#include "rules/logic/damage/DamageModifiers.h"

namespace BattleLogic {

/// Multiplies the damage of every attack on its unit.
class ReceivedDamageModifier : public IDamagePostMultiplier {
public:
    DamageMultiplier GetDamageMultiplier(BaseUnit&, ITile&, BaseUnit& defender, ITile&) override {
        // The defender is compared by address. For another defender the factor is 1, which leaves
        // the damage as it was.
        return &defender == &_owner ? _multiplier : DamageMultiplier{DamagePartType::Base, 1};
    }
    // A factor of exactly 1 counts as helpful too: 0.8 and 1 do, 1.2 does not.
    bool IsHelpful() const override { return _multiplier.Multiplier <= 1; }

protected:
    ReceivedDamageModifier(BaseUnit& owner, DamagePartType type, double multiplier)
        : _owner(owner), _multiplier{type, multiplier} {}

private:
    BaseUnit& _owner;
    DamageMultiplier _multiplier;
};

class LockDamageModifier final : public ReceivedDamageModifier {
public:
    // The bonus is the whole factor and nothing is added to it, so 1.25 means a quarter more
    // damage.
    LockDamageModifier(BaseUnit& owner, double bonus) : ReceivedDamageModifier(owner, DamagePartType::Lock, bonus) {}
};

class WeaknessDamageModifier final : public ReceivedDamageModifier {
public:
    WeaknessDamageModifier(BaseUnit& owner, double multiplier)
        : ReceivedDamageModifier(owner, DamagePartType::Weakness, multiplier) {}
};

}  // namespace BattleLogic
