#pragma once
#include <string>

namespace Diza {

class ITutorialService;

/// Forgets what the device has noted about its player, such as the last battle and the cards that were seen, if it
/// belongs to someone else now.
void ForgetFormerPlayer(const std::string& playerId, ITutorialService& tutorials);

}  // namespace Diza
