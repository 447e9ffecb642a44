#include "features/navigation/UIStateResetService.h"
#include "model/map/IMissionCacheService.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

void UIStateResetService::Reset() {
    _executor.ResetToInit();
    _stateFactory.Cleanup();
    _missions.ClearAllCachedMissions();
}

}  // namespace Diza
