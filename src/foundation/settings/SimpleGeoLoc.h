#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Remembers the device's country for local rankings.
class SimpleGeoLoc final : public engine::Component {
public:
    void OnStarted() override;
};

}  // namespace Diza
