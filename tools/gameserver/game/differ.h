#pragma once
#include "gameserver/game/Json.h"

namespace gameserver {

/// The changes that lead from the state that the client knows to the present one, in the form that the client applies.
/// Returns an empty object if nothing has changed.
Json Diff(const Json& known, const Json& present);

/// Adds what another diff tells that leads to the same state.
void AddDiff(Json& diff, const Json& other);

}  // namespace gameserver
