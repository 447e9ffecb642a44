/*
 * Picks the friendly neighbour with the lowest share of health and heals it, then reports the
 * result of Heal and the change in the unit count. With no wounded ally in reach, nothing is
 * healed and no event is sent.
 */
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

void HealingPresence::Work(DizaBattleState& state) {
    const Link<BaseUnit> target = GetTargetUnit(state);
    if (!target) return;
    DamageSystem& stack = target->DamageSystem();
    const int32_t before = stack.UnitsLeft();
    const int32_t healed = stack.Heal(HealPercentage);
    // The healing is done by now, so without a dispatcher only the report is lost.
    if (const auto dispatcher = state.EventDispatcher())
        dispatcher->Emit<HealEffectEvent>(*target, healed, stack.UnitsLeft() - before);
}

Link<BaseUnit> HealingPresence::GetTargetUnit(const DizaBattleState& state) const {
    Link<BaseUnit> weakest;
    double lowest = 1;  // only wounded units are considered
    for (const Link<BaseUnit> unit : TileHelpers::AttackableNeighbors(*Owner().CurrentTile(), state.Board())) {
        if (unit->AsEnvironmentUnit() || unit->Owner() != Owner().Owner()) continue;
        const auto& stats = unit->UnitStats();
        // Current health over full strength: 150 HP in a stack of 20 units with 10 HP each gives
        // 0.75.
        const double health = unit->HP() / (static_cast<double>(stats->HP()) * stats->StackSize());
        if (health >= lowest) continue;
        weakest = unit;
        lowest = health;
    }
    return weakest;
}

}  // namespace BattleLogic
