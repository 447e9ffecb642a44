/*
 * Hurts one neighbour per call of Work, chosen afresh from the current board, so no victim is
 * remembered between turns.
 */
#include "battle/abilities/auras/TaintingPresenceAbility.h"
#include "battle/abilities/regiments.h"
#include "battle/events/AttackEvents.h"
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/board/Board.h"
#include "battle/logic/board/TileHelpers.h"

namespace BattleLogic {

void TaintingPresenceAbility::Work(DizaBattleState& state) {
    if (&state.CurrentPlayer() == &state.EnvironmentPlayer()) return;
    const Link<BaseUnit> victim = FindVictim(state);
    if (!victim) return;
    const int32_t share = Truncate(DamagePercentage * victim->DamageSystem().OriginalHP());
    // The cap keeps the damage within the hit points left. With 0.25 and 90 original hit points
    // the share is 22, but a victim with 15 left loses 15.
    Owner().DealDirectDamage(std::min(victim->HP(), share), *victim, DamageType::Magical,
                             DamageReceivedEventType::TaintingPresence);
}

Link<BaseUnit> TaintingPresenceAbility::FindVictim(const DizaBattleState& state) const {
    const Link<BaseDizaPlayer> side = Owner().Owner();
    Link<BaseUnit> weakest;
    for (const Link<ITile> next : TileHelpers::ConnectedNeighbors(*Owner().CurrentTile())) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*next, state.Board());
        if (!unit || unit->Owner() == side || unit->Side() == side || IsRaidBoss(*unit)) continue;
        // Compares hit points, not shares of health; on a tie the earlier neighbour stays.
        if (!weakest || unit->HP() < weakest->HP()) weakest = unit;
    }
    return weakest;
}

}  // namespace BattleLogic
