#pragma once
#include "ui/tooltips/ITooltipManagerFactory.h"

namespace Diza {

class TooltipManagerFactory final : public base::Object, public ITooltipManagerFactory {
public:
    Ptr<ITooltipManager> Create(Ptr<ITooltipPool> pool) const override;
    Ptr<ITooltipManager> CreateDown(Ptr<ITooltipPool> pool) const override;
    Ptr<ITooltipManager> CreateForBriefings(Ptr<ITooltipPool> pool) const override;
};

}  // namespace Diza
