#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace Diza {

/// The private material of the renderer beside a component; null when there is none.
inline engine::Material* OwnMaterialOf(const engine::Component& component) {
    auto* renderer = component.Get<engine::Renderer>();
    return renderer ? renderer->Material() : nullptr;
}

}  // namespace Diza
