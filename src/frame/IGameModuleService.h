#pragma once
#include "frame/GameModule.h"

namespace Diza {

/// Switches between the modules of the game. Most callers fire ChangeGameModuleSignal instead.
class IGameModuleService {
public:
    virtual ~IGameModuleService() = default;

    /// GameModule::None from the call of ChangeGameModule until the next frame.
    virtual GameModule CurrentModule() const = 0;
    virtual GameModule PreviousModule() const = 0;

    /// Starts the change and returns at once.
    virtual void ChangeGameModule(GameModule module, bool uiReset) = 0;
};

}  // namespace Diza
