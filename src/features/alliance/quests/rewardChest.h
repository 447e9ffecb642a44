#pragma once
#include "meta/rewards/Reward.h"

namespace engine {
class SignalBus;
}

namespace Diza {

struct ParsedUserState;

/// Redeems the token that arrived last, and opens the alliance's chest with its rewards. Does nothing without a token.
void OpenAllianceChest(const ParsedUserState& user, const Reward::Factory& rewards, engine::SignalBus& signalBus);

}  // namespace Diza
