#pragma once

namespace engine {
class SceneObject;
}

namespace Diza {

/// Returns true if the player presses the device's back key in this frame, to the first who asks. So whatever lies
/// under others asks in OnLateFrame. Nobody gets the key while taps are blocked, while the loading screen or its fading
/// covers the game, while a popup is only just coming into sight, while a failed request waits for an answer, or while
/// the tutorial's speakers or its blocker cover the screen that they explain. A film and an open tooltip take it for
/// themselves.
bool TakeBackKey();

/// Returns false if another screen covers the button.
bool CanBeTapped(const engine::SceneObject& button);

}  // namespace Diza
