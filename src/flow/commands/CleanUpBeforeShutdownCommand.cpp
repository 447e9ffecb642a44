#include "flow/commands/CleanUpBeforeShutdownCommand.h"

#include "engine/content/Resources.h"
#include "frame/routines/CoRoutineProvider.h"
#include "frame/tracking/TrackingService.h"
#include "meta/metaGameSignals.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

void CleanUpBeforeShutdownCommand::Execute() {
    TrackingService::Cleanup();
    _popupFactory.CloseCurrentPopup();
    CoRoutineProvider::Instance().StartCoroutine(CleanUpAssets());
}

engine::Routine CleanUpBeforeShutdownCommand::CleanUpAssets() {
    co_yield engine::Resources::UnloadUnused();
    CoRoutineProvider::Instance().StopAllRoutines();  // also stops this routine, after its current step
    _signalBus.Fire(AppIsReadyForShutdown{});
}

}  // namespace Diza
