#include "ui/presenters/ObserverSubsetInstaller.h"
#include "ui/presenters/items/ItemPresenter.h"
#include "ui/presenters/regiments/RegimentPresenterFactory.h"
#include "ui/presenters/world/ProvinceUnlockingStatusObserver.h"

namespace Diza {

void ObserverSubsetInstaller::BindServices() {
    Container().Bind<IRegimentPresenterFactory>().To<RegimentPresenterFactory>().Single();
    Container().Bind<IProvinceUnlockingStatusPresenter>().To<ProvinceUnlockingStatusObserver>().Transient();
    Container().BindFactory<ItemPresenter, Ptr<StatefulItem>>();
}

}  // namespace Diza
