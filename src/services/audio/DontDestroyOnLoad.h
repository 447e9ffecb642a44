#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Lets its object outlast the scene.
class DontDestroyOnLoad final : public engine::Component {
public:
    void OnCreated() override { Object().KeepAcrossScenes(); }
};

}  // namespace Diza
