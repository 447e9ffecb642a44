#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// The base of handlers that receive the tapped object.
class UIHandler : public engine::Component {
public:
    virtual void OnClick(engine::SceneObject*) {}
    virtual void OnPressAndHold(engine::SceneObject*) {}
    virtual void OnRelease(engine::SceneObject*) {}

    FIELDS()
};

}  // namespace Diza
