#pragma once
#include "base/Object.h"
#include "base/Ptr.h"
#include "base/namespaces.h"
#include "meta/commands/ICommand.h"
#include <functional>

namespace Diza {

class IRegimentPresenter;
class UnlockRegimentCommand;

/// Makes the commands that many features run: CommandsFactory::ReloadSafeControllersCommand()->Execute().
class CommandsFactory {
public:
    /// Reloads items, regiments and unlocks from the player's state.
    static Ptr<ICommand> ReloadSafeControllersCommand();
    /// Reloads invasions and the world map from the player's state.
    static Ptr<ICommand> ReloadWorldmapCommand();
    static Ptr<::Diza::UnlockRegimentCommand> UnlockRegimentCommand(const Ptr<IRegimentPresenter>& regiment);
};

}  // namespace Diza
