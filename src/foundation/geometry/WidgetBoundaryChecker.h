#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Marks a place that a widget should not leave.
class WidgetBoundaryChecker final : public engine::Component {
public:
    Ref<engine::SceneObject> Position;

    FIELDS(Position)
};

}  // namespace Diza
