#include "features/worldmap/exploration/ProvinceExplorationController.h"

#include "engine/container/Container.h"
#include "features/worldmap/exploration/ExplorationIndicator.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/economy/ISupplyController.h"
#include "meta/presenters/CostPresenter.h"
#include "model/map/provinceSignals.h"
#include "model/player/VorgauntLevelModel.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/world/IProvincePresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"

namespace Diza {

ProvinceExplorationController::ProvinceExplorationController(WorldMapViewController& worldMapView,
                                                             IUIExecutor& uiExecutor,
                                                             ProvinceController& provinceController,
                                                             IPopupFactory& popups, const ISupplyController& supplies,
                                                             engine::SignalBus& signals, engine::Container& container)
    : _worldMapView(worldMapView),
      _uiExecutor(uiExecutor),
      _provinceController(provinceController),
      _popups(popups),
      _supplies(supplies),
      _container(container) {
    const auto show = &ProvinceExplorationController::ShowProvinceExplorations;
    _subscriptions.push_back(signals.Subscribe<VorgauntLevelModelUpdatedSignal>(this, show));
    _subscriptions.push_back(signals.Subscribe<ProvinceDiscoveredSignal>(this, show));
    _subscriptions.push_back(signals.Subscribe<ProvinceUnlockStartedSignal>(this, show));
    _subscriptions.push_back(signals.Subscribe<ProvinceUnlockedSignal>(this, show));
}

void ProvinceExplorationController::Dispose() {
    _subscriptions.clear();
    Clear();
}

void ProvinceExplorationController::Clear() {
    for (const Ptr<ExplorationIndicator>& indicator : std::exchange(_indicators, {})) {
        _worldMapView.UpdateProvinceBorder(indicator->Province()->Id(), false);
        indicator->Hide();
        indicator->ClearHooks();
        for (const std::string& shireId : indicator->Province()->ShiresInProvince())
            _worldMapView.RemoveShireTappedAction(shireId, this, &ProvinceExplorationController::HandleOnShireTapped);
    }
}

void ProvinceExplorationController::ShowProvinceExplorations() {
    Clear();
    for (const Ptr<IProvincePresenter>& province : _provinceController.GetExplorableProvinces()) {
        const std::optional<Vec3> position = WorldMapViewController::CalculateProvincePosition(province->Id());
        if (!position) {
            DebugLog::Error("The province {0} has no place on the map", province->Id());
            continue;
        }
        const auto indicator = _container.Create<ExplorationIndicator>();
        indicator->Show(province, *position, _worldMapView.WorldMapElementsHolder(), _worldMapView);
        indicator->OnButtonClicked = Guard(this, [this](const Ptr<IProvincePresenter>& clicked) { OnClick(clicked); });
        for (const std::string& shireId : province->ShiresInProvince())
            _worldMapView.AddShireTappedAction(shireId, this, &ProvinceExplorationController::HandleOnShireTapped);
        _indicators.push_back(indicator);
        _worldMapView.UpdateProvinceBorder(province->Id(), true);
    }
}

void ProvinceExplorationController::HandleOnShireTapped(const std::string& shireId) {
    for (const Ptr<ExplorationIndicator>& indicator : _indicators)
        if (std::ranges::count(indicator->Province()->ShiresInProvince(), shireId))
            return OnClick(indicator->Province());
}

void ProvinceExplorationController::OnClick(Ptr<IProvincePresenter> province) {
    const std::string id = province->Id();
    for (const std::string& shireId : province->ShiresInProvince())
        _worldMapView.HighlightShire(shireId, ShireHighlightMode::Tap);
    if (_provinceController.IsProvinceBusy(id) || _uiExecutor.CurrentState() != State::WorldMap) return;

    if (province->State() == ProvinceState::OtherExploring) {
        if (const auto running = _provinceController.GetProvincePresenterUnlocking()) ShowInstantUnlock(running);
    } else if (_provinceController.IsNextProvince(id)) {
        ShowStartExploration(province);
    } else if (_provinceController.IsStillExploring(id)) {
        ShowInstantUnlock(province);
    } else {
        _provinceController.DiscoverProvince(id, 50);
    }
}

void ProvinceExplorationController::ShowStartExploration(const Ptr<IProvincePresenter>& province) {
    const auto explore = [this, province] {
        TrackExploreData(*province).send();
        _provinceController.UnlockProvince(province->Id());
    };
    _popups.ShowStartProvinceExplorationPopup(province, Guard(this, explore), {});
}

void ProvinceExplorationController::ShowInstantUnlock(const Ptr<IProvincePresenter>& province) {
    const std::string id = province->Id();
    const bool isAffordable = _provinceController.CanInstantFinish(id);
    const auto cost = Make<CostPresenter>(_supplies.GetHCType(), _provinceController.CalculateCostForInstantFinish(id));
    const auto finish = [this, id, isAffordable, cost] {
        if (isAffordable) return _provinceController.InstantFinishUnlock(id);
        _popups.ShowNotEnoughDiamondsPopup(cost, CurrencyShopSource::EXPLORE);
    };
    _popups.ShowInstaFinishProvinceExplorationPopup(province, Guard(this, finish), {});
}

}  // namespace Diza
