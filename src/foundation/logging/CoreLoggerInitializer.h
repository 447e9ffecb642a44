#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// A component of the first scene that redirects the engine's log to the core logger.
class CoreLoggerInitializer final : public engine::Component {
public:
    void OnCreated() override;
};

}  // namespace Diza
