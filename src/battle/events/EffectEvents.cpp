/*
 * Asks the unit for its tile at each call, so the answer follows its moves.
 */
#include "battle/events/EffectEvents.h"
#include "battle/logic/units/BaseUnit.h"

namespace BattleLogic {

Link<ITile> BuffChangedEvent::Tile() const { return Unit->CurrentTile(); }

Link<ITile> BonusPostMultiplierChangedEvent::Tile() const { return Unit->CurrentTile(); }

}  // namespace BattleLogic
