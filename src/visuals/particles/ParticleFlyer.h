#pragma once
#include "engine/drawing/ParticleSystem.h"

namespace Diza {

/// Flies the particles of a resource to where the player's stock of it is shown.
class ParticleFlyer final : public engine::Component {
public:
    /// Knows "hardCurrency", "gold" and "item_reforge_sacred"; for any other it calls back at once. It never calls back
    /// for one whose particles or target are not authored.
    void PlayAnimation(std::string_view resourceId, std::function<void()> onFinish);

    // Both in the order of the three resources.
    std::vector<Ref<engine::ParticleSystem>> particles;
    std::vector<Ref<engine::SceneObject>> targets;  // while the navigation bar is not there
    float duration = 2.5f;
    Ref<engine::SceneObject> from;

    FIELDS(particles, targets, duration, from)

private:
    Vec3 DestinationOf(size_t index) const;
};

}  // namespace Diza
