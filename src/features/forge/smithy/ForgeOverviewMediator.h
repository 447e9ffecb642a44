#pragma once
#include "features/forge/smithy/ForgeOverviewView.h"
#include "features/shop/pages/PageScreen.h"

namespace Diza {

class ForgeOverviewMediator final : public PageScreen<ForgeOverviewView> {
public:
    void OnEntry() override { ShowView().Refresh(); }
};

}  // namespace Diza
