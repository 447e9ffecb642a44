#pragma once
#include "base/Object.h"
#include "meta/commands/ReloadSafeControllersCommand.h"

namespace Diza {

/// Reloads items, regiments and unlocks after a reward has been shown.
class UpdateItemsCommand final : public base::Object {
public:
    void Execute() { ReloadSafeControllersCommand().Execute(); }
};

}  // namespace Diza
