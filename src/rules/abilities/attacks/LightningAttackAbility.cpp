/*
 * Lets the default attack of a unit turn into a lightning by chance. It reuses targeting and
 * listeners of the base class and replaces only the action, the predictions and the type used for
 * texts. Whether the lightning ignites is decided when the action is applied, not here.
 */
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/abilities/attacks/LightningAttackAction.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

LightningAttackAbility::LightningAttackAbility(SimpleRanged& unit, Ptr<const ILightningAttackDefinition> definition,
                                               DizaBattleState&)
    : LightningAttackAbility(unit, definition->IgnitionChance, definition->DamageFalloff, definition->DamageType) {}

LightningAttackAbility::LightningAttackAbility(SimpleRanged& unit, double ignitionChance, bool damageFalloff,
                                               BattleLogic::DamageType baseDamageType)
    : AttackAbility(unit),
      IgnitionChance(ignitionChance),
      DamageFalloff(damageFalloff),
      BaseDamageType(baseDamageType) {}

// The text follows the damage of the plain attack: magical damage reads as a magical attack,
// everything else as a physical one.
AbilityTypes LightningAttackAbility::TextType() const {
    return BaseDamageType == BattleLogic::DamageType::Magical ? AbilityTypes::MagicalAttack
                                                              : AbilityTypes::PhysicalAttack;
}

IActiveAbility::Predictions LightningAttackAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                              Link<ITile>) {
    // Predicts the plain attack only. The chance to ignite and the jumps are left out.
    return PredictionsOn(casterTile, board, BaseDamageType);
}

Ptr<AttackAction> LightningAttackAbility::BuildAttackAction(ITile&, ITile& to, Board& board) {
    // The values are copied into the action, so later changes to the fields affect only actions
    // built afterwards. BaseDamageType is passed instead of the inherited DamageType.
    return Make<LightningAttackAction>(Owner(), TileHelpers::UnitOn(to, board), IgnitionChance, DamageFalloff,
                                       BaseDamageType);
}

}  // namespace BattleLogic
