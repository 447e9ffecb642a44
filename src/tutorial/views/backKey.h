#pragma once

namespace Diza {

/// Whether the player presses the device's back key now. While the tutorial's speakers or its blocker cover the screen,
/// the key does nothing: the lesson would lose the screen that it is about.
bool BackKeyWentDown();

}  // namespace Diza
