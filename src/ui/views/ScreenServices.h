#pragma once
#include "base/Object.h"
#include "base/Ptr.h"

namespace Diza {

class ITooltipManager;
class TooltipPool;

/// The tooltips that screen views share; null until they are initialised.
class ScreenServices final : public base::Object {
public:
    /// Called at the start, and after each rebuild of the meta game.
    void InitializeScreenServices();

    Ptr<Diza::TooltipPool> TooltipPool() const { return _tooltipPool; }
    Ptr<ITooltipManager> TooltipManager() const { return _tooltipManager; }
    Ptr<ITooltipManager> DownTooltipManager() const { return _downTooltipManager; }

private:
    Ptr<Diza::TooltipPool> _tooltipPool;
    Ptr<ITooltipManager> _tooltipManager;
    Ptr<ITooltipManager> _downTooltipManager;
};

}  // namespace Diza
