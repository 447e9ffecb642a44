#pragma once
#include "base/Object.h"
#include "features/commands/CommandsFactory.h"

namespace Diza {

/// Reloads items, regiments and unlocks after a reward has been shown.
class UpdateItemsCommand final : public base::Object {
public:
    void Execute() { CommandsFactory::ReloadSafeControllersCommand()->Execute(); }
};

}  // namespace Diza
