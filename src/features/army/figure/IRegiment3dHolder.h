#pragma once
#include "engine/scene/Transform.h"

namespace Diza {

/// A view that defines where a regiment's model stands.
class IRegiment3dHolder {
public:
    virtual ~IRegiment3dHolder() = default;

    /// The place in the UI.
    virtual const engine::Transform& Regiment3dLocator() const = 0;
    /// The distance along the ray through that place.
    virtual float CameraDistanceToModel() const = 0;
};

}  // namespace Diza
