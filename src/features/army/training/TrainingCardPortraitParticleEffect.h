#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// The sparks around a card that was just put into its slot.
class TrainingCardPortraitParticleEffect final : public engine::Component {
public:
    Ref<engine::SceneObject> ParticleObject;

    void ShowEffect() const { engine::Instantiate(ParticleObject.Get(), &Object())->SetActive(true); }

    FIELDS(ParticleObject)
};

}  // namespace Diza
