#pragma once
#include <string>

namespace Diza {

class ITutorialService;

/// If the device has another player now, puts away what it has noted about the former one, such as the cards that were
/// seen, and takes out the notes about this one.
void ChangePlayersNotes(const std::string& playerId, ITutorialService& tutorials);

}  // namespace Diza
