#pragma once
#include <optional>
#include <string_view>

namespace Diza {

struct ParsedUserState;

/// When "Bandits" or "Invaders" return to the map, in Unix seconds. The time may have passed. Nothing until the player
/// has met them.
std::optional<int> RaidersReturnAt(const ParsedUserState& state, std::string_view type);

}  // namespace Diza
