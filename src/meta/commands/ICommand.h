#pragma once

namespace Diza {

class ICommand {
public:
    virtual ~ICommand() = default;

    /// Returns whether the command did its work.
    virtual bool Execute() = 0;
};

}  // namespace Diza
