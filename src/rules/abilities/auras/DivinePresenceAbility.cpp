/*
 * Supplies the aura's choices for this ability: the effect for a covered tile, the tag that an
 * attacker must carry, and the connection that an ally's tile needs.
 */
#include "rules/abilities/auras/DivinePresenceAbility.h"
#include "foundation/StringUtils.h"
#include "rules/logic/board/TerrainEffects.h"

namespace BattleLogic {

// The base is built first and gets its own copy, so the pointer may be moved only afterwards.
DivinePresenceAbility::DivinePresenceAbility(BaseUnit& unit, Ptr<const IDivinePresenceDefinition> definition,
                                             DizaBattleState& state)
    : AuraPassiveAbility(unit, definition, state), _definition(std::move(definition)) {}

TerrainEffect& DivinePresenceAbility::CreateEffect() {
    return Owner().Objects().Make<DivinePresenceEffect>(_definition, Owner());
}

bool DivinePresenceAbility::IsValidAttacker(BaseUnit& attacker, BaseUnit&) const {
    const Ptr<const IUnitStats> stats = attacker.BattleDefinition();
    return stats && UnitStatsExtension::HasTag(*stats, DivinePresenceEffect::AffectedAttackerType);
}

bool DivinePresenceAbility::Reaches(const ITile& ownerTile, const ITile& neighbour) const {
    return TileHelpers::AreSymetricallyConnected(ownerTile, neighbour);
}

}  // namespace BattleLogic
