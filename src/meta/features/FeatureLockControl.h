#pragma once
#include "engine/scene/Component.h"
#include "meta/features/FeatureType.h"

namespace Diza {

/// Hides its object when the player lacks a feature. It looks once, as soon as the game is up.
class FeatureLockControl final : public engine::Component {
public:
    void OnFrame() override;

    FIELDS(_featureType)

private:
    FeatureType _featureType = FeatureType::None;  // None leaves the object as it is
    bool _verified = false;
};

}  // namespace Diza
