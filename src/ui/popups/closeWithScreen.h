#pragma once
#include "frame/Callback.h"

namespace engine {
class Component;
}

namespace Diza {

class IUIExecutor;

/// Closes a popup, unanswered, once the player has left the screen over which it was opened: by the back key, after a
/// pause, or because an event, a raid or a day has ended. Without screens, as at the start and in battle, it stays.
void CloseWithScreen(engine::Component& popup, Ref<IUIExecutor> screens, Callback close);

}  // namespace Diza
