#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Moves a tooltip, whose size is known only once its texts are laid out, back inside the screen.
class KeepOnScreen final : public engine::Component {
public:
    void OnLateFrame() override;
};

}  // namespace Diza
