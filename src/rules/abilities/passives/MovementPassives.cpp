#include "rules/abilities/passives/MovementPassives.h"
#include "rules/abilities/AbilityModifiers.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/MovementBFS.h"
#include <algorithm>

namespace BattleLogic {

BreakingThroughAbility::BreakingThroughAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition,
                                               DizaBattleState&)
    : Ability(unit) {
    unit.SetMovementStrategy(Make<MovementBFSBreakThrough>(unit, std::move(definition)));
}

RestlessMarchAbility::RestlessMarchAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState&)
    : Ability(unit), _definition(std::move(definition)) {
    unit.SetMovementStrategy(Make<MovementBFSRestlessMarch>(unit, _definition));
    unit.AddModifier(Make<MovementImmuneBuff>([this] { OnMovementBuffTriggered(); }));
}

void RestlessMarchAbility::OnMovementBuffTriggered() { Owner().Report<VfxTriggerEvent>(_definition, Owner()); }

RushAbility::RushAbility(DizaBattleState& state, BaseUnit& unit, float damageBonus, int movementBonus)
    : Ability(unit), MovementBonus(movementBonus), DamageBonus(damageBonus), _state(state) {
    unit.AddModifier(Make<MovementIncreasedBuff>(std::string(RushBuff), MovementBonus));
    unit.AddDamageBonus(Make<RushDamageModifier>(DamageBonus, unit, state.Board()));
}

Tiles RushAbility::ExtendedReachTiles() {
    Tiles tiles = Owner().ReachableTiles(_state.Board());
    const Tiles usual = Owner().ReachableTiles(_state.Board(), Owner().UnitStats()->Movement() - MovementBonus);
    std::erase_if(tiles, [&](Link<ITile> tile) { return std::find(usual.begin(), usual.end(), tile) != usual.end(); });
    return tiles;
}

}  // namespace BattleLogic
