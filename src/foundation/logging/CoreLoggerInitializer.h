#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Stands in the first scene and leads the engine's log through the core logger.
class CoreLoggerInitializer final : public engine::Component {
public:
    void OnCreated() override;
};

}  // namespace Diza
