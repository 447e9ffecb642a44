#include "features/forge/equipment/EquipmentInstallerSubset.h"
#include "features/forge/equipment/EquipmentService.h"
#include "model/GameModel.h"

namespace Diza {

void EquipmentInstallerSubset::BindServices() { Container().Bind<IEquipmentService>().To<EquipmentService>().Single(); }

}  // namespace Diza
