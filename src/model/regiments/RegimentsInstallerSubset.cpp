#include "model/regiments/RegimentsInstallerSubset.h"

#include "model/GameModel.h"
#include "model/regiments/RegimentsFactory.h"
#include "model/regiments/RegimentsModel.h"
#include "model/regiments/regimentSignals.h"

namespace Diza {

void RegimentsInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<RegimentPromotedSignal>();
    Container().Signals().Declare<RegimentFullyRecoveredSignal>();
}

void RegimentsInstallerSubset::BindModels() {
    Container().Bind<IRegimentsModel, IWriteableRegimentsModel>().To<RegimentsModel>().Single();
}

void RegimentsInstallerSubset::BindServices() { Container().Bind<IRegimentsFactory>().To<RegimentsFactory>().Single(); }

}  // namespace Diza
