#pragma once
#include "engine/drawing/ParticleSystem.h"

namespace Diza {

/// Moves particles for a gained resource to the icon of that resource.
class ParticleFlyer final : public engine::Component {
public:
    /// Supports "hardCurrency", "gold" and "item_reforge_sacred". For other resources it calls back at once. It never
    /// calls back if the particles or the target of the resource aren't authored.
    void PlayAnimation(std::string_view resourceId, std::function<void()> onFinish);

    // Both are in the order of the three resources.
    std::vector<Ref<engine::ParticleSystem>> particles;
    std::vector<Ref<engine::SceneObject>> targets;  // used while there is no navigation bar
    float duration = 2.5f;
    Ref<engine::SceneObject> from;

    FIELDS(particles, targets, duration, from)

private:
    Vec3 DestinationOf(size_t index) const;
};

}  // namespace Diza
