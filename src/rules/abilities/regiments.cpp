/*
 * Reads data of the meta game from a unit, builds resized copies of a regiment and heals units by
 * a share. The three readers go through ContextOf, so a unit without a definition or context
 * yields 0 or false instead of a null access.
 */
#include "rules/abilities/regiments.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/GameStateEventDispatcher.h"

namespace BattleLogic {

namespace {

Ptr<const IMetaGameUnitContext> ContextOf(const BaseUnit& unit) {
    const auto& definition = unit.UnitDefinition();
    return definition ? definition->MetaGameUnitContext() : Ptr<const IMetaGameUnitContext>();
}

}  // namespace

int StarLevelOf(const BaseUnit& unit) {
    const auto context = ContextOf(unit);
    return context ? context->StarLevel : 0;
}

bool IsRaidBoss(const BaseUnit& unit) {
    const auto context = ContextOf(unit);
    return context && context->IsRaidBoss;
}

double ScoreOf(const BaseUnit& unit) {
    const auto context = ContextOf(unit);
    return context ? context->RegimentScore : 0;
}

// Only the stack size and the shown level are wrapped. The meta game context is passed on as it
// is, so star level, score and raid boss flag stay those of the original regiment.
Ptr<const IUnitDefinition> Resized(const IUnitDefinition& regiment, int32_t stackSize, int level) {
    return Make<UnitDefinition>(Make<UnitStatsWithStack>(regiment.BattleDefinition(), stackSize),
                                Make<UnitViewWithLevel>(*regiment.ViewDefinition(), level),
                                regiment.MetaGameUnitContext());
}

bool HealByShare(BaseUnit& unit, double share, Link<GameStateEventDispatcher> dispatcher) {
    // Must be read before Heal, because the event reports the difference: 7 soldiers before and 9
    // after give 2.
    const int32_t before = unit.DamageSystem().UnitsLeft();
    const int32_t gained = unit.DamageSystem().Heal(share);
    if (gained < 1) return false;
    // Without a dispatcher the healing still counts and the result is still true.
    if (dispatcher) dispatcher->Emit<HealEffectEvent>(unit, gained, unit.DamageSystem().UnitsLeft() - before);
    return true;
}

}  // namespace BattleLogic
