#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Moves a tooltip back inside the screen. The size of a tooltip is known only after the layout of its texts.
class KeepOnScreen final : public engine::Component {
public:
    void OnLateFrame() override;
};

}  // namespace Diza
