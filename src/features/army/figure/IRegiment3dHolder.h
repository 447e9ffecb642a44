#pragma once
#include "engine/scene/Transform.h"

namespace Diza {

/// A view that marks the spot where a regiment's model stands.
class IRegiment3dHolder {
public:
    virtual ~IRegiment3dHolder() = default;

    /// In the UI.
    virtual const engine::Transform& Regiment3dLocator() const = 0;
    /// Along the ray through that spot.
    virtual float CameraDistanceToModel() const = 0;
};

}  // namespace Diza
