#pragma once

namespace engine {
class SceneObject;
}

namespace Diza {

/// Returns true if the player presses the device's back key in this frame. The key is ignored while the tutorial's
/// speakers or its blocker cover the screen, because it would close the screen that is being explained.
bool BackKeyWentDown();

/// Returns false if another screen covers the button.
bool CanBeTapped(const engine::SceneObject& button);

}  // namespace Diza
