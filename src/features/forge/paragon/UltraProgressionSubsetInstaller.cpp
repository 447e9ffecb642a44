#include "features/forge/paragon/UltraProgressionSubsetInstaller.h"
#include "features/forge/paragon/UltraProgressionService.h"
#include "meta/features/IFeatureController.h"
#include "model/GameModel.h"

namespace Diza {

void UltraProgressionSubsetInstaller::BindServices() {
    Container().Bind<IUltraProgressionService>().To<UltraProgressionService>().Single();
}

}  // namespace Diza
