#include "features/army/grid/RegimentGridSubset.h"
#include "engine/container/Container.h"
#include "engine/container/SignalBus.h"
#include "features/army/equipment/IRegimentItemsScreen.h"
#include "features/army/equipment/RegimentItemsScreenMediator.h"
#include "features/army/grid/RegimentGridMediator.h"
#include "features/army/grid/RegimentGridService.h"
#include "features/army/grid/regimentGridSignals.h"
#include "features/army/recovery/healing.h"
#include "meta/recovery/IRegimentsRecoveryService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/regiments/RegimentCollection.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

namespace {

class SelectRegimentPortraitCommand final : public base::Object {
public:
    explicit SelectRegimentPortraitCommand(IUIExecutor& executor) : _executor(executor) {}

    void Execute(const SelectRegimentPortraitSignal& signal) {
        _executor.ActivePortraitSelected(signal.Regiment, [](Ptr<IItemPresenter>) {});
    }

private:
    IUIExecutor& _executor;
};

class RecoverAllRegimentCommand final : public base::Object {
public:
    RecoverAllRegimentCommand(IViewPresenter& viewPresenter, IRegimentsRecoveryService& recoveryService,
                              IPopupFactory& popupFactory)
        : _viewPresenter(viewPresenter), _recoveryService(recoveryService), _popupFactory(popupFactory) {}

    void Execute(const RecoverAllRegimentSignal& signal) {
        const auto recovery = [army = signal.RegimentCollection] { return army->Recovery(); };
        if (CanPayHealers(recovery, "recover_all", _viewPresenter, _popupFactory))
            _recoveryService.RecoverAllRegimentsIfAffordable();
    }

private:
    IViewPresenter& _viewPresenter;
    IRegimentsRecoveryService& _recoveryService;
    IPopupFactory& _popupFactory;
};

}  // namespace

void RegimentGridSubset::DeclareSignals() {
    Container().Signals().Declare<SelectRegimentPortraitSignal>();
    Container().Signals().Declare<RecoverAllRegimentSignal>();
}

void RegimentGridSubset::BindCommands() {
    using Select = SelectRegimentPortraitCommand;
    using Recover = RecoverAllRegimentCommand;
    Container().Bind<Select>().Single();
    Container().Bind<Recover>().Single();
    Container().BindSignal<SelectRegimentPortraitSignal>().To<Select>(&Select::Execute);
    Container().BindSignal<RecoverAllRegimentSignal>().To<Recover>(&Recover::Execute);
}

void RegimentGridSubset::BindServices() { Container().Bind<IRegimentGridService>().To<RegimentGridService>().Single(); }

void RegimentGridSubset::BindMediators() {
    Container().Bind<RegimentGridDataMapper>().Single();
    Container().Bind<RegimentGridMediator>().Single();
    Container().Bind<IRegimentItemsScreen>().To<RegimentItemsScreenMediator>().Single();
}

}  // namespace Diza
