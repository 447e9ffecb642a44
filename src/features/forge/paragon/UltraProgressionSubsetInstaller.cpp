#include "features/forge/paragon/UltraProgressionSubsetInstaller.h"
#include "features/forge/paragon/UltraProgressionMediator.h"
#include "features/forge/paragon/UltraProgressionService.h"
#include "frame/features/IFeatureController.h"
#include "model/GameModel.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

void UltraProgressionSubsetInstaller::BindServices() {
    Container().Bind<IUltraProgressionService>().To<UltraProgressionService>().Single();
    Container().Bind<IUltraProgressionMediator>().To<UltraProgressionMediator>().Single();
}

}  // namespace Diza
