#pragma once
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

/// Makes the tooltip managers that screens share. The features serve it, since tooltips show what only they know.
class ITooltipManagerFactory {
public:
    virtual ~ITooltipManagerFactory() = default;
    virtual Ptr<ITooltipManager> Create(Ptr<ITooltipPool> pool) const = 0;
    /// Its tooltips open below what was tapped.
    virtual Ptr<ITooltipManager> CreateDown(Ptr<ITooltipPool> pool) const = 0;
    /// For rewards that can still be won.
    virtual Ptr<ITooltipManager> CreateForBriefings(Ptr<ITooltipPool> pool) const = 0;
};

}  // namespace Diza
