#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace Diza {

/// Gives its scene the game's usual ambient light.
class LevelLoadSettings final : public engine::Component {
public:
    void OnStarted() override { engine::Scenes::SetAmbientLight({0.55f, 0.55f, 0.55f, 1}); }
};

}  // namespace Diza
