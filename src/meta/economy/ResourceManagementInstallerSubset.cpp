/*
 * Binds both controllers as single instances, so that users of the container share one set of
 * supplies and one table of prices.
 */
#include "meta/economy/ResourceManagementInstallerSubset.h"
#include "meta/economy/InstantCurrencyController.h"
#include "meta/economy/SupplyController.h"

namespace Diza {

void ResourceManagementInstallerSubset::BindServices() {
    Container().Bind<IInstantCurrencyController>().To<InstantCurrencyController>().Single();
    Container().Bind<ISupplyController>().To<SupplyController>().Single();
}

}  // namespace Diza
