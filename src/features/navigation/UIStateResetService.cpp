#include "features/navigation/UIStateResetService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/map/IMissionCacheService.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

void UIStateResetService::Reset() {
    _executor.ResetToInit();
    _stateFactory.Cleanup();
    if (auto* missions = MetaGameInstaller::TryResolve<IMissionCacheService>()) missions->ClearAllCachedMissions();
}

}  // namespace Diza
