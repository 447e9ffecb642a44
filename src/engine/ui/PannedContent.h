#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Marks UI that moves with a 3D scene. The screen check lets what is below it leave the screen and pass under other
/// things.
class PannedContent final : public Component {};

}  // namespace engine
