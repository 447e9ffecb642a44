#pragma once
#include "base/Object.h"
#include "frame/Callback.h"

namespace Diza {

/// Closes a popup, unanswered, once the player has left the screen over which it was opened: by the back key, after a
/// pause, or because an event, a raid or a day has ended. If another screen is opening, the popup belongs to that: a
/// chest leads to the harbour, and asks there. Without screens, as at the start and in battle, it stays. One that opens
/// again belongs to the screen over which it does so.
void CloseWithScreen(const Object& popup, Callback close);

}  // namespace Diza
