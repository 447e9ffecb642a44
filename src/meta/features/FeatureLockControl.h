#pragma once
#include "engine/scene/Component.h"
#include "frame/features/FeatureType.h"

namespace Diza {

class FeaturesUnlockController;

/// Hides its object if the player doesn't have a feature. It checks this only once, as soon as the game is ready.
class FeatureLockControl final : public engine::Component {
public:
    void OnFrame() override;

    FIELDS(_featureType)

private:
    engine::Service<FeaturesUnlockController> _features{this};
    FeatureType _featureType = FeatureType::None;  // None never hides the object
    bool _verified = false;
};

}  // namespace Diza
