#include "meta/ControllerInstallerSubset.h"
#include "app/flow/metaGameSignals.h"

namespace Diza {

void ControllerInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<ControllersReloadedSignal>().Optional();
}

}  // namespace Diza
