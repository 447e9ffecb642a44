#include "features/forge/smithy/ForgeMediator.h"
#include "services/tracking/ITrackLoadingTimeService.h"

namespace Diza {

void ForgeMediator::OpenFromOverview(const Ptr<IRegimentPresenter>& regiment, Slot slot) {
    _cameFromOverview = true;
    _screens->OpenForge(regiment, slot, {});
}

void ForgeMediator::OnEntryWithArguments(ForgeArguments arguments) {
    _loadingTimes.StartTrackingFor(TrackingLoadingTarget::Forge);
    ShowView().Open(arguments.regiment, arguments.slot);
    _loadingTimes.StopTrackingFor(TrackingLoadingTarget::Forge);
}

bool ForgeMediator::CloseRequest() {
    if (!_cameFromOverview) return true;
    _screens->BackToForge();
    return false;
}

void ForgeMediator::Dispose() {
    _cameFromOverview = false;
    PageScreen::Dispose();
}

}  // namespace Diza
