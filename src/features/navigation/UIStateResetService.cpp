#include "features/navigation/UIStateResetService.h"
#include "features/worldmap/model/IMissionCacheService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

void UIStateResetService::Reset() {
    _executor.ResetToInit();
    _stateFactory.Cleanup();
    if (auto* missions = MetaGameInstaller::TryResolve<IMissionCacheService>()) missions->ClearAllCachedMissions();
}

}  // namespace Diza
