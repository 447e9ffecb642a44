#pragma once
#include "gameserver/game/Json.h"

namespace gameserver {

/// What the client must be told to get from the state it knows to the present one, in the shape in which it applies
/// diffs. An empty object when it knows everything.
Json Diff(const Json& known, const Json& present);

}  // namespace gameserver
