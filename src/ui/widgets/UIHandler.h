#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// The base of handlers that are told which object was tapped.
class UIHandler : public engine::Component {
public:
    virtual void OnClick(engine::SceneObject*) {}
    virtual void OnPressAndHold(engine::SceneObject*) {}
    virtual void OnRelease(engine::SceneObject*) {}

    FIELDS()
};

}  // namespace Diza
