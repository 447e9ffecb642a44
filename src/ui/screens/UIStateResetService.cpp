#include "ui/screens/UIStateResetService.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

void UIStateResetService::Reset() {
    _executor.ResetToInit();
    _stateFactory.Cleanup();
    // PENDING(IMissionCacheService): ClearAllCachedMissions()
}

}  // namespace Diza
