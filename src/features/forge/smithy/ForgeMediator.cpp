#include "features/forge/smithy/ForgeMediator.h"
#include "frame/composition/MetaGameInstaller.h"
#include "services/tracking/ITrackLoadingTimeService.h"

namespace Diza {

namespace {

/// The mediator outlives the meta game, whose screens these are.
IUIExecutor& Screens() { return MetaGameInstaller::Resolve<IUIExecutor>(); }

}  // namespace

void ForgeMediator::OpenFromOverview(const Ptr<IRegimentPresenter>& regiment, Slot slot) {
    _cameFromOverview = true;
    Screens().OpenForge(regiment, slot, {});
}

void ForgeMediator::OnEntryWithArguments(ForgeArguments arguments) {
    _loadingTimes.StartTrackingFor(TrackingLoadingTarget::Forge);
    ShowView().Open(arguments.regiment, arguments.slot);
    _loadingTimes.StopTrackingFor(TrackingLoadingTarget::Forge);
}

bool ForgeMediator::CloseRequest() {
    if (!_cameFromOverview) return true;
    Screens().BackToForge();
    return false;
}

void ForgeMediator::Dispose() {
    _cameFromOverview = false;
    PageScreen::Dispose();
}

}  // namespace Diza
