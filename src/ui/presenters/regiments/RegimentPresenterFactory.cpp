#include "ui/presenters/regiments/RegimentPresenterFactory.h"
#include "engine/container/Container.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/regiments/StatefulRegiment.h"
#include "ui/presenters/regiments/RegimentComperator.h"
#include "ui/presenters/regiments/RegimentPresenter.h"

namespace Diza {

Ptr<IRegimentPresenter> RegimentPresenterFactory::Create(const Ptr<StatefulRegiment>& regiment,
                                                         const Ptr<RegimentTemplate>& regimentTemplate) const {
    return _container.Create<RegimentPresenter>(regiment, regimentTemplate);
}

Ptr<IRegimentPresenter> RegimentPresenterFactory::CreateLocked(const Ptr<StatefulRegiment>& regiment,
                                                               const Ptr<RegimentTemplate>& regimentTemplate) const {
    return _container.Create<DecoratedLockedRegimentPresenter>(regiment, regimentTemplate);
}

void RegimentPresenterFactory::Sort(std::vector<Ptr<IRegimentPresenter>>& regiments) const {
    RegimentComperator::Sort(regiments);
}

}  // namespace Diza
