#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Keeps its object alive when the scene changes.
class DontDestroyOnLoad final : public engine::Component {
public:
    void OnCreated() override { Object().KeepAcrossScenes(); }
};

}  // namespace Diza
