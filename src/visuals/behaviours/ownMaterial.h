#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace Diza {

/// Returns the private material of the renderer on the component's object, or null if there is none.
inline engine::Material* OwnMaterialOf(const engine::Component& component) {
    auto* renderer = component.Get<engine::Renderer>();
    return renderer ? renderer->Material() : nullptr;
}

}  // namespace Diza
