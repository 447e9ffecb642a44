#include "model/regiments/RegimentsInstallerSubset.h"
#include "model/GameModel.h"
#include "model/missions/APlayableMission.h"
#include "model/regiments/RegimentsFactory.h"
#include "model/regiments/RegimentsModel.h"
#include "model/regiments/regimentSignals.h"
#include "model/registries/GameConfig.h"

namespace Diza {

void RegimentsInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<RegimentPromotedSignal>();
    Container().Signals().Declare<RegimentFullyRecoveredSignal>();
}

void RegimentsInstallerSubset::BindModels() {
    Container().Bind<IRegimentsModel, IWriteableRegimentsModel>().To<RegimentsModel>().Single();
}

void RegimentsInstallerSubset::BindServices() {
    Container().Bind<IRegimentsFactory>().To<RegimentsFactory>().Single();
    Container().Bind<MissionServices>().Single();
}

}  // namespace Diza
