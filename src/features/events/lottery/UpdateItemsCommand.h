#pragma once
#include "app/commands/CommandsFactory.h"
#include "base/Object.h"

namespace Diza {

/// Reloads items, regiments and unlocks after a reward has been shown.
class UpdateItemsCommand final : public base::Object {
public:
    void Execute() { CommandsFactory::ReloadSafeControllersCommand()->Execute(); }
};

}  // namespace Diza
