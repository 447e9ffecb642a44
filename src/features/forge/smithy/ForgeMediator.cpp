#include "features/forge/smithy/ForgeMediator.h"

namespace Diza {

void ForgeMediator::OpenFromOverview(const Ptr<IRegimentPresenter>& regiment, Slot slot) {
    _cameFromOverview = true;
    Executor().OpenForge(regiment, slot, {});
}

void ForgeMediator::OnEntryWithArguments(ForgeArguments arguments) {
    ShowView().Open(arguments.regiment, arguments.slot);
}

bool ForgeMediator::CloseRequest() {
    if (!_cameFromOverview) return true;
    Executor().BackToForge();
    return false;
}

void ForgeMediator::Dispose() {
    _cameFromOverview = false;
    PageScreen::Dispose();
}

}  // namespace Diza
