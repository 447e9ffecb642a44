#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Keeps touches that land on the UI from also acting on the world behind it.
class InputHandler final : public engine::Component {
public:
    /// Installs the touch filter, replacing that of an earlier call.
    void Init();
    static bool ForwardInputToGestures(int fingerIndex, Vec2 position);

    void OnStarted() override { Init(); }
    void OnDestroyed() override;
};

}  // namespace Diza
