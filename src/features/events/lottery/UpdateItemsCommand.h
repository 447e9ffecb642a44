#pragma once
#include "app/commands/CommandsFactory.h"
#include "base/Object.h"

namespace Diza {

/// Loads items, regiments and unlocks anew once a reward has been shown.
class UpdateItemsCommand final : public base::Object {
public:
    void Execute() { CommandsFactory::ReloadSafeControllersCommand()->Execute(); }
};

}  // namespace Diza
