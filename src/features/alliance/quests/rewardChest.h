#pragma once

namespace engine {
class SignalBus;
}

namespace Diza {

struct ParsedUserState;

/// Redeems the token that arrived last, and opens the alliance's chest with its rewards. Does nothing without a token.
void OpenAllianceChest(const ParsedUserState& user, engine::SignalBus& signalBus);

}  // namespace Diza
