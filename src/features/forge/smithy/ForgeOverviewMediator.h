#pragma once
#include "features/forge/smithy/ForgeOverviewView.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/pages/PageScreen.h"

namespace Diza {

class ForgeOverviewMediator final : public PageScreen<ForgeOverviewView> {
public:
    void OnEntry() override {
        auto& loadingTimes = MetaGameInstaller::Resolve<ITrackLoadingTimeService>();
        loadingTimes.StartTrackingFor(TrackingLoadingTarget::ForgeOverview);
        ShowView().Refresh();
        loadingTimes.StopTrackingFor(TrackingLoadingTarget::ForgeOverview);
    }
};

}  // namespace Diza
