#pragma once
#include "engine/Component.h"

namespace Diza {

/// Remembers the device's country for local rankings.
class SimpleGeoLoc final : public engine::Component {
public:
    void OnStarted() override;
};

}  // namespace Diza
