#pragma once
#include "base/Object.h"
#include "base/Ptr.h"
#include "base/namespaces.h"
#include <functional>

namespace Diza {

class IRegimentPresenter;
class UnlockRegimentCommand;

class ICommand {
public:
    virtual ~ICommand() = default;

    /// True when the command did its work.
    virtual bool Execute() = 0;
};

/// Makes the commands that many features run: CommandsFactory::ReloadSafeControllersCommand()->Execute().
class CommandsFactory {
public:
    /// Loads items, regiments and unlocks anew from the player's state.
    static Ptr<ICommand> ReloadSafeControllersCommand();
    /// Loads invasions and the world map anew from the player's state.
    static Ptr<ICommand> ReloadWorldmapCommand();
    static Ptr<::Diza::UnlockRegimentCommand> UnlockRegimentCommand(const Ptr<IRegimentPresenter>& regiment);
};

}  // namespace Diza
