/*
 * Deals magical damage to one hostile unit on a connected tile, at most as much as it has left.
 * The choice goes by the lowest current hit points, while the amount goes by the original ones.
 */
#include "rules/abilities/auras/TaintingPresenceAbility.h"
#include "rules/abilities/regiments.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

void TaintingPresenceAbility::Work(DizaBattleState& state) {
    if (&state.CurrentPlayer() == &state.EnvironmentPlayer()) return;
    const Link<BaseUnit> victim = FindVictim(state);
    if (!victim) return;
    // With a factor of 0.1 and 250 original hit points the share is 25; a victim with 18 left
    // takes 18.
    const int32_t share = Truncate(DamagePercentage * victim->DamageSystem().OriginalHP());
    Owner().DealDirectDamage(std::min(victim->HP(), share), *victim, DamageType::Magical,
                             DamageReceivedEventType::TaintingPresence);
}

Link<BaseUnit> TaintingPresenceAbility::FindVictim(const DizaBattleState& state) const {
    const Link<BaseDizaPlayer> side = Owner().Owner();
    Link<BaseUnit> weakest;
    for (const Link<ITile> next : TileHelpers::ConnectedNeighbors(*Owner().CurrentTile())) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*next, state.Board());
        if (!unit || unit->Owner() == side || unit->Side() == side || IsRaidBoss(*unit)) continue;
        // On a tie the neighbour found first stays.
        if (!weakest || unit->HP() < weakest->HP()) weakest = unit;
    }
    return weakest;
}

}  // namespace BattleLogic
