/*
 * Heals one friendly neighbour by a configured share whenever the base class calls Work. The share
 * passes from the config class through the definition into a constant of the ability, which keeps
 * no link to the definition afterwards. Work asks GetTargetUnit for the neighbour and treats a
 * null result as nothing to do.
 */
#pragma once
#include "rules/abilities/auras/PresenceAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

struct IHealingPresenceDefinition : IAbilityDefinition {
    double HealPercentage = 0;

    Value::List Numbers() const override { return {Percent(HealPercentage)}; }
};

class HealingPresenceSOConfig final
    : public AbilitySOConfig<IHealingPresenceDefinition, AbilityTypes::HealingPresence> {
public:
    // Replaces the 0 that the definition starts with; 0.2 is a fifth.
    HealingPresenceSOConfig() { HealPercentage = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (HealPercentage, "_healPercentage"))
};

/// Heals the regiment next to the unit that has the lowest share of its health.
class HealingPresence final : public PresenceAbility {
public:
    HealingPresence(BaseUnit& unit, Ptr<const IHealingPresenceDefinition> definition, DizaBattleState& state)
        : HealingPresence(unit, state, definition->HealPercentage) {}
    HealingPresence(BaseUnit& unit, DizaBattleState& state, double healPercentage)
        : PresenceAbility(unit, state), HealPercentage(healPercentage) {}

    const double HealPercentage;  // share of the full strength

    AbilityTypes Type() const override { return AbilityTypes::HealingPresence; }

private:
    void Work(DizaBattleState& state) override {
        const Link<BaseUnit> target = GetTargetUnit(state);
        if (!target) return;
        DamageSystem& stack = target->DamageSystem();
        // Taken before Heal, since the event reports how many units the stack has regained: 7
        // before and 9 after gives 2.
        const int32_t before = stack.UnitsLeft();
        const int32_t healed = stack.Heal(HealPercentage);
        if (const auto dispatcher = state.EventDispatcher())
            dispatcher->Emit<HealEffectEvent>(*target, healed, stack.UnitsLeft() - before);
    }
    Link<BaseUnit> GetTargetUnit(const DizaBattleState& state) const {
        Link<BaseUnit> weakest;
        double lowest = 1;  // only wounded units are considered
        for (const Link<BaseUnit> unit : TileHelpers::AttackableNeighbors(*Owner().CurrentTile(), state.Board())) {
            if (unit->AsEnvironmentUnit() || unit->Owner() != Owner().Owner()) continue;
            const auto& stats = unit->UnitStats();
            // The cast makes this a floating-point division. In integers, a wounded stack would
            // give 0 however weak it is.
            const double health = unit->HP() / (static_cast<double>(stats->HP()) * stats->StackSize());
            // The strict comparison rejects a full stack, whose share is 1, and keeps the first of
            // two equally weak ones.
            if (health >= lowest) continue;
            weakest = unit;
            lowest = health;
        }
        return weakest;
    }
};
ABILITY(HealingPresence, HealingPresence, 18)

}  // namespace BattleLogic
