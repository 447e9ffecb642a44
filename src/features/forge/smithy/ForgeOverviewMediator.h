#pragma once
#include "features/forge/smithy/ForgeOverviewView.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/pages/PageScreen.h"

namespace Diza {

class ForgeOverviewMediator final : public PageScreen<ForgeOverviewView> {
public:
    explicit ForgeOverviewMediator(ITrackLoadingTimeService& loadingTimes) : _loadingTimes(loadingTimes) {}

    void OnEntry() override {
        _loadingTimes.StartTrackingFor(TrackingLoadingTarget::ForgeOverview);
        ShowView().Refresh();
        _loadingTimes.StopTrackingFor(TrackingLoadingTarget::ForgeOverview);
    }

private:
    ITrackLoadingTimeService& _loadingTimes;
};

}  // namespace Diza
