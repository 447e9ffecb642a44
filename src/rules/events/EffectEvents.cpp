/*
 * Both methods ask the unit at the time of the call, so the result follows a unit that moves.
 */
#include "rules/events/EffectEvents.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

Link<ITile> BuffChangedEvent::Tile() const { return Unit->CurrentTile(); }

Link<ITile> BonusPostMultiplierChangedEvent::Tile() const { return Unit->CurrentTile(); }

}  // namespace BattleLogic
