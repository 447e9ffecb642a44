#pragma once
#include "app/modules/GameModule.h"

namespace Diza {

/// Switches between the modules of the game. Most callers fire ChangeGameModuleSignal instead.
class IGameModuleService {
public:
    virtual ~IGameModuleService() = default;

    /// None from the call for a change until the next frame.
    virtual GameModule CurrentModule() const = 0;
    virtual GameModule PreviousModule() const = 0;

    /// Returns at once.
    virtual void ChangeGameModule(GameModule module, bool uiReset) = 0;
};

}  // namespace Diza
