#include "model/state/JsonParsedItemState.h"

#include "rules/definitions/parsers/PlayerJsonParser.h"

namespace Diza {

BattleLogic::NewParsedItemState JsonParsedItemState::toNewParsedItemState() const { return {itemId, level}; }

}  // namespace Diza
