/*
 * Creates the effect for a covered tile and counts an attack as affected only when it comes from
 * beyond the neighbouring tiles.
 */
#include "rules/abilities/auras/SandStormAbility.h"
#include "foundation/StringUtils.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TerrainEffects.h"

namespace BattleLogic {

SandStormAbility::SandStormAbility(BaseUnit& owner, Ptr<const ISandStormDefinition> definition, DizaBattleState& state)
    : AuraPassiveAbility(owner, definition, state), _definition(std::move(definition)) {}

TerrainEffect& SandStormAbility::CreateEffect() {
    return Owner().Objects().Make<SandStormEffect>(_definition, Owner());
}

bool SandStormAbility::IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const {
    // Both units must stand on a tile. A distance of 1 fails the test, 2 passes.
    return HexMath::Distance(*attacker.CurrentTile(), *target.CurrentTile()) > 1;
}

}  // namespace BattleLogic
