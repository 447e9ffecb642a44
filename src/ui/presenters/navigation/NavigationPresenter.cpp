#include "ui/presenters/navigation/NavigationPresenter.h"
#include "base/Guard.h"
#include "model/items/itemSignals.h"
#include "ui/presenters/IPresenterSource.h"

namespace Diza {

void NavigationPresenter::RegisterRefresh(const base::Object& owner, std::function<void()> refresh) {
    if (_onNeedsRefresh.empty()) RegisterAsObserver();
    _onNeedsRefresh.push_back({&owner, Guard(&owner, std::move(refresh))});
}

void NavigationPresenter::UnregisterRefresh(const base::Object& owner) {
    const auto latest = std::ranges::find(_onNeedsRefresh.rbegin(), _onNeedsRefresh.rend(), &owner, &Action::owner);
    if (latest == _onNeedsRefresh.rend()) return;
    _onNeedsRefresh.erase(std::next(latest).base());
    if (_onNeedsRefresh.empty()) UnregisterAsObserver();
}

void NavigationPresenter::Refresh() {
    for (const Action& action : std::vector(_onNeedsRefresh)) action.refresh();
}

ModelNavigationPresenter::ModelNavigationPresenter(IPresenterSource& source) : _source(source) {}

void ModelNavigationPresenter::RegisterAsObserver() {
    _source->RegisterSupplyChange(*this);
    _source->RegisterReloadControllersFinished(*this);
}

void ModelNavigationPresenter::UnregisterAsObserver() {
    if (!_source) return;
    _source->UnregisterSupplyChange(*this);
    _source->UnregisterReloadControllersFinished(*this);
}

template <class... Signals>
void ItemsNavigationPresenter::RegisterWithSignals() {
    (_subscriptions.push_back(_signalBus.Subscribe<Signals>(this, &ItemsNavigationPresenter::Refresh)), ...);
    _source->RegisterRegimentPurchase(*this);
    ModelNavigationPresenter::RegisterAsObserver();
}

void ItemsNavigationPresenter::UnregisterAsObserver() {
    _subscriptions.clear();
    if (_source) _source->UnregisterRegimentPurchase(*this);
    ModelNavigationPresenter::UnregisterAsObserver();
}

void BarracksNavigationPresenter::RegisterAsObserver() {
    RegisterWithSignals<ItemEquippedSignal, ItemPurchasedSignal, ItemSoldSignal>();
}

void ForgeNavigationPresenter::RegisterAsObserver() {
    RegisterWithSignals<ItemEquippedSignal, ItemFusionStartedSignal, ItemFusionFinishedSignal>();
}

void DrillSgtNavigationPresenter::OnConsumablePopupClosed(const Ptr<IRegimentPresenter>&, bool didRegimentLevelUp) {
    if (didRegimentLevelUp) Refresh();
}

void DrillSgtNavigationPresenter::RegisterAsObserver() {
    ModelNavigationPresenter::RegisterAsObserver();
    _source->RegisterUpgrading(*this);
    _source->RegisterUpgradeDestroy(*this);
    _source->RegisterConsumablePopupClosedObserver(*this);
}

void DrillSgtNavigationPresenter::UnregisterAsObserver() {
    if (!_source) return;
    ModelNavigationPresenter::UnregisterAsObserver();
    _source->UnregisterUpgrading(*this);
    _source->UnregisterUpgradeDestroy(*this);
    _source->UnregisterConsumablePopupClosedObserver(*this);
}

}  // namespace Diza
