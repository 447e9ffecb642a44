#include "ui/tooltips/TooltipMainInstaller.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/TooltipPool.h"

namespace Diza {

void TooltipMainInstaller::BindServices() {
    Container().Bind<ITooltipPool, IAutoFitTooltipPool>().To<TooltipPool>().Transient();
    Container().Bind<IAutoFitTooltipManager>().To<AutoFitTooltipManager>().Transient();
}

}  // namespace Diza
