#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Marks UI that moves with a 3D scene, such as the names on a map. It takes taps, but drags, pinches and the wheel are
/// meant for the scene under it. The screen check allows its descendants to leave the screen and to be covered.
class PannedContent final : public Component {};

}  // namespace engine
