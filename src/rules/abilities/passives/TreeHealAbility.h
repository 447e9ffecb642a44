#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilityTypes.h"

namespace BattleLogic {

/// Affects the neighbours of a planted tree at the start of each side's turn.
class TreeAbility : public Ability, public IPassiveAbility {
public:
    AbilityTypes Type() const override { return AbilityTypes::None; }

protected:
    TreeAbility(DizaBattleState& state, BaseUnit& tree);

    DizaBattleState& State;

    virtual void Work() = 0;
    /// Returns the units next to the tree that are on its side, or those that aren't.
    std::vector<Link<BaseUnit>> Neighbours(bool friends) const;

private:
    void OnTurnChanged(DizaBattleState& state);
    void OnRemovedTree();
};

class TreeHealAbility final : public TreeAbility {
public:
    TreeHealAbility(DizaBattleState& state, BaseUnit& tree, double healBonus)
        : TreeAbility(state, tree), HealBonus(healBonus) {}

    const double HealBonus;  // share of the full strength

private:
    void Work() override;
};

class TreeCorruptAbility final : public TreeAbility {
public:
    TreeCorruptAbility(DizaBattleState& state, BaseUnit& tree, double damageBonus)
        : TreeAbility(state, tree), DamageBonus(damageBonus) {}

    const double DamageBonus;  // share of the full strength

    static int32_t DamageTo(const BaseUnit& defender, double share);

private:
    void Work() override;
    bool DamageUnit(BaseUnit& defender);
};

/// Removes its unit after a number of turns of the first side. A number below 1 means never.
class RemoveAfterTurns final : public Ability, public IPassiveAbility {
public:
    RemoveAfterTurns(DizaBattleState& state, BaseUnit& unit, int turnsLeft);

    AbilityTypes Type() const override { return AbilityTypes::None; }
    int TurnsLeft() const { return _turnsLeft; }

private:
    void OnTurnChanged(DizaBattleState& state);
    void OnRemovedUnit();

    DizaBattleState& _state;
    int _turnsLeft;
};

}  // namespace BattleLogic
