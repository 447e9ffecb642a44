#include "features/forge/equipment/EquipmentInstallerSubset.h"
#include "features/forge/equipment/EquipmentRarityService.h"
#include "features/forge/equipment/EquipmentService.h"
#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "features/forge/smithy/IForgeService.h"
#include "model/GameModel.h"

namespace Diza {

void EquipmentInstallerSubset::BindServices() {
    Container().Bind<IEquipmentService>().To<EquipmentService>().Single();
    Container().Bind<IEquipmentRarityService>().To<EquipmentRarityService>().Single();
    Container().Bind<EquipmentViewDataMapper>().Single();
}

}  // namespace Diza
