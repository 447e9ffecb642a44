#include "frame/composition/MetaGameInstaller.h"
#include "battle/runner/context/battleInstallers.h"
#include "features/briefing/expeditions/ExpeditionSlotWidget.h"
#include "features/briefing/missions/MissionService.h"
#include "features/navigation/UIStateResetService.h"
#include "foundation/geometry/GridUtility.h"
#include "ui/popups/queue/WorldMapPopupQueue.h"
#include "ui/screens/DizaFSM.h"
#include "ui/screens/DizaUIView.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "visuals/camera/CameraService.h"

namespace Diza {

void MetaGameInstaller::InstallBindings(engine::Container& container) {
    UseContainer(container);
    container.Bind<IUIStateResetService>().To<UIStateResetService>().Single();
    container.Bind<UIStateHandlerFactory>().Single();
    container.Bind<IViewDelegate>().To<DizaUIView>().Single();
    container.Bind<IUIExecutor>().To<DizaFSM>().Single();
    container.Bind<IWorldMapPopupQueue>().To<WorldMapPopupQueue>().Single();
    container.Bind<WidgetFactory>().Single();
    container.Bind<MissionService>().Single();
    container.Bind<ICameraService>().To<CameraService>().Single();
    container.Bind<IGridUtility>().To<GridUtility>().Single();
    ServerBattleInstaller::BindFactory(container, _battleContext);
    ReplayBattleInstaller::BindFactory(container, _replayContext);
    InstallSubsets(subsets, container);
}

void MetaGameInstaller::Dispose() { Object().Destroy(); }

engine::Container& MetaGameInstaller::Current() {
    if (!_container) throw GameError("there is no meta game now: no MetaGameInstaller has run, or it has ended");
    return *_container;
}

}  // namespace Diza
