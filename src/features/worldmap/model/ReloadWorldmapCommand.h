#pragma once
#include "meta/commands/ICommand.h"

namespace Diza {

/// Reloads invasions and the world map from the player's state.
class ReloadWorldmapCommand final : public ICommand {
public:
    bool Execute() override;
};

}  // namespace Diza
