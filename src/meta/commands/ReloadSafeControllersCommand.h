#pragma once
#include "meta/commands/ICommand.h"

namespace Diza {

/// Reloads items, regiments and unlocks from the player's state, then fires ControllersReloadedSignal.
class ReloadSafeControllersCommand final : public ICommand {
public:
    bool Execute() override;
};

}  // namespace Diza
